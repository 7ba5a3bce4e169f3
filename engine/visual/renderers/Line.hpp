#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// A flat line through points that always faces the camera.
class Line : public Renderer {
 public:
  static void Describe(TypeInfo<Line>& type);

  std::vector<Vec3> points;
  bool inWorld = true;  // if false, the points are relative to the object
  float width = 0.1f, endWidth = 0.1f;
  Colour colour, endColour;
  Sprite sprite;
  float spriteLength = 0;  // units after which the sprite repeats, if its texture does; 0 to stretch it
  float spriteOffset = 0;  // in lengths of the sprite; change it to make the line flow

  void draw(ViewContext& context) const override;
};

}  // namespace talvora
