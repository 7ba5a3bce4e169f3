#pragma once

#include <vector>

#include "engine/scene/World.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// A list of sprites, saved with a scene.
class SpriteFactory : public Component {
 public:
  std::vector<Sprite> Sprites;

  DESCRIBE(FIELDS(Sprites))
};

}  // namespace talvora
