/*
 * Raises, feeds and sells piggies. GrowPiggy takes a baby from the player and puts an entry with a
 * completion time into GrowUpList; FinishGrowth later finds that entry by its id, removes it and
 * gives the player a grown piggy chosen by DrawGrownPiggy. FeedPiggy uses up one piggy to give
 * another one experience, and Sell trades piggies for gold. The Actions checks run before the
 * player's record changes, and later lines depend on them when they dereference rows and search
 * results.
 */
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/state/rules/Growth.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/checks/Piggies.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;

// Ends the request if the row is missing, so callers can dereference the result directly.
RowPtr<PiggyTables::Piggy> PiggyRow(std::int32_t piggyId) {
  return RequireRow(PiggyRows().GetPiggy(piggyId), "no such piggy");
}

// The baby leaves the player's piggies when the growth starts. Until FinishGrowth, it exists only
// as an entry in GrowUpList.
void GrowPiggy(ActingPlayer& player, const PiggyGrowUpRequest& request, PiggyGrowUpResponse& answer) {
  Require(Actions::CanGrowPiggy(PiggyType{request.Type}, request.PiggyId));
  const auto row = PiggyRow(request.PiggyId);
  player.RemovePiggy(request.PiggyId, 1);
  auto& growUps = player.Record.Piggies.GrowUpList;
  // The id must be chosen before emplace_back, or the new entry with its unset id would take part
  // in the search.
  const std::int32_t id = NextUniqueId(growUps, [](const Proto_PiggyGrowUp& growUp) { return growUp.Id; });
  Proto_PiggyGrowUp& growUp = growUps.emplace_back();
  growUp.Id = id;
  growUp.PiggyId = request.PiggyId;
  // The entry stores the end, not the start. A start at 1000 with a GrowthTime of 600 is stored as
  // 1600.
  growUp.CompleteTime = static_cast<std::int32_t>(player.ResolveActionTime(request.StartTime) + row->GrowthTime);
  growUp.Type = request.Type;
  answer.PiggyGrowUp = growUp;
}

// Returns the first unlocked kind that the player has never raised, so that the player soon has one of each. If there
// is none, draws a random unlocked kind.
std::int32_t DrawGrownPiggy(ActingPlayer& player, const PiggyTables::Piggy& baby, PiggyType type) {
  // A kind is unlocked if its PiggyUnlockId is at most this number: with 5 open kinds, id 5
  // qualifies and id 6 doesn't.
  const std::int32_t open = CountUnlockedPiggyKinds(player.Level());
  for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(type)) {
    if (PiggyRow(id)->PiggyUnlockId <= open && player.GetCount(ActionTypes::PiggyCount_FromCamp_PiggyId, id) == 0)
      return id;
  }
  const std::int32_t dropId = type == PiggyType::COLLECT ? baby.DropId01 : baby.DropId02;
  constexpr int Throws = 100;
  // A draw can give a locked kind or something that isn't a piggy, and is then repeated. The limit
  // keeps the request from looping forever if the drop table has no suitable kind.
  for (int i = 0; i < Throws; ++i) {
    const Rewards drawn = player.DrawRewards(dropId);
    const auto* reward = drawn.Item(0);
    const auto piggy = reward ? PiggyRows().GetPiggy(reward->RewardId) : nullptr;
    if (piggy && piggy->PiggyUnlockId <= open) return piggy->Id;
  }
  // After too many failed draws, takes the first unlocked kind in the table's order. The refusal
  // below is reached only if no kind of this type is unlocked.
  for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(type))
    if (PiggyRow(id)->PiggyUnlockId <= open) return id;
  throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET, "the player's level is too low for any piggy of this type");
}

// Gems are charged only while time remains. If the growth is already over, the request's Gem value
// has no effect.
void FinishGrowth(ActingPlayer& player, const PiggyGrowUpCompleteRequest& request,
                  PiggyGrowUpCompleteResponse& answer) {
  const std::int64_t now = player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishGrowth(request.Id));
  auto& growUps = player.Record.Piggies.GrowUpList;
  // The result is dereferenced without a test, so CanFinishGrowth must have ensured that the entry
  // exists.
  const auto found = std::ranges::find(growUps, request.Id, &Proto_PiggyGrowUp::Id);
  // A copy is needed, because the entry is erased before its type and id are used for the last
  // time.
  const Proto_PiggyGrowUp growUp = *found;
  const auto baby = PiggyRow(growUp.PiggyId);
  const std::int64_t remaining = growUp.CompleteTime - now;
  if (remaining > 0 && (request.Gem > 0 || player.FinishingCostsGems())) {
    player.Pay(Currency::Gem, FinishPrice(baby->ImmediateCommitPrice, remaining, baby->GrowthTime));
  }
  growUps.erase(found);
  const std::int32_t grown = DrawGrownPiggy(player, *baby, PiggyType{growUp.Type});
  player.AddPiggy(grown, 1);
  player.Count(ActionTypes::PiggyCount_FromCamp_All, -1);
  // DrawGrownPiggy reads this counter to find kinds that were never raised, so it may only be
  // increased after the draw.
  player.Count(ActionTypes::PiggyCount_FromCamp_PiggyId, grown);
  answer.Id = growUp.Id;
  answer.PiggyId = grown;
  // Tells the client the player's new total of this kind, not the number gained.
  answer.Amount = static_cast<std::int16_t>(player.GetPiggyCount(grown));
  answer.Gem = player.Record.User.Gem;
}

void FeedPiggy(ActingPlayer& player, const PiggyLevelUpRequest& request, PiggyLevelUpResponse& answer) {
  Require(Actions::CanFeedPiggy(request.PiggyId, request.MaterialId));
  const auto row = PiggyRow(request.PiggyId);
  const auto material = PiggyRow(request.MaterialId);
  const auto levelOf = [&](std::int32_t level) { return PiggyRows().GetPiggyLevelup(row->LevelUpId, level); };
  // Returns 0 if the table has no row for the level.
  const auto needed = [&](std::int32_t level) -> std::int64_t {
    const auto each = levelOf(level);
    return each ? each->GetNeedExp() : 0;
  };
  Proto_Piggy& piggy = player.Piggy(request.PiggyId);
  // Works on a copy, in which a stored level below 1 counts as level 1.
  Growth growth{std::max(piggy.Level, 1), piggy.Exp};
  // The price must be looked up before AddPiggyExp raises the level. A piggy that goes from level
  // 3 to 5 pays the price of level 3, but the player's experience comes from the row of level 5.
  const auto price = levelOf(growth.Level);
  player.RemovePiggy(request.MaterialId, 1);
  const bool isSame = request.MaterialId == request.PiggyId;
  // Material of the same kind has its own experience value. A feeding counts as one level-up, even
  // if it raises several levels.
  if (AddPiggyExp(growth, isSame ? material->MaterialExp_Same : material->MaterialExp_Diff, needed)) {
    player.Count(ActionTypes::PiggyLevelUpCount_All, -1);
  }
  // Growth was only a copy, so the result has to be written back to the player's piggy.
  piggy.Level = growth.Level;
  piggy.Exp = static_cast<std::int32_t>(growth.Exp);
  player.Pay(price->GetPriceType(), price->GetPrice());
  if (const auto reached = levelOf(growth.Level))
    player.IncreaseGoods(Currency::Exp, reached->GetPlayerExpPerPiggyMaterial());
  answer.Piggy = piggy;
  // Read after the removal, so the client sees what is left of the material.
  answer.Material = player.Piggy(request.MaterialId);
  answer.Gold = player.Record.User.Gold;
}

void Sell(ActingPlayer& player, const PiggySellRequest& request, PiggySellResponse& answer) {
  // Checking and removing alternate. If a request names the same kind twice, the second entry is
  // checked only after the first one has been removed.
  for (const Proto_PiggySellInfo& each : request.Piggies) {
    // The check and the price use the same sale, so the gold matches the amount that was checked
    // and removed.
    const Actions::PiggySale sale{{each.PiggyId, each.Amount}};
    Require(Actions::CanSellPiggies(sale));
    player.RemovePiggy(each.PiggyId, each.Amount);
    player.IncreaseGoods(Currency::Gold, Actions::GoldFor(sale));
  }
  answer.Piggies = request.Piggies;
  answer.Gold = player.Record.User.Gold;
}

}  // namespace

// Connects each request type with its handler. The handler's parameter types must match the
// request named here.
void AddPiggyHandlers(PlayerHandlers& handlers) {
  handlers.On<PiggyGrowUpRequest>(GrowPiggy);
  handlers.On<PiggyGrowUpCompleteRequest>(FinishGrowth);
  handlers.On<PiggyLevelUpRequest>(FeedPiggy);
  handlers.On<PiggySellRequest>(Sell);
}

}  // namespace talvora
