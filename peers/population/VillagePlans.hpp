#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "client/state/rules/VillageGrid.hpp"

namespace talvora {

class ActingPlayer;
class SampleWorld;
struct Master_Building;

// Villages that somebody has drawn in letters. A plan serves every level: it grows from its middle as far as the
// player may build.
class VillagePlans {
 public:
  // Throws std::invalid_argument for a plan with half a building.
  VillagePlans(const SampleWorld& world, const std::filesystem::path& file);

  bool Has(const std::string& name) const { return plans_.contains(name); }

  // Moves his buildings to their places, and adds the others that he may have. Decorations that stood there are gone.
  void LayOut(ActingPlayer& player, const std::string& name) const;

 private:
  struct Spot {
    std::int32_t BuildingId;
    Footprint Cells;
    bool IsTurned;
  };
  using Legend = std::map<char, const Master_Building*>;
  static std::vector<Spot> SpotsOf(std::vector<std::string> rows, GridPoint northWest, const Legend& legend);

  std::map<std::string, std::vector<Spot>> plans_;  // each from the middle outwards
};

// Puts a building of his on the free ground that is nearest to the middle, with a lane around it if there is room.
void PlaceAnywhere(ActingPlayer& player, std::int32_t uniqueId);

}  // namespace talvora
