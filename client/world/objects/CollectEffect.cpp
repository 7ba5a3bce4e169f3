/*
 * Steers gathered items to the cart like a slow-turning missile. A Launch function creates the
 * effect pointing straight up and hands it the cart through Collect. From then on, each fixed step
 * sets the speed along the current direction and turns the effect a little towards its target. The
 * limited turn makes the path an arc.
 */
#include "client/world/objects/CollectEffect.hpp"

#include <glm/trigonometric.hpp>

#include "client/carts/Cart.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/world/stage/MapNames.hpp"
#include "engine/base/EnumNames.hpp"

namespace talvora {
namespace {

constexpr float FlightHeight = 8;

// A quaternion and its negative are the same rotation, hence the absolute value. The minimum keeps
// rounding errors out of the range where acos gives NaN. With 80 degrees to go and a limit of 20,
// slerp gets 0.25.
Quat TurnTowards(const Quat& from, const Quat& to, float maxDegrees) {
  const float degrees = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f)));
  return degrees <= maxDegrees ? to : glm::normalize(glm::slerp(from, to, maxDegrees / degrees));
}

Object* LaunchTowardsCart(Cart& cart, const char* path, Vec3 from, float height) {
  // The yaw already points to the cart, so the effect bends towards it as it tips over.
  const Vec3 upwards{-90, yawOf(cart.GetPosition() - from), 0};
  Object* made = InstanceUtils::SpawnObject(path, nullptr, from, upwards, Vec3(1));
  if (made) made->getOrAdd<CollectEffect>().Collect(cart.object(), height);
  return made;
}

}  // namespace

void CollectEffect::Collect(Object& target, float height) {
  target_ = target;
  height_ = height;
  body_ = object().get<Body>();
}

void CollectEffect::onFixedStep() {
  if (!body_) return;
  if (!target_ || !target_->isActive()) return object().destroy();
  body_->velocity = object().forward() * Velocity;
  const Quat aim = lookAlong(target_->position() + Up * height_ - object().position());
  object().setRotation(TurnTowards(object().rotation(), aim, Turn));
}

void CollectEffect::onTriggerEnter(Collider& other) {
  if (other.object().tag == MapTags::Cart) object().destroy();
}

void TreeCollectEffect::Launch(Vec3 ground, MapResourceSort kind) {
  Cart* cart = Cart::Instance();
  const Object* effect =
      cart ? LaunchTowardsCart(*cart, "Effect/Map/TreeCollectEffect", ground + Up * FlightHeight, FlightHeight)
           : nullptr;
  // The effect has a child for a sort under the sort's name, and only the matching one is switched
  // on here.
  Object* load = effect ? effect->descendant(EnumNames<MapResourceSort>.at(static_cast<std::size_t>(kind))) : nullptr;
  if (load) load->setActive(true);
}

void FishingCollectEffect::Launch(Vec3 water) {
  if (Cart* cart = Cart::Instance())
    LaunchTowardsCart(*cart, "Effect/Map/FishingCollectEffect", water, cart->GetHeight() / 2);
}

}  // namespace talvora
