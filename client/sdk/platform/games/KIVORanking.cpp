#include "client/sdk/platform/games/KIVORanking.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora {

void KIVORanking::LoadRankings(std::int32_t, OnRankings callback) {
  RankingFunction::LoadRankings(std::move(callback));
}

void KIVORanking::LoadRanking(std::int32_t, std::int32_t factor, kivo::Answer<KIVORanking>::Callback callback) {
  RankingFunction::LoadRanking(factor, std::move(callback));
}

void KIVORanking::QueryScores(std::int64_t memberNo, std::int32_t, const std::vector<KIVORankingKey>& rankingKeys,
                              OnScores callback) {
  std::vector<std::int32_t> factors;
  std::vector<Period> periods;
  for (const KIVORankingKey& key : rankingKeys) {
    factors.push_back(key.factor);
    periods.push_back(key.period);
  }
  RankingFunction::QueryScores(memberNo, factors, periods, std::move(callback));
}

void KIVORanking::ReportRankingScore(double score, std::int32_t factor, const std::string& extraData,
                                     kivo::ResultDelegate callback) {
  RankingFunction::ReportRankingScore(score, factor, extraData, std::move(callback));
}

void KIVORanking::QueryScoresByScope(KIVORankingScope scope, Period period, std::int32_t index, std::int32_t count,
                                     OnPage callback) const {
  if (scope == KIVORankingScope::Friend) KIVOLog::Warn("If you use KIVOOstrel, can't load friend scores.");
  RankingFunction::QueryScoresByScope(Index(), scope, period, index, count, std::move(callback));
}

void KIVORanking::QueryPreviousScoresByScope(KIVORankingScope scope, Period period, std::int32_t index,
                                             std::int32_t count, OnPage callback) const {
  RankingFunction::QueryPreviousScoresByScope(Index(), scope, period, index, count, std::move(callback));
}

void KIVORanking::QueryScoresAroundMemberNo(std::int64_t memberNo, Period period, std::int32_t upCount,
                                            std::int32_t downCount, OnScores callback) const {
  RankingFunction::QueryScoresAroundMemberNo(Index(), memberNo, period, upCount, downCount, std::move(callback));
}

void KIVORanking::QueryPreviousScoresAroundMemberNo(std::int64_t memberNo, Period period, std::int32_t upCount,
                                                    std::int32_t downCount, OnScores callback) const {
  RankingFunction::QueryPreviousScoresAroundMemberNo(Index(), memberNo, period, upCount, downCount,
                                                     std::move(callback));
}

void KIVORanking::QueryScoresByScopeInMembers(const kivo::MemberNos& memberNos, Period period, std::int32_t index,
                                              std::int32_t count, OnPage callback) const {
  RankingFunction::QueryScoresByScopeInMembers(Index(), memberNos, period, index, count, std::move(callback));
}

void KIVORanking::QueryPreviousScoresByScopeInMembers(const kivo::MemberNos& memberNos, Period period,
                                                      std::int32_t index, std::int32_t count, OnPage callback) const {
  RankingFunction::QueryPreviousScoresByScopeInMembers(Index(), memberNos, period, index, count, std::move(callback));
}

}  // namespace talvora
