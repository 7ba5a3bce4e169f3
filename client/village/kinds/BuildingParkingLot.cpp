/*
 * Keeps the model of the parked cart, its driver and its floating cargo in step with the cart's
 * status, and plays the movements in which the cart sinks or rises. UpdateCartModel compares the
 * status with isAway_ and either places the model at once or starts a movement. Movements go
 * through Move, and OnCartMoveEnded finally runs the callbacks collected in waiting_. Starting
 * another movement raises moves_, so the end of the interrupted one no longer counts. In a
 * friend's village, only the cart and its driver are created.
 */
#include "client/village/kinds/BuildingParkingLot.hpp"

#include "client/actions/carts/Cargo.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/items/UIMapItem.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/home/overlays/UIBuildTime.hpp"
#include "client/ui/scenes/CartModel.hpp"
#include "client/ui/scenes/ICartScreens.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "client/village/objects/StateHook.hpp"

namespace talvora {
namespace {

using CartStatus = CartState::Cart::CartStatus;
namespace Hashes = Village::AnimatorHashes;

constexpr Vec3 CargoRise{0, 7, 0};  // lifts the items, which would otherwise hide the cart

// Returns the cart's cargo: chests first, baby piggies last.
Rewards CargoOf(const CartState::Cart& cart) {
  Rewards cargo;
  // Goes over the loaded items twice, first for the chests and then for the rest. An item, a chest
  // and another item come out as the chest followed by the two items in their old order.
  for (const bool chests : {true, false})
    for (const auto& [id, count] : cart.GetLoadedItems())
      if (Actions::IsChest(id) == chests) cargo.Add(RewardType::Item, id, static_cast<std::int32_t>(count));
  for (const auto& [id, count] : cart.GetLoadedBabyPiggys())
    cargo.Add(RewardType::Piggy, id, static_cast<std::int32_t>(count));
  return cargo;
}

// If the inventory is full, the server's answer contains the reward that doesn't fit.
void ShowChestRefusal(const Outcome<Rewards>& refusal) {
  if (!refusal.IsAnswered()) return;
  if (!refusal.Is(NetworkResultCode::INVENTORY_FULL) || refusal->Count() == 0)
    return NetworkManager::Instance().OnError(Error::ResponseError, refusal.Code);
  const Rewards::Reward& reward = *refusal->begin();
  Shortages::Instance().ShowNotReceiveMail(reward.RewardType, reward.RewardId);
}

}  // namespace

void BuildingParkingLot::Init(BuildingState::BuildingPtr building) {
  isProcessClick_ = true;
  isAway_ = false;
  VillageBuilding::Init(std::move(building));
  if (!actionTarget_) return;
  const std::int32_t index = GameDataBuilding->BuildIndex;
  // The first lot has no number in its name, and the later ones count from 1: index 2 becomes
  // "Parkinglot_1".
  actionTarget_->Name = index == 1 ? "Parkinglot" : "Parkinglot_" + std::to_string(index - 1);
}

void BuildingParkingLot::onDisabled() {
  // Makes the callback of a running movement stale, so that it can't act on a disabled lot.
  // OnCartMoveEnded below calls the waiting callbacks in its place, once the cart is gone.
  ++moves_;
  text_.Destroy();
  DestroyCart();
  VillageBuilding::onDisabled();
  OnCartMoveEnded();
}

void BuildingParkingLot::SetActiveModel(bool isActive) {
  VillageBuilding::SetActiveModel(isActive);
  ObjectSign->setActive(isActive);
  for (std::int32_t number = 1; const Ref<Object>& marker : ObjectsBuildIndex)
    marker->setActive(number++ == GameDataBuilding->BuildIndex && isActive);
}

void BuildingParkingLot::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  UpdateCartModel();
}

CartState::Cart* BuildingParkingLot::ParkedCart() const {
  return Carts().GetCartAtParkingLot(static_cast<std::int16_t>(UniqueId()));
}

void BuildingParkingLot::UpdateCartModel() {
  if (GameDataBuilding->Status != Building::State::Normal) return;
  if (Game().IsMyVillage()) return UpdateCartModelMyVillage();
  if (const auto* cart = Friends().GetFriendTownDecoCart(UniqueId())) {
    CreateCart(cart->CartId);
    CreateDriver(cart->DriverId);
  }
}

void BuildingParkingLot::UpdateCartModelMyVillage() {
  const Cart* cart = ParkedCart();
  // While the cart is on an automatic trip, a tap shows the trip's timer, so the camera doesn't
  // have to move to the lot.
  isOnClickFocus_ = !cart || cart->Status() != CartStatus::AutoPlay;
  if (!cart) {
    DestroyCart();
    return UpdateMapItem(true);
  }
  if (cart->Status() == CartStatus::AutoPlay) {
    if (isAway_) return;
    // With isInit_ set, the cart sinks visibly. Otherwise the lot jumps straight to the idle state
    // of an absent cart, without a movement.
    if (isInit_) return MoveDown(true, {});
    isAway_ = true;
    animatorMain_->setBool(Hashes::BoolCartIsAutoPlay, true);
    return animatorMain_->play(Hashes::AnimIdleAutoPlay);
  }
  animatorMain_->setBool(Hashes::BoolCartIsAutoPlay, false);
  const auto& maps = Maps();
  // True if the player has just come from another map with this very cart. Once isInit_ is set it
  // stays false, so later refreshes don't repeat the arrival.
  const bool isBackFromMap = !isInit_ && !maps.IsPreviousMapMyVillage() && maps.GetCurrentCartId() == cart->Id;
  // isAway_ is still set here if an automatic trip has ended or if this refresh interrupts a
  // sinking cart. In both cases the cart rises.
  if (isBackFromMap || isAway_) return CartMoveUp();
  CreateCart(cart->CartMasterId);
  CreateDriver(cart->DriverId);
  UpdateMapItem(true);
}

void BuildingParkingLot::CreateCart(std::int32_t cartId) {
  if (cartId == cartId_ && cart_) return cart_->setActive(true);
  // Must come before the flag is set, because DestroyCart clears that flag together with both ids.
  DestroyCart();
  animatorMain_->setBool(Hashes::BoolHasCart, true);
  const auto row = CartRows().GetCart(cartId);
  if (!row) return;
  cartId_ = cartId;
  Object* place = object().descendant("Parkingpos");
  cart_ = InstanceUtils::SpawnObject("Character/Cart/" + row->CartModelFileName, place ? place : &object(), false);
  if (!cart_) return;
  cart_->setLocalPosition(Vec3(0));
  cart_->setLocalScale(Vec3(row->SizeInMyVillage));
  cart_->setLocalRotation(fromEuler({90, 0, 0}));
}

// Even in a friend's village, the driver's model depends on the level of the player's own bird.
void BuildingParkingLot::CreateDriver(std::int32_t driverId) {
  CartModel* model = cart_ ? cart_->get<CartModel>() : nullptr;
  // DestroyCart resets driverId_ to 0, so a new cart model gets its driver even if it is the same
  // driver as before.
  if (driverId == driverId_ || !model) return;
  driverId_ = driverId;
  const auto* bird = Units().GetUnit(driverId);
  const auto row = bird ? UnitRows().GetUnitUpgrade(driverId, bird->GetLevel()) : nullptr;
  if (!row) return model->RemoveDriver();
  // The cart's row exists here, because CreateCart spawns cart_ only after finding the row for
  // cartId_.
  model->RideDriver(row->GetDriverResourceName(), CartRows().GetCart(cartId_)->DriverScale);
}

void BuildingParkingLot::DestroyCart() {
  if (const Ref<Object> cart = std::exchange(cart_, {})) cart->destroy();
  cartId_ = driverId_ = 0;
  if (animatorMain_) animatorMain_->setBool(Hashes::BoolHasCart, false);
}

// The callback joins the shared list instead of belonging to this movement, so it is still called
// if another movement interrupts this one.
void BuildingParkingLot::MoveDown(bool isAutoPlay, Action<> onComplete) {
  waiting_.push_back(std::move(onComplete));
  CartMoveDown(isAutoPlay, {this, &BuildingParkingLot::OnCartMoveEnded});
}

// Lets the old cart sink, destroys it out of sight and raises the cart that is parked here by
// then. Without an old model, the new cart rises at once.
void BuildingParkingLot::ChangeCart(Action<> onComplete) {
  waiting_.push_back(std::move(onComplete));
  if (!cart_) return CartMoveUp();
  CartMoveDown(false, {this, [this] {
                         DestroyCart();
                         CartMoveUp();
                       }});
}

void BuildingParkingLot::CartMoveDown(bool isAutoPlay, Action<> onSunk) {
  isAway_ = true;
  MapItemBase().ClearItems();  // the cargo leaves with the cart
  animatorMain_->setBool(Hashes::BoolCartIsAutoPlay, isAutoPlay);
  Move(Hashes::AnimMoveDown, "down", {this, [this, isAutoPlay, onSunk] {
                                        // After an automatic departure the cart stays away. After
                                        // other movements it no longer counts as away, although
                                        // its model stays hidden until CreateCart shows it again.
                                        isAway_ = isAutoPlay;
                                        if (cart_) cart_->setActive(false);
                                        onSunk();
                                      }});
}

// Looks up the parked cart afresh, so after ChangeCart has let the old one sink, it finds the new
// one. An empty lot has nothing to raise, but the waiting callbacks must still run.
void BuildingParkingLot::CartMoveUp() {
  const Cart* cart = ParkedCart();
  if (!cart) return OnCartMoveEnded();
  isAway_ = false;
  CreateCart(cart->CartMasterId);
  CreateDriver(cart->DriverId);
  // Prepares the cargo without showing it; Spawn follows once the cart is up. The position is set
  // again then, because the cart has moved in the meantime.
  UpdateMapItem(false);
  Move(Hashes::AnimMoveUp, "up", {this, [this] {
                                    SetMapItemBaseCartLinkTopPosition();
                                    MapItemBase().Spawn();
                                    OnCartMoveEnded();
                                  }});
}

void BuildingParkingLot::Move(NameHash state, std::string_view hookName, Action<> onLeft) {
  // If movement 5 starts while 4 is running, moves_ becomes 5. The exit of 4 then compares 4 with
  // 5 and does nothing.
  const int move = ++moves_;
  StateHook* hook = StateHook::Find(animatorMain_.get(), hookName);
  // Without a hook nothing would report the end of the animation, so the movement counts as
  // finished at once.
  if (!hook) return onLeft();
  isProcessClick_ = false;
  hook->OnExit({this, [this, move, onLeft] {
                  if (move == moves_) onLeft();
                }});
  animatorMain_->play(state);
}

void BuildingParkingLot::OnCartMoveEnded() {
  isProcessClick_ = true;
  // The list is emptied before the calls, so a callback can start another movement and add to
  // waiting_ without disturbing this loop.
  for (const Action<>& onComplete : std::exchange(waiting_, {})) onComplete();
}

void BuildingParkingLot::UpdateMapItem(bool spawn) {
  const Cart* cart = ParkedCart();
  const bool showsCargo = cart_ && cart && cart->Status() == CartStatus::Available;
  SetMapItemBaseCartLinkTopPosition();
  MapItemBase().Init(showsCargo ? CargoOf(*cart) : Rewards(), {this, &BuildingParkingLot::OnClickCargo}, spawn);
}

void BuildingParkingLot::SetMapItemBaseCartLinkTopPosition() {
  if (const Object* top = cart_ ? cart_->descendant("Link_Top", false) : nullptr)
    MapItemBase().object().setPosition(top->position() + CargoRise);
}

void BuildingParkingLot::OnClickCargo(UIMapItem& item) {
  Cart* cart = ParkedCart();
  if (!cart || opening_.running() || isRemoveItemAllPending()) return;
  const Rewards::Reward& goods = item.GetReward();
  // A tap on a chest opens that chest. A tap on other cargo unloads the cart as a whole, not just
  // the tapped item.
  if (goods.RewardType == RewardType::Item && Actions::IsChest(goods.RewardId)) {
    opening_ = start(*this, OpenChest(*cart, item));
  } else if (const ActionResult done = Actions::Unload(*cart)) {
    MapItemBase().RemoveItemAll(done.Gained);
  } else {
    Shortages::Instance().Tell(done);
  }
}

Routine BuildingParkingLot::OpenChest(Cart& cart, Ref<UIMapItem> item) {
  const std::int32_t itemId = item->GetReward().RewardId;
  if (const Verdict verdict = Actions::CanOpenChest(cart, itemId); !verdict) {
    if (verdict.Why == Verdict::Reason::Room)
      Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("REWARD_BOX_OPEN_INVENTORY_FULL"));
    else
      Shortages::Instance().Tell(verdict);
    co_return;
  }
  const auto reply = Actions::OpenChest(cart, itemId);
  const auto contents = co_await reply;
  if (!contents) co_return ShowChestRefusal(contents);
  Popups::ShowMinimapWhistleRewardPopup(*contents);
  UpdateMapItem(true);  // shows the remaining cargo
}

void BuildingParkingLot::OnClickMyVillage(Vec2 position) {
  VillageBuilding::OnClickMyVillage(position);
  const Cart* cart = ParkedCart();
  if (!cart || GameDataBuilding->Status != Building::State::Normal) return;
  if (cart->Status() == CartStatus::Available) MapItemBase().OnClickAuto();
  if (cart->Status() == CartStatus::AutoPlay) ShowTripTime(*cart);
}

void BuildingParkingLot::ShowTripTime(const Cart& cart) {
  const auto map = MapRows().GetMap(cart.MapIndex);
  const auto dungeon = DungeonRows().GetDungeon(cart.MapIndex);
  if (!map && !dungeon) return;
  const bool mayCallBack = Actions::CanEndTripsEarlyOn(cart.MapIndex);
  // Holds the cart's id instead of the reference, because the button may be pressed long after
  // this method has returned.
  const Action<int> callBack{
      NoOwner, [id = std::int16_t{cart.Id}](int) { ICartScreens::Required().RequestAutoPlayCompleteImmediately(id); }};
  UIBuildTime& timer = UIBuildTime::Open();
  timer.FollowObject().SetFollowObject(&object(), {-5, 18, 0}, false);
  timer.Init(map ? map->GetName() : dungeon->GetName(), static_cast<std::int32_t>(cart.AutoPlayCompleteTime),
             static_cast<std::int32_t>(cart.AutoPlayTime),
             mayCallBack ? std::int32_t{cart.Autoplay_CompleteImmediatelyPrice} : 0, false,
             mayCallBack ? callBack : nullptr);
}

bool BuildingParkingLot::OpenScreen() {
  if (const Cart* cart = ParkedCart()) {
    const CartStatus status = cart->Status();
    if (status == CartStatus::Upgrade) text_.Show(TextOf("CART_IN_WORKSHOP"), object());
    if (status == CartStatus::UpgradeComplete) text_.Show(TextOf("COMPLETE"), object());
    // False makes the caller return the focus. That is the case for a cart in the workshop and
    // during a movement, while isProcessClick_ is off.
    return status == CartStatus::Available && isProcessClick_ && BuildingWithScreen::OpenScreen();
  }
  if (Carts().GetCartFree().empty()) {
    Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("MASTERDATA_CART_WARNING_NOT_ENOUGH_CART"),
                           {this, [](Popups::ButtonResult) { ReturnFocus(); }});
    // Counts as opened, so that the focus stays here until the popup's callback returns it.
    return true;
  }
  ICartScreens::Required().OpenCartSelection(UniqueId());
  return true;
}

}  // namespace talvora
