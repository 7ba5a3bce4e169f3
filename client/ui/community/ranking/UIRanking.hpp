#pragma once

#include <string>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

struct Proto_UserRankInfo;

// The screen of the master ranking and the weekly ranking, with tabs, filters, arrows and a list of entries.
// RankingPage fetches the entries.
class UIRanking : public Screen<UIRanking, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};
  static constexpr std::int32_t MaxPage = 10, PageRankCount = 100;
  enum class Tab : std::int32_t { Master = 0, Week = 1 };
  enum class Filter : std::int32_t { All = 0, Friend = 1 };
  using SortType = Tab;

  struct RankingUserInfo {
    explicit RankingUserInfo(const Proto_UserRankInfo& record);
    RankingUserInfo(const Proto_UserRankInfo& record, std::int32_t rank, std::int32_t totalCount);

    std::int64_t UserId;
    std::string Name;
    std::int32_t Level, Rank;
    std::int32_t RankTotalCount = 0;  // only set for the player's own entry
    double MasterScore, WeeklyScore;
    std::int32_t PlayerIcon;

    std::string GetName() const;
    double Score(SortType sortType) const { return sortType == SortType::Master ? MasterScore : WeeklyScore; }
  };

  Signal<Tab> OnChangeTab;
  Signal<Filter> OnChangeFilter;  // only when the player changes it
  Signal<> OnClickListLeftButton, OnClickListRightButton;

  Tab CurrentTab() const { return currentTab_; }
  Filter FilterType() const { return filter_; }
  void SetFilter(Filter filter, bool isNotifyChange);
  const std::vector<RankingUserInfo>& RankInfos() const { return rankInfos_; }

  // Replaces the entries with the players in `rankInfos` who have a score, highest first. Ranks start at `startIndex`.
  void AddRankInfos(const std::vector<Proto_UserRankInfo>& rankInfos, std::int32_t startIndex, SortType sortType);

 private:
  void OnShown() override;
  void OnHidden() override;
  void SetTab(Tab tab);
  void UpdatePage(std::int32_t startIndex);
  bool IsNextPage(std::int32_t startIndex) const;

  void OnClickFilterAll() { SetFilter(Filter::All, true); }
  void OnClickFilterFriend() { SetFilter(Filter::Friend, true); }
  void OnClickListLeft() { OnClickListLeftButton(); }
  void OnClickListRight() { OnClickListRightButton(); }
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  Ref<TabStrip> Tabs;
  Ref<Object> MasterPage, WeekPage, CheckAll, CheckFriend;
  Ref<Object> Left, Right;  // with a child "Text"
  Tab currentTab_ = Tab::Master;
  Filter filter_ = Filter::All;
  std::vector<RankingUserInfo> rankInfos_;

  DESCRIBE(FIELDS(Tabs, MasterPage, WeekPage, CheckAll, CheckFriend, Left, Right),
           OPERATIONS(OnClickFilterAll, OnClickFilterFriend, OnClickListLeft, OnClickListRight, OnClickClose,
                      OnClickDim))
};

}  // namespace talvora
