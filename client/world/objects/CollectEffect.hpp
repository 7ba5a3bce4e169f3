#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Shows gathered items that fly to the cart. The object is destroyed when its trigger touches the cart, or when the
// cart is hidden. The object can't turn sharply, so it could circle the cart forever if its trigger were small.
class CollectEffect : public Component, public TriggerListener {
 public:
  float Velocity = 100;  // units per second
  float Turn = 20;       // maximum degrees per fixed step

  // Flies to a point that is `height` above the target.
  void Collect(Object& target, float height);

  void onFixedStep() override;
  void onTriggerEnter(Collider& other) override;

 private:
  Ref<Object> target_;
  Ref<Body> body_;
  float height_ = 0;

  DESCRIBE(FIELDS(Velocity, Turn))
};

// These functions show gathered items that jump up, and then fly to the cart. They do nothing on a map without a cart.
namespace TreeCollectEffect {
// Used for everything that is gathered on land, not only for trees.
void Launch(Vec3 ground, MapResourceSort kind);
}  // namespace TreeCollectEffect

namespace FishingCollectEffect {
void Launch(Vec3 water);
}

}  // namespace talvora
