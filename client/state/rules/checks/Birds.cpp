/*
 * Decides whether the acting player can order, finish, collect or improve birds, without changing
 * anything. Where an action depends on a table row or a batch, that is looked up first, because
 * the arguments of AllOf are all evaluated, even after a refusal. The order of those arguments
 * decides which refusal the player sees.
 */
#include "client/state/rules/checks/Birds.hpp"

#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {
namespace {

constexpr auto BirdCamp = BuildingType::BirdCamp;

}  // namespace

Verdict IsBirdUnlocked(std::int32_t unitId) { return HasCampLevel(BirdCamp, CampLevelForBird(unitId, 1)); }

Verdict CanOrderBirds(std::int32_t unitId) {
  const auto level = UnitRows().GetUnitUpgrade(unitId, Acting().GetUnitLevel(unitId));
  if (!level) return {Reason::Unknown};
  // Without a camp there is no slot either, and the camp isn't dereferenced.
  const auto camp = Acting().GetBuilding(BirdCamp);
  const bool hasSlot = camp && Acting().GetBirdBatches().FindEmptySlot(camp->SlotCount);
  // The price is per bird, and an order makes a whole batch: 10 birds at 50 gold need 500.
  return AllOf({IsBirdUnlocked(unitId), Check(hasSlot, Reason::SlotsTaken),
                HasGoods(Currency::Gold, std::int64_t{level->GetProducePrice()} * level->GetUnitMakingCount())});
}

Verdict CanFinishOrder() {
  const auto batches = Acting().GetBirdBatches();
  // Only the batch at the front of the queue can be finished.
  const Proto_UnitMake* batch = batches.At(0);
  if (!batch) return {Reason::WrongState};
  // The price is 0 when finishing doesn't cost gems, but the room is still required.
  return AllOf(
      {HasGoods(Currency::Gem,
                Acting().FinishingCostsGems(PlayerView::Work::Birds) ? FinishPriceOf(*batch, Acting().Now()) : 0),
       HasRoom(InventoryType::Unit, batch->Amount)});
}

Verdict CanCollectBirds() {
  // One free place is enough here, whereas CanFinishOrder needs room for the whole batch.
  return AllOf({Check(Acting().HasFinishedBirds(), Reason::WrongState), HasRoom(InventoryType::Unit, 1)});
}

Verdict CanLevelUpBird(std::int32_t unitId) {
  const std::uint32_t level = Acting().GetUnitLevel(unitId);
  const auto row = UnitRows().GetUnitUpgrade(unitId, level);
  if (!row) return {Reason::Unknown};
  // The camp must allow the next level, but the price is in the current level's row. Going from
  // level 3 to 4 checks the camp for 4 and pays the price of row 3.
  return AllOf({HasCampLevel(BirdCamp, CampLevelForBird(unitId, static_cast<std::int32_t>(level) + 1)),
                HasGoods(row->GetUpgradeCurrency(), row->GetUpgradePrice())});
}

Verdict CanLevelUpSkill(std::int32_t unitId) {
  const std::int32_t level = Acting().GetSkillLevel(unitId);
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(level));
  if (!row) return {Reason::Unknown};
  // As with bird levels, the costs come from the current skill level's row.
  return AllOf({HasCampLevel(BirdCamp, CampLevelForDriverSkill(unitId, level + 1)),
                HasGoods(Currency::Gold, row->DriverUpgradeGold), HasItems(row->UpgradeItemId, row->UpgradeItemCount)});
}

}  // namespace talvora::Actions
