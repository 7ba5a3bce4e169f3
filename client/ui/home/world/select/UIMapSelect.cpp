/*
 * Turns a tap on a world or dungeon card into a cart's departure. SetState fills the list of the
 * selected tab, and the cards report back through OnChosen and OnSkipWait. A choice first passes
 * CheckDestination. In the village it then goes through the cart's preparation, on a map it goes
 * straight on. Worlds end in DepartFor or, for a trip without the player, in StartAutoPlay;
 * dungeons must pass the entry checks before DepartFor.
 */
#include "client/ui/home/world/select/UIMapSelect.hpp"

#include "client/actions/carts/Trips.hpp"
#include "client/actions/map/Battles.hpp"
#include "client/actions/map/Dungeons.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "client/ui/home/world/select/UIMapDungeonElement.hpp"
#include "client/ui/scenes/ICartScreens.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

constexpr auto YesOrNo = Popups::ButtonType::ConfirmCancel;
const UIHide Upwards{.anim = UIAnimationType::SlideUp}, Downwards{.anim = UIAnimationType::SlideDown};
const UIShow FromBelow{.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp};

bool IsAtHome() { return Maps().IsMapMyVillage(); }

// Reopens this screen after the game has restarted to download a map. Stored as a service of the world, which survives
// the restart.
struct Detour {
  // Holds the subscription to the game's start while a reopening is pending, and is empty
  // otherwise.
  Connection Return;
};

void ReopenAfterRestart(std::int32_t parkingLotId, UIMapSelect::State state) {
  // wasAtHome is read now, before the restart, and compared at the next start. If the game comes
  // up on a map instead of the village, or the reverse, the saved lot no longer fits and the
  // screen stays closed.
  const auto reopen = [parkingLotId, state, wasAtHome = IsAtHome()] {
    World::current().service<Detour>().Return = {};
    if (wasAtHome != IsAtHome()) return;
    UIMapSelect& screen = UIMapSelect::Open(FromBelow);
    screen.Init(parkingLotId);
    // Has to follow Init, which selects the world tab and would undo it.
    screen.SetState(state);
  };
  World::current().service<Detour>().Return = GameControl::Instance().Starting.connect({NoOwner, reopen});
}

}  // namespace

// Returns true if the cart can leave for the map. If the map isn't on the device yet, offers to download it.
bool UIMapSelect::CheckDestination(std::int32_t mapId, bool isDungeon) {
  const std::int32_t here = Maps().GetCurrentMapId();
  if (mapId == here) return false;
  const std::string bundle = ITravel::Required().CheckMapResource(mapId, isDungeon);
  // An empty name means there is nothing to download. What is left to check is that the map the
  // cart leaves from has a row.
  if (bundle.empty()) return MapRows().GetMap(here) != nullptr;
  Popups::ShowCommonPopup(YesOrNo, TextOf("ADDITIONAL_RESOURCE_DOWNLOAD"), Popups::IfConfirmed(this, [this, bundle] {
                            // Both the bundle and the reopening have to be registered before
                            // Restart, or the game would start again without the download or
                            // without leading the player back here.
                            AssetManager::Instance().SetAdditionalResourceDownload(bundle);
                            ReopenAfterRestart(parkingLotId_, GetState());
                            GameControl::Instance().Restart();
                          }));
  return false;
}

void UIMapSelect::onCreated() {
  MyVillageElement->OnChosen = {this, &UIMapSelect::OnChooseWorld};
  Tabs->Chosen.Add({this, [this](int tab) {
                      PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
                      SetState(State{tab});
                    }});
}

void UIMapSelect::Init(std::int32_t parkingLotId) {
  parkingLotId_ = static_cast<std::int16_t>(parkingLotId);
  // Changing carts needs a parking lot, so the button is hidden for lot 0, and also while the
  // player has no CartLab.
  ButtonCartChange->setActive(parkingLotId != 0 && Buildings().GetOwnBuilding(BuildingType::CartLab));
  SetState(State::World);
}

void UIMapSelect::ReopenForLot(std::int32_t parkingLotId) { Open(FromBelow).Init(parkingLotId); }

void UIMapSelect::Return(bool toDungeons) {
  // Doesn't run Init, so parkingLotId_ keeps its value from the last opening.
  Open(FromBelow);
  if (toDungeons) SetState(State::Dungeon);
}

void UIMapSelect::SetState(State state) {
  Tabs->Select(static_cast<int>(state));
  state == State::World ? FillWorlds() : FillDungeons();
}

void UIMapSelect::FillWorlds() {
  std::vector<std::int32_t> maps;
  for (const auto& map : MapRows().GetMapList()) {
    // Inactive maps are skipped. Exploration maps go into the list in the table's order, the town
    // fills its own fixed card, and maps of other sorts don't appear.
    if (!map->IsActive()) continue;
    if (map->GetSort() == MapRow::Sort::Exploration) maps.push_back(map->GetId());
    if (map->GetSort() == MapRow::Sort::Town) MyVillageElement->Init(map->GetId());
  }
  WorldList->Init();
  // The action keeps its own copy of the ids, because the list may bind views after this method
  // has returned. Callbacks are set with each binding, as a view doesn't bring them along.
  WorldList->SetItems(maps.size(), {this, [this, maps](int index, Object& view) {
                                      auto& card = *view.get<UIMapWorldElement>();
                                      card.OnChosen = {this, &UIMapSelect::OnChooseWorld};
                                      card.OnSkipWait = {this, &UIMapSelect::PromptToEndTrip};
                                      card.SetListIndex(index);
                                      card.Init(maps[index]);
                                    }});
}

void UIMapSelect::FillDungeons() {
  std::vector<std::int32_t> dungeons;
  for (const auto& dungeon : DungeonRows().GetDungeonList()) {
    // Locked or closed dungeons aren't filtered out here; their cards show that state themselves.
    if (dungeon->IsActive()) dungeons.push_back(dungeon->GetId());
  }
  DungeonList->Init();
  DungeonList->SetItems(dungeons.size(), {this, [this, dungeons](int index, Object& view) {
                                            auto& card = *view.get<UIMapDungeonElement>();
                                            card.OnChosen = {this, &UIMapSelect::OnChooseDungeon};
                                            card.OnSkipWait = {this, &UIMapSelect::PromptToReopenDungeon};
                                            card.Init(dungeons[index]);
                                          }});
}

// In the village this is the cart on the chosen parking lot, elsewhere the cart the player is
// with. It can be null. The steps below look it up again after each popup or request instead of
// holding on to the pointer.
CartState::Cart* UIMapSelect::TravellingCart() const {
  return IsAtHome() ? Carts().GetCartAtParkingLot(parkingLotId_) : Carts().GetCart();
}

void UIMapSelect::OnChooseWorld(std::int32_t mapId) {
  // The destination is checked first, so a download may be offered even when there is no cart to
  // send.
  const CartState::Cart* cart = CheckDestination(mapId, false) ? TravellingCart() : nullptr;
  if (!cart) return;
  if (!IsAtHome()) return DepartFor(mapId);
  Prepare(*cart, mapId,
          {this, [this, mapId](bool isAuto) { isAuto ? RequestStartAutoPlay(mapId) : DepartFor(mapId); }});
}

void UIMapSelect::OnChooseDungeon(std::int32_t mapId) {
  const CartState::Cart* cart = CheckDestination(mapId, true) ? TravellingCart() : nullptr;
  if (!cart) return;
  if (!IsAtHome()) return TryEnterDungeon(mapId);
  // A cart without room for units can't go into a dungeon, so the player is offered a change of
  // cart instead of the preparation. The flag for automatic play is ignored, since dungeons are
  // always entered by the player.
  if (cart->GetTotalSpaceForUnits() > 0)
    return Prepare(*cart, mapId, {this, [this, mapId](bool) { TryEnterDungeon(mapId); }});
  Popups::ShowAlertPopup(YesOrNo, TextOf("MASTERDATA_CART_WARNING_CANT_ENTER_DUNGEON_COLLECTCART"),
                         Popups::IfConfirmed(this, [this] { OnClickCartChange(); }));
}

void UIMapSelect::Prepare(const CartState::Cart& cart, std::int32_t mapId, Action<bool> onStart) {
  // The screen closes here, but onStart later leads back into its methods, which still need
  // parkingLotId_.
  Close(Downwards);
  ICartScreens::Required().OpenCartPreparation(cart.Id, mapId, std::move(onStart));
}

void UIMapSelect::RequestStartAutoPlay(std::int32_t mapId) {
  CartState::Cart* cart = TravellingCart();
  if (!cart || Shortages::Instance().Tell(Actions::CanStartTrip(*cart, mapId))) return;
  const TripPlan plan = Actions::PlanTrip(*cart, mapId);
  std::string question = formatText(TextOf("CART_TRIP_QUESTION"), MapRows().GetMap(mapId)->GetName(),
                                    UIToolTip::GetTimeString(static_cast<int>(plan.Seconds)));
  // The line about birds is added only if the trip uses some up.
  if (plan.BirdsSpent > 0) question += "\n" + formatText(TextOf("CART_TRIP_BIRDS"), plan.BirdsSpent);
  Popups::ShowCommonPopup(YesOrNo, question, Popups::IfConfirmed(this, [this, mapId] { StartAutoPlay(mapId); }));
}

void UIMapSelect::StartAutoPlay(std::int32_t mapId) {
  CartState::Cart* cart = TravellingCart();
  // The question may have been open for a while, so the cart and the conditions are checked again.
  if (!cart || Shortages::Instance().Tell(Actions::CanStartTrip(*cart, mapId))) return;
  // The answer comes later, so the action keeps the cart's id and not the pointer. If the trip is
  // refused, the preparation screen stays open.
  Actions::StartTrip(*cart, mapId).then(*this, [cartId = std::int16_t{cart->Id}](const Outcome<>& isStarted) {
    if (!isStarted) return;
    ICartScreens::Required().RegisterAutoPlayCart(cartId);
    UIManager::Instance().DeactivateUI("UICartPrepare", Upwards);
    ReturnVillageFocus();
  });
}

void UIMapSelect::TryEnterDungeon(std::int32_t mapId) {
  const CartState::Cart* cart = TravellingCart();
  if (!cart) return;
  const Verdict verdict = Actions::AllOf({Actions::CanEnterDungeon(*cart, mapId), Actions::CanFightInDungeon(*cart)});
  // A missing crew has a message of its own, so this case is picked out before Tell gets the
  // verdict.
  if (verdict.Why == Verdict::Reason::Crew) return Popups::ShowAlertMessage(TextOf("POPUP_MESSAGE_NEED_UNIT"));
  if (Shortages::Instance().Tell(verdict)) return;
  // Too little battle power is no refusal. The player is only warned and can still go in.
  if (Actions::IsStrongEnoughForDungeon(*cart, mapId)) return RequestDungeonEnter(mapId);
  Popups::ShowCommonPopup(YesOrNo, TextOf("COMMON_POPUP_NOT_ENOUGH_CART_BATTLE_POWER"),
                          Popups::IfConfirmed(this, [this, mapId] { RequestDungeonEnter(mapId); }));
}

void UIMapSelect::RequestDungeonEnter(std::int32_t mapId) {
  const CartState::Cart* cart = TravellingCart();
  if (!cart) return;
  Actions::EnterDungeon(*cart, mapId).then(*this, [this, mapId](const Outcome<>& isAdmitted) {
    // The cart moves only once the entry is granted; otherwise the player stays where they are.
    if (isAdmitted) DepartFor(mapId);
  });
}

// Drives the cart out of the scene, then opens the map. Input is blocked until then.
void UIMapSelect::DepartFor(std::int32_t mapId) {
  const CartState::Cart* cart = TravellingCart();
  if (!cart) return;
  UIManager& ui = UIManager::Instance();
  Close(Upwards);
  if (ui.IsUiActive("UICartPrepare")) ui.DeactivateUI("UICartPrepare", Upwards);

  // The captured `blocked` keeps input blocked for as long as this action exists. SetCart comes
  // before LeaveMap because a cart taken from a parking lot isn't necessarily the current one yet.
  const Action<> leave{this, [mapId, cartId = std::int16_t{cart->Id}, blocked = ui.BlockInput()] {
                         Carts().SetCart(cartId);
                         ITravel::Required().LeaveMap(mapId, true);
                       }};
  // Away from the village there is no parking lot to drive down from, so the player's own cart
  // disappears instead. Either way, `leave` is handed to the animation.
  if (!IsAtHome()) return IPlayerCart::Required().Disappear(leave);
  IVillage::Required().MoveDownParkingLot(parkingLotId_, false, leave);
}

void UIMapSelect::PromptToReopenDungeon(std::int32_t mapId) {
  if (Shortages::Instance().Tell(Actions::CanReopenDungeon(mapId))) return;
  // The price is a function because the wait goes on while the prompt is open. It gives no value
  // once the dungeon has opened by itself.
  const auto price = [mapId]() -> std::optional<std::int32_t> {
    if (Actions::SecondsUntilDungeonOpens(mapId) == 0) return std::nullopt;
    return Actions::PriceToReopenDungeon(mapId);
  };
  regen_.Show(*this, TextOf("MYVILLAGE_DUNGEON_REGEN_IMMEDIATELY"), price,
              {this, [mapId] {
                 // Checked again on confirming, as things may have changed since the prompt was
                 // opened.
                 if (!Shortages::Instance().Tell(Actions::CanReopenDungeon(mapId))) Actions::ReopenDungeon(mapId);
               }});
}

void UIMapSelect::PromptToEndTrip(std::int32_t mapId) {
  // The trip may be over by the time of the tap; without a cart on the map, nothing happens.
  if (const CartState::Cart* cart = Carts().GetCartAtMap(mapId))
    ICartScreens::Required().RequestAutoPlayCompleteImmediately(cart->Id);
}

void UIMapSelect::OnClickCartChange() {
  Close(Downwards);
  ICartScreens::Required().OpenCartSelection(parkingLotId_);
}

void UIMapSelect::OnClickClose() {
  Close(Upwards);
  // Closing this way starts no departure and opens no other screen, so the village gets its focus
  // back.
  ReturnVillageFocus();
}

}  // namespace talvora
