#pragma once

#include <vector>

#include "engine/base/Math.hpp"
#include "engine/visual/Picture.hpp"
#include "pipeline/packer/sprites/Shape.hpp"

namespace talvora::pipeline {

// The colours and effects of a shape. From back to front, it has a soft shadow, a thick lower edge ("lip"), a rim, and
// a face with a bright line below the rim. Widths are in pixels.
struct ShapePaint {
  Colour top, bottom;
  Colour rimColour;
  float rim = 0;
  Colour lipColour;
  float lip = 0;
  float shadow = 0;
  float highlight = 0;  // opacity of the bright line, from 0 to 1
  float gloss = 0;      // opacity of the shine on the upper half, from 0 to 1
  float fade = 0;       // width of the transition from a transparent edge to the opaque face
  float opacity = 1;
};

// Draws shapes and pictures. y points down.
class Canvas {
 public:
  Canvas(int width, int height);

  void paint(const Shape& shape, const ShapePaint& paint);
  // Scales a picture to fit the area, and draws it with a soft shadow below. Positive `degrees` rotate it clockwise.
  void drawPicture(const Picture& picture, Rect area, float degrees, float shadow, float opacity,
                   const Colour* tint = nullptr);
  // Erases everything outside the shape.
  void clipTo(const Shape& shape);
  Picture toPicture() const;

 private:
  struct Pixels {
    int left, top, right, bottom;  // right and bottom are exclusive
  };
  Pixels pixelsIn(Rect area) const;
  // Calls `visit(x, y, centre)` for each pixel that touches the area.
  template <class Visit>
  void forEachPixel(Rect area, Visit visit);
  void blend(int x, int y, Colour colour, float coverage);

  int width_, height_;
  std::vector<Vec4> pixels_;  // with premultiplied alpha
};

Colour mix(Colour a, Colour b, float amount);

}  // namespace talvora::pipeline
