/*
 * Runs the gamble game: entering fetches the number of tries, starting uses one up, and playing
 * asks the server for the result and books it. A paid game skips the start, and its price is taken
 * only when the server has answered. Both ways of playing end in ApplyGambleResult.
 */
#include "client/actions/trade/Gamble.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {
namespace {

AskOptions GambleOptions() { return {.IsOnErrorRestart = true, .ShowWaiting = true}; }

ProcessGambleResponse ApplyGambleResult(const ProcessGambleResponse& played) {
  if (played.goldstar > 0) Self().IncreaseGoods(Currency::Gold, played.goldstar, true);
  // A loss arrives as a negative number, so -50 takes 50 gold, and 0 changes nothing. The value is
  // widened before its sign is changed, so that the negation can't overflow a narrower type.
  if (played.goldstar < 0) Self().DecreaseGoods(Currency::Gold, -std::int64_t{played.goldstar});
  Self().SetGambleSuccessiveCount(played.SuccessiveCount);
  return played;
}

}  // namespace

Reply<> EnterGamble() {
  return Ask(EnterGambleRequest(), GambleOptions(),
             [](const EnterGambleResponse& answer) { Self().SetGambleCount(answer.remainCount); });
}

Verdict StartGamble() {
  if (const Verdict verdict = CanStartGamble(); !verdict) return LogIfRefused(verdict);
  Report(ChallengeGambleRequest());
  // Lowered at once, without waiting for an answer. The next EnterGamble overwrites it with the
  // server's number.
  Self().DecreaseGambleCount();
  return {};
}

Reply<ProcessGambleResponse> PlayGamble() { return Ask(ProcessGambleRequest(), GambleOptions(), ApplyGambleResult); }

Reply<ProcessGambleResponse> PlayGambleForGems() {
  if (const Verdict verdict = CanPlayGambleForGems(); !verdict) return LogAndRefuse<ProcessGambleResponse>(verdict);
  return Ask(ProcessGambleByGemRequest(), GambleOptions(), [](const ProcessGambleResponse& played) {
    const auto row = FunctionRows().GetGamble(0);
    Self().DecreaseGoods(row->PriceType, row->PriceCount);
    return ApplyGambleResult(played);
  });
}

}  // namespace talvora::Actions
