#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

enum class LightKind { Directional, Spot, Point, Area };

// The first active directional one is the sun: it shines along its object's forward axis. The other kinds light
// nothing; flat shadows fall by them. The light of sky and ground is the world's Environment
// (world.service<Environment>()).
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
