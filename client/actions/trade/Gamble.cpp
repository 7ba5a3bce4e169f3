#include "client/actions/trade/Gamble.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"

namespace talvora::Actions {

Verdict CanStartGamble() {
  constexpr std::int64_t MostLostStakes = 2;
  const auto level = Tables().GetPlayerLevel(static_cast<std::uint32_t>(Self().Level()));
  if (!level) return {Reason::Unknown};
  return AllOf({Needs(Self().GetGambleCount() > 0, Reason::AtLimit),
                NeedsGoods(Currency::Gold, MostLostStakes * level->GamblePrice)});
}

Verdict StartGamble() {
  if (const Verdict verdict = CanStartGamble(); !verdict) return verdict;
  Report(ChallengeGambleRequest());
  Self().DecreaseGambleCount();
  return {};
}

Reply<ProcessGambleResponse> PlayGamble() {
  return Ask(ProcessGambleRequest(), {.ShowWaiting = true}, [](const ProcessGambleResponse& played) {
    if (played.goldstar > 0) Self().IncreaseGoods(Currency::Gold, played.goldstar, true);
    if (played.goldstar < 0) Self().DecreaseGoods(Currency::Gold, -played.goldstar);
    Self().SetGambleSuccessiveCount(played.SuccessiveCount);
    return played;
  });
}

}  // namespace talvora::Actions
