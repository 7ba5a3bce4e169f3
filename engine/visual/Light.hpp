#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

enum class LightKind { Directional, Spot, Point, Area };

// The first active directional light is the sun, which shines along its object's forward axis. Lights of other kinds
// don't illuminate anything and only serve to project flat shadows. Environment contains the ambient light.
class Light : public Component {
 public:
  static void Describe(TypeInfo<Light>& type);
  void onEnabled() override;
  void onDisabled() override;

  LightKind kind = LightKind::Directional;
  Colour colour{1, 0.9f, 0.7f};
  float strength = 1.15f;
  bool shadows = true;
};

}  // namespace talvora
