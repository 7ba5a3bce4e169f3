/*
 * Ranks players by the best score that each account holds for a level. Submitting writes to the
 * player's own account only. No ranking is stored: each fetch collects the level's scores from all
 * accounts, sorts and numbers them, and then hands the result to a step that picks what the caller
 * asked for. Scores and results are also exposed as objects of their own, and comparing two scores
 * looks at their points alone.
 */
#include "peers/cloud/library/core/Json.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Stores each player's best score for a level. A level exists as soon as it has a score.
class Leaderboard : public Service {
  enum Slot { ManyFetched, Submitted, OneFetched, Failure };
  enum Error { NoSuchLevel, InvalidParameters, NetworkFailure, OtherReason };
  using Ranking = std::vector<RankedScore>;

 public:
  using Service::Service;

  // Stores nothing if one of the scores is invalid or belongs to another player.
  void Submit(const std::vector<Score>& scores, Context onSuccess, Context onError) {
    Request([=, this] { Raise(Failure, onError, NetworkFailure); },
            [=, this] {
              // Checks the whole batch before the second loop stores anything, so a bad score at
              // the end can't leave the earlier ones saved. An empty account stands for the
              // player.
              for (const Score& score : scores) {
                const bool mine = score.account.empty() || score.account == MyAccountId();
                if (score.level.empty() || !mine) return Raise(Failure, onError, InvalidParameters);
              }
              for (Score score : scores) {
                // Fills in the account if it was left empty, because the rankings identify players
                // by this field.
                score.account = MyAccountId();
                const Score* best = Lookup(MyAccount().scores, score.level);
                // Only a higher score replaces the old one; a tie keeps the old score along with
                // its properties. Each score is compared with what the previous ones left, so
                // submitting 10, 30 and 20 for a new level keeps 30. The submission succeeds even
                // if nothing was improved.
                if (!best || score.points > best->points) MyAccount().scores[score.level] = score;
              }
              Raise(Submitted, onSuccess);
            });
  }

  // Distinguishes two failures: a level without any scores gives NoSuchLevel, while a level where
  // only others have scores gives OtherReason.
  void FetchOwnScore(const Text& level, Context onSuccess, Context onError) {
    Fetch(level, onError, [=, this](Ranking& ranking) {
      const std::int64_t position = MyPosition(ranking);
      position < std::ssize(ranking) ? Raise(OneFetched, onSuccess, ranking[position])
                                     : Raise(Failure, onError, OtherReason);
    });
  }

  void FetchForAccounts(const Texts& accounts, const Text& level, Context onSuccess, Context onError) {
    Fetch(level, onError, [=, this](Ranking& ranking) {
      // Filters after ranking, so the remaining scores keep their ranks among all players, such as
      // 2 and 5. They stay in ranking order, whatever the order of the accounts, and the list may
      // be empty.
      std::erase_if(ranking,
                    [&](const RankedScore& each) { return !std::ranges::count(accounts, each.score.account); });
      Raise(ManyFetched, onSuccess, ranking);
    });
  }

  // Fetches scores from the top, or starting `offset` places below the player's own (above it if negative).
  void FetchScoreRange(const Text& level, std::optional<Int> offset, std::uint32_t limit, Context onSuccess,
                       Context onError) {
    Fetch(level, onError, [=, this](Ranking& ranking) {
      const std::int64_t size = std::ssize(ranking);
      // With 10 scores, the player at index 4, offset -2 and limit 5, this starts at index 2 and
      // ends before 7. Offset -6 would give -2, which becomes 0, and the range still has 5 scores.
      // A player without a score counts as index 10, so offset -3 gives the last three. Clamping
      // both ends keeps the iterators within the ranking.
      const auto first = std::clamp<std::int64_t>(offset ? MyPosition(ranking) + *offset : 0, 0, size);
      Raise(ManyFetched, onSuccess, Ranking(ranking.begin() + first, ranking.begin() + std::min(first + limit, size)));
    });
  }

 private:
  // Returns the ranking's size if the player has no score.
  std::int64_t MyPosition(const Ranking& ranking) const {
    // This is an index, not a rank: tied players share a rank but have different positions.
    // FetchOwnScore depends on the size being returned for a missing player.
    return std::ranges::find(ranking, MyAccountId(), [](const RankedScore& each) { return each.score.account; }) -
           ranking.begin();
  }

  // Players with equal points share a rank.
  static Ranking RankingOf(const std::string& level) {
    Ranking ranking;
    for (const auto& [id, account] : TheCloud().store.accounts) {
      // The rank stays 0 until the scores have been sorted.
      if (const Score* score = Lookup(account.scores, level)) ranking.push_back({0, *score});
    }
    // A stable sort leaves tied players in the order of the accounts, so that ranges fetched one
    // after another agree as long as the scores don't change.
    std::stable_sort(ranking.begin(), ranking.end(),
                     [](const auto& a, const auto& b) { return a.score.points > b.score.points; });
    // A tie copies the rank before it, and the next lower score continues from its index: 50, 40,
    // 40, 30 get the ranks 1, 2, 2, 4.
    for (std::size_t i = 0; i < ranking.size(); ++i) {
      const bool tied = i > 0 && ranking[i].score.points == ranking[i - 1].score.points;
      ranking[i].rank = tied ? ranking[i - 1].rank : static_cast<std::int64_t>(i) + 1;
    }
    return ranking;
  }

  // Shared by all the fetching methods. The ranking is built inside the request, so it reflects
  // the scores at that time. `then` never gets an empty ranking, and it may change the one it
  // gets, because nothing else uses it.
  void Fetch(const std::string& level, Context onError, std::function<void(Ranking&)> then) {
    Request([=, this] { Raise(Failure, onError, NetworkFailure); },
            [=, this] {
              Ranking ranking = RankingOf(level);
              ranking.empty() ? Raise(Failure, onError, NoSuchLevel) : then(ranking);
            });
  }
};

namespace {

// A missing property looks the same as an empty one here; Leaderboard_Score_HasProperty tells them
// apart.
std::string PropertyOf(const Score& score, const Text& key) {
  const std::string* value = Lookup(score.properties, key);
  return value ? *value : "";
}

}  // namespace

// clang-format off
ENTRY(Score*, new_Leaderboard_Score_0, (Chars level), NewCopy(Score{Text(level)}))
COPIER(new_Leaderboard_Score_1, Score)
ENTRY(Score*, new_Leaderboard_Score_2, (), New<Score>())
ENTRY(Score*, new_Leaderboard_Score_3, (Chars level, Chars account), NewCopy(Score{Text(level), Text(account)}))
DELETER(delete_Leaderboard_Score)
TEXT_GETTER(Leaderboard_Score_GetAccountId, Score, account)
TEXT_GETTER(Leaderboard_Score_GetLevelName, Score, level)
GETTER(std::int64_t, Leaderboard_Score_GetPoints, Score, points)
ENTRY(void, Leaderboard_Score_SetPoints, (Score* self, std::int64_t points), At(self).points = points)
ENTRY(void, Leaderboard_Score_SetProperty, (Score* self, Chars key, Chars value),
      At(self).properties[Text(key)] = Text(value))
ENTRY(Bool, Leaderboard_Score_HasProperty, (Score* self, Chars key), At(self).properties.contains(Text(key)))
ENTRY(char*, Leaderboard_Score_GetProperty, (Score* self, Chars key), NewText(PropertyOf(At(self), key)))
PART_GETTER(Leaderboard_Score_GetProperties, Score, properties)
ENTRY(Score*, Leaderboard_Score_FromString, (Chars text), NewCopy(FromJson<Score>(Text(text))))
ENTRY(char*, Leaderboard_Score_ToString, (Score* self), NewText(ToJson(At(self))))
ENTRY(Bool, LeaderboardScores_EQU, (Score* a, Score* b), At(a).points == At(b).points)
ENTRY(Bool, LeaderboardScores_NEQ, (Score* a, Score* b), At(a).points != At(b).points)
ENTRY(Bool, LeaderboardScores_LT, (Score* a, Score* b), At(a).points < At(b).points)
ENTRY(Bool, LeaderboardScores_LTE, (Score* a, Score* b), At(a).points <= At(b).points)
ENTRY(Bool, LeaderboardScores_GT, (Score* a, Score* b), At(a).points > At(b).points)
ENTRY(Bool, LeaderboardScores_GTE, (Score* a, Score* b), At(a).points >= At(b).points)

ENTRY(RankedScore*, new_Leaderboard_Result_0, (), New<RankedScore>())
ENTRY(RankedScore*, new_Leaderboard_Result_1, (std::int64_t rank, Score* score), NewCopy(RankedScore{rank, At(score)}))
COPIER(new_Leaderboard_Result_2, RankedScore)
DELETER(delete_Leaderboard_Result)
GETTER(std::int64_t, Leaderboard_Result_GetRank, RankedScore, rank)
PART_GETTER(Leaderboard_Result_GetScore, RankedScore, score)

ENTRY(void*, new_Leaderboard, (SharedIdentity* identity), NewService<Leaderboard>(IdentityOf(identity)))
DELETER(delete_Leaderboard)
ENTRY(void, Leaderboard_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d), Connect(self, {a, b, c, d}))
ENTRY(void, Leaderboard_SubmitScore, (Leaderboard* self, Score* score, Context ok, Context failed),
      At(self).Submit({At(score)}, ok, failed))
ENTRY(void, Leaderboard_SubmitScores, (Leaderboard* self, std::vector<Score>* scores, Context ok, Context failed),
      At(self).Submit(At(scores), ok, failed))
ENTRY(void, Leaderboard_FetchScore, (Leaderboard* self, Chars level, Context ok, Context failed),
      At(self).FetchOwnScore(level, ok, failed))
ENTRY(void, Leaderboard_FetchScores, (Leaderboard* self, Texts* accounts, Chars level, Context ok, Context failed),
      At(self).FetchForAccounts(At(accounts), level, ok, failed))
ENTRY(void, Leaderboard_Matchmake,
      (Leaderboard* self, Chars level, Int offset, std::uint32_t limit, Context ok, Context failed),
      At(self).FetchScoreRange(level, offset, limit, ok, failed))
ENTRY(void, Leaderboard_FetchTopScores,
      (Leaderboard* self, Chars level, std::uint32_t limit, Context ok, Context failed),
      At(self).FetchScoreRange(level, {}, limit, ok, failed))
// clang-format on

}  // namespace localcloud
