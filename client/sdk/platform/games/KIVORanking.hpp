#pragma once

#include "client/sdk/platform/bridge/PlatformRecord.hpp"

namespace talvora {

enum class KIVORankingPeriod : std::int32_t { Daily, Weekly, Monthly, Total };
enum class KIVORankingScope : std::int32_t { All, Friend };

struct KIVORankingKey {
  std::int32_t factor = 0;
  KIVORankingPeriod period{};
};

// A row of a ranking.
class KIVOScore : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;

  double GetScore() const { return Get<double>({PlatformModule::RankingScore, 0}); }
  std::int32_t GetGrade() const { return Get<std::int32_t>({PlatformModule::RankingScore, 1}); }
  std::int32_t GetChangeGrade() const { return Get<std::int32_t>({PlatformModule::RankingScore, 2}); }
  std::int64_t GetMemberNo() const { return Get<std::int64_t>({PlatformModule::RankingScore, 3}); }
  std::string GetExtraData() const { return Get<std::string>({PlatformModule::RankingScore, 4}); }
};

// One of the platform's rankings, known by its factor. The game numbers are not sent: the platform knows who asks.
class KIVORanking : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;
  using Period = KIVORankingPeriod;
  // With the ranking that stands for the game.
  using OnRankings =
      std::function<void(const KIVOResult&, std::vector<KIVORanking>, std::int32_t repFactor, Period repPeriod)>;
  using OnScores = std::function<void(const KIVOResult&, std::vector<KIVOScore>)>;
  using OnPage = std::function<void(const KIVOResult&, KIVOScore myScore, std::vector<KIVOScore>)>;

  static void LoadRankings(std::int32_t gameNo, OnRankings callback);
  static void LoadRanking(std::int32_t gameNo, std::int32_t factor, kivo::Answer<KIVORanking>::Callback callback);
  static void QueryScores(std::int64_t memberNo, std::int32_t gameNo, const std::vector<KIVORankingKey>& rankingKeys,
                          OnScores callback);
  static void ReportRankingScore(double score, std::int32_t factor, const std::string& extraData,
                                 kivo::ResultDelegate callback);

  // "Previous" is the period before the present one.
  void QueryScoresByScope(KIVORankingScope scope, Period period, std::int32_t index, std::int32_t count,
                          OnPage callback) const;
  void QueryPreviousScoresByScope(KIVORankingScope scope, Period period, std::int32_t index, std::int32_t count,
                                  OnPage callback) const;
  void QueryScoresAroundMemberNo(std::int64_t memberNo, Period period, std::int32_t upCount, std::int32_t downCount,
                                 OnScores callback) const;
  void QueryPreviousScoresAroundMemberNo(std::int64_t memberNo, Period period, std::int32_t upCount,
                                         std::int32_t downCount, OnScores callback) const;
  void QueryScoresByScopeInMembers(const kivo::MemberNos& memberNos, Period period, std::int32_t index,
                                   std::int32_t count, OnPage callback) const;
  void QueryPreviousScoresByScopeInMembers(const kivo::MemberNos& memberNos, Period period, std::int32_t index,
                                           std::int32_t count, OnPage callback) const;

  std::int32_t GetFactor() const { return Get<std::int32_t>({PlatformModule::Ranking, 0}); }
  std::string GetName() const { return Get<std::string>({PlatformModule::Ranking, 1}); }
  std::vector<Period> GetPeriods() const { return Get<std::vector<Period>>({PlatformModule::Ranking, 2}); }
  std::string GetUnit() const { return Get<std::string>({PlatformModule::Ranking, 3}); }
  DateTime GetResetDate(Period period) const { return Get<DateTime>({PlatformModule::Ranking, 4}, period); }
};

// What KIVORanking sends.
namespace RankingFunction {
using kivo::Answer, kivo::Function, kivo::MemberNos, kivo::Module;
using Period = KIVORankingPeriod;

using ScoresAnswer = Answer<std::vector<KIVOScore>>;
using PageAnswer = Answer<KIVOScore, std::vector<KIVOScore>>;
inline constexpr PageAnswer onRankingScoresOfUsersLoad{"onRankingScoresOfUsersLoad", "KIVOQueryScoresByScopeCB",
                                                       "Query scores success\nScores count : {1}", "query scores"};
inline constexpr ScoresAnswer onRankingScoresOfAroundLoad{
    "onRankingScoresOfAroundLoad", "KIVOQueryScoresAroundMemberNoCB",
    "Query scores around member success\nScores count : {0}", "query scores around member"};

inline constexpr Function<Answer<std::vector<KIVORanking>, std::int32_t, Period>()> LoadRankings{
    {Module::Ranking, 0},
    {"onRankingsLoad", "KIVOLoadRankingsCB",
     "Load rankings success\nRanking count : {0}, Rep factor : {1}, Rep period : {2}", "load ranking"}};
inline constexpr Function<Answer<KIVORanking>(std::int32_t factor)> LoadRanking{
    {Module::Ranking, 1}, {"onRankingLoad", "KIVOLoadRankingCB", "Load ranking success", "load ranking"}};
inline constexpr Function<ScoresAnswer(std::int64_t memberNo, std::vector<std::int32_t> factors, std::vector<Period>)>
    QueryScores{
        {Module::Ranking, 2},
        {"onRankingScoresLoad", "KIVOQueryScoresCB", "Query scores success\nScore count : {0}", "query scores"}};
inline constexpr Function<Answer<>(double score, std::int32_t factor, std::string extraData)> ReportRankingScore{
    {Module::Ranking, 3},
    {"onRankingReport", "KIVOReportRankingCB", "Report ranking score success", "report ranking score"}};

using ByScope = Function<PageAnswer(RecordIndex, KIVORankingScope, Period, std::int32_t index, std::int32_t count)>;
using Around = Function<ScoresAnswer(RecordIndex, std::int64_t memberNo, Period, std::int32_t up, std::int32_t down)>;
using InMembers = Function<PageAnswer(RecordIndex, MemberNos, Period, std::int32_t index, std::int32_t count)>;
inline constexpr ByScope QueryScoresByScope{{Module::Ranking, 4}, onRankingScoresOfUsersLoad};
inline constexpr ByScope QueryPreviousScoresByScope{{Module::Ranking, 5}, onRankingScoresOfUsersLoad};
inline constexpr Around QueryScoresAroundMemberNo{{Module::Ranking, 6}, onRankingScoresOfAroundLoad};
inline constexpr Around QueryPreviousScoresAroundMemberNo{{Module::Ranking, 7}, onRankingScoresOfAroundLoad};
inline constexpr InMembers QueryScoresByScopeInMembers{{Module::Ranking, 8}, onRankingScoresOfUsersLoad};
inline constexpr InMembers QueryPreviousScoresByScopeInMembers{{Module::Ranking, 9}, onRankingScoresOfUsersLoad};

}  // namespace RankingFunction

}  // namespace talvora
