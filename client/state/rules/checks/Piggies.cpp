/*
 * Decides whether piggies can be grown, fed or sold, and works out the gems to finish growth and
 * the gold for a sale. A baby passes CanGrowPiggy and then has a growth entry, which
 * FinishGrowthPrice and CanFinishGrowth look up by its id. Feeding and selling work on the
 * player's piggies by kind.
 */
#include "client/state/rules/checks/Piggies.hpp"

#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

Verdict CanGrowPiggy(PiggyType type, std::int32_t babyId) {
  const auto baby = PiggyRows().GetPiggy(babyId);
  // A baby can grow into these two types and no other.
  const bool learns = type == PiggyType::COLLECT || type == PiggyType::MAKE;
  return AllOf({Check(learns && baby && baby->PiggyType == PiggyType::BABY, Reason::Unknown), HasPiggies(babyId, 1)});
}

std::int32_t FinishGrowthPrice(std::int32_t growId) {
  const auto growUp = Acting().GetGrowUp(growId);
  const auto baby = growUp ? PiggyRows().GetPiggy(growUp->PiggyId) : nullptr;
  const std::int64_t left = growUp ? growUp->CompleteTime - Acting().Now() : 0;
  // The price is 0 if the entry or its row is missing, if the time is up, or if finishing is
  // currently free. An unknown entry is therefore refused by CanFinishGrowth, not by the price.
  const bool isCharged = baby && left > 0 && Acting().FinishingCostsGems(PlayerView::Work::Piggies);
  return isCharged ? FinishPrice(baby->ImmediateCommitPrice, left, baby->GrowthTime) : 0;
}

Verdict CanFinishGrowth(std::int32_t growId) {
  const auto growUp = Acting().GetGrowUp(growId);
  if (!growUp) return {Reason::Unknown};
  // The grown piggy goes to the inventory of its new type, so that is where the room is needed.
  const bool isMaker = PiggyType{growUp->Type} == PiggyType::MAKE;
  return AllOf({HasGoods(Currency::Gem, FinishGrowthPrice(growId)),
                HasRoom(isMaker ? InventoryType::MakePiggy : InventoryType::CollectPiggy, 1)});
}

Verdict CanFeedPiggy(std::int32_t piggyId, std::int32_t materialId) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  if (!piggy || std::int64_t{Acting().Level()} < PlayerLevelForPiggy(piggyId)) return {Reason::Unknown};
  const std::int32_t level = Acting().GetPiggyLevel(piggyId);
  const auto row = PiggyRows().GetPiggyLevelup(piggy->LevelUpId, level);
  // The row of the current level holds the experience needed to leave it. If there is no row or
  // none is needed, the piggy can't rise further.
  if (!row || row->GetNeedExp() <= 0) return {Reason::AtLimit};
  // The camp must already allow the next level, although one feeding may not reach it.
  return AllOf({HasCampLevel(BuildingType::PiggyCamp, CampLevelForPiggy(piggyId, level + 1)),
                HasGoods(row->GetPriceType(), row->GetPrice()), HasPiggies(materialId, 1)});
}

std::int64_t GoldFor(const PiggySale& sale) {
  std::int64_t gold = 0;
  for (const auto& [id, count] : sale)
    if (const auto piggy = PiggyRows().GetPiggy(id)) gold += std::int64_t{count} * piggy->SellPrice;
  return gold;
}

Verdict CanSellPiggies(const PiggySale& sale) {
  for (const auto& [id, count] : sale) {
    const auto piggy = PiggyRows().GetPiggy(id);
    // A negative count has to be refused here, because it would pass HasPiggies and lower the sum
    // in GoldFor.
    if (!piggy || piggy->AvailableSell == 0 || count < 0) return {Reason::Unknown, id};
    if (const Verdict verdict = HasPiggies(id, count); !verdict) return verdict;
  }
  // An empty sale passes as well.
  return {};
}

}  // namespace talvora::Actions
