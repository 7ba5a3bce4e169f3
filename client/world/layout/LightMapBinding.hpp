#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// The position of the renderer's baked light in the light map. Stored for the map tools only; the game doesn't use it.
class LightMapBinding : public Component {
 public:
  std::int32_t LightMapIndex = 0;
  Vec4 TilingOffset{0};
};

}  // namespace talvora
