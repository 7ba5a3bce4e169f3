/*
 * Draws the tab that SetState selects, which is also where a tap on the tab strip arrives, and
 * gives its list one row per guild in ranking order.
 */
#include "client/ui/community/guild/war/UIGuildBattlePresentConditionPopup.hpp"

#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {
namespace {

void ShowBlankRowPerGuild(InfiniteScroll& list) {
  list.Init();
  list.SetItems(Guilds().GetGuildInfos(GuildPart::GuildInfoSort::RankingOrder).size(), [](int, Object&) {});
}

}  // namespace

// The enum's values serve as tab indices, so both must keep the same order.
void UIGuildBattlePresentConditionPopup::SetState(State state) {
  Tabs->Select(static_cast<int>(state));
  if (state == State::PresentCondition) UpdatePresentCondition();
  if (state == State::Statistics) UpdateBattleStatisticsAndHistory();
}

void UIGuildBattlePresentConditionPopup::UpdatePresentCondition() { ShowBlankRowPerGuild(*ListBattlePresentCondition); }

void UIGuildBattlePresentConditionPopup::UpdateBattleStatisticsAndHistory() {
  for (const auto& counter : {TextCurrentPoint, TextTotalPoint, TextWinningRate}) counter->setText("");
  ShowBlankRowPerGuild(*ListBattleHistory);
}

}  // namespace talvora
