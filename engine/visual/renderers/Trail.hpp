#pragma once

#include <deque>

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// A ribbon that the object leaves behind while it moves.
class Trail : public Renderer {
 public:
  static void Describe(TypeInfo<Trail>& type);

  float time = 0.5f;  // seconds that each point stays; 0 wipes the trail
  float width = 0.3f, endWidth = 0;
  Colour colour, endColour{1, 1, 1, 0};
  float spacing = 0.1f;  // between two points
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
  std::deque<Point> points_;  // the newest first
};

}  // namespace talvora
