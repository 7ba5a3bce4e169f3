#include "client/actions/trade/Gamble.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {
namespace {

AskOptions AtTheTable() { return {.IsOnErrorRestart = true, .ShowWaiting = true}; }

ProcessGambleResponse BookGame(const ProcessGambleResponse& played) {
  if (played.goldstar > 0) Self().IncreaseGoods(Currency::Gold, played.goldstar, true);
  if (played.goldstar < 0) Self().DecreaseGoods(Currency::Gold, -std::int64_t{played.goldstar});
  Self().SetGambleSuccessiveCount(played.SuccessiveCount);
  return played;
}

}  // namespace

Reply<> EnterGamble() {
  return Ask(EnterGambleRequest(), AtTheTable(),
             [](const EnterGambleResponse& answer) { Self().SetGambleCount(answer.remainCount); });
}

Verdict StartGamble() {
  if (const Verdict verdict = CanStartGamble(); !verdict) return Noted(verdict);
  Report(ChallengeGambleRequest());
  Self().DecreaseGambleCount();
  return {};
}

Reply<ProcessGambleResponse> PlayGamble() { return Ask(ProcessGambleRequest(), AtTheTable(), BookGame); }

Reply<ProcessGambleResponse> BuyGamble() {
  if (const Verdict verdict = CanBuyGamble(); !verdict) return NotAllowed<ProcessGambleResponse>(verdict);
  return Ask(ProcessGambleByGemRequest(), AtTheTable(), [](const ProcessGambleResponse& played) {
    const auto row = FunctionRows().GetGamble(0);
    Self().DecreaseGoods(row->PriceType, row->PriceCount);
    return BookGame(played);
  });
}

}  // namespace talvora::Actions
