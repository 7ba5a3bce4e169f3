#pragma once

#include <functional>
#include <string>

#include "engine/base/Math.hpp"

namespace talvora::pipeline {

// A two-dimensional shape. y points down.
struct Shape {
  Rect area;                            // contains the whole shape
  std::function<float(Vec2)> distance;  // distance from the outline in pixels; negative inside the shape
  float operator()(Vec2 point) const { return distance(point); }
};

// Possible names are "round" (a box with rounded corners), "circle", "star", "burst", "heart", "shield", "pin",
// "hexagon", "diamond", "arrow" and "chevron" (pointing right), "turn" (a circular arrow), "ribbon", "cross", "plus",
// "minus", "check", "cloud", "tab" (rounded at the top only), "ring" (twice the corner radius thick), "bubble" (with a
// tip below), "wedge" (a triangle on its tip), "bucket" (narrower at the bottom), "gem", "gear" and some more. Throws
// std::invalid_argument for an unknown name.
Shape makeShape(const std::string& name, Rect area, float cornerRadius);

}  // namespace talvora::pipeline
