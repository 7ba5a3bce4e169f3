#pragma once

#include "engine/base/Random.hpp"
#include "pipeline/packer/models/Relief.hpp"

namespace talvora::pipeline {

// A flat polygon of radius 1, or a tent of it whose tip is so high.
Mesh fan(int sides, float tip = 0);
// Five white petals around a golden heart, as wide.
Mesh flower();

// All that grows and lies on a map's terrain only to be looked at.
class Overgrowth {
 public:
  static constexpr float GroveSize = 60;

  Overgrowth(const Relief& relief, Growth growth, const GroundColours& colours)
      : relief_(relief), growth_(growth), colours_(colours) {}

  // On the heights within the drawing, and the boulders at their feet.
  Mesh woods();
  // A square of the same around the origin, of which many fill the plateau.
  Mesh grove();
  // So low that carts seem to drive over them: grass, flowers, pebbles, lily pads; or a cellar's flagstones.
  Mesh litter();

 private:
  template <class Visit>
  void scatter(float size, float spacing, Visit visit);
  float any(float low, float high) { return random_.range(low, high); }
  void addTall(Mesh& mesh, Vec3 place);
  void addBoulder(Mesh& mesh, Vec3 place, float size);
  void addTuft(Mesh& mesh, Vec3 place, float size, Colour colour);
  void addSmall(Mesh& mesh, const Relief::Spot& spot);
  Mesh flagstones();

  const Relief& relief_;
  Growth growth_;
  const GroundColours& colours_;
  Random random_;
};

}  // namespace talvora::pipeline
