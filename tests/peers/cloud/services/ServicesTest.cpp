/*
 * Runs ads, channels, storage, assets, device registration and event tracking against the test
 * cloud. Callbacks leave notes that Heard() returns and clears, so the expected strings show which
 * callbacks ran, with what and in which order. Tests also check what must not happen, such as a
 * replaced handler being called, and set sample data or the outcome of the next call to bring
 * about special cases.
 */
#include "client/sdk/cloud/services/AppConfiguration.hpp"
#include "client/sdk/cloud/services/AppTrack.hpp"
#include "client/sdk/cloud/services/Assets.hpp"
#include "client/sdk/cloud/services/Channel.hpp"
#include "client/sdk/cloud/services/PushNotifications.hpp"
#include "client/sdk/cloud/services/Storage.hpp"
#include "client/sdk/cloud/services/TestDevice.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"

namespace talvora::Zumbra {
namespace {

using ServicesTest = TestCloud;

TEST_F(ServicesTest, VideoReportsOneResultAndIsReadyAgain) {
  const char* video = "RewardVideo.default";
  Ads ads(*mia);
  ads.SetStateChangedHandler(Says("replaced"));
  ads.SetStateChangedHandler([&](const Text&, Ads::State state) { Say("state", state); });
  ads.SetRewardResultHandler([&](const Text&, Ads::RewardResult result, const Text&) { Say("result", result); });
  // The second state handler has replaced the first and released it, so one for states and one for
  // results remain.
  EXPECT_EQ(Contexts::CountAll(), 2u);
  ads.AddPlacement(video);
  // A new placement can't be shown until it has reported state 3.
  EXPECT_FALSE(ads.Show(video));
  EXPECT_EQ(Heard(), "state 3");
  for (const int result : {0, 1, 3}) {
    EXPECT_TRUE(ads.Show(video));
    // The video ends twice, but only the first end may report a result. State 3 follows, so the
    // next round can show it again.
    for (int i = 0; i < 2; ++i) cloud().EndVideo(video, static_cast<Ads::RewardResult>(result));
    EXPECT_EQ(Heard(), "state 1; state 0; result " + std::to_string(result) + "; state 3");
  }
}

TEST_F(ServicesTest, FeedActionsOpenTheChannel) {
  Ads ads(*mia);
  Channel channel(*mia);
  channel.SetDefaultAdsActionHandler(&ads);
  ads.SetNewContentHandler(Says("new"));
  ads.SetSizeChangedHandler(Says("size"));
  ads.AddPlacement("banner", 0, 0, 320, 50);
  ads.AddPlacement("own",
                   [&](const Text&, const Text& type, Bytes content) { return Say(type, content.front()), false; });
  EXPECT_EQ(Heard(), "new banner 3; new own 3");
  EXPECT_TRUE(ads.Show("banner"));
  EXPECT_FALSE(ads.Show("own"));
  // 123 is the character code of {, the first byte of the JSON content. Show("own") returns the
  // false from the placement's own handler, and no size is reported for it.
  EXPECT_EQ(Heard(), "application/json 123; size banner 320 50");
  // A handler that returns true has dealt with the click, so the channel stays closed. That case
  // comes first because the other one opens the channel.
  for (const bool handled : {true, false}) {
    ads.SetActionInvokedHandler([=](auto&&...) { return handled; });
    ads.HandleClick("banner");
    Heard();
    EXPECT_EQ(channel.IsChannelViewOpened(), !handled);
  }
  ads.Hide("banner");
  EXPECT_EQ(ads.GetState("banner"), Ads::State::Hidden);
}

TEST_F(ServicesTest, ChannelLoadsCancelsAndCloses) {
  Channel channel(*mia, "client");
  channel.SetChannelAudioCallback([&](Channel::AudioAction action, auto&&...) { Say("audio", action); });
  channel.OpenChannelView(nullptr, Says("replaced"));
  channel.OpenChannelView(nullptr, Says("loaded"));
  channel.CancelChannelViewLoading();
  // The second opening takes the place of the first, whose callback stays silent. Later loads have
  // no callback of their own and report to this one.
  EXPECT_EQ(Heard(), "loaded 1");
  channel.LoadFromUrl("file:///etc", 640, 480);
  // A file address is refused with 3, and no audio action follows.
  EXPECT_EQ(Heard(), "loaded 3");
  channel.LoadFromUrl("https://example.org", 640, 480, "en");
  EXPECT_EQ(Heard(), "loaded 0; audio 0; audio 1");
  channel.NavigateBackChannelView();
  EXPECT_EQ(Heard(), "audio 2; loaded 4");
}

TEST_F(ServicesTest, OverwritingANewerValueIsAConflict) {
  Storage phone(*mia), tablet(*mia), toms(*tom);
  const auto merge = [](const Text&, const Text& local, const Text& remote) { return Text(*remote + "+" + *local); };
  phone.Get("farm", Says("got"), Says("failed"));
  phone.Set("farm", "pigs", Says("set"), Says("failed"), merge);
  // The tablet hasn't read the value that the phone stored, so merge is asked and puts the stored
  // text first: pigs+birds.
  tablet.Set("farm", "birds", Says("set"), Says("failed"), merge, Storage::UploadMode::ModeCompressed);
  // The phone still knows only its own pigs, so this is a conflict too. The empty answer gives up
  // the change, which fails with 2 and leaves the stored value alone.
  phone.Set("farm", "lost", Says("set"), Says("refused"), [](auto&&...) { return Text(); });
  phone.Get("farm", Says("got"), Says("failed"));
  // Tom has stored nothing, so the result holds Mia's account only.
  toms.Get({mia->GetAccountId(), tom->GetAccountId()}, "farm", Says("all"), Says("failed"));
  EXPECT_EQ(Heard(), "failed farm 1; set farm; set farm; refused farm 2; got farm pigs+birds; all farm [" +
                         *mia->GetAccountId() + "=pigs+birds]");
  EXPECT_TRUE(tablet.PendingCallbacks().empty());
}

TEST_F(ServicesTest, AssetsAreOnlyReadFromTheirFolder) {
  const Path source = folder.path / "offered";
  app().files().write(source / "a", "12");
  app().files().write(source / "b", "345");
  cloud().SetSamples(R"({"assetFolder": ")" + source.string() + "\"}");
  Assets assets(*mia);
  assets.Load(
      {"a", "b"}, [&](TextMap paths) { Say(app().files().read(*paths["b"]).value()); }, Says("failed"),
      [&](TextMap, Texts loading, double total, double done) { Say(loading, done, total); });
  // One name that leads out of the folder makes the whole load fail. The callback gets the
  // requested names and then the refused ones.
  assets.Load({"a", "../resources"}, Says("loaded"), Says("failed"));
  assets.LoadMetadata([&](auto infos) { Say(infos.size(), infos["a"].GetHash() == assets.GetChecksum("a")); },
                      Says("failed"));
  // The files have 2 and 3 bytes, so progress goes from 2 of 5 to 5 of 5 while the list of files
  // still loading empties.
  EXPECT_EQ(Heard(), "[b] 2 5; [] 5 5; 345; failed [a,../resources] [../resources] -1 No such asset.; 2 1");

  // The asset disappears from the offer, so its loaded copy is obsolete and Get() finds nothing
  // afterwards.
  std::filesystem::remove(source / "a");
  assets.RemoveObsoleteAssets(Says("removed"));
  cloud().SetNextOutcome(Outcome::Fails);
  assets.RemoveObsoleteAssets(Says("removed"), Says("failed"));
  EXPECT_EQ(Heard(), "removed [a]; failed -100 The asset list can't be reached.");
  EXPECT_EQ(assets.Get("a"), "");
}

TEST_F(ServicesTest, DeviceIsRegisteredAndConfigured) {
  // The configuration is itself JSON within a string, hence the escaped quotes. It has to arrive
  // as it is.
  cloud().SetSamples(R"({"configuration": "{\"speed\":2}"})");
  Session nobody(Parameters());
  AppConfiguration configuration(*mia), unknown(nobody);
  configuration.Fetch(Says("json"), Says("failed"));
  unknown.Fetch(Says("json"), Says("failed"));
  // The second session has never logged in, so its request fails.
  EXPECT_EQ(Heard(), R"(json {"speed":2}; failed 1 The cloud can't be reached.)");

  TestDevice device(*mia);
  PushNotifications push(*mia, "token");
  device.RegisterDevice("phone", Says("test"));
  device.UnregisterDevice("tablet", Says("test"));
  push.RegisterDevice(Says("push"), Says("failed"));
  for (int i = 0; i < 2; ++i) push.UnregisterDevice(Says("gone"), Says("failed"));
  // The tablet was never registered, which gives 0, and the second pass of the loop finds the
  // device already removed.
  EXPECT_EQ(Heard(), "test 1; test 0; push; gone; failed 2 The device isn't registered.");
  EXPECT_EQ(
      PushNotifications::ServiceInfoFromRemoteNotification(R"({"service": "mail", "content": "Hi"})").GetContent(),
      "Hi");
  EXPECT_EQ(Thrown([] { PushNotifications::ServiceIdFromRemoteNotification("{"); }).first, ErrorKind::Argument);
}

TEST_F(ServicesTest, TrackerNeedsNoSession) {
  AppTrack tracker(nullptr, nullptr, false);
  tracker.SetEventTokens({{AppTrack::Event::Signup, "hello"}});
  tracker.TrackEvent(AppTrack::Event::Signup);
  tracker.TrackEvent(AppTrack::Event::PlayerProgress10);
  // Signup has a token and is logged with it. The other event has none, so its number is logged
  // instead.
  EXPECT_TRUE(LogIfRefused("track hello") && LogIfRefused("track 12"));
}

}  // namespace
}  // namespace talvora::Zumbra
