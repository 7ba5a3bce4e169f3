/*
 * Serves the master and weekly rankings, the ranking among friends, and the prizes for past
 * standings. A pointer to a member of Rankings::Entry selects the score to rank by, so the same
 * functions serve several boards. Pages and own ranks are computed from the sorted standings on
 * each request. For prizes, ClaimPrize() gets the player's place from Rankings, finds the table
 * row that covers it, and either mails the reward or grants it directly.
 */
#include <algorithm>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Rankings.hpp"

namespace talvora {
namespace {

using Category = PlayerTables::RewardCategory;
using Entry = Rankings::Entry;

// The caller supplies the rank, because an entry doesn't know its position. Name, level and icon
// are read from the member's current data, not from the time of the score.
Proto_UserRankInfo MakeRankInfo(Session& session, const Entry& entry, std::int32_t rank) {
  const UserDataResponse& user = session.StateOf<PlayerRecord>(entry.Member).User;
  Proto_UserRankInfo row;
  row.UserID = entry.Member;
  row.Name = session.StateOf<Account>(entry.Member).Nickname;
  row.Level = user.Level;
  row.rank = rank;
  row.MasterScore = static_cast<double>(entry.MasterScore);
  row.WeeklyScore = static_cast<double>(entry.WeeklyScore);
  row.PlayerIcon = user.PlayerIcon;
  row.UpdateAt = entry.ScoredAt;
  return row;
}

std::vector<Proto_UserRankInfo> GetRankingPage(Session& session, Rankings::Board board, std::int32_t start,
                                               std::int32_t count) {
  constexpr std::int32_t LongestPage = 100;
  // Ranks start at 1, so a start of 0 is refused. A count of 0 is allowed and gives an empty page.
  if (start < 1 || count < 0 || count > LongestPage) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
  std::vector<Proto_UserRankInfo> rows;
  // The rank goes up for skipped entries too. With start 11 and count 10, the first ten entries
  // are passed over and ranks 11 to 20 are returned. A start beyond the last rank gives an empty
  // page.
  for (std::int32_t rank = 0; const Entry& entry : Rankings::GetCurrent(session).Standings(board))
    if (++rank >= start && std::ssize(rows) < count) rows.push_back(MakeRankInfo(session, entry, rank));
  return rows;
}

// The rank is 0 for a player without a score.
template <class Answer>
void GetOwnRank(Session& session, Rankings::Board board, Answer& answer) {
  const Rankings& rankings = Rankings::GetCurrent(session);
  const std::vector<Entry> standings = rankings.Standings(board);
  const auto own = std::ranges::find(standings, session.MemberId, &Entry::Member);
  // The position in the list starts at 0, so the leader gets rank 1.
  answer.rank = own == standings.end() ? 0 : static_cast<std::int32_t>(own - standings.begin()) + 1;
  answer.size = static_cast<std::int32_t>(standings.size());
  // Uses EntryOf() instead of the search result, so the client gets its row even if the player
  // isn't in the standings.
  answer.rankinfo = MakeRankInfo(session, rankings.EntryOf(session.MemberId), answer.rank);
}

// Lists the scores of the player and the player's friends. The client sorts them.
void GetFriendRanking(ActingPlayer& player, const GetFriendRankingInfoRequest&, GetFriendRankingInfoResponse& answer) {
  std::vector<std::int64_t> members = FriendshipsOf(player).FriendsOf(player.Session.MemberId);
  // Has to happen before the check for an empty list, because FriendshipsOf() gives players the
  // characters as friends.
  std::erase_if(members, [](std::int64_t id) { return DungeonRows().IsNpcFriend(id); });  // characters have no scores
  if (members.empty()) throw Refusal(NetworkResultCode::RANKING_HAVE_NO_FRIEND);
  // Added after the check, or a player without real friends would never be refused.
  members.push_back(player.Session.MemberId);
  const Rankings& rankings = Rankings::GetCurrent(player.Session);
  for (const std::int64_t member : members)
    answer.friendinfos.push_back(MakeRankInfo(player.Session, rankings.EntryOf(member), 0));
}

// The row's type decides how Start and End are read: a single rank in Start, percentages, or
// otherwise a range of ranks. Both ends of a range are included.
bool Covers(const PlayerTables::Reward& row, const Rankings::Place& place) {
  constexpr std::int32_t OneRank = 1, Percentages = 3;
  if (row.Type == OneRank) return place.Rank == row.Start;
  // Rank 1 of 250 gives (100 + 249) / 250 = 1. Rounding down would give 0, and a row that starts
  // at 1 percent would miss the leader. Size must not be 0, which is why ClaimPrize() returns
  // early for rank 0.
  const std::int32_t percent = (place.Rank * 100 + place.Size - 1) / place.Size;  // rounded up
  const std::int32_t reached = row.Type == Percentages ? percent : place.Rank;
  return reached >= row.Start && reached <= row.End;
}

Proto_RankRewardInfo ToRankReward(const Proto_RewardInfo& info) {
  Proto_RankRewardInfo reward;
  reward.RewardType = info.RewardType;
  reward.RewardId = info.RewardId;
  reward.RewardCount = info.RewardCount;
  reward.InventoryAddCount = info.InventoryAddCount;
  reward.RewardValue1 = info.RewardValue1;
  return reward;
}

// Grants the reward of the first row that covers the player's rank. The daily reward is sent by mail, because the
// client doesn't credit it from the answer.
template <class Answer>
void ClaimPrize(ActingPlayer& player, Rankings::Prize prize, Category category, Answer& answer) {
  const Rankings::Place place = Rankings::GetCurrent(player.Session).Claim(player.Session.MemberId, prize);
  answer.rank = place.Rank;
  answer.size = place.Size;
  // The client still gets the rank and size, with an empty reward list. The same happens below if
  // no row covers the place.
  if (place.Rank == 0) return;
  const auto& rows = PlayerRows().GetRewardDatas(category);
  // Where rows overlap, the order of the table decides.
  const auto row = std::ranges::find_if(rows, [&](const auto& each) { return Covers(*each, place); });
  if (row == rows.end()) return;
  // Both ways return the list of what was given, so the answer shows the reward even when it
  // arrives by mail.
  const auto given = category == Category::WeekRankingToday
                         ? player.Session.State<Mailbox>().Deliver(**row, player.Session.Now)
                         : player.Reward((*row)->RewardItems);
  std::ranges::transform(given, std::back_inserter(answer.Reward), ToRankReward);
}

}  // namespace

void AddRankingHandlers(PlayerHandlers& handlers) {
  // The lambdas pass the board as a member pointer. To add a ranking, pass another score of Entry.
  handlers.On<GetMasterRankListRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    answer.rankinfos = GetRankingPage(player.Session, &Entry::MasterScore, request.start, request.count);
  });
  handlers.On<GetWeeklyRankListRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    answer.rankinfos = GetRankingPage(player.Session, &Entry::WeeklyScore, request.start, request.count);
    // The weekly board's end is given as the start of the next Monday after the session's current
    // day.
    answer.restTime = StartOfDay(NextMonday(DayOf(player.Session.Now)));
  });
  handlers.On<GetMyMasterRankRequest>(
      [](ActingPlayer& player, const auto&, auto& answer) { GetOwnRank(player.Session, &Entry::MasterScore, answer); });
  handlers.On<GetMyWeeklyRankRequest>(
      [](ActingPlayer& player, const auto&, auto& answer) { GetOwnRank(player.Session, &Entry::WeeklyScore, answer); });
  handlers.On<GetFriendRankingInfoRequest>(GetFriendRanking);
  // Prizes are based on finished standings: yesterday's for the master and daily prizes, last
  // week's for the weekly prize. The board and the reward category must match, since nothing in
  // ClaimPrize() compares them.
  handlers.On<GetMasterRewardRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    ClaimPrize(player, &Entry::MasterYesterday, Category::MasterRanking, answer);
  });
  handlers.On<GetWeeklyRewardRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    ClaimPrize(player, &Entry::LastWeek, Category::WeekRanking, answer);
  });
  // WeekRankingToday is the category that ClaimPrize() sends by mail. Passing a different one here
  // would grant the reward directly.
  handlers.On<GetDailyRewardRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    ClaimPrize(player, &Entry::WeeklyYesterday, Category::WeekRankingToday, answer);
  });
}

}  // namespace talvora
