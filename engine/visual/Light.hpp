#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// The sun: it shines along its object's forward axis. The first active one counts; the light of sky and ground is
// the world's Environment (world.service<Environment>()).
class Light : public Component {
 public:
  static void Describe(TypeInfo<Light>& type);

  Colour colour{1, 0.96f, 0.86f};
  float strength = 1;
  bool shadows = true;
};

}  // namespace talvora
