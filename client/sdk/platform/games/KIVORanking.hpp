#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

enum class KIVORankingPeriod : std::int32_t { Daily, Weekly, Monthly, Total };
enum class KIVORankingScope : std::int32_t { All, Friend };

struct KIVORankingKey {
  std::int32_t factor = 0;
  KIVORankingPeriod period{};
};

// A member's entry in a ranking.
class KIVOScore : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  double GetScore() const { return Get<double>({PlatformModule::RankingScore, 0}); }
  std::int32_t GetGrade() const { return Get<std::int32_t>({PlatformModule::RankingScore, 1}); }
  std::int32_t GetChangeGrade() const { return Get<std::int32_t>({PlatformModule::RankingScore, 2}); }
  std::int64_t GetMemberNo() const { return Get<std::int64_t>({PlatformModule::RankingScore, 3}); }
  std::string GetExtraData() const { return Get<std::string>({PlatformModule::RankingScore, 4}); }
};

// A ranking on the platform. The platform calls a ranking's id its `factor`.
class KIVORanking : public PlatformObject {
  using Period = KIVORankingPeriod;
  using ScoresAnswer = kivo::Answer<std::vector<KIVOScore>>;
  using PageAnswer = kivo::Answer<KIVOScore, std::vector<KIVOScore>>;  // the player's own score comes first
  static constexpr PageAnswer onRankingScoresOfUsersLoad{"onRankingScoresOfUsersLoad", "KIVOQueryScoresByScopeCB",
                                                         "Query scores success\nScores count : {1}", "query scores"};
  static constexpr ScoresAnswer onRankingScoresOfAroundLoad{
      "onRankingScoresOfAroundLoad", "KIVOQueryScoresAroundMemberNoCB",
      "Query scores around member success\nScores count : {0}", "query scores around member"};

 public:
  using PlatformObject::PlatformObject;
  using ByScope =
      kivo::Function<PageAnswer(ObjectIndex, KIVORankingScope, Period, std::int32_t index, std::int32_t count)>;
  using Around = kivo::Function<ScoresAnswer(ObjectIndex, std::int64_t memberNo, Period, std::int32_t upCount,
                                             std::int32_t downCount)>;
  using InMembers =
      kivo::Function<PageAnswer(ObjectIndex, kivo::MemberNos, Period, std::int32_t index, std::int32_t count)>;

  // The callback also receives the number and the period of the game's main ranking.
  static constexpr kivo::Function<kivo::Answer<std::vector<KIVORanking>, std::int32_t, Period>()> LoadRankings{
      {PlatformModule::Ranking, 0},
      {"onRankingsLoad", "KIVOLoadRankingsCB",
       "Load rankings success\nRanking count : {0}, Rep factor : {1}, Rep period : {2}", "load ranking"}};
  static constexpr kivo::Function<kivo::Answer<KIVORanking>(std::int32_t factor)> LoadRanking{
      {PlatformModule::Ranking, 1}, {"onRankingLoad", "KIVOLoadRankingCB", "Load ranking success", "load ranking"}};
  static constexpr kivo::Function<ScoresAnswer(std::int64_t memberNo, std::vector<std::int32_t> factors,
                                               std::vector<Period>)>
      ScoresOf{{PlatformModule::Ranking, 2},
               {"onRankingScoresLoad", "KIVOQueryScoresCB", "Query scores success\nScore count : {0}", "query scores"}};
  static constexpr kivo::Function<kivo::Answer<>(double score, std::int32_t factor, std::string extraData)>
      ReportRankingScore{
          {PlatformModule::Ranking, 3},
          {"onRankingReport", "KIVOReportRankingCB", "Report ranking score success", "report ranking score"}};

  // The "previous" scores are those of the last period, such as yesterday's.
  static constexpr ByScope ScoresByScope{{PlatformModule::Ranking, 4}, onRankingScoresOfUsersLoad};
  static constexpr ByScope QueryPreviousScoresByScope{{PlatformModule::Ranking, 5}, onRankingScoresOfUsersLoad};
  static constexpr Around QueryScoresAroundMemberNo{{PlatformModule::Ranking, 6}, onRankingScoresOfAroundLoad};
  static constexpr Around QueryPreviousScoresAroundMemberNo{{PlatformModule::Ranking, 7}, onRankingScoresOfAroundLoad};
  static constexpr InMembers QueryScoresByScopeInMembers{{PlatformModule::Ranking, 8}, onRankingScoresOfUsersLoad};
  static constexpr InMembers QueryPreviousScoresByScopeInMembers{{PlatformModule::Ranking, 9},
                                                                 onRankingScoresOfUsersLoad};

  static void QueryScores(std::int64_t memberNo, const std::vector<KIVORankingKey>& rankingKeys,
                          ScoresAnswer::Callback callback) {
    std::vector<std::int32_t> factors;
    std::vector<Period> periods;
    for (const KIVORankingKey& key : rankingKeys) {
      factors.push_back(key.factor);
      periods.push_back(key.period);
    }
    ScoresOf(memberNo, factors, periods, std::move(callback));
  }
  static void QueryScoresByScope(ObjectIndex ranking, KIVORankingScope scope, Period period, std::int32_t index,
                                 std::int32_t count, PageAnswer::Callback callback) {
    if (scope == KIVORankingScope::Friend) KIVOLog::Warn("If you use KIVOOstrel, can't load friend scores.");
    ScoresByScope(ranking, scope, period, index, count, std::move(callback));
  }

  std::int32_t GetFactor() const { return Get<std::int32_t>({PlatformModule::Ranking, 0}); }
  std::string GetName() const { return Get<std::string>({PlatformModule::Ranking, 1}); }
  std::vector<Period> GetPeriods() const { return Get<std::vector<Period>>({PlatformModule::Ranking, 2}); }
  std::string GetUnit() const { return Get<std::string>({PlatformModule::Ranking, 3}); }
  DateTime GetResetDate(Period period) const { return Get<DateTime>({PlatformModule::Ranking, 4}, period); }
};

}  // namespace talvora
