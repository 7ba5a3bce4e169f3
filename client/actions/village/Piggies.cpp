/*
 * Grows, feeds and sells piggies. GrowPiggy, FeedPiggy and SellPiggies change the local state as
 * soon as their check passes, while FinishGrowth waits, because the server picks the resulting
 * kind. Its answer carries totals for that kind and for gems, and these replace the local ones.
 */
#include "client/actions/village/Piggies.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/PiggyState.hpp"

namespace talvora::Actions {
namespace {

// The kind's LevelUpId selects the level table, and the piggy's current level the row in it, so
// the result changes once the piggy has gained a level.
RowPtr<PiggyTables::PiggyLevelup> PiggyLevel(const PiggyState::Piggy& piggy) {
  return PiggyRows().GetPiggyLevelup(PiggyRows().GetPiggy(piggy.Id)->LevelUpId, piggy.GetLevel());
}

}  // namespace

Verdict GrowPiggy(PiggyType type) {
  if (const Verdict verdict = CanGrowPiggy(type); !verdict) return LogIfRefused(verdict);
  Piggies().AddPiggyGrowUp(BabyPiggyId, type);
  Piggies().RemovePiggy(BabyPiggyId, 1);
  return {};
}

Reply<std::int32_t> FinishGrowth(std::int32_t growId) {
  if (const Verdict verdict = CanFinishGrowth(growId); !verdict) return LogAndRefuse<std::int32_t>(verdict);
  PiggyGrowUpCompleteRequest request;
  request.Id = growId;
  request.CompleteTime = Timer::Now();
  request.Gem = FinishGrowthPrice(growId);
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const PiggyGrowUpCompleteResponse& answer) {
    const std::int32_t id = answer.PiggyId;
    // Checks that the kind exists before anything is stored under its id.
    RequireValidAnswer(PiggyRows().GetPiggy(id) != nullptr);
    // The server's amounts include rewards that are still flying to their counter. Subtract those, because they are
    // credited when they arrive.
    Piggies().SetPiggy(id, answer.Amount - (Piggies().GetPiggyCount(id) - Piggies().GetPiggyCount(id, true)));
    // In the same way, 50 gems in the answer with 5 still pending set the balance to 45, and the 5
    // are added on arrival.
    Self().SetGem(answer.Gem - Self().CheckGoodsPending(Currency::Gem));
    Piggies().Complete(answer.Id);
    Count(ActionTypes::PiggyCount_FromCamp_PiggyId, id);
    Count(ActionTypes::PiggyCount_FromCamp_All);
    return id;
  });
}

ActionResult FeedPiggy(std::int32_t piggyId, std::int32_t materialId) {
  if (const Verdict verdict = CanFeedPiggy(piggyId, materialId); !verdict) return LogIfRefused(verdict);
  PiggyLevelUpRequest request;
  request.PiggyId = piggyId;
  request.MaterialId = materialId;
  Report(request);

  PiggyState::Piggy& piggy = *Piggies().GetPiggy(piggyId);
  // Kept from before the feeding, because IncreaseExp can raise the level. The price is that of
  // the old level, whereas the player's experience is looked up again afterwards.
  const auto level = PiggyLevel(piggy);
  const auto material = PiggyRows().GetPiggy(materialId);
  Piggies().RemovePiggy(materialId, 1);
  // A piggy fed with its own kind gains the Same amount, and with another kind the Diff amount.
  piggy.IncreaseExp(materialId == piggyId ? material->MaterialExp_Same : material->MaterialExp_Diff);
  Self().DecreaseGoods(level->GetPriceType(), level->GetPrice());
  return GrantExp(PiggyLevel(piggy)->GetPlayerExpPerPiggyMaterial());
}

Verdict SellPiggies(const PiggySale& sale) {
  if (const Verdict verdict = CanSellPiggies(sale); !verdict) return LogIfRefused(verdict);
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
