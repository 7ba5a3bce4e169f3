/*
 * Spawns a bird on the cart's seat and removes the one before it.
 */
#include "client/ui/scenes/CartModel.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"

namespace talvora {

Object* CartModel::RideDriver(std::string_view driverName, float scale) {
  RemoveDriver();
  driver_ = InstanceUtils::SpawnObject("Character/Bird/" + std::string(driverName), DriverSeatTransform.get(), false);
  if (!driver_) return nullptr;
  // Puts the bird and its children on the cart's layer, so that cameras which select by layer
  // treat both alike.
  driver_->setLayerRecursively(object().layer);
  driver_->setLocalScale(Vec3(scale));
  return driver_.get();
}

void CartModel::RemoveDriver() {
  const Ref<Object> driver = std::exchange(driver_, {});
  if (!driver) return;
  driver->setActive(false);
  driver->setParent(nullptr);
  driver->destroy();
}

}  // namespace talvora
