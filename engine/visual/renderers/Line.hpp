#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// Draws a flat line through points. It always faces the camera.
class Line : public Renderer {
 public:
  static void Describe(TypeInfo<Line>& type);

  std::vector<Vec3> points;
  bool inWorld = true;  // if false, the points are relative to the object
  float width = 0.1f, endWidth = 0.1f;
  Colour colour, endColour;
  Sprite sprite;
  float spriteLength = 0;  // length after which the sprite repeats; 0 to stretch it along the whole line
  float spriteOffset = 0;  // 1 moves the sprite by its whole length; animate it to make the line flow

  void draw(ViewContext& context) const override;
};

}  // namespace talvora
