#pragma once

#include <optional>

#include "client/protocol/messages/community/Rankings.hpp"
#include "client/state/Reply.hpp"
#include "client/ui/community/ranking/UIRankingItemElement.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A page of UIRanking. While it is shown it fetches what the screen's filters and arrows ask for; only the list that
// was asked for last is shown.
class RankingPage : public ScreenPart {
 public:
  using OwnRank = std::optional<UIRanking::RankingUserInfo>;
  using Entries = std::vector<Proto_UserRankInfo>;

 protected:
  virtual Reply<OwnRank> AskOwnRank() = 0;
  virtual Reply<Entries> AskPage(std::int32_t startIndex) = 0;
  void Refresh();  // asks for what it shows again

 private:
  void OnShown() override;
  UIRanking& Ranking() const { return *object().getInParents<UIRanking>(); }
  void OnChangeFilter(UIRanking::Filter filter);
  void TurnTo(std::int32_t startIndex);
  void Load(Routine list);
  Routine LoadOwnRank();
  Routine LoadPage(std::int32_t startIndex);
  Routine LoadFriends();
  void ShowEntries(const Entries& entries, std::int32_t startIndex);

  Ref<UIRankingItemElement> UIMyInfo;
  Ref<InfiniteScroll> InfiniteScrollItems;
  Ref<Object> EmptyNote;
  std::int32_t startIndex_ = 1;  // of the page of all players that came last
  RoutineHandle loading_;
  bool hasOwnRank_ = false;

  DESCRIBE(FIELDS(UIMyInfo, InfiniteScrollItems, EmptyNote))
};

class UIMasterRanking : public RankingPage {
  Reply<OwnRank> AskOwnRank() override;
  Reply<Entries> AskPage(std::int32_t startIndex) override;

  DESCRIBE(INHERITS(RankingPage))
};

class UIWeekRanking : public RankingPage {
  Reply<OwnRank> AskOwnRank() override;
  Reply<Entries> AskPage(std::int32_t startIndex) override;
  void onUpdate() override;

  Ref<Text> TextLeftTime;
  std::int64_t weekEnd_ = 0;  // Unix seconds; 0 while it isn't known

  DESCRIBE(INHERITS(RankingPage), FIELDS(TextLeftTime))
};

}  // namespace talvora
