#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Gathered items that fly to the cart. The object is destroyed when its trigger touches the cart, or when the cart is
// hidden. The trigger's radius must be at least that of the tightest turn, or the object could circle the cart forever.
class CollectEffect : public Component, public TriggerListener {
 public:
  float Velocity = 100;  // units per second
  float Turn = 20;       // maximum degrees per fixed step

  // `height` is the height above the target at which the object aims.
  void Collect(Object& target, float height);

  void onFixedStep() override;
  void onTriggerEnter(Collider& other) override;

 private:
  Ref<Object> target_;
  Ref<Body> body_;
  float height_ = 0;

  DESCRIBE(FIELDS(Velocity, Turn))
};

// Both effects first jump up. They do nothing on a map without a cart.
namespace TreeCollectEffect {
// For everything gathered on land. The template has a hidden child for each kind of resource.
void Launch(Vec3 ground, MapResourceSort kind);
}  // namespace TreeCollectEffect

namespace FishingCollectEffect {
void Launch(Vec3 water);
}

}  // namespace talvora
