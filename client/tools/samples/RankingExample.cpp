/*
 * Builds a page that loads rankings, reports a score and queries scores. The order matters:
 * LoadRanking must succeed first, since it stores the ranking that both queries pass on, and until
 * then the query buttons only show a message. QueryGroup builds the controls of both queries,
 * checks their fields and calls the given member function. The answers arrive in callbacks that
 * append to the text after the result header.
 */
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/games/KIVORanking.hpp"
#include "client/tools/samples/SamplePage.hpp"

namespace talvora {
namespace {

class RankingExample : public SamplePage {
 public:
  std::vector<Group> Groups() override {
    return {{{"Rankings", "Load\n ranking info", [this] { LoadRankings(); }}},
            {Field("LoadFactor", "Factor", factorForLoadRanking_),
             {"LoadRanking", "Load\n ranking", [this] { LoadRanking(); }}},
            {Field("Score", "Score", scoreForReport_),
             Field("ReportFactor", "Factor", factorForReport_),
             {"Report", "Report\n ranking score", [this] { ReportScore(); }}},
            QueryGroup("All", all_, "Query\n score with all", &RankingExample::QueryAll),
            QueryGroup("Around", around_, "Query score\n with around", &RankingExample::QueryAround)};
  }

 private:
  struct QueryFields {
    std::string Index = "1", Count = "10", IsPrevious = "N";
  };
  using Query = void (RankingExample::*)(bool isPrevious, std::int32_t index, std::int32_t count);

  // Builds the controls of one query; for the name All they are AllIndex, AllCount, AllPrevious
  // and QueryAll. The lambda keeps a reference to fields, so the caller must pass a member of the
  // page and not a local variable.
  Group QueryGroup(const std::string& name, QueryFields& fields, const char* label, Query query) {
    const auto press = [this, &fields, query] {
      if (!loadedRanking_) return void(textString = "LoadRanking must be called.");
      std::int32_t index = 0, count = 0;
      // Only the capitals Y and N are accepted. Anything else, like an empty number, makes the
      // button do nothing.
      if (fields.Index.empty() || fields.Count.empty() || (fields.IsPrevious != "Y" && fields.IsPrevious != "N"))
        return;
      // The defaults 1, 10 and N become a call with (false, 1, 10). If the index is invalid, the
      // count isn't read, so the error shown is about the index.
      if (Read(fields.Index, index) && Read(fields.Count, count))
        (this->*query)(fields.IsPrevious == "Y", index, count);
    };
    return {Field(name + "Index", "Index", fields.Index),
            Field(name + "Count", "Count", fields.Count),
            Field(name + "Previous", "Is previous?(Y/N)", fields.IsPrevious),
            {"Query" + name, label, press}};
  }

  void LoadRankings() {
    KIVORanking::LoadRankings(ShowResult([this](const auto& rankings, std::int32_t factor, KIVORankingPeriod period) {
      constexpr const char* periods[]{"DAILY", "WEEKLY", "MONTHLY", "TOTAL"};
      // Used as an index into the names: 1 gives KIVO_RANKINGPERIOD_WEEKLY, and a value beyond the
      // four names gives a question mark instead of a read past the array.
      const auto number = static_cast<std::size_t>(period);
      Add("Representing ranking factor", factor);
      Add("Representing ranking period",
          number < std::size(periods) ? std::string("KIVO_RANKINGPERIOD_") + periods[number] : "?");
      Add("Total count", rankings.size());
      for (const KIVORanking& ranking : rankings) {
        AddRanking(ranking);
        textString += "\n";
      }
    }));
  }

  void LoadRanking() {
    std::int32_t factor = 0;
    if (factorForLoadRanking_.empty() || !Read(factorForLoadRanking_, factor)) return;
    KIVORanking::LoadRanking(factor, ShowResult([this](KIVORanking ranking) {
                               // Shown before the move, which may leave the parameter empty. A
                               // failed load doesn't get here, so a ranking loaded earlier stays
                               // in use.
                               AddRanking(ranking);
                               loadedRanking_ = std::move(ranking);
                             }));
  }

  void ReportScore() {
    double score = 0;
    std::int32_t factor = 0;
    if (scoreForReport_.empty() || factorForReport_.empty()) return;
    if (Read(scoreForReport_, score) && Read(factorForReport_, factor))
      KIVORanking::ReportRankingScore(score, factor, "", ShowResult());
  }

  void QueryAll(bool isPrevious, std::int32_t index, std::int32_t count) {
    const auto& query = isPrevious ? KIVORanking::QueryPreviousScoresByScope : KIVORanking::ScoresByScope;
    query(loadedRanking_, KIVORankingScope::All, KIVORankingPeriod::Total, index, count,
          ShowResult([this](const KIVOScore& own, const auto& scores) {
            // Without an own score these two lines are left out, but the list is still shown.
            if (own) Add("My grade", own.GetGrade());
            if (own) Add("My score", own.GetScore());
            AddScores(scores);
          }));
  }

  void QueryAround(bool isPrevious, std::int32_t above, std::int32_t below) {
    const auto& query =
        isPrevious ? KIVORanking::QueryPreviousScoresAroundMemberNo : KIVORanking::QueryScoresAroundMemberNo;
    // Here the two numbers are counts on either side of the account's member: the field labelled
    // Index gives above and Count gives below, so the defaults ask for 1 and 10.
    query(loadedRanking_, KIVOCore::Instance().account.memberNo, KIVORankingPeriod::Total, above, below,
          ShowResult([this](const auto& scores) { AddScores(scores); }));
  }

  void AddRanking(const KIVORanking& ranking) {
    Add("Factor", ranking.GetFactor());
    Add("Name", ranking.GetName());
    Add("Unit", ranking.GetUnit());
  }

  void AddScores(const std::vector<KIVOScore>& scores) {
    for (const KIVOScore& score : scores) {
      Add("Grade", score.GetGrade());
      Add("Score", score.GetScore());
      Add("Member No", score.GetMemberNo());
      textString += "\n";
    }
  }

  std::string scoreForReport_ = "0", factorForReport_ = "0", factorForLoadRanking_ = "0";
  QueryFields all_, around_;
  KIVORanking loadedRanking_;
};

}  // namespace

std::shared_ptr<SamplePage> MakeRankingExample() { return std::make_shared<RankingExample>(); }

}  // namespace talvora
