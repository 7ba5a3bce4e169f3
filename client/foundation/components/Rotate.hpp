#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Spins its object around the vertical axis.
class Rotate : public Component {
 public:
  static constexpr float DegreesPerSecond = 100;
  void onStart() override { angle_ = toEuler(object().rotation()); }
  void onUpdate() override {
    angle_.y += world().time().delta * DegreesPerSecond;
    object().setRotation(fromEuler(angle_));
  }

 private:
  Vec3 angle_{0};

  DESCRIBE()
};

}  // namespace talvora
