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

Verdict NeedsBirdUnlocked(std::int32_t unitId) { return NeedsCamp(BirdCamp, CampLevelForBird(unitId, 1)); }

Verdict CanOrderBirds(std::int32_t unitId) {
  const auto level = UnitRows().GetUnitUpgrade(unitId, Acting().GetUnitLevel(unitId));
  if (!level) return {Reason::Unknown};
  const auto camp = Acting().GetBuilding(BirdCamp);
  const bool hasSlot = camp && Acting().GetBirdBatches().EmptySlot(camp->SlotCount);
  return AllOf({NeedsBirdUnlocked(unitId), Needs(hasSlot, Reason::SlotsTaken),
                NeedsGoods(Currency::Gold, std::int64_t{level->GetProducePrice()} * level->GetUnitMakingCount())});
}

Verdict CanFinishOrder() {
  const auto batches = Acting().GetBirdBatches();
  const Proto_UnitMake* batch = batches.At(0);
  if (!batch) return {Reason::WrongState};
  return AllOf({NeedsGoods(Currency::Gem,
                           Acting().IsCharged(PlayerView::Work::Birds) ? FinishPriceOf(*batch, Acting().Now()) : 0),
                NeedsRoom(InventoryType::Unit, batch->Amount)});
}

Verdict CanCollectBirds() {
  return AllOf({Needs(Acting().HasFinishedBirds(), Reason::WrongState), NeedsRoom(InventoryType::Unit, 1)});
}

Verdict CanRaiseBird(std::int32_t unitId) {
  const std::uint32_t level = Acting().GetUnitLevel(unitId);
  const auto row = UnitRows().GetUnitUpgrade(unitId, level);
  if (!row) return {Reason::Unknown};
  return AllOf({NeedsCamp(BirdCamp, CampLevelForBird(unitId, static_cast<std::int32_t>(level) + 1)),
                NeedsGoods(row->GetUpgradeCurrency(), row->GetUpgradePrice())});
}

Verdict CanRaiseSkill(std::int32_t unitId) {
  const std::int32_t level = Acting().GetSkillLevel(unitId);
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(level));
  if (!row) return {Reason::Unknown};
  return AllOf({NeedsCamp(BirdCamp, CampLevelForDriverSkill(unitId, level + 1)),
                NeedsGoods(Currency::Gold, row->DriverUpgradeGold),
                NeedsItem(row->UpgradeItemId, row->UpgradeItemCount)});
}

}  // namespace talvora::Actions
