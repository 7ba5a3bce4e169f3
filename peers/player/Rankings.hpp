#pragma once

#include <vector>

#include "client/protocol/messages/events/EventTypes.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

class Session;
struct UserDataResponse;

// The scores of all players, and the places that they had when the last day and the last week ended.
class Rankings final : public StoredFields<Rankings> {
 public:
  static constexpr const char* Name = "rankings";

  struct Place {
    std::int32_t Rank = 0, Size = 0;  // 0 for a player without a score; of how many
    bool IsClaimed = false;
    bool IsDue() const { return Rank > 0 && !IsClaimed; }
    auto Fields() { return std::tie(Rank, Size, IsClaimed); }
  };
  struct Entry {
    std::int64_t Member = 0;
    std::int64_t MasterScore = 0, WeeklyScore = 0;  // of all time, and since Monday
    std::int64_t ScoredAt = 0;                      // Unix seconds
    Place MasterYesterday, WeeklyYesterday, LastWeek;
    auto Fields() {
      return std::tie(Member, MasterScore, WeeklyScore, ScoredAt, MasterYesterday, WeeklyYesterday, LastWeek);
    }
  };
  using Board = std::int64_t Entry::*;  // one of the two scores
  using Prize = Place Entry::*;

  // The shared rankings, with all days ended that are over.
  static Rankings& Of(Session& session);

  Entry EntryOf(std::int64_t member) const;  // all zero for a player who has never scored
  // Those with a score, the best first; of two equal ones he who got there first.
  std::vector<Entry> Standings(Board board) const;
  // Adds to the data of a player whether rewards wait for him.
  void Describe(UserDataResponse& user) const;

  void Score(std::int64_t member, std::int64_t points, std::int64_t now);
  void ScoreEarlier(std::int64_t member, std::int64_t points) {
    Enter(member).MasterScore += points;
  }  // than this week
  // Refused the second time.
  Place Claim(std::int64_t member, Prize prize);
  void Forget(std::int64_t member);

  auto Fields() { return std::tie(day_, entries_); }

 private:
  Entry& Enter(std::int64_t member);
  void EndDaysBefore(std::int32_t today);
  void NotePlaces(Board board, Prize prize);

  std::int32_t day_ = 0;  // the first that hasn't ended
  std::vector<Entry> entries_;
};

// What one such action scores, by the ranking table.
std::int64_t PointsFor(GameEventSystem::ActionTypes action, std::int32_t parameter);

}  // namespace talvora
