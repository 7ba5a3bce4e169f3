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

// Returns the start of the period that is `later` periods after the current one. The total covers a year.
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

struct Place {
  std::int64_t Member;
  double Score;
  std::string ExtraData;
  std::int32_t Grade, Rise;  // `Rise` is the change since the previous period
};
using Places = std::vector<Place>;

// Ranks all members, or only those in `among`. Members with equal scores share a grade.
Places Standings(LocalPlatform& p, std::int32_t factor, Period period, int later, const MemberNos* among) {
  Places places;
  for (const Row& row : p.Db.Rows("SELECT member, score, extra FROM score WHERE factor = ? AND period = ? AND start = "
                                  "? ORDER BY score DESC, rowid",
                                  {factor, period, PeriodStart(p.Now(), period, later)})) {
    if (among && std::ranges::count(*among, row[0].Long()) == 0) continue;
    const bool isLevel = !places.empty() && places.back().Score == row[1].Real();
    places.push_back({row[0].Long(), row[1].Real(), row[2].Text(),
                      isLevel ? places.back().Grade : std::int32_t(places.size()) + 1, 0});
  }
  return places;
}

Places Board(LocalPlatform& p, std::int32_t factor, Period period, int later, const MemberNos* among = nullptr) {
  Places places = Standings(p, factor, period, later, among);
  for (const Place& before : Standings(p, factor, period, later - 1, among)) {
    const auto now = std::ranges::find(places, before.Member, &Place::Member);
    if (now != places.end()) now->Rise = before.Grade - now->Grade;
  }
  return places;
}

RecordIndex KeepPlace(LocalPlatform& p, const Place& place) {
  return p.Keep({}, {{0, place.Score}, {1, place.Grade}, {2, place.Rise}, {3, place.Member}, {4, place.ExtraData}},
                PlatformModule::RankingScore);
}

Records KeepPlaces(LocalPlatform& p, const Places& places) {
  Records records;
  for (const Place& place : places) records.push_back(KeepPlace(p, place));
  return records;
}

// The first row has the index 1.
std::tuple<RecordIndex, Records> KeepPage(LocalPlatform& p, const Places& board, std::int32_t index,
                                          std::int32_t count) {
  const Places page = PageOf(board, std::int64_t{index} - 1, std::min(count, MaxRankingSize));
  const auto own = std::ranges::find(board, p.Me(), &Place::Member);
  return {own == board.end() ? RecordIndex() : KeepPlace(p, *own), KeepPlaces(p, page)};
}

Row RequireRanking(LocalPlatform& p, std::int32_t factor) {
  const auto rows = p.Db.Rows("SELECT name, unit FROM ranking WHERE factor = ?", {factor});
  Require(!rows.empty(), "No such ranking", KIVO_RESULT_CODE_NORANKINGSCHEMA);
  return rows.front();
}

RecordIndex KeepRanking(LocalPlatform& p, std::int32_t factor) {
  const Row row = RequireRanking(p, factor);
  const auto reset = [&p](MessageReader& arguments) {
    return QueryText(PeriodStart(p.Now(), arguments.Get<Period>(), 1));
  };
  return p.Keep(RankingOf{factor},
                {{0, factor},
                 {1, row[0].Text()},
                 {2, std::vector(std::begin(Periods), std::end(Periods))},
                 {3, row[1].Text()},
                 {4, reset}},
                PlatformModule::Ranking);
}

void ServeBoards(LocalPlatform& p, int later, const KIVORanking::ByScope& byScope, const KIVORanking::Around& around,
                 const KIVORanking::InMembers& inMembers) {
  p.On(byScope,
       [&p, later](RecordIndex ranking, KIVORankingScope scope, Period period, std::int32_t index, std::int32_t count) {
         const MemberNos friends =
             p.Db.Numbers("SELECT other FROM tie WHERE member = ?1 AND type = 1 UNION SELECT ?1", {p.Me()});
         return KeepPage(p,
                         Board(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later,
                               scope == KIVORankingScope::Friend ? &friends : nullptr),
                         index, count);
       });
  p.On(inMembers,
       [&p, later](RecordIndex ranking, MemberNos members, Period period, std::int32_t index, std::int32_t count) {
         return KeepPage(p, Board(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later, &members), index, count);
       });
  p.On(around,
       [&p, later](RecordIndex ranking, std::int64_t member, Period period, std::int32_t up, std::int32_t down) {
         Require(up >= 0 && down >= 0, "No such page");
         const Places board = Board(p, p.SubjectOf<RankingOf>(ranking).Factor, period, later);
         const std::int64_t place = std::ranges::find(board, member, &Place::Member) - board.begin();
         const std::int64_t first = std::max<std::int64_t>(place - up, 0);
         return place == std::ssize(board) ? Records() : KeepPlaces(p, PageOf(board, first, place - first + 1 + down));
       });
}

}  // namespace

void ServeRankings(LocalPlatform& p) {
  using Ranking = KIVORanking;
  ServeBoards(p, 0, Ranking::ScoresByScope, Ranking::QueryScoresAroundMemberNo, Ranking::QueryScoresByScopeInMembers);
  ServeBoards(p, -1, Ranking::QueryPreviousScoresByScope, Ranking::QueryPreviousScoresAroundMemberNo,
              Ranking::QueryPreviousScoresByScopeInMembers);
  p.On(KIVOServiceProperties::GetMaxRankingSize, [] { return MaxRankingSize; });
  p.On(Ranking::LoadRanking, [&p](std::int32_t factor) { return KeepRanking(p, factor); });
  p.On(Ranking::LoadRankings, [&p] {
    Records rankings;
    for (const Row& row : p.Db.Rows("SELECT factor FROM ranking ORDER BY factor"))
      rankings.push_back(KeepRanking(p, row[0].Int()));
    return std::tuple(rankings, p.Db.One("SELECT min(factor) FROM ranking").Int(), Period::Weekly);
  });
  p.On(Ranking::ReportRankingScore, [&p](double score, std::int32_t factor, std::string extraData) {
    RequireRanking(p, factor);
    Require(std::isfinite(score), "The score isn't a number", KIVO_RESULT_CODE_WRONGRANKINGINPUT);
    for (const Period period : Periods) {
      p.Db.Change(
          "INSERT INTO score VALUES (?1, ?2, ?3, ?4, ?5, ?6) ON CONFLICT DO UPDATE SET score = ?5, extra = ?6 WHERE "
          "score < ?5",
          {factor, period, PeriodStart(p.Now(), period, 0), p.Me(), score, extraData});
    }
  });
  p.On(Ranking::ScoresOf, [&p](std::int64_t member, std::vector<std::int32_t> factors, std::vector<Period> periods) {
    Require(factors.size() == periods.size(), "Each factor needs a period");
    Places own;
    for (std::size_t i = 0; i < factors.size(); ++i) {
      std::ranges::copy_if(Board(p, factors[i], periods[i], 0), std::back_inserter(own),
                           [&](const Place& place) { return place.Member == member; });
    }
    return KeepPlaces(p, own);
  });
}

}  // namespace talvora::local
