#include "client/ui/community/news/UIMovie.hpp"
#include "client/ui/community/news/UINoticePopup.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"
#include "peers/cloud/LocalCloud.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class NewsTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\n");
    simulation.CurrentDevice().CloudPrograms = TestPaths::Programs();
    Enter();
  }
  // Needs an open UIMovie and leaves it open after confirming the reward, so the next video can be
  // started at once.
  void WatchVideo() {
    Tap("UIMovie/ButtonOk");
    Tap("UIAdVideoView/ButtonFinish");
    Tap("UIMovie/ButtonConfirm");
    Wait(1);
  }
};

TEST_F(NewsTest, NoticesAreDueUnlessHiddenOrEnded) {
  NoticePopupManager& manager = NoticePopupManager::Instance();
  // Refused as a whole: nothing, text that isn't JSON, a list instead of an object, and items that
  // aren't a list.
  for (const char* body : {"", "<html>", "[]", R"({"items": 3})"}) EXPECT_FALSE(manager.ReadList(body)) << body;
  // One bad entry doesn't spoil the list. Key 3 ended long ago, key 4 has text for its end, 5 is
  // no object, key 2 repeats the event_view of key 1, and the last entry starts far in the future.
  ASSERT_TRUE(manager.ReadList(R"({"items": [
    {"key": 1, "event_view": 1, "event_end": 4000000000}, {"key": 2, "event_view": 1, "event_end": 4000000000},
    {"key": 3, "event_end": 1000}, {"key": 4, "event_end": "soon", "img_addr": 7}, 5,
    {"key": 6, "event_end": 4000000000}, {"key": 7, "event_end": 4000000000},
    {"key": 1, "event_view": 2, "event_start": 3900000000, "event_end": 4000000000}]})"));
  // The division drops the part of the day that has passed: with 86400 seconds a day, 1000000
  // becomes 950400. A stored value of today's midnight hides key 6, while one second less belongs
  // to yesterday and leaves key 7 due.
  const std::int64_t midnight = Timer::Now() / TimeSpan::Day * TimeSpan::Day;
  App::current().preferences().setInteger("NoticePopup_6", midnight);
  App::current().preferences().setInteger("NoticePopup_7", midnight - 1);
  std::vector<std::int32_t> due;
  for (const auto& notice : manager.Notices())
    if (notice.IsDue()) due.push_back(notice.key);
  EXPECT_EQ(due, (std::vector{1, 7}));
}

TEST_F(NewsTest, NoticeOpensOnlyWebLinksAndHidingItKeepsTheNextOpen) {
  UINoticePopup& popup = UINoticePopup::Open();
  popup.Init({.key = 1, .link_addr = "file:///etc/passwd", .img_addr = "file:///etc/passwd"});
  Tap("UINoticePopup/Link");
  Wait(1);
  EXPECT_FALSE(IsShown("UIPlatformPage"));
  EXPECT_TRUE(IsShown("Ended"));
  popup.object().send("OnClickCheck");
  popup.Close();
  // Opened in the same frame in which the first notice closes. The same popup is used again, so
  // the earlier Close must not take the second notice away with it.
  UINoticePopup::Open().Init({.key = 2});
  Wait(1);
  EXPECT_TRUE(popup.IsShown());
}

TEST_F(NewsTest, LinksForTheBrowserDoNotContainThePlayersId) {
  std::vector<std::string> opened;
  simulation.CurrentDevice().Platform().Phone->OnOtherApp = {NoOwner,
                                                             [&](const std::string& url) { opened.push_back(url); }};
  UINoticePopup::Open().Init({.key = 1, .link_addr = "https://example.org/fair", .new_popup = true, .param = true});
  Tap("UINoticePopup/Link");
  // Comparing the whole list also proves that the link was opened exactly once. Although param is
  // set, nothing may be appended to the address.
  EXPECT_EQ(opened, std::vector<std::string>{"https://example.org/fair"});
}

TEST_F(NewsTest, FeedIsHiddenWhileTheGameLoads) {
  Tap("UIMain/Main_News_Feed");
  Until("UIAdFeedView/NewsFeed.liveops");
  UILoading::Open();
  Wait(1);
  EXPECT_FALSE(IsShown("UIAdFeedView"));
  UIManager::Instance().DeactivateUI<UILoading>();
  // The feed has to return by itself once loading is over, without another tap.
  Until("UIAdFeedView/NewsFeed.liveops");
  // The feed's view is separate from UINewsfeed, but must disappear along with it.
  UIManager::Instance().DeactivateUI("UINewsfeed");
  Wait(1);
  EXPECT_FALSE(IsShown("UIAdFeedView"));
}

TEST_F(NewsTest, VideoTimesOutAfterFifteenSeconds) {
  Wait(1);
  LocalCloud::Instance().SetNextOutcome(LocalCloud::Outcome::Fails);
  UIMovie& movie = UIMovie::Open();
  Wait(1);
  // Sent without a frame in between, so the second click arrives while the first is still being
  // handled.
  for (int tap = 0; tap < 2; ++tap) movie.object().send("OnClickOk");
  // After 13 seconds the game is still waiting; the 4 seconds below bring it to 17, past the
  // limit.
  Wait(13);
  EXPECT_TRUE(IsShown("UINetwork"));
  Wait(4);
  EXPECT_TRUE(IsShown("The video can't be loaded right now."));
  EXPECT_FALSE(IsShown("UINetwork") || movie.IsShown());
}

TEST_F(NewsTest, SkippedVideosEarnNothingButFailedOnesDo) {
  // Counts the reports among the recorded calls, so a reward given twice would show up as 2.
  const auto reports = [] { return std::ranges::count(CallRecorder::Instance().Calls, "named ads_re_clear"); };
  Tap("UIMain/ButtonMovie");
  Tap("UIMovie/ButtonOk");
  Tap("UIAdVideoView/ButtonSkip");
  Wait(1);
  EXPECT_EQ(reports(), 0);

  Tap("UIMovie/ButtonOk");
  Until("UIAdVideoView");
  // The player watched the video and the failure is the library's, so the reward is still paid and
  // reported once.
  LocalCloud::Instance().EndVideo("RewardVideo.default", Zumbra::AdRewardResult::RewardFailed);
  Until("UIMovie/Reward/150");
  EXPECT_EQ(reports(), 1);
  UIMovie::Find()->Close({});
  Wait(1);
  EXPECT_FALSE(IsShown("UIMain/ButtonMovie/New")) << "although the reward's popup was never closed";
  Agree();
  Tap("UIMain/ButtonMovie");
  Until("UIMovie/Later");
}

TEST_F(NewsTest, WithoutTheCloudLibraryFeedAndVideoShowAMessage) {
  // Takes away the library that SetUp provided. Feed and video must each answer with a message
  // instead of waiting for it.
  simulation.CurrentDevice().CloudPrograms.clear();
  Agree();
  Tap("UIMain/Main_News_Feed");
  Until("UINewsfeed/Empty");
  Tap("UINewsfeed/Close");
  Tap("UIMain/ButtonMovie");
  Tap("UIMovie/ButtonOk");
  Until("The video can't be loaded right now.");
}

TEST_F(NewsTest, VideoEndingAfterMidnightEarnsTheNewDaysFirstReward) {
  Tap("UIMain/ButtonMovie");
  // Uses up the old day's first reward.
  WatchVideo();
  // Moves to 30 seconds before midnight. At 10:00, for example, 86400 - 36000 - 30 = 50370
  // seconds.
  simulation.AdvanceClock(std::chrono::seconds(TimeSpan::Day - Timer::GetLocalSecTimeOfDay() - 30));
  Tap("UIMovie/ButtonOk");
  Until("UIAdVideoView");
  // Midnight passes while the video is running, so the day on which it ends decides the reward.
  simulation.AdvanceClock(std::chrono::minutes(1));
  Tap("UIAdVideoView/ButtonFinish");
  Until("UIMovie/Reward/150");
}

}  // namespace
}  // namespace talvora
