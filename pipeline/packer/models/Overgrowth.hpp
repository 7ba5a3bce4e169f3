#pragma once

#include "engine/base/Random.hpp"
#include "pipeline/packer/models/Relief.hpp"

namespace talvora::pipeline {

// Returns a polygon with a radius of 1. It is flat unless `tip` raises its centre.
Mesh createFan(int sides, float tip = 0);
// Returns a flower with a radius of 1, five white petals and a golden centre.
Mesh createFlower();

// Creates the plants and stones that decorate a map's terrain.
class Overgrowth {
 public:
  static constexpr float GroveSize = 60;

  Overgrowth(const Relief& relief, Growth growth, const GroundColours& colours)
      : relief_(relief), growth_(growth), colours_(colours) {}

  // Returns the boulders of the map, and the trees on its hills.
  Mesh createWoods();
  // Returns a square of trees around the origin. Copies of it cover the plateau around the map.
  Mesh createGrove();
  // Returns small things that carts can drive over, such as grass, flowers, pebbles and flagstones.
  Mesh createGroundCover();

 private:
  template <class Visit>
  void forEachScatteredPoint(float size, float spacing, Visit visit);
  float randomBetween(float low, float high) { return random_.range(low, high); }
  void addTallObject(Mesh& mesh, Vec3 place);
  void addBoulder(Mesh& mesh, Vec3 place, float size);
  void addTuft(Mesh& mesh, Vec3 place, float size, Colour colour);
  void addSmallObject(Mesh& mesh, const Relief::Spot& spot);
  Mesh createFlagstones();

  const Relief& relief_;
  Growth growth_;
  const GroundColours& colours_;
  Random random_;
};

}  // namespace talvora::pipeline
