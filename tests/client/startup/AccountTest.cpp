/*
 * Drives the account screens and options of the whole game by tapping buttons on simulated phones,
 * then checks what the client, the platform and the server hold afterwards. BeginOn brings a named
 * player into the game, ConnectGoogle maps that account, and Collide chains both on two phones so
 * that one identity meets two villages. Outcomes for the platform have to be set before the tap
 * that triggers the call. The recorded calls and stored preferences carry over between the steps
 * of a test, so the order of the steps matters.
 */
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/foundation/GamePerformance.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/account/intro/Intro.hpp"
#include "client/ui/account/intro/UIIntro.hpp"
#include "client/ui/account/options/UIOption.hpp"
#include "client/ui/account/panels/UIReviewPopup.hpp"
#include "client/ui/account/panels/UISocialPlatform.hpp"
#include "client/ui/account/panels/UISplash.hpp"
#include "client/ui/account/panels/UIWebView.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/platform/Preferences.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "peers/server/Session.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class AccountTest : public GameFixture {
 protected:
  // Starts the game on another phone of the same person.
  void BeginOn(const std::string& phone, const std::string& name) {
    // The phone has to be selected first, because the next lines configure whichever device is
    // current.
    simulation.SelectDevice(phone);
    // Both phones get the same owner, which is what lets Collide meet one Google identity twice.
    simulation.CurrentDevice().Owner = "owner";
    simulation.CurrentDevice().IsGuided = false;  // no tutorial after the account was deleted
    // The profile has to be ready before Enter signs the new player in. It holds one instruction
    // per line, so a name must not contain a line break.
    Servers().PrepareNextPlayer("like new\ntutorial over\nneighbours quiet\nname " + name);
    Enter();
  }
  void TapInAccount(const std::string& button) {
    UIOption::Open().SetTab(UIOption::Tab::Account);
    Tap("UIOption/" + button);
  }
  // The extra second gives whatever the button sets off time to begin before the next step.
  void Confirm() {
    Tap("UICommonPopup/Confirm");
    Wait(1);
  }
  // Returns before the outcome is known for certain. Callers wait for or check their own result,
  // such as a success message, an error or the choice between two villages.
  void ConnectGoogle() {
    TapInAccount("ButtonGoogle");
    Confirm();
  }
  // The identity belongs to Ivo, and the guest Pia tries to connect it.
  void Collide() {
    // Ivo has to connect first, so that the identity is already taken when Pia asks for it.
    BeginOn("old", "Ivo");
    ConnectGoogle();
    // Quit acts on the current device, so it has to come before BeginOn selects the other phone.
    simulation.CurrentDevice().Quit();
    BeginOn("new", "Pia");
    ConnectGoogle();
    Until("UISelectAccount");
  }
  // Takes the two characters before the first closing colour tag. A message with "47</color>"
  // makes it type 47. A number of another length would be cut or would include markup, and without
  // the tag substr would throw.
  void TypeNumberOf(const std::string& panel) {
    Until(panel + "/Message");
    const std::string text = Player().screenReader().find(panel + "/Message")->get<Text>()->text();
    Type(panel + "/Input", text.substr(text.find("</color>") - 2, 2));
  }
  // Changes the next answer to this call and has to run before the tap that causes it. Later calls
  // succeed again, which the second logout in the switching test relies on.
  void Refuse(const auto& call) {
    simulation.CurrentDevice().Platform().SetNextOutcome(call, {.code = KIVO_RESULT_CODE_INTERNAL_ERROR});
  }

  static std::string Nickname() { return Self().Nickname; }
  static KIVOOAuthProviderType Provider() { return KIVOControlManager::Instance().GetKivoOAuthProviderType(); }
  static Preferences& Stored() { return App::current().preferences(); }
  // Searches the calls recorded so far for a part of their text. Calls from earlier steps count
  // too unless the list was cleared.
  static bool WasReported(const std::string& part) {
    return std::ranges::any_of(CallRecorder::Instance().Calls,
                               [&](const std::string& call) { return call.find(part) != call.npos; });
  }
};

TEST_F(AccountTest, AGuestWhoKeepsTheVillageGetsTheIdentityAndOneReward) {
  Collide();
  // Overwriting keeps the village on this phone, so Pia stays the player and gains the Google
  // identity. Typing the number shown confirms that choice.
  Tap("ButtonSelectOverwrite");
  TypeNumberOf("UISelectAccount/Overwrite");
  Tap("UISelectAccount/Overwrite/ButtonOk");
  Until("Pia's village is connected to Google.");
  EXPECT_EQ(Provider(), KIVOOAuthProviderType::Google);
  // The success message doesn't prove that the reward has arrived, so the record is awaited before
  // it is accepted.
  Until([] { return PlayerRecords().GetRewardData(1001) != nullptr; });
  Agree();  // claiming the reward twice would stop the game
  Agree();
  EXPECT_EQ(Nickname(), "Pia");
}

TEST_F(AccountTest, SwitchingAccountsWaitsForThePlatformsLogout) {
  Collide();
  Tap("ButtonSelectSaved");
  TypeNumberOf("UISelectAccount/Overwrite");
  // A refused logout has to leave the guest signed in and the game running. If the game stopped
  // before the platform answered, the player would be left between two accounts.
  Refuse(CoreFunction::Logout);
  Tap("UISelectAccount/Overwrite/ButtonOk");
  Until("Couldn't connect.");
  EXPECT_EQ(Provider(), KIVOOAuthProviderType::Guest);
  EXPECT_TRUE(GameSystem::Instance().IsGameStart());
  Confirm();

  // The panel still holds the typed number after the error, so one tap repeats the switch. The
  // refusal is used up, so this logout succeeds and stops the game.
  Tap("UISelectAccount/Overwrite/ButtonOk");
  Until([] { return !GameSystem::Instance().IsGameStart(); });
  Confirm();
  Enter();
  EXPECT_EQ(Nickname(), "Ivo");
}

TEST_F(AccountTest, ARefusedMappingShowsTheReasonAndKeepsTheGuest) {
  BeginOn("old", "Ivo");
  for (const bool lacksPermission : {true, false}) {
    // The toast of the first round would otherwise still be found in the second, where none is
    // expected.
    CallRecorder::Instance().Calls.clear();
    // Both rounds return the same code, so the message alone decides: the permission text leads to
    // a toast, other text to the error popup.
    simulation.CurrentDevice().Platform().SetNextOutcome(
        CoreFunction::MapAccount, {.code = KIVO_RESULT_CODE_USER_CANCELED,
                                   .message = lacksPermission ? "ERROR_CODE_GOOGLE_PERMISSION" : "No, thanks"});
    ConnectGoogle();
    EXPECT_EQ(WasReported("toast "), lacksPermission);
    EXPECT_EQ(IsShown("Couldn't connect."), !lacksPermission);
    EXPECT_EQ(Provider(), KIVOOAuthProviderType::Guest);
  }
}

TEST_F(AccountTest, AConnectionMadeDuringARestartIsKept) {
  BeginOn("old", "Ivo");
  // The mapping starts first and takes 45 frames against 90 for the sign-in, so it is answered
  // before the restarted game has signed in. The sign-in must then not fall back to the guest.
  simulation.CurrentDevice().Platform().SetNextOutcome(CoreFunction::MapAccount, {.frames = 45});
  simulation.CurrentDevice().Platform().SetNextOutcome(CoreFunction::LoginAutomatically, {.frames = 90});
  ConnectGoogle();
  GameSystem::GameStop();
  GameSystem::GameRestart();
  Enter();
  EXPECT_EQ(Provider(), KIVOOAuthProviderType::Google);
}

TEST_F(AccountTest, ALogoutAnsweredAfterARestartDoesNotAffectTheNewSignIn) {
  BeginOn("old", "Ivo");
  ConnectGoogle();
  // Closes the message about the successful connection, which would be in the way of the options.
  Confirm();
  simulation.CurrentDevice().Platform().SetNextOutcome(CoreFunction::Logout, {.frames = 45});
  // Once Google is connected, the same button leads to a logout. Its delayed answer belongs to the
  // session that is stopped below.
  TapInAccount("ButtonGoogle");
  Confirm();
  GameSystem::GameStop();
  GameSystem::GameRestart();
  Enter();
  // Leaves time for the late logout answer. Without the wait, the checks could pass before it had
  // a chance to do harm.
  Wait(2);
  EXPECT_TRUE(GameSystem::Instance().IsGameStart());
  EXPECT_EQ(Provider(), KIVOOAuthProviderType::Google);
}

TEST_F(AccountTest, AVillageIsOnlyShownToItsOwner) {
  BeginOn("old", "Ivo");
  AccountInfoRequest request;
  // Ivo's number has to be copied now, because Self refers to Pia after the second sign-in.
  request.MemberNo = Self().MemberId;
  simulation.CurrentDevice().Quit();
  BeginOn("new", "Pia");
  // The refusal is expected, so it is read from the reply instead of being shown in a popup.
  const auto reply = Ask(request, {.ShowAlert = false});
  Until([&] { return !reply.running(); });
  EXPECT_TRUE(reply.value().Is(NetworkResultCode::UNAUTHORIZED));
  EXPECT_EQ(reply.value()->NickName, "");

  // The notice starts with its numbers as text, here "1 2", which is three characters. Swapping
  // them for "1 3" keeps a remainder that was issued for other numbers, so reading it fails, as it
  // does with a different secret.
  const std::string notice = IssueCollisionNotice("secret", {1, 2});
  EXPECT_TRUE(ReadCollisionNotice("secret", notice));
  EXPECT_FALSE(ReadCollisionNotice("secret", "1 3" + notice.substr(3)));
  EXPECT_FALSE(ReadCollisionNotice("other", notice));
}

TEST_F(AccountTest, AWithdrawalIsOnlyReportedIfThePlatformAccepts) {
  BeginOn("old", "Ivo");
  // The refused round comes first because the granted one deletes the account. The recorded calls
  // aren't cleared, so the reverse order would also make the refused round find the earlier
  // withdrawal.
  for (const bool isGranted : {false, true}) {
    TapInAccount("ButtonSecession");
    TypeNumberOf("UIOptionConfirmWithdraw");
    if (!isGranted) Refuse(CoreFunction::WithdrawAccount);
    Tap("UIOptionConfirmWithdraw/ButtonConfirm");
    // Simulates a restart that has tried to sign in with the account while it was being deleted.
    ShowLoginError(LoginError::Error, 1, {});
    Until("UICommonPopup");
    EXPECT_EQ(IsShown("Your account has been deleted. Farewell!"), isGranted);
    EXPECT_EQ(WasReported("withdraw"), isGranted);
    EXPECT_EQ(KIVOControlManager::Instance().HasKivoAuthProviderType(), !isGranted);
    Confirm();
    Until(isGranted ? "UISelectPlatform" : "UINickname");  // the server still has an account without a name
    Enter();
  }
}

TEST_F(AccountTest, OptionsAreStoredAndSentToTheServer) {
  BeginOn("old", "Ivo");
  UIOption::Open();
  // A control is named after the state it shows, so tapping Push4/On switches that push off and
  // Low/Off switches the low mode on. TabGame has to precede the game controls, and the language
  // button comes last because it opens the next dialog.
  for (const char* control :
       {"Push4/On", "TabGame", "Bgm/ButtonMinus", "Effect/ButtonPlus", "Low/Off", "ButtonSelectLanguage"})
    Tap(std::string("UIOption/") + control);
  Tap("UIOptionSelectLanguage/Kor");
  Tap("UIOptionSelectLanguage/ButtonOk");
  Agree();
  EXPECT_FLOAT_EQ(SoundManager::Instance().GetBgmMasterVolume(), 0.9f);
  // A tap on plus must not take the volume above 1.
  EXPECT_FLOAT_EQ(SoundManager::Instance().GetEffectMasterVolume(), 1);
  EXPECT_EQ(GamePerformance::Instance().FrameRate(), 30);
  // Reads the account inside the server, so this proves that the options were sent and not just
  // kept by the client.
  Servers().Game().RunAs(Self().MemberId, [](Session& session) {
    const Account& account = session.State<Account>();
    EXPECT_EQ(account.Nation, "KOR");
    EXPECT_FALSE(account.WantsStandPush);
    EXPECT_TRUE(account.WantsGemPush);
  });
}

TEST_F(AccountTest, InKoreaThePushTabDecidesWhatTheServerSendsAndAPauseSchedules) {
  constexpr int WoodenSpoon = 20001, Goods = 1;
  simulation.CurrentDevice().Language = "ko-KR";
  Servers().PrepareNextPlayer("like settled\nneighbours quiet");
  Enter();
  UIOption::Open();
  // The first tap turns the consent on and the second turns it off again, so the server must end
  // with both wishes false.
  for (const char* dayConsent : {"UIOption/Push888/Off", "UIOption/Push888/On"}) {
    Tap(dayConsent);
    Tap("UIPlatformDialog/ButtonYes");  // confirms the platform's question
  }
  Agree();
  Servers().Game().RunAs(Self().MemberId, [](Session& session) {
    EXPECT_FALSE(session.State<Account>().WantsStandPush);
    EXPECT_FALSE(session.State<Account>().WantsGemPush);
  });
  UIOption::Open();
  Until("UIOption/Push888/Off");  // as stored by the platform
  EXPECT_FALSE(IsShown("UIOption/Rows/On"));
  // Turning on a single push while the consent is off has to bring the consent back too.
  Tap("UIOption/Push1/Off");
  Until("UIOption/Push888/On");

  // any_of stops at the first building that accepts the recipe, so one production is started.
  ASSERT_TRUE(std::ranges::any_of(Buildings().GetOwnBuildings(),
                                  [](const auto& one) { return bool(Actions::Make(*one, WoodenSpoon)); }));
  ASSERT_TRUE(Actions::GrowPiggy(PiggyType::COLLECT));
  // This refers to the live collection, so the checks after pause and resume see its current
  // content. Two things are under way, but just one push was turned on, so one entry is expected.
  const auto& scheduled = CallRecorder::Instance().Scheduled;
  simulation.StartedDevice().Game().pause();
  ASSERT_EQ(scheduled.size(), 1u);
  EXPECT_GT(scheduled.at(Goods).DelaySeconds, 0);
  simulation.StartedDevice().Game().resume();
  EXPECT_TRUE(scheduled.empty());
}

TEST_F(AccountTest, AGoodReviewOpensTheStoreAndEndsTheReminders) {
  BeginOn("old", "Ivo");
  // Starts from a value other than 0, or the reset below would prove nothing.
  Stored().setInteger("GoodReview", 2);
  std::vector<std::string> opened;
  simulation.CurrentDevice().Platform().Phone->OnOtherApp = {NoOwner,
                                                             [&](const std::string& url) { opened.push_back(url); }};
  UIReviewPopup::Open();
  Tap("UIReviewPopup/ButtonYes");
  EXPECT_EQ(opened, std::vector{KIVOControlManager::Instance().GetDownloadUrl()});
  EXPECT_EQ(Stored().getInteger("GoodReview"), 0);
  Tap("UIReviewPopup/Thanks/ButtonOk");
  Until([] { return !UIReviewPopup::Shown(); });
}

TEST_F(AccountTest, EachPageOfThePlatformPanelWorksAndCloses) {
  BeginOn("old", "Ivo");
  UISocialPlatform& panel = UISocialPlatform::Open();
  std::vector<int> answers;
  // No time passes between the tap and the check, so a page has to close as soon as it is
  // answered.
  const auto answer = [&](const std::string& button) {
    Tap("UISocialPlatform/" + button);
    EXPECT_FALSE(IsShown("UISocialPlatform/" + button));
  };
  for (const char* button : {"ButtonGooglePlay", "ButtonFacebook", "ButtonGuest"}) {
    panel.ShowSelectPlatformPopup({NoOwner, [&](KIVOOAuthProviderType chosen) { answers.push_back(int(chosen)); }});
    EXPECT_FALSE(IsShown("UISocialPlatform/ButtonGameCenter"));
    answer(button);
  }
  for (const char* button : {"ButtonServer", "ButtonDevice"}) {
    panel.ShowMappedAccountAlreadyExistPopup({NoOwner, [&](bool useServerData) { answers.push_back(useServerData); }});
    answer(button);
  }
  panel.ShowMappingSuccessPopup({NoOwner, [&] { answers.push_back(-1); }});
  answer("MappingSuccess/ButtonOk");
  panel.ShowMappingFailedPopup({NoOwner, [&] { answers.push_back(-2); }});
  answer("MappingFailed/ButtonOk");
  panel.ShowLoginFailedPopup({NoOwner, [&] { answers.push_back(-3); }});
  answer("LoginFailed/ButtonOk");
  // The providers come first as 4, 2 and 14, then 1 for the server's data and 0 for the device's.
  // The negative markers tell the plain callbacks apart, and a callback that ran twice would
  // lengthen the list.
  EXPECT_EQ(answers, (std::vector{4, 2, 14, 1, 0, -1, -2, -3}));
}

TEST_F(AccountTest, ADeveloperCanChooseAServer) {
  Enter();
  for (const char* name : {"DEV_", "TEST_"}) simulation.GetErrorChecker().AllowKey(name);
  std::optional<ServerList> chosen;
  UISelectServer::Open().Init({NoOwner, [&](ServerList server) { chosen = server; }});
  Wait(0.5);
  EXPECT_TRUE(IsShown("UISelectServer/TEST417"));
  Tap("UISelectServer/LOCAL");
  EXPECT_EQ(chosen, ServerList::LOCAL);
  EXPECT_FALSE(IsShown("UISelectServer"));
}

TEST_F(AccountTest, AReviewCanBePutOffThreeTimesAndPagesEndWithTheirScreens) {
  BeginOn("old", "Ivo");
  // The first three delays count up to 3, the fourth resets the counter to 0 and the fifth starts
  // again at 1.
  for (const int expected : {1, 2, 3, 0, 1}) {
    UIReviewPopup::Open();
    Tap("UIReviewPopup/ButtonLater");
    EXPECT_EQ(Stored().getInteger("GoodReview"), expected);
  }
  UIReviewPopup::Open();
  Tap("UIReviewPopup/ButtonNo");
  EXPECT_EQ(Stored().getInteger("GoodReview"), 0);
  // Refusing also opens a platform page, which has to be closed before the thanks can be answered.
  Tap("UIPlatformPage/Close");
  Tap("UIReviewPopup/Thanks/ButtonOk");

  // An empty address or one for a local file must close the view by itself, without a page to
  // close.
  for (const char* address : {"", "file:///etc/passwd"}) {
    UIWebView::Open().Init(address);
    Until([] { return !UIWebView::Shown(); });
  }
  UIWebView::Open().Init(Urls::GetUrl(Urls::UrlType::Community));
  Until("UIPlatformPage");
  EXPECT_TRUE(UIWebView::Shown());
  Tap("UIPlatformPage/Close");
  Until([] { return !UIWebView::Shown(); });

  // The splash has to end between 2.6 and 3 seconds after the initialization is reported, which is
  // 3.8 to 4.2 seconds after it opened.
  UISplash& splash = UISplash::Open();
  Wait(1.2);
  splash.onCompletedUIManagerInitialize();
  Wait(2.6);
  EXPECT_FALSE(splash.IsFinished());
  Wait(0.4);
  EXPECT_TRUE(splash.IsFinished());
}

TEST_F(AccountTest, AReplayShowsTheWholeStoryAndStoresNothing) {
  BeginOn("old", "Ivo");
  Stored().setInteger("CompletedIntro", 3);
  UIIntro::Open();
  // The arrow marks a line that can be advanced. Waiting until it disappears keeps the next round
  // from taking the old arrow for the new line's.
  for (int line = 0; line < 32; ++line) {
    Until("UIIntro/Arrow");
    Tap("UIIntro/ButtonClick");
    Until([&] { return !IsShown("UIIntro/Arrow"); });
  }
  Until([] { return !UIIntro::Shown(); });
  EXPECT_EQ(Stored().getInteger("CompletedIntro"), 3);
}

// Records the names of the looping sounds that are playing.
struct Ear : AudioBackend {
  // Single sounds are left out, so the size of the map is the number of running loops. Stopping a
  // single sound later is harmless, because erase ignores unknown keys.
  void start(VoiceId voice, std::shared_ptr<const Sound> sound, bool isLoop, float) override {
    if (isLoop) loops[voice] = sound->name;
  }
  void setVolume(VoiceId, float) override {}
  void stop(VoiceId voice) override { loops.erase(voice); }
  void setPaused(bool) override {}
  std::map<VoiceId, std::string> loops;
};

TEST_F(AccountTest, OnlyTheMapsMusicPlaysAfterAReplayOrARestart) {
  BeginOn("old", "Ivo");
  auto ear = std::make_unique<Ear>();
  // Moving the unique_ptr doesn't move the Ear itself, so this reference stays valid for as long
  // as the audio service keeps the backend.
  const auto& loops = ear->loops;
  World::current().service<Audio>().setBackend(std::move(ear));
  const auto expectVillage = [&](const char* after) {
    Wait(2);  // until the sounds have faded
    // A failed assertion leaves the lambda here, before begin() of an empty map would be
    // dereferenced.
    ASSERT_EQ(loops.size(), 1u) << after;
    EXPECT_EQ(loops.begin()->second, "BgmMyVillage") << after;
  };
  UIIntro::Open();
  Tap("UIIntro/ButtonSkip");
  Until([] { return !UIIntro::Shown(); });
  expectVillage("a replay");

  SoundManager::Instance().PlayLoop(SoundClip::BgmForest);  // as if the previous player had been on a map
  GameSystem::GameStop();
  GameSystem::GameRestart();
  Enter();
  expectVillage("a restart");
}

TEST(IntroTest, TypesWholeCharactersAndTags) {
  const std::string line = "a<b>꿀</b> <open";
  std::vector<std::string> steps;
  // The next start is found by adding the length of the step just stored, so NextTypingPosition
  // has to return more than it was given or the loop wouldn't end.
  for (std::size_t at = 0; at < line.size(); at += steps.back().size())
    steps.push_back(line.substr(at, Intro::NextTypingPosition(line, at) - at));
  // A tag is one step, and the three UTF-8 bytes of the Korean character stay together. A tag that
  // isn't closed is taken up to the end of the line.
  EXPECT_EQ(steps, (std::vector<std::string>{"a", "<b>", "꿀", "</b>", " ", "<open"}));
}

}  // namespace
}  // namespace talvora
