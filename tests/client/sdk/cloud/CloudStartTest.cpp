/*
 * Starts the game against a local cloud and checks its sign-in, stored token, analytics and reward
 * videos. Start can run several times in one test, and what an earlier run stored decides whether
 * the next one restores the account or registers a new one. The last entry of the cloud's journal
 * shows which call reached it most recently.
 */
#include "client/sdk/cloud/GameAds.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/cloud/identity/Module.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "engine/platform/Secrets.hpp"
#include "peers/cloud/LocalCloud.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

class CloudStartTest : public TestGame {
 protected:
  // Starts the game and returns its cloud account, or an empty text if the sign-in failed.
  std::string Start(const std::function<void()>& prepare = [] {}) {
    begin();
    LocalCloud::Instance().Connect(TestPaths::Programs());
    // Runs when the app and the cloud exist but before the sign-in begins, so a test can change
    // stored tokens or the next outcome in time.
    prepare();
    SDKTest::Instance();
    frames(3);
    return SDKTest::SessionOrNull()->GetAccountId().value();
  }
  std::string Token() { return app().secrets().getText("RefreshToken").value_or(""); }
  static std::string LastNote() { return LocalCloud::Instance().Journal().back(); }
};

TEST_F(CloudStartTest, RegistersOnceAndStoresTheTokenInTheSecrets) {
  const std::string account = Start();
  ASSERT_NE(account, "");
  // The search through the files below needs a real token, as an empty text would be found in each
  // of them.
  ASSERT_NE(Token(), "");
  EXPECT_EQ(LastNote(), "tracker ComScore debug");
  SDKTest::LogEvent("networkError", {{"eroorCode", "-2"}});
  EXPECT_EQ(LastNote(), "analytics networkError eroorCode=-2");
  EXPECT_NE(SDKTest::AccessToken(), "");
  EXPECT_NE(SDKTest::EncodedAppEnv(), "");
  app().pause();
  EXPECT_EQ(LastNote(), "suspend");
  app().resume();
  EXPECT_EQ(LastNote(), "activate");

  for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path)) {
    if (!file.is_regular_file()) continue;
    EXPECT_EQ(app().files().read(file).value().find(Token()), std::string::npos) << file;
  }
  EXPECT_EQ(Start(), account);
}

TEST_F(CloudStartTest, MovesAnOldTokenToTheSecrets) {
  const std::string account = Start(), token = Token();
  EXPECT_EQ(Start([&] {
              // Recreates the old state, with the token in the preferences and none in the
              // secrets.
              app().secrets().remove("RefreshToken");
              app().preferences().setText("RefreshToken", token);
            }),
            account);
  EXPECT_FALSE(app().preferences().has("RefreshToken"));
  EXPECT_EQ(Token(), token);
}

TEST_F(CloudStartTest, FailedRestoreKeepsTheAccount) {
  const std::string account = Start();
  EXPECT_EQ(Start([] { LocalCloud::Instance().SetNextOutcome(LocalCloud::Outcome::Fails); }), "");
  // After the failed sign-in this event is not passed on, so the journal still ends with the
  // initialization.
  SDKTest::LogEvent("Login");
  EXPECT_EQ(LastNote(), "initialize Halvarn Talvora");
  // The failure must leave the stored token alone, or this start would register a new account.
  EXPECT_EQ(Start(), account);
}

TEST_F(CloudStartTest, RegistersAgainIfNoSessionCanBeRestored) {
  const std::string account = Start(), token = Token();
  EXPECT_NE(Start(Zumbra::ZUMBRASDK::RemoveSessionRefreshToken), account);
  EXPECT_NE(Token(), token);
}

TEST_F(CloudStartTest, GamesInOneProcessReceiveAnswersInTheirOwnFrames) {
  const char* video = "RewardVideo.default";
  Start();
  GameAds ads;
  ads.SetStateChangedHandler([&](const std::string&, GameAds::State) { EXPECT_EQ(&App::current(), &app()); });
  ads.AddPlacement(video);

  AppSettings settings;
  // A folder of its own keeps the second game's stored data apart from the first one's.
  settings.folders = Folders::below(folder.path / "other");
  settings.builtInAssets = folder.path / "resources";
  settings.clock = clock;
  App other(std::move(settings));
  LocalCloud::Instance().Connect(TestPaths::Programs());
  SDKTest::Instance();
  for (int i = 0; i < 3; ++i) other.step(0.1f);
  EXPECT_NE(SDKTest::AccessToken(), "");
  other.pause();

  app().makeCurrent();
  // The frames of the other game did not make this video ready; it takes two frames of the game
  // that added the placement.
  EXPECT_FALSE(ads.Show(video));
  frames(2);
  EXPECT_TRUE(ads.Show(video));
  other.makeCurrent();
  LocalCloud::Instance().EndVideo(video, GameAds::RewardResult::RewardCompleted);
  // The video has ended, but its game learns of that in its own next frame, so the state is
  // unchanged while the other game is current.
  EXPECT_EQ(ads.GetState(video), GameAds::State::Shown);
}

TEST_F(CloudStartTest, GameRunsWithoutTheLibrary) {
  begin();
  // There is no library in this folder, so connecting fails, and the calls below must still return
  // with empty or failed results.
  EXPECT_FALSE(LocalCloud::Instance().Connect(folder.path));
  SDKTest::Instance();
  frames(3);
  SDKTest::LogEvent("Login");
  EXPECT_EQ(SDKTest::AccessToken() + SDKTest::EncodedAppEnv(), "");
  GameAds ads;
  ads.AddPlacement("RewardVideo.default");
  EXPECT_FALSE(ads.Show("RewardVideo.default"));
  EXPECT_EQ(ads.GetState("RewardVideo.default"), GameAds::State::Failed);
}

}  // namespace
}  // namespace talvora
