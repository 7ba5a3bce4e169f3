#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// A ribbon through points, its flat side to the camera.
class Line : public Renderer {
 public:
  static void Describe(TypeInfo<Line>& type);

  std::vector<Vec3> points;
  bool inWorld = true;  // otherwise the points move with the object
  float width = 0.1f, endWidth = 0.1f;
  Colour colour, endColour;
  Sprite sprite;
  float spriteLength = 0;  // above 0: the sprite is repeated after so many units; its texture must repeat
  float spriteOffset = 0;  // in sprites, for lines that flow

  void draw(ViewContext& context) const override;
};

}  // namespace talvora
