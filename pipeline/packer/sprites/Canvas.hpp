#pragma once

#include <vector>

#include "engine/base/Math.hpp"
#include "engine/visual/Picture.hpp"
#include "pipeline/packer/sprites/Shape.hpp"

namespace talvora::pipeline {

// How a shape is painted, from the back to the front: a soft shadow, a thick lower edge, a rim, and a face that is a
// little lighter at its top, with a light line below the rim. Widths are in pixels.
struct ShapePaint {
  Colour top, bottom;
  Colour rimColour;
  float rim = 0;
  Colour lipColour;
  float lip = 0;
  float shadow = 0;
  float highlight = 0;  // strength of the light line, 0 to 1
  float gloss = 0;      // strength of the shine on the upper half, 0 to 1
  float fade = 0;       // the face is gone at its edge, and whole only so far inside
  float opacity = 1;
};

// A picture in the making. y points down, as in the picture.
class Canvas {
 public:
  Canvas(int width, int height);

  void paint(const Shape& shape, const ShapePaint& paint);
  // Puts a picture so that it fills the area, turned clockwise by degrees, with a soft shadow below it.
  void put(const Picture& picture, Rect area, float degrees, float shadow, float opacity, const Colour* tint = nullptr);
  // Cuts away all that lies outside of the shape.
  void keepInside(const Shape& shape);
  Picture picture() const;

 private:
  struct Pixels {
    int left, top, right, bottom;  // the last two lie outside
  };
  Pixels pixelsIn(Rect area) const;
  // Calls the function with x and y of each pixel that touches the area.
  template <class Visit>
  void eachPixel(Rect area, Visit visit);
  void blend(int x, int y, Colour colour, float coverage);

  int width_, height_;
  std::vector<Vec4> pixels_;  // premultiplied
};

Colour mix(Colour a, Colour b, float amount);

}  // namespace talvora::pipeline
