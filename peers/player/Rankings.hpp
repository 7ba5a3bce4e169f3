#pragma once

#include <vector>

#include "client/protocol/messages/events/EventTypes.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

class Session;
struct UserDataResponse;

// The scores of all players, and their ranks at the end of the last day and the last week.
class Rankings final : public StoredFields<Rankings> {
 public:
  static constexpr const char* Name = "rankings";

  struct Place {
    std::int32_t Rank = 0, Size = 0;  // the player's rank (0 without a score), and the number of ranked players
    bool IsClaimed = false;
    bool IsClaimable() const { return Rank > 0 && !IsClaimed; }
    auto Fields() { return std::tie(Rank, Size, IsClaimed); }
  };
  struct Entry {
    std::int64_t Member = 0;
    std::int64_t MasterScore = 0, WeeklyScore = 0;  // all-time, and since Monday
    std::int64_t ScoredAt = 0;                      // Unix seconds
    Place MasterYesterday, WeeklyYesterday, LastWeek;
    auto Fields() {
      return std::tie(Member, MasterScore, WeeklyScore, ScoredAt, MasterYesterday, WeeklyYesterday, LastWeek);
    }
  };
  using Board = std::int64_t Entry::*;  // selects one of the two scores
  using Prize = Place Entry::*;

  // Returns the rankings of all players. If a day has ended since the last call, first saves its final ranks.
  static Rankings& GetCurrent(Session& session);

  Entry EntryOf(std::int64_t member) const;  // all zero for a player without a score
  // Returns all players with a score, the best first. Of two equal scores, the one that was reached earlier is first.
  std::vector<Entry> Standings(Board board) const;
  // Fills in which ranking rewards the player can claim.
  void SetRewardFlags(UserDataResponse& user) const;

  void Score(std::int64_t member, std::int64_t points, std::int64_t now);
  // Adds points that the player earned before this week.
  void AddEarlierPoints(std::int64_t member, std::int64_t points) { FindOrAddEntry(member).MasterScore += points; }
  // Marks a ranking reward as claimed, and returns the rank that earned it. Refuses a second claim.
  Place Claim(std::int64_t member, Prize prize);
  void RemovePlayer(std::int64_t member);

  auto Fields() { return std::tie(day_, entries_); }

 private:
  Entry& FindOrAddEntry(std::int64_t member);
  void RecordPastDays(std::int32_t today);
  void StoreRanks(Board board, Prize prize);

  std::int32_t day_ = 0;  // the first day that hasn't ended
  std::vector<Entry> entries_;
};

// Returns the points for one action, as given in the ranking table.
std::int64_t GetPointsForAction(GameEventSystem::ActionTypes action, std::int32_t parameter);

}  // namespace talvora
