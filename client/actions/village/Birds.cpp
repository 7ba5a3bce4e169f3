/*
 * Carries out orders, collection and level-ups in the bird camp. Each action first asks its rule
 * check, and a refusal is logged and returned with nothing changed. After that the local state
 * changes at once. Where an action calls Report, it does so before that change and doesn't wait
 * for an answer.
 */
#include "client/actions/village/Birds.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

// Returns the row for the bird's current level, or null if Units() has no such bird. After
// SetLevel, the same call looks up the new level.
RowPtr<UnitTables::UnitUpgrade> BirdLevel(std::int32_t unitId) {
  const auto* bird = Units().GetUnit(unitId);
  return bird ? UnitRows().GetUnitUpgrade(unitId, static_cast<std::uint32_t>(bird->GetLevel())) : nullptr;
}

RowPtr<UnitTables::UnitDriverSkillUpgrade> SkillLevel(std::int32_t unitId) {
  const auto* bird = Units().GetUnit(unitId);
  if (!bird) return nullptr;
  return UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(bird->GetDriverSkillLevel()));
}

}  // namespace

Verdict OrderBirds(std::int32_t unitId) {
  const Verdict verdict = CanOrderBirds(unitId);
  if (verdict) Units().AddUnitMake(Units().GetEmptySlot(), unitId);
  return LogIfRefused(verdict);
}

ActionResult FinishOrder() {
  // Entry 0 is the current batch. One that ends exactly now has no time left, so it is refused.
  const bool hasTimeLeft = Units().GetQueue().EndTimeOf(0, UnitState::UnitManager::GetSummonSeconds) > Timer::Now();
  if (const Verdict verdict = AllOf({Check(hasTimeLeft, Reason::WrongState), CanFinishOrder()}); !verdict)
    return LogIfRefused(verdict);
  // Copied, so that the id and amount can still be granted after Complete has changed the queue.
  const Proto_UnitMake batch = *Units().GetUnitMakeInfo(0);
  Units().Complete(Units().GetCompletePrice(), Timer::Now(), batch.StartTime, false);
  Gains gains;
  Grant(gains, {RewardType::Unit, batch.UnitId, batch.Amount});
  return gains;
}

ActionResult CollectBirds() {
  if (const Verdict verdict = CanCollectBirds(); !verdict) return LogIfRefused(verdict);
  Report(UnitCompleteRemoveRequest());
  Gains gains;
  for (const auto& record : Units().GetUnitCompleteList()) {
    const std::int64_t taken = Grant(gains, {RewardType::Unit, record->UnitId, record->Amount});
    if (taken == 0) break;
    Count(ActionTypes::BirdCount_UnitId, record->UnitId, taken);
    Count(ActionTypes::BirdCount_All, -1, taken);
    // With 5 birds and room for 3, `taken` is 3 and the record keeps 2, so the loop stops. A
    // record is removed only when it reaches 0.
    record->Amount -= static_cast<std::int32_t>(taken);
    if (record->Amount > 0) break;
    Units().RemoveUnitComplete(record);
  }
  return gains;
}

ActionResult LevelUpBird(std::int32_t unitId) {
  if (const Verdict verdict = CanLevelUpBird(unitId); !verdict) return LogIfRefused(verdict);
  UnitUpgradeRequest request;
  request.UnitId = unitId;
  Report(request);

  // Fetched before SetLevel, so that the price and experience are those of the level being left.
  const auto level = BirdLevel(unitId);
  UnitState::Unit& bird = *Units().GetUnit(unitId);
  bird.SetLevel(bird.GetLevel() + 1);
  Self().DecreaseGoods(level->GetUpgradeCurrency(), level->GetUpgradePrice());
  Count(ActionTypes::BirdLevelUpCount_All);
  return GrantExp(level->GetUpgradeExp());
}

Verdict LevelUpSkill(std::int32_t unitId) {
  if (const Verdict verdict = CanLevelUpSkill(unitId); !verdict) return LogIfRefused(verdict);
  UnitSkillUpgradeRequest request;
  request.UnitId = unitId;
  Report(request);

  // As in LevelUpBird, the costs belong to the level before the increase.
  const auto level = SkillLevel(unitId);
  UnitState::Unit& bird = *Units().GetUnit(unitId);
  bird.SetDriverSkillLevel(bird.GetDriverSkillLevel() + 1);
  Self().DecreaseGoods(Currency::Gold, level->DriverUpgradeGold);
  Items().RemoveItem(level->UpgradeItemId, level->UpgradeItemCount);
  Count(ActionTypes::BirdSkillUpCount_All);
  return {};
}

}  // namespace talvora::Actions
