/*
 * Joins the unit tables to the player's own units, so that the bird screens read levels, prices
 * and pictures in one way. The row lookups start from the player's level of a kind, and the order
 * totals are then worked out from the row found. Nothing is cached here, so a call after a
 * level-up reads the state anew.
 */
#include "client/ui/training/birds/BirdKinds.hpp"

#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

bool BirdKinds::IsUnlockedOrOwned(std::int32_t unitId) {
  return Units().IsUnlock(unitId) || Units().GetUnitCount(unitId) > 0;
}

IdList BirdKinds::GetListed() {
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  IdList ids;
  for (const auto& kind : UnitRows().GetUnitList()) {
    const std::int32_t id = kind->GetId();
    // With a camp at level 3, this adds a locked kind that needs camp level 4, but not one that
    // needs level 5.
    if (IsUnlockedOrOwned(id) || (camp && CampLevelForBird(id, 1) == camp->Level + 1)) ids.push_back(id);
  }
  return ids;
}

// A kind that the player doesn't have counts as level 1. For a bird at level 4, `above` = 1 asks
// for the row of level 5.
RowPtr<UnitTables::UnitUpgrade> BirdKinds::LevelRow(std::int32_t unitId, int above) {
  const auto* bird = Units().GetUnit(unitId);
  return UnitRows().GetUnitUpgrade(unitId, (bird ? bird->GetLevel() : 1) + above);
}

RowPtr<UnitTables::UnitDriverSkillUpgrade> BirdKinds::SkillRow(std::int32_t unitId, int above) {
  const auto* bird = Units().GetUnit(unitId);
  return UnitRows().GetUnitSkillUpgrade(unitId, (bird ? bird->GetDriverSkillLevel() : 1) + above);
}

// One factor is widened before multiplying, so the product is 64-bit. 30 seconds per bird and 5
// birds per order give 150.
std::int64_t BirdKinds::SecondsPerOrder(const UnitTables::UnitUpgrade& row) {
  return std::int64_t{row.GetProduceTime()} * row.GetUnitMakingCount();
}

std::int64_t BirdKinds::PricePerOrder(const UnitTables::UnitUpgrade& row) {
  return std::int64_t{row.GetProducePrice()} * row.GetUnitMakingCount();
}

void BirdKinds::ShowClassBadge(std::int32_t unitId, Image& badge) {
  using enum FighterRole;
  const auto kind = UnitRows().GetUnit(unitId);
  // An unknown kind is treated as Obstacle, which ends in the default case and leaves the badge's
  // sprite as it was.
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
  if (const auto skill = SkillRows().GetSkill(row.SkillId)) SetSprite(icon, skill->GetIconResourceName());
}

}  // namespace talvora
