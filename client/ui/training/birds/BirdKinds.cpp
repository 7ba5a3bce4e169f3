#include "client/ui/training/birds/BirdKinds.hpp"

#include "client/state/rules/Requirements.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

bool BirdKinds::IsKnown(std::int32_t unitId) {
  return Data().GetUnitManager().IsUnlock(unitId) || Data().GetUnitManager().GetUnitCount(unitId) > 0;
}

IdList BirdKinds::InCampList() {
  const auto* camp = Data().GetOwnBuilding(GameData::BuildingType::BirdCamp);
  IdList ids;
  for (const auto& kind : Tables().GetUnitList()) {
    const std::int32_t id = kind->GetId();
    if (IsKnown(id) || (camp && CampLevelForBird(id, 1) == camp->Level + 1)) ids.push_back(id);
  }
  return ids;
}

Record<UnitTables::UnitUpgrade> BirdKinds::LevelRow(std::int32_t unitId, int above) {
  const auto* bird = Data().GetUnitManager().GetUnit(unitId);
  return Tables().GetUnitUpgrade(unitId, (bird ? bird->GetLevel() : 1) + above);
}

Record<UnitTables::UnitDriverSkillUpgrade> BirdKinds::SkillRow(std::int32_t unitId, int above) {
  const auto* bird = Data().GetUnitManager().GetUnit(unitId);
  return Tables().GetUnitSkillUpgrade(unitId, (bird ? bird->GetDriverSkillLevel() : 1) + above);
}

std::int64_t BirdKinds::OrderSeconds(const UnitTables::UnitUpgrade& row) {
  return std::int64_t{row.GetProduceTime()} * row.GetUnitMakingCount();
}

std::int64_t BirdKinds::OrderPrice(const UnitTables::UnitUpgrade& row) {
  return std::int64_t{row.GetProducePrice()} * row.GetUnitMakingCount();
}

void BirdKinds::ShowClassBadge(std::int32_t unitId, Image& badge) {
  using enum MonsterTables::Role;
  const auto kind = Tables().GetUnit(unitId);
  switch (kind ? kind->GetRole() : Obstacle) {
    case Tanker:
      return SetSprite(badge, "Common_BirdClass_Blue");
    case ShortDistanceDealer:
      return SetSprite(badge, "Common_BirdClass_Red");
    case LongDistanceDealer:
    case WideRangeDealer:
      return SetSprite(badge, "Common_BirdClass_Pink");
    case Healer:
      return SetSprite(badge, "Common_BirdClass_Green");
    default:
      return;
  }
}

void BirdKinds::ShowSkillIcon(const UnitTables::UnitDriverSkillUpgrade& row, Image& icon) {
  if (const auto skill = Tables().GetSkill(row.SkillId)) SetSprite(icon, skill->GetIconResourceName());
}

}  // namespace talvora
