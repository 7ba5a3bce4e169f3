#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// What was gathered, on its flight to the cart. It is gone when its trigger touches that, or when the cart is hidden.
// The trigger has to be as wide as the flight's tightest turn, or it would circle for ever.
class CollectEffect : public Component, public TriggerListener {
 public:
  float Velocity = 100;  // units a second
  float Turn = 20;       // the most degrees in a fixed step

  // It aims so far above the target.
  void Collect(Object& target, float height);

  void onFixedStep() override;
  void onTriggerEnter(Collider& other) override;

 private:
  Ref<Object> target_;
  Ref<Body> body_;
  float height_ = 0;

  DESCRIBE(FIELDS(Velocity, Turn))
};

// Both leap up first. Nothing flies on a map without a cart.
namespace TreeCollectEffect {
// Of all that is gathered on land: its template has a hidden child for each kind.
void Launch(Vec3 ground, MapResourceSort kind);
}  // namespace TreeCollectEffect

namespace FishingCollectEffect {
void Launch(Vec3 water);
}

}  // namespace talvora
