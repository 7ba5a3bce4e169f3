// What the screens of the bird camp show about a kind of bird.
#pragma once

#include "client/masterdata/tables/UnitTables.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

namespace BirdKinds {

// True if the camp can call birds of this kind, or if the player already has some.
bool IsKnown(std::int32_t unitId);
// The kinds that the camp lists: all known ones, and those that its next level unlocks.
IdList GetListed();

// The row of the player's present level for this kind, or of `above` levels higher. Null if there is no such level.
RowPtr<UnitTables::UnitUpgrade> LevelRow(std::int32_t unitId, int above = 0);
RowPtr<UnitTables::UnitDriverSkillUpgrade> SkillRow(std::int32_t unitId, int above = 0);

// Total seconds and price of an order. An order makes several birds.
std::int64_t OrderSeconds(const UnitTables::UnitUpgrade& row);
std::int64_t OrderPrice(const UnitTables::UnitUpgrade& row);

void ShowClassBadge(std::int32_t unitId, Image& badge);
void ShowSkillIcon(const UnitTables::UnitDriverSkillUpgrade& row, Image& icon);

}  // namespace BirdKinds

}  // namespace talvora
