#pragma once

#include <optional>

#include "client/protocol/messages/community/Rankings.hpp"
#include "client/state/Reply.hpp"
#include "client/ui/community/ranking/UIRankingItemElement.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A page of UIRanking. Fetches the list that the player selects with the filters and arrows. If the player selects
// another list in the meantime, only the last one is shown.
class RankingPage : public ScreenPart {
 public:
  using OwnRank = std::optional<UIRanking::RankingUserInfo>;
  using Entries = std::vector<Proto_UserRankInfo>;

 protected:
  virtual Reply<OwnRank> FetchOwnRank() = 0;
  virtual Reply<Entries> FetchPage(std::int32_t startIndex) = 0;
  void Refresh();  // fetches the current list again

 private:
  void OnShown() override;
  UIRanking& Ranking() const { return *object().getInParents<UIRanking>(); }
  void OnChangeFilter(UIRanking::Filter filter);
  void TurnToPage(std::int32_t startIndex);
  void Load(Routine list);
  Routine LoadOwnRank();
  Routine LoadPage(std::int32_t startIndex);
  Routine LoadFriends();
  void ShowEntries(const Entries& entries, std::int32_t startIndex);

  Ref<UIRankingItemElement> UIMyInfo;
  Ref<InfiniteScroll> InfiniteScrollItems;
  Ref<Object> EmptyNote;
  std::int32_t startIndex_ = 1;                             // first rank on the current page of the full ranking
  UIRanking::Filter shownFilter_ = UIRanking::Filter::All;  // of the list on the screen; selected again after a failure
  RoutineHandle loading_;
  bool hasOwnRank_ = false;

  DESCRIBE(FIELDS(UIMyInfo, InfiniteScrollItems, EmptyNote))
};

class UIMasterRanking : public RankingPage {
  Reply<OwnRank> FetchOwnRank() override;
  Reply<Entries> FetchPage(std::int32_t startIndex) override;

  DESCRIBE(INHERITS(RankingPage))
};

class UIWeekRanking : public RankingPage {
  Reply<OwnRank> FetchOwnRank() override;
  Reply<Entries> FetchPage(std::int32_t startIndex) override;
  void onUpdate() override;

  Ref<Text> TextLeftTime;
  std::int64_t weekEnd_ = 0;  // Unix seconds; 0 if unknown

  DESCRIBE(INHERITS(RankingPage), FIELDS(TextLeftTime))
};

}  // namespace talvora
