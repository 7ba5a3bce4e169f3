/*
 * Keeps the scores of all players and turns them into daily and weekly ranks that can be claimed
 * as rewards. GetCurrent is the way in: it first closes the days that have ended, so that new
 * points can't slip into an old ranking. Closing a day sorts the scores with Standings and stores
 * each player's place, which SetRewardFlags and Claim read later. GetPointsForAction is separate
 * and looks up what an action is worth.
 */
#include "peers/player/Rankings.hpp"

#include <algorithm>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

using Subject = PlayerTables::Ranking::Type;

// `grade` is the grade of the item or monster group, from 1 to 3.
std::int64_t GetRankingPoints(Subject subject, std::int32_t grade) {
  // The first active row for the subject decides. Any grade other than 1 or 2 gets the points of
  // grade 3.
  for (const auto& row : PlayerRows().Rankings()) {
    if (!row->IsActive || row->RankingType != subject) continue;
    return grade == 1 ? row->Point01 : grade == 2 ? row->Point02 : row->Point03;
  }
  return 0;
}

std::int32_t GradeOf(MonsterTables::MonsterGroup::Sort sort) {
  using enum MonsterTables::MonsterGroup::Sort;
  if (sort == MapFinalBoss || sort == DungeonBoss) return 3;
  return sort == MapMiddleBoss ? 2 : 1;
}

}  // namespace

// The meaning of `parameter` depends on the action: an item ID for CRAFT, a group sort for kills,
// and ignored otherwise. Actions without a ranking give 0 points.
std::int64_t GetPointsForAction(GameEventSystem::ActionTypes action, std::int32_t parameter) {
  using enum GameEventSystem::ActionTypes;
  switch (action) {
    case COLLECT:
      return GetRankingPoints(Subject::Collect, 1);
    case SellCount_MyProduct:
    case BuyCount_OtherUserProduct:
      return GetRankingPoints(Subject::Investment, 1);
    case CRAFT: {
      const auto item = ItemRows().GetItem(parameter);
      return item ? GetRankingPoints(Subject::Manufacture, static_cast<std::int32_t>(item->GetGrade())) : 0;
    }
    case MonsterGroupKillCount_GroupType:
      return GetRankingPoints(Subject::Battle, GradeOf(MonsterTables::MonsterGroup::Sort{parameter}));
    default:
      return 0;
  }
}

Rankings& Rankings::GetCurrent(Session& session) {
  Rankings& rankings = session.SharedState<Rankings>();
  rankings.RecordPastDays(DayOf(session.Now));
  return rankings;
}

// Stores the final ranks of the days that have ended. Nobody has scored since then, because every access to the
// rankings calls this function first.
void Rankings::RecordPastDays(std::int32_t today) {
  constexpr std::int32_t TwoWeeks = 14;  // older ranks would be overwritten anyway
  // With day_ 97 and today 100, this closes days 97, 98 and 99, and leaves day_ at 100. If day_ is
  // already today, nothing happens.
  for (day_ = std::max(day_, today - TwoWeeks); day_ < today; ++day_) {
    StoreRanks(&Entry::MasterScore, &Entry::MasterYesterday);
    StoreRanks(&Entry::WeeklyScore, &Entry::WeeklyYesterday);
    // Goes on only if the next day is a Monday, which means that day_ was the last day of its
    // week. The weekly ranks must be stored before the scores are reset, or they would all be
    // empty.
    if (NextMonday(day_) != day_ + 1) continue;
    StoreRanks(&Entry::WeeklyScore, &Entry::LastWeek);
    for (Entry& entry : entries_) entry.WeeklyScore = 0;
  }
}

void Rankings::StoreRanks(Board board, Prize prize) {
  // Clears every old place first, including its claimed mark, so that players who have no score
  // now don't keep an outdated rank.
  for (Entry& entry : entries_) entry.*prize = {};
  // This is a sorted copy, so FindOrAddEntry can safely look up the originals. Scores of 50, 30
  // and 0 give the places 1 of 2 and 2 of 2, and the third player stays at rank 0.
  const std::vector<Entry> standings = Standings(board);
  for (std::int32_t rank = 0; const Entry& entry : standings)
    FindOrAddEntry(entry.Member).*prize = {++rank, static_cast<std::int32_t>(standings.size())};
}

Rankings::Entry Rankings::EntryOf(std::int64_t member) const {
  const auto found = std::ranges::find(entries_, member, &Entry::Member);
  if (found != entries_.end()) return *found;
  Entry none;
  none.Member = member;
  return none;
}

// The reference points into a vector, so it is valid only until an entry is added or removed.
Rankings::Entry& Rankings::FindOrAddEntry(std::int64_t member) {
  const auto found = std::ranges::find(entries_, member, &Entry::Member);
  return found != entries_.end() ? *found : entries_.emplace_back(EntryOf(member));
}

std::vector<Rankings::Entry> Rankings::Standings(Board board) const {
  std::vector<Entry> standings = entries_;
  std::erase_if(standings, [&](const Entry& entry) { return entry.*board <= 0; });
  // Negating the score puts the highest first while ScoredAt still sorts upwards. Entries that are
  // equal in both keep their stored order.
  std::ranges::stable_sort(standings, {},
                           [&](const Entry& entry) { return std::pair(-(entry.*board), entry.ScoredAt); });
  return standings;
}

void Rankings::SetRewardFlags(UserDataResponse& user) const {
  const Entry entry = EntryOf(user.MemberNo);
  // These flags are true if there is nothing to claim, either because the reward was taken or
  // because the player had no rank.
  user.MasterDayReward = !entry.MasterYesterday.IsClaimable();
  user.WeeklyDayReward = !entry.WeeklyYesterday.IsClaimable();
  user.WeeklyReward = !entry.LastWeek.IsClaimable();
}

void Rankings::Score(std::int64_t member, std::int64_t points, std::int64_t now) {
  Entry& entry = FindOrAddEntry(member);
  entry.MasterScore += points;
  entry.WeeklyScore += points;
  // Both boards share this time for breaking ties.
  entry.ScoredAt = now;
}

Rankings::Place Rankings::Claim(std::int64_t member, Prize prize) {
  Place& place = FindOrAddEntry(member).*prize;
  // The exchange marks the place and tests the old mark in one step. On a refusal the mark was
  // already set, so nothing has changed.
  if (std::exchange(place.IsClaimed, true)) throw Refusal(NetworkResultCode::RANKING_REWARD_ALREADY_RECEIVE);
  return place;
}

void Rankings::RemovePlayer(std::int64_t member) {
  std::erase_if(entries_, [&](const Entry& entry) { return entry.Member == member; });
}

}  // namespace talvora
