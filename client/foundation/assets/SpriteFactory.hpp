#pragma once

#include <vector>

#include "engine/scene/World.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Sprites that a scene keeps together.
class SpriteFactory : public Component {
 public:
  std::vector<Sprite> Sprites;

  DESCRIBE(FIELDS(Sprites))
};

}  // namespace talvora
