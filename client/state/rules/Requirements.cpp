/*
 * Looks up in the master tables what players, piggies, birds and driver skills need to advance,
 * and sets the limits of currencies. The functions keep no state. Where a checked row is missing,
 * the result is 0, 1 or empty, depending on the function.
 */
#include "client/state/rules/Requirements.hpp"

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"

namespace talvora {
namespace {

// Counting kinds and finding a kind's level must use the same row, or they would disagree about
// when a kind unlocks.
constexpr std::int32_t PiggyUnlocks = 1;  // row id of the piggies' unlock levels

}  // namespace

std::int64_t ExpForPlayerLevel(std::int32_t level) {
  const auto row = PlayerRows().GetPlayerLevel(level);
  return row ? std::uint32_t{row->LevelUpExp} : 0;
}

std::int64_t CurrencyLimit(Currency currency, std::optional<std::int64_t> bottleSize) {
  constexpr std::int64_t FifteenDigits = 999'999'999'999'999;
  switch (currency) {
    case Currency::Gem:
      return 99'999'999;
    case Currency::Gold:
    case Currency::Exp:
      return FifteenDigits;
    case Currency::BottleExp:
      // Without a bottle, the limit is the same as for gold.
      return bottleSize.value_or(FifteenDigits);
    case Currency::FriendPoint:
    case Currency::VipPoint:
      return 1000;
    default:
      return 0;
  }
}

std::int32_t CountUnlockedPiggyKinds(std::int32_t playerLevel) {
  return BuildingRows().GetUnlockLimitCount(PiggyUnlocks, static_cast<std::uint32_t>(playerLevel));
}

std::int32_t PlayerLevelForPiggy(std::int32_t piggyId) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  const auto unlocks = BuildingRows().GetUnlockData(PiggyUnlocks);
  // If the piggy or the unlock row is missing, the result is level 1.
  return piggy && unlocks ? unlocks->GetMinimumLevel(piggy->PiggyUnlockId) : 1;
}

std::optional<std::int32_t> CampLevelForPiggy(std::int32_t piggyId, std::int32_t level) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  // Level rows are found by the piggy's LevelUpId, not by its own id, so the piggy's row must be
  // read first.
  const auto row = piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, level) : nullptr;
  return row ? std::optional(row->GetBuildingLevel()) : std::nullopt;
}

std::optional<std::int32_t> CampLevelForBird(std::int32_t unitId, std::int32_t level) {
  const auto row = UnitRows().GetUnitUpgrade(unitId, static_cast<std::uint32_t>(level));
  return row ? std::optional(row->GetBuildingLevel()) : std::nullopt;
}

std::optional<std::int32_t> CampLevelForDriverSkill(std::int32_t unitId, std::int32_t level) {
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(level));
  // Names the type, because std::optional would otherwise take on the type of the BuildingLevel
  // field.
  return row ? std::optional<std::int32_t>(row->BuildingLevel) : std::nullopt;
}

}  // namespace talvora
