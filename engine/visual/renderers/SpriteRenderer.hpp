#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

enum class Billboard {
  None,     // rotates with the object
  Camera,   // faces the camera
  Upright,  // turns towards the camera, but stays upright
  Ground,   // stays horizontal, even if the object is tilted
};

// Draws a sprite in the world.
class SpriteRenderer : public Renderer {
 public:
  static void Describe(TypeInfo<SpriteRenderer>& type);

  Sprite sprite;
  Colour colour;
  float pixelsPerUnit = 100;
  Vec2 pivot{0.5f};  // the point of the sprite at the object's position
  bool flipped = false;
  Billboard billboard = Billboard::None;

  void draw(ViewContext& context) const override;
};

}  // namespace talvora
