#pragma once

#include <utility>
#include <vector>

#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// Calculates height, water, rock and road at any point of a map. Smooths the edges of the plan's square cells.
class Relief {
 public:
  // Carts can drive where the fraction of water is below Bank, and the fraction of rock below Foot.
  static constexpr float Bank = 0.42f, Foot = 0.4f;
  static constexpr float Plateau = 9;  // height of the land around the map

  struct Spot {
    Vec3 position{0};
    float water = 0, rock = 0;  // fractions of the area nearby, from 0 to 1
    float depth = 0;            // fraction of water in a larger area
    float road = 0;             // distance from the edge of the road; positive on the road

    // Positive where carts can drive.
    float level() const { return std::min(Bank - water, Foot - rock); }
  };

  explicit Relief(const GroundPlan& plan);

  float size() const { return plan_.cellSize * float(plan_.rows.size()); }
  Spot at(Vec2 place) const;
  bool isPaved(Vec2 place) const;

 private:
  char letterAt(int x, int z) const;
  float shareOf(char letter, Vec2 place, float spread) const;
  float distanceToRoad(Vec2 place) const;

  const GroundPlan& plan_;
  std::vector<std::pair<Vec2, Vec2>> roads_;  // segments of the roads' centre lines
};

// Returns smooth noise from -1 to 1. `length` is the approximate size of its bumps.
float smoothNoise(Vec2 place, float length);
Colour scaleBrightness(Colour colour, float light);
// Varies the colour of a field with large sunny and shady patches.
Colour meadowColour(Colour field, Vec2 place);
// Varies the colour of sand with long dunes, which are bright on one side and dark on the other.
Colour duneColour(Colour sand, Vec2 place);

}  // namespace talvora::pipeline
