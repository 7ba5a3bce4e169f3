#pragma once

#include <deque>

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// Draws a line along the object's recent path.
class Trail : public Renderer {
 public:
  static void Describe(TypeInfo<Trail>& type);

  float time = 0.5f;  // seconds until a point disappears; 0 clears the trail
  float width = 0.3f, endWidth = 0;
  Colour colour, endColour{1, 1, 1, 0};
  float spacing = 0.1f;  // minimum distance between two points
  Sprite sprite;
  bool additive = false;

  void clear() { points_.clear(); }
  void step(float seconds);
  void draw(ViewContext& context) const override;
  void onDisabled() override;

 private:
  struct Point {
    Vec3 position;
    float age;
  };
  std::deque<Point> points_;  // newest first
};

}  // namespace talvora
