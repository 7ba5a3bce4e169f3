/*
 * Runs the game against a local cloud and checks how its ads and network errors behave on screen.
 * The fixture connects the cloud and the platform views before a test begins. Tests then step
 * frames by hand, because views open, play and close over frames, and look at the visible views,
 * the collected results or the cloud's journal.
 */
#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/cloud/GameAds.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/base/Log.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"
#include "peers/platform/views/UIAdViews.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

class CloudInGameTest : public TestGame {
 protected:
  void SetUp() override {
    begin();
    ASSERT_TRUE(LocalCloud::Instance().Connect(TestPaths::Programs()));
    ConnectLocalPlatform(app(), {});
    SDKTest::Instance();
    frames(3);
  }
};

TEST_F(CloudInGameTest, OnlyAVideoWatchedToItsEndEarnsTheReward) {
  using enum GameAds::RewardResult;
  std::vector<GameAds::RewardResult> results;
  InputSimulator user{world(), [this] { frames(1); }, 0.1f};
  GameAds ads;
  ads.SetRewardResultHandler([&](const std::string&, GameAds::RewardResult result) { results.push_back(result); });
  ads.AddPlacement("RewardVideo.default");
  const auto watch = [&](int tenths) {
    frames(3);
    ASSERT_TRUE(ads.Show("RewardVideo.default"));
    frames(tenths);
  };

  // After ten frames the finish button isn't there yet, so skipping is the only way out and counts
  // as canceled.
  watch(10);
  EXPECT_FALSE(user.screenReader().find("ButtonFinish"));
  user.tap("ButtonSkip");
  watch(60);
  user.tap("ButtonFinish");
  watch(60);
  // This video ran for 60 frames, as long as the one that was rewarded, but closing it from
  // outside without tapping the finish button still counts as canceled.
  UIManager::Instance().DeactivateAll();
  frames(3);
  EXPECT_EQ(results, (std::vector{RewardCanceled, RewardCompleted, RewardCanceled}));
  EXPECT_FALSE(UIAdVideoView::Shown());
}

TEST_F(CloudInGameTest, FeedFollowsTheTabsAndClosesWithItsScreen) {
  {
    GameAds ads;
    for (const char* tab : {"NewsFeed.liveops", "NewsFeed.cpl"})
      ads.AddPlacementNormalized(tab, 0.2f, 0.2f, 0.6f, 0.7f);
    frames(2);
    ads.Show("NewsFeed.cpl");
    ads.Show("NewsFeed.liveops");
    // Hiding a tab that is no longer in front must not close the feed, which by now belongs to the
    // other tab.
    ads.Hide("NewsFeed.cpl");
    ASSERT_TRUE(UIAdFeedView::Shown());
    EXPECT_EQ(UIAdFeedView::Shown()->Placement(), "NewsFeed.liveops");
  }
  // The ads object went out of scope above, and that alone has to close the feed within these
  // frames.
  frames(3);
  EXPECT_FALSE(UIAdFeedView::Shown());
}

struct Advertiser : Component {
  GameAds ads;
};

TEST_F(CloudInGameTest, GameEndsWithoutErrorsWhileAdsAreShown) {
  // A component in the world owns the ads, so both are still shown when the game ends.
  GameAds& ads = world().create("Advertiser").add<Advertiser>().ads;
  for (const char* placement : {"NewsFeed.cpl", "RewardVideo.default"}) {
    ads.AddPlacement(placement);
    frames(2);
    ASSERT_TRUE(ads.Show(placement));
  }
  std::string logged;
  // The listener is added just before the end so that earlier messages don't count. It writes to a
  // local string and therefore has to be removed before the test returns.
  const int listener = Log::addListener([&](LogLevel, std::string_view line) { logged += line; });
  end();
  Log::removeListener(listener);
  EXPECT_EQ(logged, "");
}

TEST_F(CloudInGameTest, NetworkErrorsReachTheStatistics) {
  ConnectNetworkErrorHandlers();
  NetworkManager::Instance().ErrorRaised(Error::ResponseError, 446);
  EXPECT_EQ(LocalCloud::Instance().Journal().back(),
            "analytics networkError description=NETWORK_ERROR_DESCRIPTION_KICKED eroorCode=446");
}

}  // namespace
}  // namespace talvora
