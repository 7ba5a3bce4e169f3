/*
 * Shows either a cart's model with its driver or the workshop, and turns the model as the player
 * drags. Each change starts with Init, which clears both. The particle methods do nothing while
 * there is no model.
 */
#include "client/ui/carts/common/UICartModelViewer.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/CartModel.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

void UICartModelViewer::Init() {
  // Detaches the model from the view before it is destroyed, so that the view isn't left with a
  // destroyed object.
  View->setModel(nullptr);
  Workshop->setActive(false);
  if (model_) model_->destroy();
  model_ = nullptr;
}

void UICartModelViewer::SetCart(const OwnCart& cart) {
  // The workshop also stays for an upgrade whose time is up but which hasn't been finished yet.
  IsInWorkshop(cart) ? SetUpgrade() : SetCart(cart.CartMasterId, cart.DriverId);
}

void UICartModelViewer::SetCart(std::int32_t cartMasterId, std::int32_t driverId) {
  constexpr float HalfTowardsViewer = 225;
  Init();
  const auto row = CartRows().GetCart(cartMasterId);
  if (!row) return;
  model_ = InstanceUtils::SpawnObject("Character/Cart/" + row->CartModelFileName, &object(), false);
  if (!model_) return;
  model_->setLocalPosition(Vec3(0));
  model_->setLocalScale(Vec3(row->CartSizeInfo));
  const auto driver = BirdKinds::LevelRow(driverId);
  // Without a driver row, or without a CartModel on the spawned object, the cart is shown with no
  // driver.
  if (auto* cart = model_->get<CartModel>(); cart && driver)
    cart->RideDriver(driver->GetDriverResourceName(), row->DriverSizeInfo);
  View->setModel(model_.get());
  // Stores the angle as well, so that the next drag goes on from here.
  View->setYaw(turn_ = HalfTowardsViewer);
}

void UICartModelViewer::SetUpgrade() {
  Init();
  Workshop->setActive(true);
  UIEffects::Play("Effect/UIeffect/fx_ui_Cart_Upgrade/fx_ui_Cart_Upgrade", *Workshop, Workshop->position());
}

void UICartModelViewer::PlayParticle() {
  if (!model_) return;
  for (Particles* particles : model_->getAllInChildren<Particles>()) particles->play();
}

void UICartModelViewer::StopParticle() {
  if (!model_) return;
  for (Particles* particles : model_->getAllInChildren<Particles>()) particles->stop();
}

// The angle adds up over events: from 225, a movement of 10 in x gives 215. Setting another cart
// starts at 225 again.
void UICartModelViewer::onDrag(PointerEvent& event) { View->setYaw(turn_ -= event.delta.x); }

}  // namespace talvora
