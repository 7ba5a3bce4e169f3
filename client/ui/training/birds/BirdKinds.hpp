// Helper functions for kinds of birds, used by the bird camp's screens.
#pragma once

#include "client/masterdata/tables/UnitTables.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

namespace BirdKinds {

bool IsUnlockedOrOwned(std::int32_t unitId);
// Returns the kinds that the camp lists: those that the player has or can order, and those that the camp's next level
// unlocks.
IdList GetListed();

// Returns the row for the player's current level of this kind, plus `above` levels. Null if there is no such level.
RowPtr<UnitTables::UnitUpgrade> LevelRow(std::int32_t unitId, int above = 0);
RowPtr<UnitTables::UnitDriverSkillUpgrade> SkillRow(std::int32_t unitId, int above = 0);

// Return the time and price of a whole order, which can be for more than one bird.
std::int64_t SecondsPerOrder(const UnitTables::UnitUpgrade& row);
std::int64_t PricePerOrder(const UnitTables::UnitUpgrade& row);

void ShowClassBadge(std::int32_t unitId, Image& badge);
void ShowSkillIcon(const UnitTables::UnitDriverSkillUpgrade& row, Image& icon);

}  // namespace BirdKinds

}  // namespace talvora
