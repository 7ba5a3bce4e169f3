#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// Rows of the popup's two lists. They have no code, only a template.
class UIGuildBattlePresentConditionElement : public GuildPart {
  DESCRIBE()
};
class UIGuildBattleHistoryElement : public GuildPart {
  DESCRIBE()
};

// Has tabs for the current guild war and for earlier ones. They contain no data, only a blank row for each guild.
class UIGuildBattlePresentConditionPopup : public GuildPopup {
 public:
  enum class State : std::int32_t { PresentCondition = 0, Statistics = 1, Max = 2 };

  void Init() { SetState(State::PresentCondition); }
  void SetState(State state);

 private:
  void UpdatePresentCondition();
  void UpdateBattleStatisticsAndHistory();
  void OnShown() override {
    Listen(Tabs->Chosen, [this](int state) { OnClickTab(state); });
  }
  void OnClickTab(int state) { SetState(State{state}); }

  Ref<TabStrip> Tabs;
  Ref<InfiniteScroll> ListBattlePresentCondition, ListBattleHistory;
  Ref<Text> TextCurrentPoint, TextTotalPoint, TextWinningRate;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Tabs, ListBattlePresentCondition, ListBattleHistory, TextCurrentPoint,
                                        TextTotalPoint, TextWinningRate))
};

}  // namespace talvora
