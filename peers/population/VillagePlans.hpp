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

// Village layouts that are drawn as text. A plan can be used for every level: buildings are added from the middle
// outwards until the player can't have any more.
class VillagePlans {
 public:
  // Throws std::invalid_argument if a plan contains an incomplete building.
  VillagePlans(const SampleWorld& world, const std::filesystem::path& file);

  bool Has(const std::string& name) const { return plans_.contains(name); }

  // Moves the player's buildings to their positions in the plan, and adds buildings that the player can have. Removes
  // all decorations that stood in the village.
  void ApplyPlan(ActingPlayer& player, const std::string& name) const;

 private:
  struct Spot {
    std::int32_t BuildingId;
    Footprint Cells;
    bool IsTurned;
  };
  using Legend = std::map<char, const Master_Building*>;
  static std::vector<Spot> ParseSpots(std::vector<std::string> rows, GridPoint northWest, const Legend& legend);

  std::map<std::string, std::vector<Spot>> plans_;  // sorted by distance from the middle
};

// Moves a building to the free position closest to the middle, with a lane around it if possible.
void PlaceAnywhere(ActingPlayer& player, std::int32_t uniqueId);

}  // namespace talvora
