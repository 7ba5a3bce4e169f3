/*
 * Tests the ranking, the attendance calendar and the achievements with their banners. Some tests
 * hand a screen made-up entries to check sorting and labels; others go through the local server
 * with a delay, a refusal or a nearly full purse. SetUp enters with a prepared player, and each
 * test opens the screen it needs.
 */
#include "client/actions/Shorthands.hpp"
#include "client/actions/social/Claims.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/achievements/UIAttendance.hpp"
#include "client/ui/community/ranking/UIRanking.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class StandingTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\ndays 10\ntutorial over\nneighbours quiet\nscore 5\n");
    Enter();
  }
  // Fills in nothing but the score, so any rank seen later was assigned by the ranking screen.
  static std::vector<Proto_UserRankInfo> Scoring(const std::vector<double>& scores) {
    std::vector<Proto_UserRankInfo> entries(scores.size());
    for (std::size_t index = 0; index < scores.size(); ++index) entries[index].MasterScore = scores[index];
    return entries;
  }
};

TEST_F(StandingTest, EntriesAreRankedByScoreAndArrowsLeadToExistingPages) {
  UIRanking& ranking = UIRanking::Open();
  // The entry with 0 points is dropped, and the others are sorted downwards and numbered from 101.
  ranking.AddRankInfos(Scoring({50, 0, 120, 80}), 101, UIRanking::SortType::Master);
  std::vector<std::pair<int, double>> places;
  for (const auto& entry : ranking.RankInfos()) places.emplace_back(entry.Rank, entry.MasterScore);
  EXPECT_EQ(places, (decltype(places){{101, 120}, {102, 80}, {103, 50}}));

  // A hidden arrow gives an empty text, so one comparison checks both whether it is shown and what
  // it says.
  const auto label = [&](const std::string& side) {
    const Object& text = *ranking.object().child("Frame/" + side + "/Text");
    return text.isActive() ? text.get<Text>()->text() : "";
  };
  const struct {
    std::int32_t Start;
    std::size_t Count;
    // Pages hold 100 places. A full first page leads on to 101~200, the page from 901 is the last
    // one, and a page with only 99 entries has nothing after it.
    const char *Left, *Right;
  } cases[]{{1, 100, "", "101~200"}, {901, 100, "801~900", ""}, {101, 99, "1~100", ""}};
  for (const auto& each : cases) {
    ranking.AddRankInfos(Scoring(std::vector<double>(each.Count, 1)), each.Start, UIRanking::SortType::Master);
    EXPECT_EQ(label("Left"), each.Left);
    EXPECT_EQ(label("Right"), each.Right);
  }
}

TEST_F(StandingTest, LateAnswerForAnotherFilterIsIgnoredAndNoFriendsIsNoError) {
  const UIRanking& ranking = UIRanking::Open();
  Until("101~200");
  // Slowed down only now that the first page has arrived, so the answer for the next page is still
  // on its way when the filter changes.
  simulation.CurrentDevice().SetLatency(2);
  Tap("UIRanking/Right");
  Tap("UIRanking/Friend");
  Until([&] {
    // Checked each time the condition is polled, so even a brief appearance of the page from 101
    // fails the test.
    EXPECT_TRUE(ranking.RankInfos().empty() || ranking.RankInfos()[0].Rank == 1);
    return IsShown("UIRanking/Empty");
  });
  EXPECT_FALSE(IsShown("UICommonPopup"));
  // Counterpart to the empty friends list: a refusal by the server does have to open a popup.
  Refuse("GetMasterRankListRequest", 8207);
  Tap("UIRanking/All");
  Until("UICommonPopup");
}

TEST_F(StandingTest, VisitFromADungeonIsRefused) {
  UIRanking::Open();
  Until("101~200");
  // Changes only the map the client believes it is on; the village stays loaded. The last check
  // therefore shows that no visit began.
  Maps().SetCurrentMapId(DungeonRows().GetDungeonList().at(0)->GetId());
  Tap("UIRanking/List/ButtonHome");
  Until("UICommonPopup");
  Wait(1);
  EXPECT_TRUE(Game().IsMyVillage());
}

TEST_F(StandingTest, AttendanceCountsOncePerDayAndRestartsAfterAFullCalendar) {
  const auto days = [] { return History().GetActionCount(Actions::ActionTypes::AttendanceComboMaxCount, -1); };
  const auto attend = [&] {
    // The reply is kept until it has finished, so the counts below already include its result.
    const Reply<> reply = Actions::Attend(true);
    Until([&] { return !reply.running(); });
  };
  // Opens the calendar anew for each count, so that it shows the current state, and closes it
  // again.
  const auto marks = [] {
    const Object& calendar = *UIAttendance::Open().object().child("Frame/Days");
    const auto count =
        std::ranges::count_if(calendar.children(), [](auto* day) { return day->child("Mark")->isActive(); });
    UIAttendance::Find()->Close({});
    return count;
  };
  attend();
  EXPECT_EQ(days(), 1) << "today was already counted at the start";
  // 28 days fill the calendar, so the next attendance starts over with one mark instead of adding
  // a 29th.
  Self().SetAttendanceCount(28);
  EXPECT_EQ(marks(), 28);
  attend();
  EXPECT_EQ(marks(), 1);
}

TEST_F(StandingTest, RewardWithoutRoomRemainsClaimable) {
  Servers().PreparePlayer(Self().MemberId, "level 5\ngems 99999998");
  // The player was changed on the server behind the running game. Only a restart makes the client
  // load the new gems.
  simulation.CurrentDevice().Quit();
  simulation.CurrentDevice().Start(Servers());
  Enter();
  Destinations::OpenAs<IAchievementScreen>("UIAchievement")->Init(AchievementType::Permanently);
  Tap("UIAchievement/Settler I/../ButtonClaim");
  // Nothing visible marks a refused claim, so the test gives a wrong payment time to show up.
  Wait(3);
  EXPECT_EQ(Self().Gem(), 99'999'998);
  EXPECT_TRUE(IsShown("UIAchievement/Settler I/../ButtonClaim/Check"));
}

TEST_F(StandingTest, BannersWaitForAFreeScreenAndLockedTabsAreSkipped) {
  // The banner is hidden at first, so inactive objects have to be searched as well.
  auto& alert = *UIMain::Find()->object().getInChildren<IAchievementAlert>(true);
  Destinations::OpenAs<IAchievementScreen>("UIAchievement")->Init(AchievementType::Daily);
  // The daily tab was asked for but is still locked, so the permanent one opens instead.
  EXPECT_TRUE(IsShown("UIAchievement/TabPermanent/On"));
  EXPECT_TRUE(IsShown("UIAchievement/LockWeekly"));
  // The id given twice must not produce a third banner, which the last check confirms.
  for (const std::int32_t id : {1001, 1002, 1001}) alert.Init(id);
  Wait(5);
  EXPECT_FALSE(IsShown("UIMain/Alert"));
  Tap("UIAchievement/Close");
  // Closing the screen isn't enough: the banners must also wait until this message has gone.
  Popups::ShowAlertMessage("Not now");
  Wait(1);
  EXPECT_FALSE(IsShown("UIMain/Alert"));
  Until("Morning timber");
  Until("Catch of the day");
  Tap("UIMain/Alert");
  Wait(1);
  EXPECT_FALSE(IsShown("UIMain/Alert"));
}

}  // namespace
}  // namespace talvora
