#include "client/ui/community/ranking/RankingRewardCheck.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/ui/community/ranking/Ranks.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

Future<bool> RankingRewardCheck::RequestGetMasterReward(bool sendImmediately) {
  return StorePrize(Actions::ClaimMasterPrize(sendImmediately), &RankingRewardCheck::masterReward_);
}

Future<bool> RankingRewardCheck::RequestGetWeeklyReward(bool sendImmediately) {
  return StorePrize(Actions::ClaimWeeklyPrize(sendImmediately), &RankingRewardCheck::weeklyReward_);
}

Future<bool> RankingRewardCheck::RequestGetDailyReward(bool sendImmediately) {
  return Actions::ClaimDailyPrize(sendImmediately).map([](const Outcome<>& claimed) { return bool(claimed); });
}

Future<bool> RankingRewardCheck::StorePrize(const Reply<Prize>& claim, Prize RankingRewardCheck::* member) {
  return claim.map([member](const Outcome<Prize>& prize) {
    if (prize) Instance().*member = *prize;
    return bool(prize);
  });
}

Routine RankingRewardCheck::ShowRewardPopup() {
  // Reset each prize only when its popup opens. If the game restarts during the first popup, the other is shown later.
  const Prize master = std::exchange(masterReward_, {});
  co_await Show(master, "COMMON_REWARD_POPUP_MESSAGE_MASTERRANKING");
  const Prize weekly = std::exchange(weeklyReward_, {});
  co_await Show(weekly, "COMMON_REWARD_POPUP_MESSAGE_WEEKRANKING");
}

Routine RankingRewardCheck::Show(Prize prize, const char* textKey) {
  if (prize.Granted.Count() == 0) co_return;
  const std::string text = formatText(TextOf(textKey), prize.Rank, TopPercent(prize.Rank, prize.Size));
  const Future<> isClosed;
  Popups::ShowCommonRewardPopup(prize.Granted, text, false, false, isClosed.resolver());
  co_await isClosed;
}

}  // namespace talvora
