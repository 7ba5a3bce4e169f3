#pragma once

#include <utility>
#include <vector>

#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// The lie of a map's land at any place: its drawing with the steps rounded off.
class Relief {
 public:
  // Where the flat ground ends, as shares of water and of rock.
  static constexpr float Bank = 0.42f, Foot = 0.4f;
  static constexpr float Plateau = 9;  // the height of all that lies around the map

  struct Spot {
    Vec3 position{0};
    float water = 0, rock = 0;  // their shares of what is near, from 0 to 1
    float depth = 0;            // the share of water in a wider ring
    float road = 0;             // units from its edge: above 0 on it

    // Above 0 where carts can go.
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
  std::vector<std::pair<Vec2, Vec2>> roads_;  // their middle lines, piece by piece
};

// From -1 to 1, with humps about so long.
float unevenness(Vec2 place, float length);
Colour lit(Colour colour, float light);
// Sun and shade lie on a field in wide patches.
Colour meadow(Colour field, Vec2 place);
// Varies the colour of sand with long ridges, bright towards the sun and dark behind.
Colour dunes(Colour sand, Vec2 place);

}  // namespace talvora::pipeline
