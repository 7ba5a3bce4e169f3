#pragma once

#include <functional>
#include <string>

#include "engine/base/Math.hpp"

namespace talvora::pipeline {

// The outline of a flat shape. y points down.
struct Shape {
  Rect area;                            // all of it lies in here
  std::function<float(Vec2)> distance;  // how far a point lies outside of it, in pixels; negative inside
  float operator()(Vec2 point) const { return distance(point); }
};

// "round" (a box with rounded corners), "circle", "star", "burst", "heart", "shield", "pin", "hexagon", "diamond",
// "arrow" and "chevron" (to the right), "turn" (a round arrow), "ribbon", "cross", "plus", "minus", "check", "cloud",
// "tab" (rounded at the top only), "ring" (twice the corner radius thick), "bubble" (with a tip below), "wedge" (a
// triangle on its tip), "bucket" (narrower below), "gem", "gear" and some more. Throws std::invalid_argument for another
// name.
Shape makeShape(const std::string& name, Rect area, float cornerRadius);

}  // namespace talvora::pipeline
