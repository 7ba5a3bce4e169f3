#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/visual/Texture.hpp"

namespace talvora {

enum class Shader {
  Lit,
  Unlit,
  FlatShadow,  // flattened by the matrix "worldToShadow", in one even tone
};

enum class Blend { Opaque, Alpha, Additive };

// How a surface looks. Renderers share materials; copy one to change it for a single renderer.
struct Material {
  std::string name;
  Shader shader = Shader::Lit;
  Blend blend = Blend::Opaque;
  Colour colour;
  TexturePtr texture;
  Vec2 textureOffset{0}, textureScale{1};  // the window of the texture that is shown; (0, 0) is its lower left
  float glow = 0;                          // 1 shows the colour in full light, whatever the sun does
  std::map<std::string, Mat4, std::less<>> matrices;
};

using MaterialPtr = std::shared_ptr<Material>;

}  // namespace talvora
