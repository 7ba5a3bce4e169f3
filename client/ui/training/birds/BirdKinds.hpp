// How all screens of the bird camp treat a kind.
#pragma once

#include "client/masterdata/tables/UnitTables.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

namespace BirdKinds {

// The camp can call it, or he has one all the same.
bool IsKnown(std::int32_t unitId);
// Those that are known, and those that the camp's next level brings.
IdList InCampList();

// At the level that his birds of the kind have, or so many above. Null where there is no such level.
Record<UnitTables::UnitUpgrade> LevelRow(std::int32_t unitId, int above = 0);
Record<UnitTables::UnitDriverSkillUpgrade> SkillRow(std::int32_t unitId, int above = 0);

// Of one order.
std::int64_t OrderSeconds(const UnitTables::UnitUpgrade& row);
std::int64_t OrderPrice(const UnitTables::UnitUpgrade& row);

void ShowClassBadge(std::int32_t unitId, Image& badge);
void ShowSkillIcon(const UnitTables::UnitDriverSkillUpgrade& row, Image& icon);

}  // namespace BirdKinds

}  // namespace talvora
