#include "client/actions/village/Birds.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/rules/Requirements.hpp"

namespace talvora::Actions {
namespace {

GameData::UnitManager& Birds() { return Data().GetUnitManager(); }

Record<MasterData::UnitUpgrade> BirdLevel(std::int32_t unitId) {
  const auto* bird = Birds().GetUnit(unitId);
  return bird ? Tables().GetUnitUpgrade(unitId, static_cast<std::uint32_t>(bird->GetLevel())) : nullptr;
}

Record<MasterData::UnitDriverSkillUpgrade> SkillLevel(std::int32_t unitId) {
  const auto* bird = Birds().GetUnit(unitId);
  if (!bird) return nullptr;
  return Tables().GetUnitSkillUpgrade(unitId, static_cast<std::uint32_t>(bird->GetDriverSkillLevel()));
}

Verdict NeedsRoomForBirds(std::int64_t count) {
  return NeedsRoom(InventoryType::Unit, Birds().GetUnitInventoryEmptySpace(), count);
}

}  // namespace

Verdict NeedsBirdUnlocked(std::int32_t unitId) {
  return NeedsCamp(BuildingType::BirdCamp, CampLevelForBird(unitId, 1));
}

Verdict CanOrderBirds(std::int32_t unitId) {
  const auto level = BirdLevel(unitId);
  if (!level) return {Reason::Unknown};
  return AllOf({NeedsBirdUnlocked(unitId), Needs(Birds().GetEmptySlot() >= 0, Reason::SlotsTaken),
                NeedsGoods(Currency::Gold, std::int64_t{level->GetProducePrice()} * level->GetUnitMakingCount())});
}

Verdict OrderBirds(std::int32_t unitId) {
  const Verdict verdict = CanOrderBirds(unitId);
  if (verdict) Birds().AddUnitMake(Birds().GetEmptySlot(), unitId);
  return verdict;
}

Verdict CanFinishOrder() {
  const Proto_UnitMake* batch = Birds().GetUnitMakeInfo(0);
  if (!batch || batch->StartTime + GameData::UnitManager::GetSummonSeconds(*batch) <= Timer::Now())
    return {Reason::WrongState};
  return AllOf({NeedsGoods(Currency::Gem, Data().TutorialCompleted_10018() ? Birds().GetCompletePrice() : 0),
                NeedsRoomForBirds(batch->Amount)});
}

Done FinishOrder() {
  if (const Verdict verdict = CanFinishOrder(); !verdict) return verdict;
  const Proto_UnitMake batch = *Birds().GetUnitMakeInfo(0);
  Birds().Complete(Birds().GetCompletePrice(), Timer::Now(), batch.StartTime, false);
  Gains gains;
  Grant(gains, {RewardType::Unit, batch.UnitId, batch.Amount});
  return gains;
}

Verdict CanCollectBirds() { return Birds().GetUnitCompleteInfo() ? NeedsRoomForBirds(1) : Verdict{Reason::WrongState}; }

Done CollectBirds() {
  if (const Verdict verdict = CanCollectBirds(); !verdict) return verdict;
  Report(UnitCompleteRemoveRequest());
  Gains gains;
  for (const auto& record : Birds().GetUnitCompleteList()) {
    const std::int64_t taken = Grant(gains, {RewardType::Unit, record->UnitId, record->Amount});
    if (taken == 0) break;
    Count(ActionTypes::BirdCount_UnitId, record->UnitId, taken);
    Count(ActionTypes::BirdCount_All, -1, taken);
    record->Amount -= static_cast<std::int32_t>(taken);
    if (record->Amount > 0) break;
    Birds().RemoveUnitComplete(record);
  }
  return gains;
}

Verdict CanRaiseBird(std::int32_t unitId) {
  const auto level = BirdLevel(unitId);
  if (!level) return {Reason::Unknown};
  return AllOf({NeedsCamp(BuildingType::BirdCamp, CampLevelForBird(unitId, Birds().GetUnit(unitId)->GetLevel() + 1)),
                NeedsGoods(level->GetUpgradeCurrency(), level->GetUpgradePrice())});
}

Done RaiseBird(std::int32_t unitId) {
  if (const Verdict verdict = CanRaiseBird(unitId); !verdict) return verdict;
  UnitUpgradeRequest request;
  request.UnitId = unitId;
  Report(request);

  const auto level = BirdLevel(unitId);
  GameData::Unit& bird = *Birds().GetUnit(unitId);
  bird.SetLevel(bird.GetLevel() + 1);
  Self().DecreaseGoods(level->GetUpgradeCurrency(), level->GetUpgradePrice());
  Count(ActionTypes::BirdLevelUpCount_All);
  return GrantExp(level->GetUpgradeExp());
}

Verdict CanRaiseSkill(std::int32_t unitId) {
  const auto level = SkillLevel(unitId);
  if (!level) return {Reason::Unknown};
  const std::int32_t next = Birds().GetUnit(unitId)->GetDriverSkillLevel() + 1;
  return AllOf({NeedsCamp(BuildingType::BirdCamp, CampLevelForDriverSkill(unitId, next)),
                NeedsGoods(Currency::Gold, level->DriverUpgradeGold),
                NeedsItem(level->UpgradeItemId, level->UpgradeItemCount)});
}

Verdict RaiseSkill(std::int32_t unitId) {
  if (const Verdict verdict = CanRaiseSkill(unitId); !verdict) return verdict;
  UnitSkillUpgradeRequest request;
  request.UnitId = unitId;
  Report(request);

  const auto level = SkillLevel(unitId);
  GameData::Unit& bird = *Birds().GetUnit(unitId);
  bird.SetDriverSkillLevel(bird.GetDriverSkillLevel() + 1);
  Self().DecreaseGoods(Currency::Gold, level->DriverUpgradeGold);
  Data().GetItemManager().RemoveItem(level->UpgradeItemId, level->UpgradeItemCount);
  Count(ActionTypes::BirdSkillUpCount_All);
  return {};
}

}  // namespace talvora::Actions
