#include <algorithm>
#include <cmath>

#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "client/sdk/platform/games/KIVORanking.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

using Period = KIVORankingPeriod;

constexpr std::int32_t MaxRankingSize = 100;
constexpr Period Periods[]{Period::Daily, Period::Weekly, Period::Monthly, Period::Total};

struct RankingOf {
  std::int32_t Factor;
};

// Returns the start of the current period if `later` is 0, of the next one if it's 1, and of the previous one if it's
// -1. Period::Total covers a year.
DateTime PeriodStart(DateTime now, Period period, int later) {
  using namespace std::chrono;
  const sys_days today = floor<days>(now);
  const year_month_day date(today);
  switch (period) {
    case Period::Daily:
      return today + days(later);
    case Period::Weekly:
      return today - (weekday(today) - Monday) + weeks(later);
    case Period::Monthly:
      return sys_days(date.year() / date.month() / 1 + months(later));
    case Period::Total:
      return sys_days(date.year() / January / 1 + years(later));
  }
  throw PlatformRefusal{KIVO_RESULT_CODE_WRONGRANKINGINPUT, "No such period"};
}

struct RankEntry {
  std::int64_t Member;
  double Score;
  std::string ExtraData;
  std::int32_t Grade, Rise;  // `Rise` is the number of places gained since the previous period
};
using RankEntries = std::vector<RankEntry>;

// Ranks all members, or only those in `among`. Members with equal scores share a place. `later` is 0 for the current
// period and -1 for the previous one.
RankEntries RankScores(LocalPlatform& p, std::int32_t factor, Period period, int later, const MemberNos* among) {
  RankEntries entries;
  for (const Row& row :
       p.Db.QueryRows("SELECT member, score, extra FROM score WHERE factor = ? AND period = ? AND start = "
                      "? ORDER BY score DESC, rowid",
                      {factor, period, PeriodStart(p.Now(), period, later)})) {
    if (among && std::ranges::count(*among, row[0].Long()) == 0) continue;
    const bool isLevel = !entries.empty() && entries.back().Score == row[1].Real();
    entries.push_back({row[0].Long(), row[1].Real(), row[2].Text(),
                       isLevel ? entries.back().Grade : std::int32_t(entries.size()) + 1, 0});
  }
  return entries;
}

RankEntries MakeRanking(LocalPlatform& p, std::int32_t factor, Period period, int later,
                        const MemberNos* among = nullptr) {
  RankEntries entries = RankScores(p, factor, period, later, among);
  for (const RankEntry& before : RankScores(p, factor, period, later - 1, among)) {
    const auto now = std::ranges::find(entries, before.Member, &RankEntry::Member);
    if (now != entries.end()) now->Rise = before.Grade - now->Grade;
  }
  return entries;
}

ObjectIndex AddEntry(LocalPlatform& p, const RankEntry& entry) {
  return p.AddObject({}, {{0, entry.Score}, {1, entry.Grade}, {2, entry.Rise}, {3, entry.Member}, {4, entry.ExtraData}},
                     PlatformModule::RankingScore);
}

Records AddEntries(LocalPlatform& p, const RankEntries& entries) {
  Records records;
  for (const RankEntry& entry : entries) records.push_back(AddEntry(p, entry));
  return records;
}

// Returns the player's own entry, and up to `count` entries from position `index`. The first position is 1.
std::tuple<ObjectIndex, Records> AddPage(LocalPlatform& p, const RankEntries& board, std::int32_t index,
                                         std::int32_t count) {
  const RankEntries page = PageOf(board, std::int64_t{index} - 1, std::min(count, MaxRankingSize));
  const auto own = std::ranges::find(board, p.CurrentMember(), &RankEntry::Member);
  return {own == board.end() ? ObjectIndex() : AddEntry(p, *own), AddEntries(p, page)};
}

Row RequireRanking(LocalPlatform& p, std::int32_t factor) {
  const auto rows = p.Db.QueryRows("SELECT name, unit FROM ranking WHERE factor = ?", {factor});
  Require(!rows.empty(), "No such ranking", KIVO_RESULT_CODE_NORANKINGSCHEMA);
  return rows.front();
}

ObjectIndex AddRanking(LocalPlatform& p, std::int32_t factor) {
  const Row row = RequireRanking(p, factor);
  const auto reset = [&p](MessageReader& arguments) {
    return FormatQueryResult(PeriodStart(p.Now(), arguments.Get<Period>(), 1));
  };
  return p.AddObject(RankingOf{factor},
                     {{0, factor},
                      {1, row[0].Text()},
                      {2, std::vector(std::begin(Periods), std::end(Periods))},
                      {3, row[1].Text()},
                      {4, reset}},
                     PlatformModule::Ranking);
}

void AddScoreHandlers(LocalPlatform& p, int later, const KIVORanking::ByScope& byScope,
                      const KIVORanking::Around& around, const KIVORanking::InMembers& inMembers) {
  p.On(byScope,
       [&p, later](ObjectIndex ranking, KIVORankingScope scope, Period period, std::int32_t index, std::int32_t count) {
         const MemberNos friends = p.Db.QueryNumbers(
             "SELECT other FROM tie WHERE member = ?1 AND type = 1 UNION SELECT ?1", {p.CurrentMember()});
         return AddPage(p,
                        MakeRanking(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later,
                                    scope == KIVORankingScope::Friend ? &friends : nullptr),
                        index, count);
       });
  p.On(inMembers, [&p, later](ObjectIndex ranking, MemberNos members, Period period, std::int32_t index,
                              std::int32_t count) {
    return AddPage(p, MakeRanking(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later, &members), index, count);
  });
  p.On(around,
       [&p, later](ObjectIndex ranking, std::int64_t member, Period period, std::int32_t up, std::int32_t down) {
         Require(up >= 0 && down >= 0, "Invalid range");
         const RankEntries board = MakeRanking(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later);
         const std::int64_t rank = std::ranges::find(board, member, &RankEntry::Member) - board.begin();
         const std::int64_t first = std::max<std::int64_t>(rank - up, 0);
         return rank == std::ssize(board) ? Records() : AddEntries(p, PageOf(board, first, rank - first + 1 + down));
       });
}

}  // namespace

void AddRankingHandlers(LocalPlatform& p) {
  using Ranking = KIVORanking;
  AddScoreHandlers(p, 0, Ranking::ScoresByScope, Ranking::QueryScoresAroundMemberNo,
                   Ranking::QueryScoresByScopeInMembers);
  AddScoreHandlers(p, -1, Ranking::QueryPreviousScoresByScope, Ranking::QueryPreviousScoresAroundMemberNo,
                   Ranking::QueryPreviousScoresByScopeInMembers);
  p.On(KIVOServiceProperties::GetMaxRankingSize, [] { return MaxRankingSize; });
  p.On(Ranking::LoadRanking, [&p](std::int32_t factor) { return AddRanking(p, factor); });
  p.On(Ranking::LoadRankings, [&p] {
    Records rankings;
    for (const Row& row : p.Db.QueryRows("SELECT factor FROM ranking ORDER BY factor"))
      rankings.push_back(AddRanking(p, row[0].Int()));
    return std::tuple(rankings, p.Db.QueryValue("SELECT min(factor) FROM ranking").Int(), Period::Weekly);
  });
  p.On(Ranking::ReportRankingScore, [&p](double score, std::int32_t factor, std::string extraData) {
    RequireRanking(p, factor);
    Require(std::isfinite(score), "The score isn't a number", KIVO_RESULT_CODE_WRONGRANKINGINPUT);
    for (const Period period : Periods) {
      p.Db.Execute(
          "INSERT INTO score VALUES (?1, ?2, ?3, ?4, ?5, ?6) ON CONFLICT DO UPDATE SET score = ?5, extra = ?6 WHERE "
          "score < ?5",
          {factor, period, PeriodStart(p.Now(), period, 0), p.CurrentMember(), score, extraData});
    }
  });
  p.On(Ranking::ScoresOf, [&p](std::int64_t member, std::vector<std::int32_t> factors, std::vector<Period> periods) {
    Require(factors.size() == periods.size(), "Each factor needs a period");
    RankEntries own;
    for (std::size_t i = 0; i < factors.size(); ++i) {
      std::ranges::copy_if(MakeRanking(p, factors[i], periods[i], 0), std::back_inserter(own),
                           [&](const RankEntry& entry) { return entry.Member == member; });
    }
    return AddEntries(p, own);
  });
}

}  // namespace talvora::local
