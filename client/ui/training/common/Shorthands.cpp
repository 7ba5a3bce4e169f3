/*
 * Looks up the row of a building's level and joins its name with the level label, so level 3 ends
 * in Lv.3.
 */
#include "client/ui/training/common/Shorthands.hpp"

#include "client/masterdata/tables/BuildingTables.hpp"

namespace talvora {

std::string Training::NameAtLevel(std::int32_t buildingId, std::int32_t level) {
  const auto row = BuildingRows().GetBuildingUpgrade(buildingId, level);
  return row ? TextOf(row->Name) + " " + LevelLabel(level) : "";
}

}  // namespace talvora
