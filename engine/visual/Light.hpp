#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

enum class LightKind { Directional, Spot, Point, Area };

// A light. The first active directional one is the sun, which shines along its object's forward axis. Lights of other
// kinds don't illuminate anything, but flat shadows are projected from them. The ambient light is in
// world.service<Environment>().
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
