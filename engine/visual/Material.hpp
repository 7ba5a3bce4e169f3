#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/visual/Texture.hpp"

namespace talvora {

enum class Shader {
  Lit,
  Unlit,
  FlatShadow,  // draws the mesh's shadow on the ground, using the matrix "worldToShadow"
};

enum class Blend { Opaque, Alpha, Additive };

// The appearance of a surface. Renderers share materials: copy one to change it for a single renderer.
struct Material {
  std::string name;
  Shader shader = Shader::Lit;
  Blend blend = Blend::Opaque;
  Colour colour;
  TexturePtr texture;
  Vec2 textureOffset{0}, textureScale{1};  // the visible part of the texture; (0, 0) is the lower left
  float glow = 0;                          // how much the surface shines by itself, from 0 to 1
  std::map<std::string, Mat4, std::less<>> matrices;
};

using MaterialPtr = std::shared_ptr<Material>;

}  // namespace talvora
