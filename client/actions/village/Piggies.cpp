#include "client/actions/village/Piggies.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/PiggyState.hpp"

namespace talvora::Actions {
namespace {

using PiggyType = PiggyTables::PiggyType;

constexpr std::int32_t BabyPiggyId = 1;

Record<PiggyTables::PiggyLevelup> PiggyLevel(const PiggyState::Piggy& piggy) {
  return PiggyRows().GetPiggyLevelup(PiggyRows().GetPiggy(piggy.Id)->LevelUpId, piggy.GetLevel());
}

}  // namespace

Verdict CanGrowPiggy(PiggyType type) {
  return AllOf({Needs(type != PiggyType::BABY, Reason::Unknown), NeedsPiggies(BabyPiggyId, 1)});
}

Verdict GrowPiggy(PiggyType type) {
  if (const Verdict verdict = CanGrowPiggy(type); !verdict) return verdict;
  Piggies().AddPiggyGrowUp(BabyPiggyId, type);
  Piggies().RemovePiggy(BabyPiggyId, 1);
  return {};
}

std::int32_t FinishGrowthPrice(std::int32_t growId) {
  return Quests().TutorialCompleted_10013() ? Piggies().GetCompletePrice(growId) : 0;
}

Verdict CanFinishGrowth(std::int32_t growId) {
  const Proto_PiggyGrowUp* growUp = Piggies().GetPiggyGrowUp(growId);
  if (!growUp) return {Reason::Unknown};
  const PiggyType type{growUp->Type};
  return AllOf({NeedsGoods(Currency::Gem, FinishGrowthPrice(growId)),
                NeedsRoom(type == PiggyType::MAKE ? InventoryType::MakePiggy : InventoryType::CollectPiggy,
                          Piggies().GetPiggyInventoryEmptySpace(type), 1)});
}

Reply<std::int32_t> FinishGrowth(std::int32_t growId) {
  if (const Verdict verdict = CanFinishGrowth(growId); !verdict) return NotAllowed<std::int32_t>(verdict);
  PiggyGrowUpCompleteRequest request;
  request.Id = growId;
  request.CompleteTime = Timer::Now();
  request.Gem = FinishGrowthPrice(growId);
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const PiggyGrowUpCompleteResponse& answer) {
    // The server's counts have in them what is still flying here.
    const std::int32_t id = answer.PiggyId;
    Piggies().SetPiggy(id, answer.Amount - (Piggies().GetPiggyCount(id) - Piggies().GetPiggyCount(id, true)));
    Self().SetGem(answer.Gem - Self().CheckGoodsPending(Currency::Gem));
    Piggies().Complete(answer.Id);
    Count(ActionTypes::PiggyCount_FromCamp_PiggyId, id);
    Count(ActionTypes::PiggyCount_FromCamp_All);
    return id;
  });
}

Verdict CanFeedPiggy(std::int32_t piggyId, std::int32_t materialId) {
  const auto* piggy = Piggies().GetPiggy(piggyId);
  if (!piggy) return {Reason::Unknown};
  const auto level = PiggyLevel(*piggy);
  if (!level || piggy->IsMaxLevel()) return {Reason::AtLimit};
  return AllOf({NeedsCamp(BuildingState::BuildingType::PiggyCamp, CampLevelForPiggy(piggyId, piggy->GetLevel() + 1)),
                NeedsGoods(level->GetPriceType(), level->GetPrice()), NeedsPiggies(materialId, 1)});
}

Done FeedPiggy(std::int32_t piggyId, std::int32_t materialId) {
  if (const Verdict verdict = CanFeedPiggy(piggyId, materialId); !verdict) return verdict;
  PiggyLevelUpRequest request;
  request.PiggyId = piggyId;
  request.MaterialId = materialId;
  Report(request);

  PiggyState::Piggy& piggy = *Piggies().GetPiggy(piggyId);
  const auto level = PiggyLevel(piggy);
  const auto material = PiggyRows().GetPiggy(materialId);
  Piggies().RemovePiggy(materialId, 1);
  piggy.IncreaseExp(materialId == piggyId ? material->MaterialExp_Same : material->MaterialExp_Diff);
  Self().DecreaseGoods(level->GetPriceType(), level->GetPrice());
  return GrantExp(PiggyLevel(piggy)->GetPlayerExpPerPiggyMaterial());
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
    if (!piggy || piggy->AvailableSell == 0 || count < 0) return {Reason::Unknown, id};
    if (const Verdict verdict = NeedsPiggies(id, count); !verdict) return verdict;
  }
  return {};
}

Verdict SellPiggies(const PiggySale& sale) {
  if (const Verdict verdict = CanSellPiggies(sale); !verdict) return verdict;
  PiggySellRequest request;
  for (const auto& [id, count] : sale) {
    Proto_PiggySellInfo& entry = request.Piggies.emplace_back();
    entry.PiggyId = id;
    entry.Amount = static_cast<std::int16_t>(count);
  }
  Report(request);
  for (const auto& [id, count] : sale) Piggies().RemovePiggy(id, count);
  Self().IncreaseGoods(Currency::Gold, GoldFor(sale), true);
  return {};
}

}  // namespace talvora::Actions
