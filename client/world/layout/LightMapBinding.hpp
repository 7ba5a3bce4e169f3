#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// The part of a light map that belongs to a renderer. Only the map tools read it; the game doesn't draw light maps.
class LightMapBinding : public Component {
 public:
  std::int32_t LightMapIndex = 0;
  Vec4 TilingOffset{0};
};

}  // namespace talvora
