/*
 * Edits a cart's crew and driver and reports the crew when editing ends. Taps in the lists, the
 * automatic choice and the clear button change the cart through Actions; a success sets changed_,
 * and the screen is redrawn. Start, autoplay and close first wait for pending actions, then
 * RequestLoadPassenger clears changed_ and reports the crew. The screen keeps only the cart's id
 * and looks the cart up again when it needs it, so a cart that has gone shows up as null.
 */
#include "client/ui/carts/loading/UICartPrepare.hpp"

#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Crew.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/loading/UIAutoPlayConditionPopup.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "client/ui/scenes/ways/IMapSelectScreen.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"

namespace talvora {

OwnCart* UICartPrepare::LoadedCart() const { return Carts().GetCart(cartId_); }
// An id without a row in the map table counts as not being a world map, which is how dungeons are
// told apart.
bool UICartPrepare::IsWorldMap() const { return MapRows().GetMap(mapId_) != nullptr; }

void UICartPrepare::OnShown() {
  Listen(Tabs->Chosen, [this](int tab) {
    PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
    ShowTab(tab);
  });
}

// Sends the new crew even if the game closes the screen, for example before loading another map.
void UICartPrepare::OnHidden() {
  // If a button has already reported the crew, changed_ is false by now and nothing is sent twice.
  if (!world().isBeingDestroyed()) RequestLoadPassenger();
}

void UICartPrepare::Init(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart) {
  const OwnCart* cart = Carts().GetCart(cartId);
  if (!cart) return;
  // Must run before cartId_ is replaced. An unsent change belongs to the cart shown until now, and
  // RequestLoadPassenger finds that cart through cartId_.
  RequestLoadPassenger();
  Maps().SetCurrentCartId(cartId);
  cartId_ = cartId;
  mapId_ = mapId;
  onStart_ = std::move(onStart);
  const auto dungeon = DungeonRows().GetDungeon(mapId);
  TextMapName->setText(IsWorldMap() ? MapRows().GetMap(mapId)->GetName() : dungeon ? dungeon->GetName() : "");

  using Element = const UICartPrepareElement&;
  BirdsAtHome->Init(cartId, {this, [this](Element tapped) { AddCrew(LoadedType::Unit, tapped); }});
  PiggyAtHome->Init(cartId, {this, [this](Element tapped) { AddCrew(LoadedType::Piggy, tapped); }});
  BirdsAtCart->Init(cartId, {this, [this](Element tapped) { RemoveCrew(LoadedType::Unit, tapped); }});
  PiggyAtCart->Init(cartId, {this, [this](Element tapped) { RemoveCrew(LoadedType::Piggy, tapped); }});
  ChooseFirstTab(cart->GetCapacity());
  ShowDriver();
  Refresh();
}

void UICartPrepare::ChooseFirstTab(const CartCapacity& capacity) {
  // Stays empty if both tabs are to be offered.
  std::optional<Tab> only;
  const bool takesBirds = TabBird->isActiveSelf();
  // Outside the world map, an active bird tab is the only one offered. On a world map the capacity
  // decides: 4 units and 0 piggies give only birds, 0 and 6 only piggies, 4 and 6 both tabs.
  if (takesBirds && (!IsWorldMap() || capacity.Piggies == 0))
    only = BirdTab;
  else if (!takesBirds || capacity.Units == 0)
    only = PiggyTab;
  for (const Tab tab : {BirdTab, PiggyTab}) Tabs->Tabs[tab]->object().setActive(!only || only == tab);
  // With both tabs on offer, the current selection is kept.
  ShowTab(only ? *only : Tabs->Selected());
}

void UICartPrepare::ShowTab(int tab) {
  Tabs->Select(tab);
  TextTopTitle->setText(TextOf(tab == BirdTab ? "MASTERDATA_CART_INVENTORY_BIRD" : "MASTERDATA_CART_INVENTORY_PIGGY"));
}

void UICartPrepare::Refresh() {
  constexpr Colour Pale{200 / 255.0f, 200 / 255.0f, 200 / 255.0f, 128 / 255.0f};
  const OwnCart* cart = LoadedCart();
  if (!cart) return;
  for (const auto& list : {BirdsAtHome, PiggyAtHome, BirdsAtCart, PiggyAtCart}) list->Refresh();
  TextCartCapacity->setText(
      FormatCountOfTotal(cart->TotalUnitCount() + cart->TotalPiggyCount(), cart->GetTotalSpaceForUnitsAndPiggys()));
  ButtonAutoPlay->object().setActive(IsWorldMap());
  const auto met = Actions::CheckAutoPlay(*cart, mapId_);
  // The pale colour is only a hint. The button still takes taps, so that OnClickAutoPlay can list
  // the conditions.
  ButtonAutoPlay->setColour(met.MinCrew && met.MinPiggy && met.MinGate && met.Unit ? Colour{1, 1, 1} : Pale);
}

// Requires a loaded cart, since the pointer is dereferenced unchecked. Init and the two driver
// buttons check for the cart before they get here.
void UICartPrepare::ShowDriver() {
  const OwnCart& cart = *LoadedCart();
  const auto kind = UnitRows().GetUnit(cart.DriverId);
  const auto row = kind ? BirdKinds::LevelRow(cart.DriverId) : nullptr;
  ImageDriver->object().setActive(row != nullptr);
  TextDriver->setText(row ? kind->GetName() : "--");
  const Verdict hasDriver = Actions::Check(row != nullptr, Verdict::Reason::Bird);
  // The buttons step through neighbouring ids: with driver 12 they test 11 and 13. Without a known
  // driver there is nothing to step from, so both are disabled.
  ButtonPrev->setInteractable(Actions::AllOf({hasDriver, Actions::CanSetDriver(cart, cart.DriverId - 1)}));
  ButtonNext->setInteractable(Actions::AllOf({hasDriver, Actions::CanSetDriver(cart, cart.DriverId + 1)}));
  if (row) SetSprite(*ImageDriver, row->GetDriverResourceName());
}

void UICartPrepare::SetDriver(std::int32_t id) {
  OwnCart& cart = *LoadedCart();
  // A refused driver leaves the screen as it is. An accepted one doesn't set changed_, which
  // tracks only the crew.
  if (!Actions::SetDriver(cart, id)) return;
  ShowDriver();
  RefreshLot(cart.ParkingLotBuildingUID);
}

void UICartPrepare::OnClickNextDriver() {
  if (const OwnCart* cart = LoadedCart()) SetDriver(cart->DriverId + 1);
}

void UICartPrepare::OnClickPrevDriver() {
  if (const OwnCart* cart = LoadedCart()) SetDriver(cart->DriverId - 1);
}

void UICartPrepare::AddCrew(LoadedType type, const UICartPrepareElement& element) {
  OwnCart* cart = LoadedCart();
  if (!cart) return;
  const bool isBird = type == LoadedType::Unit;
  AnimateTransfer(Actions::AddCrew(*cart, type, element.GetId()), element.IconPosition(),
                  isBird ? *BirdsAtCart : *PiggyAtCart, isBird ? *MovePointBottomBird : *MovePointBottomPiggy);
}

void UICartPrepare::RemoveCrew(LoadedType type, const UICartPrepareElement& element) {
  OwnCart* cart = LoadedCart();
  if (!cart) return;
  const bool isBird = type == LoadedType::Unit;
  AnimateTransfer(Actions::RemoveCrew(*cart, type, element.GetId()), element.IconPosition(),
                  isBird ? *BirdsAtHome : *PiggyAtHome, Tabs->Tabs[isBird ? BirdTab : PiggyTab]->object());
}

// Flies an icon for each gain from the tapped element, then shows the result. The flights are
// started but not awaited, so the crew is redrawn now and again as each icon lands.
void UICartPrepare::AnimateTransfer(const ActionResult& done, Vec3 from, UICartPrepareList& list, Object& otherwise) {
  for (const Gain& gain : done.Gained) {
    const auto land = [screen = Ref(*this), token = gain.Token](const Rewards::Reward&) {
      // The gain must be committed even if the screen has closed during the flight. That is why
      // the callback has no owner and checks the screen only before the refresh.
      token.Commit();
      if (screen && screen->IsShown()) screen->Refresh();
    };
    RewardFlights::Instance().ItemUIAction(gain.Reward, from, RewardFlights::IconSize,
                                           RewardFlights::To(otherwise, list.object(), gain.Reward.RewardId),
                                           {NoOwner, land});
  }
  ShowCrewChange(done);
}

// Shows the new crew, or why it didn't change.
void UICartPrepare::ShowCrewChange(const Verdict& verdict) {
  // A refused change must not reset the flag, because an earlier successful one may still have to
  // be reported.
  changed_ = changed_ || static_cast<bool>(verdict);
  Shortages::Instance().Tell(verdict, {this, &UICartPrepare::OnCompleteNotEnoughInventoryPopup});
  Refresh();
}

void UICartPrepare::OnClickAutoLoad() {
  OwnCart* cart = LoadedCart();
  if (!cart) return;
  const Verdict verdict = Actions::AutoLoad(*cart, mapId_);
  ShowCrewChange(verdict);
  if (verdict) ExplainMissingGatherers(*cart);
}

// If none of the player's piggies can gather on this map, tells the player why.
void UICartPrepare::ExplainMissingGatherers(const OwnCart& cart) const {
  const std::vector<std::int32_t> gatherers = Actions::GetGatherersForMap(mapId_);
  if (gatherers.empty() || cart.GetCapacity().Piggies == 0) return;
  // If none are here, the message depends on the rest: 2 away gives CART_GATHERERS_AWAY, 0 gives
  // CART_NO_GATHERERS. CountAway includes piggies on this cart, but that can't distort the choice,
  // since away is read only when this cart has none.
  std::int64_t here = 0, away = 0;
  for (const std::int32_t id : gatherers) {
    here += cart.GetLoadedPiggyCount(id) + Piggies().GetPiggyCount(id);
    away += PiggyKinds::CountAway(id);
  }
  if (here == 0) Popups::ShowAlertMessage(TextOf(away > 0 ? "CART_GATHERERS_AWAY" : "CART_NO_GATHERERS"));
}

void UICartPrepare::OnClickClear() {
  if (OwnCart* cart = LoadedCart()) ShowCrewChange(Actions::SendCrewHome(*cart));
}

void UICartPrepare::OnCompleteNotEnoughInventoryPopup(ButtonResult result) {
  if (result != ButtonResult::Confirm) return;
  RequestLoadPassenger();
  Close(Upwards);
}

Routine UICartPrepare::RequestLoadPassengerIfChanged() {
  // Held until the routine ends, so that the player can't change the crew while it waits.
  const auto busy = BlockTaps();
  while (changed_ && LoadedCart() && Actions::IsAnythingPending(*LoadedCart())) co_await nextFrame();
  RequestLoadPassenger();
}

void UICartPrepare::RequestLoadPassenger() {
  // The flag is cleared before the report, so the OnHidden that follows a close finds nothing left
  // to send. If the cart has gone, the change is dropped.
  if (std::exchange(changed_, false) && LoadedCart()) Actions::ReportCrew(*LoadedCart());
}

Routine UICartPrepare::OnClickStart() {
  co_await RequestLoadPassengerIfChanged();
  // Looks the cart up after the wait, so that no trip starts for a cart that disappeared
  // meanwhile.
  if (LoadedCart()) onStart_(false);
}

Routine UICartPrepare::OnClickAutoPlay() {
  const OwnCart* cart = LoadedCart();
  if (!cart) co_return;
  // Unmet conditions open the popup and end the routine here, so the crew stays unreported and the
  // player can go on editing.
  if (const auto conditions = Actions::CheckAutoPlay(*cart, mapId_); !conditions.AreMet()) {
    UIAutoPlayConditionPopup::Open().Init(cart->GetCapacity(), conditions);
    co_return;
  }
  co_await RequestLoadPassengerIfChanged();
  onStart_(true);
}

Routine UICartPrepare::OnClickClose() {
  co_await RequestLoadPassengerIfChanged();
  // Undoes the SetCurrentCartId from Init.
  Maps().SetCurrentCartId(0);
  Close(Upwards);
  // The map selection may not exist, in which case there is nothing to return to. It receives true
  // after a dungeon and false after a world map.
  if (auto* maps = Destinations::Find<IMapSelectScreen>("UIMapSelect")) maps->Return(!IsWorldMap());
}

}  // namespace talvora
