#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Where the baked light of the renderer beside it lies. Maps are lit by the sun alone, so this is only kept.
class LightMapBinding : public Component {
 public:
  std::int32_t LightMapIndex = 0;
  Vec4 TilingOffset{0};
};

}  // namespace talvora
