#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "client/state/rules/VillageGrid.hpp"

namespace talvora {

class ActingPlayer;
class SampleWorld;

// Villages that somebody has drawn in letters. A plan serves every level: it grows from its middle as far as the
// player may build.
class VillagePlans {
 public:
  VillagePlans(const SampleWorld& world, const std::filesystem::path& file);

  // Moves his buildings to their places, and adds the others that he may have. Decorations that stood there are gone.
  void LayOut(ActingPlayer& player, const std::string& name) const;

 private:
  struct Plan {
    GridPoint NorthWest;
    std::vector<std::string> Rows;
  };
  struct Spot {
    std::int32_t BuildingId;
    Footprint Cells;
    bool IsTurned;
  };
  std::vector<Spot> SpotsOf(Plan plan) const;

  std::map<char, std::int32_t> legend_;
  std::map<std::string, Plan> plans_;
};

// Puts a building of his on the free ground that is nearest to the middle, with a lane around it if there is room.
void PlaceAnywhere(ActingPlayer& player, std::int32_t uniqueId);

}  // namespace talvora
