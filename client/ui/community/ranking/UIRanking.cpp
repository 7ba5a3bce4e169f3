#include "client/ui/community/ranking/UIRanking.hpp"

#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

UIRanking::RankingUserInfo::RankingUserInfo(const Proto_UserRankInfo& record)
    : RankingUserInfo(record, record.rank, 0) {}

UIRanking::RankingUserInfo::RankingUserInfo(const Proto_UserRankInfo& record, std::int32_t rank,
                                            std::int32_t totalCount)
    : UserId(record.UserID),
      Name(record.Name),
      Level(record.Level),
      Rank(rank),
      RankTotalCount(totalCount),
      MasterScore(record.MasterScore),
      WeeklyScore(record.WeeklyScore),
      PlayerIcon(record.PlayerIcon) {}

std::string UIRanking::RankingUserInfo::GetName() const { return ExpandMethods::GetFriendName(UserId, Name); }

void UIRanking::OnShown() {
  Listen(Tabs->Chosen, [this](int tab) { SetTab(Tab{tab}); });
  SetTab(Tab::Master);
}

// Deactivates the pages, or the active one would send a request as soon as the screen opens again.
void UIRanking::OnHidden() {
  MasterPage->setActive(false);
  WeekPage->setActive(false);
}

void UIRanking::SetTab(Tab tab) {
  currentTab_ = tab;
  SetFilter(Filter::All, false);
  Tabs->Select(static_cast<int>(tab));
  AddRankInfos({}, 1, tab);
  MasterPage->setActive(tab == Tab::Master);
  WeekPage->setActive(tab == Tab::Week);
  OnChangeTab(tab);
}

void UIRanking::SetFilter(Filter filter, bool isNotifyChange) {
  filter_ = filter;
  CheckAll->setActive(filter == Filter::All);
  CheckFriend->setActive(filter == Filter::Friend);
  if (isNotifyChange) OnChangeFilter(filter);
}

void UIRanking::AddRankInfos(const std::vector<Proto_UserRankInfo>& rankInfos, std::int32_t startIndex,
                             SortType sortType) {
  rankInfos_.clear();
  for (const Proto_UserRankInfo& record : rankInfos)
    if (RankingUserInfo entry(record); entry.Score(sortType) > 0) rankInfos_.push_back(std::move(entry));
  std::ranges::stable_sort(rankInfos_, std::greater(), [&](const auto& entry) { return entry.Score(sortType); });

  std::vector<std::int64_t> members;
  for (std::int32_t rank = startIndex; RankingUserInfo & entry : rankInfos_) {
    entry.Rank = rank++;
    members.push_back(entry.UserId);
  }
  if (!members.empty()) KIVOControlManager::Instance().LoadProfile(members);
  UpdatePage(startIndex);
}

void UIRanking::UpdatePage(std::int32_t startIndex) {
  const auto offer = [this](Object& arrow, bool exists, std::int32_t firstRank) {
    arrow.setActive(exists && filter_ == Filter::All);
    UIExtension::SetText(*arrow.child("Text"), formatText("{0}~{1}", firstRank, firstRank + PageRankCount - 1));
  };
  const std::int32_t firstRank = startIndex / PageRankCount * PageRankCount + 1;
  offer(*Left, startIndex >= PageRankCount, firstRank - PageRankCount);
  offer(*Right, IsNextPage(startIndex), firstRank + PageRankCount);
}

bool UIRanking::IsNextPage(std::int32_t startIndex) const {
  return startIndex < (MaxPage - 1) * PageRankCount && std::ssize(rankInfos_) >= PageRankCount;
}

}  // namespace talvora
