/*
 * Answers the platform calls about achievements, the list of games and the dates when a member
 * played them. The handlers read the shared database on each call and turn its rows into objects
 * with p.AddObject, whose fields are named after the getters that they answer. Reporting an
 * achievement is the only call here that writes to the database, and it depends on the game number
 * in p.Session.
 */
#include "client/sdk/platform/games/KIVOAchievement.hpp"
#include "client/sdk/platform/games/KIVOGame.hpp"
#include "client/sdk/platform/games/KIVOGameLog.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Returns the total score and the number of the member's achievements.
std::tuple<std::int32_t, std::int32_t> GetAchievedTotals(LocalPlatform& p, std::int32_t game, std::int64_t member) {
  p.RequireMember(member);
  // Without GROUP BY, the query returns exactly one row even if nothing was achieved, so front()
  // is valid. The sum is NULL in that case and is read as 0.
  const Row sums =
      p.Db.QueryRows(
              "SELECT sum(score), count(*) FROM achievement JOIN achieved USING (id) WHERE game = ? AND member = ?",
              {game, member})
          .front();
  return {sums[0].Int(), sums[1].Int()};
}

void AddAchievementHandlers(LocalPlatform& p) {
  p.On(KIVOAchievement::LoadAchievedInfo,
       [&p](std::int32_t game, std::int64_t member) { return GetAchievedTotals(p, game, member); });
  p.On(KIVOAchievement::LoadAchievements, [&p](std::int32_t game, std::int64_t member) {
    const auto [achievedScore, achievedCount] = GetAchievedTotals(p, game, member);
    Records achievements;
    std::int32_t score = 0;
    for (const Row& row :
         p.Db.QueryRows("SELECT id, title, detail, score, id IN (SELECT id FROM achieved WHERE member = ?) "
                        "FROM achievement WHERE game = ? ORDER BY score",
                        {member, game})) {
      // Adds up all achievements of the game, achieved or not. If they score 10, 20 and 30 and the
      // member has the first two, the answer holds the totals 60 and 3, then 30 and 2.
      score += row[3].Int();
      // The icon is chosen by the score, so 20 gives "/portraits/20.png", and achievements with
      // equal scores share an icon.
      achievements.push_back(
          p.AddObject({}, {{"getAchievementID", row[0].Text()},
                           {"getTitle", row[1].Text()},
                           {"getDetail", row[2].Text()},
                           {"getScore", row[3].Int()},
                           {"isAchieved", row[4].Flag()},
                           {"getAchievedIconURL", p.WebAddress("/portraits/" + std::to_string(row[3].Int()) + ".png")},
                           {"getUnachievedIconURL", p.GetPictureUrl(0, false)}}));
    }
    return std::tuple(achievements, score, static_cast<std::int32_t>(achievements.size()), achievedScore,
                      achievedCount);
  });
  p.On(KIVOAchievement::ReportAchievement, [&p](std::string id) {
    // The SELECT yields a row only if the running game has this achievement, so Execute returns
    // false for an unknown id. REPLACE also writes a row for a repeated report, which therefore
    // succeeds. With IGNORE, it would be refused.
    const bool isKnown =
        p.Db.Execute("INSERT OR REPLACE INTO achieved SELECT ?, id FROM achievement WHERE id = ? AND game = ?",
                     {p.CurrentMember(), id, p.Session.GameNo});
    Require(isKnown, "No such achievement", KIVO_RESULT_CODE_PROCESSACHIEVE);
  });
}

// Only the running game counts as installed. Launching a game only writes a line to the journal.
ObjectIndex AddGame(LocalPlatform& p, const Row& row) {
  // The callers use SELECT *, so these indexes depend on the order of the table's columns: number,
  // id, name, bundle id.
  const std::string id = row[1].Text();
  const bool isInstalled = row[0].Int() == p.Session.GameNo;
  const auto launch = [&p, id](const char* what, bool works) {
    // The parentheses are needed: two C strings can't be added, so the blank is joined to the
    // std::string first.
    return [&p, line = what + (" " + id), works](MessageReader& arguments) {
      if (works) p.AddToJournal("launch", line + " " + arguments.GetStringValue());
      return FormatQueryResult(works);
    };
  };
  return p.AddObject({}, {{"getGameNo", row[0].Int()},
                          {"getGameID", id},
                          {"getGameName", row[2].Text()},
                          {"getBundleID", row[3].Text()},
                          {"getGameIconURL", p.WebAddress("/portraits/" + std::to_string(row[0].Int()) + ".png")},
                          {"getStatusCode", "RELEASED"},
                          {"getAdminMemberNo", p.Db.QueryValue("SELECT no FROM member WHERE is_admin").Long()},
                          {"getRedirectionURL", p.WebAddress("/download")},
                          {"getCustomURL", row[3].Text() + "://"},
                          {"isSupported", true},
                          {"isInstalled", isInstalled},
                          {"launchApp", launch("app", isInstalled)},
                          {"launchStore", launch("store", true)},
                          {"launchAppOrStore", launch(isInstalled ? "app" : "store", true)}});
}

}  // namespace

void AddGameHandlers(LocalPlatform& p) {
  AddAchievementHandlers(p);
  p.On(KIVOGame::LoadGames, [&p](std::int32_t index, std::int32_t count) {
    Records games;
    // The fixed order keeps the pages consistent from one call to the next.
    for (const Row& row : PageOf(p.Db.QueryRows("SELECT * FROM game ORDER BY no"), index, count))
      games.push_back(AddGame(p, row));
    return games;
  });
  p.On(KIVOGame::LoadGamesByNumber, [&p](std::vector<std::int32_t> gameNos) {
    Records games;
    // One query for each number keeps the order of the request. Unknown numbers add nothing.
    for (const std::int32_t game : gameNos) {
      for (const Row& row : p.Db.QueryRows("SELECT * FROM game WHERE no = ?", {game})) games.push_back(AddGame(p, row));
    }
    return games;
  });
  p.On(KIVOGameLog::LoadGameLogs, [&p](std::vector<std::int32_t> gameNos, std::int64_t member) {
    Records logs;
    for (const std::int32_t game : gameNos) {
      // SetCurrentMember writes these rows at sign-in, so a game that the member never signed in
      // to has no log.
      for (const Row& row :
           p.Db.QueryRows("SELECT first, last FROM played WHERE member = ? AND game = ?", {member, game})) {
        logs.push_back(p.AddObject({}, {{"kivoGetGameLogGameNo", game},
                                        {"kivoGetGameLogFirstPlayedDate", row[0].Date()},
                                        {"kivoGetGameLogLastPlayedDate", row[1].Date()}}));
      }
    }
    return logs;
  });
}

}  // namespace talvora::local
