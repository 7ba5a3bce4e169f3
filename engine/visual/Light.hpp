#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// The sun: it shines along its object's forward axis. The first active one counts; the light of sky and ground is
// the world's Environment (world.service<Environment>()).
class Light : public Component {
 public:
  static void Describe(TypeInfo<Light>& type);

  Colour colour{1, 0.95f, 0.84f};
  float strength = 0.95f;
  bool shadows = true;
};

}  // namespace talvora
