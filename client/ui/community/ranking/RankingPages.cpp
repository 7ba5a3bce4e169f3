#include "client/ui/community/ranking/RankingPages.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/state/Ask.hpp"

namespace talvora {
namespace {

template <class Request>
Reply<RankingPage::OwnRank> FetchRank() {
  const AskOptions withNextList{.SendImmediately = false, .ShowWaiting = true};
  return Ask(Request(), withNextList, [](const typename Request::Response& answer) -> RankingPage::OwnRank {
    return UIRanking::RankingUserInfo(answer.rankinfo, answer.rank, answer.size);
  });
}

template <class Request>
Request MakePageRequest(std::int32_t startIndex) {
  Request request;
  request.start = startIndex;
  request.count = UIRanking::PageRankCount;
  return request;
}

}  // namespace

void RankingPage::OnShown() {
  startIndex_ = 1;
  shownFilter_ = Ranking().FilterType();
  InfiniteScrollItems->Clear();
  EmptyNote->setActive(false);
  Listen(Ranking().OnChangeFilter, &RankingPage::OnChangeFilter);
  Listen(Ranking().OnClickListLeftButton, [this] { TurnToPage(startIndex_ - UIRanking::PageRankCount); });
  Listen(Ranking().OnClickListRightButton, [this] { TurnToPage(startIndex_ + UIRanking::PageRankCount); });
  Refresh();
}

void RankingPage::Refresh() {
  hasOwnRank_ = false;
  OnChangeFilter(Ranking().FilterType());
}

void RankingPage::OnChangeFilter(UIRanking::Filter filter) {
  Load(filter == UIRanking::Filter::All ? LoadPage(startIndex_) : LoadFriends());
}

void RankingPage::TurnToPage(std::int32_t startIndex) {
  if (Ranking().FilterType() != UIRanking::Filter::All) return;  // the arrows are still visible while friends load
  Load(LoadPage(startIndex));
}

void RankingPage::Load(Routine list) {
  if (!hasOwnRank_) start(*this, LoadOwnRank());
  loading_.stop();
  loading_ = start(*this, std::move(list));
}

Routine RankingPage::LoadOwnRank() {
  const auto reply = FetchOwnRank();
  const auto own = co_await reply;
  if (!own) co_return;
  hasOwnRank_ = true;
  UIMyInfo->object().setActive(true);
  UIMyInfo->Init(**own);
}

Routine RankingPage::LoadPage(std::int32_t startIndex) {
  const auto reply = FetchPage(startIndex);
  const auto page = co_await reply;
  if (!page) co_return Ranking().SetFilter(shownFilter_, false);
  ShowEntries(*page, startIndex_ = startIndex);
}

Routine RankingPage::LoadFriends() {
  constexpr auto NoFriends = NetworkResultCode::RANKING_HAVE_NO_FRIEND;
  const auto reply = Ask(GetFriendRankingInfoRequest(), {.Alerts = {{NoFriends, ""}}});
  const auto friends = co_await reply;
  if (!friends && !friends.Is(NoFriends)) co_return Ranking().SetFilter(shownFilter_, false);
  ShowEntries(friends->friendinfos, 1);
}

void RankingPage::ShowEntries(const Entries& entries, std::int32_t startIndex) {
  UIRanking& ranking = Ranking();
  shownFilter_ = ranking.FilterType();
  ranking.AddRankInfos(entries, startIndex, ranking.CurrentTab());
  EmptyNote->setActive(ranking.RankInfos().empty());
  InfiniteScrollItems->Clear();
  InfiniteScrollItems->SetItems(
      ranking.RankInfos().size(),
      {this, [this](int row, Object& view) { view.get<UIRankingItemElement>()->Init(Ranking().RankInfos().at(row)); }});
}

Reply<RankingPage::OwnRank> UIMasterRanking::FetchOwnRank() { return FetchRank<GetMyMasterRankRequest>(); }

Reply<RankingPage::Entries> UIMasterRanking::FetchPage(std::int32_t startIndex) {
  return Ask(MakePageRequest<GetMasterRankListRequest>(startIndex), {},
             [](const GetMasterRankListResponse& answer) { return answer.rankinfos; });
}

Reply<RankingPage::OwnRank> UIWeekRanking::FetchOwnRank() { return FetchRank<GetMyWeeklyRankRequest>(); }

Reply<RankingPage::Entries> UIWeekRanking::FetchPage(std::int32_t startIndex) {
  return Ask(MakePageRequest<GetWeeklyRankListRequest>(startIndex), {},
             [page = Ref(this)](const GetWeeklyRankListResponse& answer) {
               // If the device's clock is ahead, the week may seem to be over already. Ignore its end then, or onUpdate
               // would fetch the list again and again.
               if (page) page->weekEnd_ = answer.restTime > Timer::Now() ? answer.restTime : 0;
               return answer.rankinfos;
             });
}

void UIWeekRanking::onUpdate() {
  if (weekEnd_ == 0) return;
  TextLeftTime->setText(Timer::GetRemainTimeString(static_cast<std::uint64_t>(weekEnd_)));
  if (Timer::Now() < weekEnd_) return;
  weekEnd_ += 7 * TimeSpan::Day;
  Refresh();
}

}  // namespace talvora
