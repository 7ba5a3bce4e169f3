#include "client/carts/Warp.hpp"

#include "client/carts/Cart.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora {
namespace {

constexpr float IconClearance = 10;

std::vector<Warp*> FindChildWarps(const Object* container) {
  std::vector<Warp*> warps;
  if (!container) return warps;
  for (const Object* child : container->children()) {
    if (Warp* warp = child->get<Warp>()) warps.push_back(warp);
  }
  return warps;
}

// Shows the message only while the cart is driving, because a parked cart also enters the trigger when the map has
// loaded, and after each battle.
void ShowNotAvailableMessage(const Cart& cart) {
  if (cart.GetState() != Cart::State::Move) return;
  Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("POPUP_MESSAGE_NOT_YET_AVAILABLE_WARP"));
}

}  // namespace

std::vector<Warp*> Warp::FindAll(const World& world) { return FindChildWarps(world.find(MapPaths::Warps)); }

// Finds the other warp of the pair on first use, because it may not exist yet when this warp starts.
const Warp* Warp::PairWarp() const {
  if (pair_) return pair_.get();
  for (Warp* other : FindChildWarps(object().parent())) {
    if (other != this && other->UniqueIndex == UniqueIndex) pair_ = other;
  }
  return pair_.get();
}

bool Warp::TransportIfOnRoute(CartBase& cart) const {
  if (!IsActivate || !cart.IsHeadingInto(*this) || !PairWarp()) return false;
  cart.JumpTo(*PairWarp());
  return true;
}

void Warp::CallbackClickMapIcon() {
  Cart* cart = Cart::Instance();
  if (cart && PairWarp() && !cart->IsRisingOrSinking()) cart->JumpTo(*PairWarp());
}

void Warp::onStart() {
  if (OnEffect) OnEffect->setActive(IsActivate);
}

// Hides the warp's icon when a battle hides the cart, because onTriggerExit isn't called then.
void Warp::onUpdate() {
  if (!icon_) return;
  if (const Cart* cart = Cart::Instance(); !cart || !cart->object().isActive()) HideIcon();
}

// Only the player's cart triggers the message of an inactive warp. Visiting carts and gathered items don't.
void Warp::onTriggerEnter(Collider& other) {
  const Cart* cart = other.object().get<Cart>();
  if (cart && !IsActivate) return ShowNotAvailableMessage(*cart);
  if (cart) ShowIcon(cart->GetHeight());
  onTriggerStay(other);
}

void Warp::onTriggerStay(Collider& other) {
  CartBase* cart = IsActivate ? other.object().get<CartBase>() : nullptr;
  if (!cart) return;
  cart->OnTouchWarp(*this);
  TransportIfOnRoute(*cart);
}

void Warp::onTriggerExit(Collider& other) {
  if (other.object().get<Cart>()) HideIcon();
}

void Warp::ShowIcon(float cartHeight) {
  if (!icon_) icon_ = MapMarker::Spawn<UIMapIcon>(object().position() + Up * (cartHeight + IconClearance));
  if (!icon_) return;
  icon_->Init(0, UniqueIndex, UIMapIcon::Sort::Warp, UIMapIcon::State::Ready, 0, 0, {this, &Warp::CallbackClickMapIcon},
              UIMapIcon::Motion::Appear);
}

void Warp::HideIcon() { ReturnToPool(icon_); }

}  // namespace talvora
