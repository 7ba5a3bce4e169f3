#pragma once

#include "engine/base/Random.hpp"
#include "pipeline/packer/models/Relief.hpp"

namespace talvora::pipeline {

// Returns a flat polygon with radius 1. With a `tip`, its centre is raised to that height.
Mesh fan(int sides, float tip = 0);
// Returns a flower with radius 1: five white petals and a golden centre.
Mesh flower();

// The plants and stones on a map's terrain, which are only decoration.
class Overgrowth {
 public:
  static constexpr float GroveSize = 60;

  Overgrowth(const Relief& relief, Growth growth, const GroundColours& colours)
      : relief_(relief), growth_(growth), colours_(colours) {}

  // Returns the trees on the hills inside the drawing, and the boulders around them.
  Mesh woods();
  // Returns a square of trees around the origin. Copies of it fill the plateau around the map.
  Mesh grove();
  // Returns things so low that carts can drive over them: grass, flowers, pebbles and lily pads, or a cellar's
  // flagstones.
  Mesh litter();

 private:
  template <class Visit>
  void scatter(float size, float spacing, Visit visit);
  float randomBetween(float low, float high) { return random_.range(low, high); }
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
