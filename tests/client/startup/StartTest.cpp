/*
 * Takes the whole game from launch to the first map against servers in the same process, and
 * breaks single steps to see whether the player can recover. Start launches the game and may be
 * called repeatedly, because the servers outlive each launch and still know the player. Play runs
 * a script of taps and waits, while StepTo stops at a chosen launcher state so that a test can
 * interfere there. Outcomes for the platform have to be set after Start, which connects a new one.
 */
#include <atomic>

#include "apps/playthrough/player/DeterministicHttp.hpp"
#include "apps/playthrough/player/Script.hpp"
#include "client/actions/Gains.hpp"
#include "client/foundation/GameConst.hpp"
#include "client/foundation/assets/BundleHash.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/StartGame.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/account/UINickname.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using State = LauncherStateManager::State;

// Covers a first launch, up to the choice of an account. Later launches on the same phone skip
// these screens, so waiting for them would fail.
constexpr const char* ToChoice = R"(
until UIPermissionsCheck
wait 0.5
tap ButtonOK
until UIPermissionView
tap ButtonAllow
until UITermsView
wait 0.5
tap ButtonAgree
until UISelectPlatform
wait 0.5
)";
// Continues where ToChoice ends. Both scripts begin and end with a line break, so they can be
// joined with further commands.
constexpr const char* AsGuest = R"(
tap ButtonGuest
until UIPopupGuestLogin
wait 0.5
tap ButtonOk
)";
// Village is the object that the scene defined in Start creates, so finding it means that the
// launcher got as far as the map.
constexpr const char* ToLoadedPlayer = "until Village 120";

// Lets writing fail while the flag is set. It keeps a reference, so a test can lock and unlock the
// disk of a running game, and the flag has to outlive the disk. Reading isn't affected.
struct LockableDisk : Files {
  explicit LockableDisk(const bool& isLocked) : isLocked(isLocked) {}
  bool write(const Path& file, std::string_view bytes, FileAccess access) override {
    return !isLocked && Files::write(file, bytes, access);
  }
  bool append(const Path& file, std::string_view bytes) override { return !isLocked && Files::append(file, bytes); }
  const bool& isLocked;
};

// Runs the whole game with servers in the same process. Screens use plain templates, and show text keys instead of
// texts.
class StartTest : public TestGame {
 protected:
  static constexpr float Frame = 1.0f / 60;

  StartTest() {
    PeerSettings settings;
    settings.World = TestPaths::World().string();
    settings.Content = (folder.path / "content").string();
    // The bundle and its index are written before the servers start, so they have content to offer
    // from the beginning.
    OfferBundle();
    peers = std::make_unique<Peers>(settings);
  }
  void configure(AppSettings& settings) override {
    // Without threads and with deterministic HTTP, the number of frames that a step takes doesn't
    // depend on the speed of the machine.
    settings.usesThreads = false;
    settings.files = std::make_unique<LockableDisk>(isDiskLocked);
    settings.http = [](MainQueue::Sender queue) { return std::make_unique<DeterministicHttp>(queue); };
  }
  // Writes a bundle and an index that describes it. The hash and size come from the same bytes
  // that are stored, so the two match. A test can call this again to repair content that it has
  // broken.
  void OfferBundle() {
    BundleWriter bundle;
    bundle.add(AssetKind::Text, "assets/resourcesforbundle/data/story.txt", "a story");
    const std::string bytes = bundle.toBytes();
    Files().write(bundles / "data", bytes);
    Files().write(bundles / "AssetBundles.json", R"({"data": {"hash": ")" + BundleHashOf(bytes) +
                                                     R"(", "additional": 0, "size": )" + std::to_string(bytes.size()) +
                                                     "}}");
  }

  // The preferences, addresses and platform have to be set between begin and StartGame, because
  // the launcher uses them from then on. The platform pointer is replaced here, so outcomes set on
  // the earlier platform don't carry over.
  void Start() {
    begin();
    for (const char* scene : {"SoundDefault", "SoundAdditive"}) world().defineScene(scene, [](World&) {});
    app().preferences().setInteger(GameConst::KeyIsShowIntro, 1);
    GameSettings::Instance().BundleServerUrl = peers->BundleUrl();
    platform = &ConnectLocalPlatform(app(), {.GameServerUrl = peers->GameUrl()});
    StartGame(app());
    // A minimal village that does what every map does when it is ready.
    world().defineScene("MyVillage", [](World& scene) {
      scene.create("Village");
      UIManager::Instance().DeactivateUI("UILoading");
      if (UITitle* title = UITitle::Find()) title->Hide({});
      GameControl::Instance().Starting();
    });
  }
  // The simulator advances the game through the callback, one frame at a time, so waiting in a
  // script is what makes the game run. The result is false if a command fails, which lets tests
  // chain scripts with &&.
  bool Play(const std::string& script) {
    InputSimulator user(world(), [this] { frames(1, Frame); }, Frame);
    return runGuarded("script", [&] { playLines(script, user); });
  }
  // Runs a first launch up to the nickname and then the given ending, which a test replaces if it
  // doesn't expect to reach the village.
  void BeginAsGuest(const std::string& end = ToLoadedPlayer) {
    Start();
    ASSERT_TRUE(Play(std::string(ToChoice) + AsGuest + R"(
until UINickname 120
wait 0.5
type InputNickname Mia
tap ButtonOK
)" + end));
  }
  // Moves the test's clock while the game is paused, so a pause of minutes takes no real time. The
  // frames afterwards let the game react to its return.
  void Pause(int seconds) {
    app().pause();
    clock->time += std::chrono::seconds(seconds);
    app().resume();
    frames(3, 0.02f);
  }
  // Confirms the error popup.
  bool Confirm() { return Play("until UINetworkError 60\nwait 0.5\ntap ButtonConfirm"); }

  // Empty if the world has no launcher, for example once the game has moved on to a map. An empty
  // value differs from every state, so StepTo keeps running.
  std::optional<State> Launcher() {
    const auto* launcher = world().findFirst<LauncherStateManager>();
    return launcher ? std::optional(launcher->CurrentState()) : std::nullopt;
  }
  // Checks after every frame, so it stops in the first one that shows the state, before the
  // launcher can move on. The limit of 10,000 frames is about 167 seconds of game time and turns a
  // hang into a failure.
  void StepTo(State state) {
    for (int frame = 0; Launcher() != state && frame < 10'000; ++frame) frames(1, Frame);
    ASSERT_EQ(Launcher(), state);
  }
  // Gives the key of the title, or an empty text if no error is shown. The popup has to be active
  // before it is looked up, or an absent one would be dereferenced.
  static std::string ErrorShown() {
    UIManager& ui = UIManager::Instance();
    return ui.IsUiActive<UINetworkError>() ? ui.FindUI<UINetworkError>()->TextTitle->text() : "";
  }

  const Path bundles = folder.path / "content/bundles";
  bool isDiskLocked = false;
  std::atomic<int> delivered = 0;  // written by the servers, which are destroyed first
  std::unique_ptr<Peers> peers;
  LocalPlatform* platform = nullptr;
};

TEST_F(StartTest, ANewPlayerEntersAndIsRecognisedLater) {
  Start();
  ASSERT_TRUE(Play(std::string(ToChoice) + AsGuest + "until UINickname 120\nwait 0.5"));
  // The connection is lost just before the name is sent. After it returns, confirming the error
  // has to be enough, without typing the name again.
  network->up = false;
  ASSERT_TRUE(Play("type InputNickname Mia\ntap ButtonOK\nuntil UINetworkError 60"));
  network->up = true;
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer));
  const std::int64_t member = KIVOControlManager::Instance().GetMemberNo();
  EXPECT_EQ(Self().Nickname, "Mia");
  EXPECT_EQ(Self().MemberId, member);

  // Unsent requests are sent before the login, and only once, even if the login fails several times.
  peers->Game().Handle<SetPushRequest>([&](Session&, const SetPushRequest&, SetPushResponse&) { ++delivered; });
  // This request stays stored and is sent by the next launch. The refused login then shows whether
  // a second attempt would send it again.
  NetworkManager::Instance().AppendLazyRequest(SetPushRequest());
  peers->Game().Faults.Add({.What = Fault::Kind::Refuse, .Request = "LoginRequest"});
  platform->OnDialog = nullptr;
  // The purchase isn't awaited before the relaunch, so the new session has to find a delivery that
  // is still due.
  KIVOControlManager::Instance().Purchase("talvora.gem_pinch", {});
  Start();
  // The delay lets the game enter the village before the store answers.
  platform->SetNextOutcome(KIVOPayment::RequestItemDelivery, {.frames = 200});
  ASSERT_TRUE(Play("until UINetworkError 60"));
  EXPECT_EQ(delivered, 1);
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer));
  EXPECT_EQ(delivered, 1);
  EXPECT_EQ(KIVOControlManager::Instance().GetMemberNo(), member);
  EXPECT_EQ(UIManager::Instance().FindUI<UISelectPlatform>(), nullptr);
  EXPECT_TRUE(GameSystem::Instance().ItemDelivery().HasItemDelivery());
  ASSERT_TRUE(Play("wait 0.1"));  // for the store's answer
  for (const std::string& product : MarketRows().GetProductIds()) {
    // The market table holds the price in won, while the store price is compared with cents
    // divided by 100, so 199 cents would be 1.99.
    const auto store = platform->Db.QueryRows("SELECT won, cents FROM product WHERE id = ?", {product}).at(0);
    EXPECT_EQ(MarketRows().GetShopItemPrice(product), store[0].Real()) << product;
    EXPECT_FLOAT_EQ(InAppItems::Instance().GetPriceFloat(product), store[1].Real() / 100) << product;
  }
}

TEST_F(StartTest, AFailedStepShowsAPopupAndCanBeRetried) {
  BeginAsGuest();

  network->up = false;
  Start();
  ASSERT_TRUE(Play("until UINetworkError")) << "sign-in";
  network->up = true;
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer)) << "sign-in";

  Start();
  // Five frames of delay keep both answers open when StepTo returns, so the network can fail in
  // the middle of the login.
  platform->SetNextOutcome(CoreFunction::LoginAutomatically, {.frames = 5});
  platform->SetNextOutcome(CoreFunction::Login, {.frames = 5});
  StepTo(State::StateLoginKivo);
  network->up = false;
  ASSERT_TRUE(Play("until UINetworkError")) << "login";
  network->up = true;
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer)) << "login";

  // Both the server's bundle and the copy on the phone have to go, or the launch could continue
  // without a download. The index then names a bundle that doesn't exist.
  Files().remove(bundles / "data");
  std::filesystem::remove_all(app().folders().data / "AssetBundle");
  end();
  Files().write(bundles / "AssetBundles.json",
                R"({"data": {"hash": "00000000000000000000000000000000", "additional": 0, "size": 9}})");
  Start();
  ASSERT_TRUE(Play("until UINetworkError 120")) << "download";
  // The matching bundle and index are back before the player confirms, so the retry can succeed.
  OfferBundle();
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer)) << "download";

  Start();
  // The earlier steps have to be over before the network fails, so that the error comes from
  // loading the master data.
  StepTo(State::StatePlay);
  network->up = false;
  ASSERT_TRUE(Play("until UINetworkError 60")) << "master data";
  network->up = true;
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer)) << "master data";

  // One confirmation has to be enough for three refusals, so the client must repeat the request by
  // itself before it asks the player.
  peers->Game().Faults.Add({.What = Fault::Kind::Refuse, .Request = "UserDataRequest", .Times = 3});
  Start();
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer)) << "player data";
}

TEST_F(StartTest, AWorldWithoutMapsShowsAPopup) {
  ExpectLoggedError("there is no map");
  // The handler leaves the response untouched, so the request succeeds but brings no maps.
  peers->Game().Handle<WorldMapMasterDataRequest>([](Session&, const auto&, auto&) {});
  BeginAsGuest("until UINetworkError");
}

TEST_F(StartTest, AReadOnlyDiskIsNotReportedAsANetworkError) {
  BeginAsGuest();
  // The first session has to end before the disk is locked, so that its player is stored and the
  // next launch can find it.
  end();
  isDiskLocked = true;
  Start();
  ASSERT_TRUE(Play("until UINetworkError 60"));
  EXPECT_EQ(ErrorShown(), "NETWORK_ERROR_CANNOT_WRITE");
  EXPECT_EQ(UINetworkError::Find()->TextDesc->text(), "NETWORK_ERROR_DESCRIPTION_CANNOT_WRITE");
  isDiskLocked = false;
  EXPECT_TRUE(Confirm() && Play(ToLoadedPlayer));
}

TEST_F(StartTest, ALongPauseRestartsTheGameAndAShortPauseDoesNot) {
  BeginAsGuest();
  // Marks the state of this session. The mark survives a pause that continues the game and is gone
  // after a restart.
  Game().IsTutorialEnd = true;
  // Exactly 300 seconds still continue the game, and 301 restart it.
  Pause(300);
  EXPECT_TRUE(GameSystem::Instance().IsGameStart());
  Pause(301);
  EXPECT_FALSE(Game().IsTutorialEnd);
  EXPECT_FALSE(GameSystem::Instance().IsGameStart());
  EXPECT_TRUE(Play(ToLoadedPlayer));
  EXPECT_TRUE(GameSystem::Instance().IsGameStart());

  // The title fades out when the game starts. A restart shows it again until the launcher is ready.
  network->up = false;
  // Without a network the restarted launcher can't finish, so the title has to stay visible.
  // Waiting three seconds rules out that it was still fading out.
  Pause(301);
  ASSERT_TRUE(Play("until UINetworkError\nwait 3"));
  EXPECT_TRUE(UIManager::Instance().IsUiActive<UITitle>());
  network->up = true;
  ASSERT_TRUE(Confirm() && Play(ToLoadedPlayer) && Play("wait 2.5"));
  EXPECT_EQ(UIManager::Instance().FindUI<UITitle>(), nullptr);

  // A restart during a sign-in: the late answer must be ignored.
  Start();
  platform->SetNextOutcome(CoreFunction::Login, {.code = KIVO_RESULT_CODE_LOGIN_FAIL, .frames = 60});
  StepTo(State::StateLoginKivo);
  // Two frames and the three in Pause are far fewer than the 60 until the failure is answered, so
  // the restart comes first. If the old answer still counted, it would show an error title.
  frames(2, 0.02f);
  Pause(301);
  EXPECT_TRUE(Play(ToLoadedPlayer));
  EXPECT_EQ(ErrorShown(), "");
}

TEST_F(StartTest, AMapWaitsForTheAnswerToANetworkError) {
  BeginAsGuest();
  ShowUiNetworkError("", -1, {});
  // The travel begins while the error is open and must hold until it is answered. Confirming this
  // one lets the new map load.
  ITravel::Required().LeaveMap(Maps().GetCurrentMapId(), true);
  ASSERT_TRUE(Play("wait 1"));
  UINetworkError::Find()->OnClickConfirm();
  EXPECT_TRUE(Play("until gone UILoading"));

  // An error that stops the game leads to the launcher, even if the player was just leaving the map.
  UINetworkError::Show().Init("");
  ITravel::Required().LeaveMap(Maps().GetCurrentMapId(), true);
  ASSERT_TRUE(Play("wait 1"));
  UINetworkError::Find()->OnClickConfirm();
  // A normal change of maps has no launcher, so reaching this state proves that the error won over
  // the travel.
  StepTo(State::StatePlay);
}

TEST_F(StartTest, TheGameCanEndWhileExperienceForALevelUpStillFlies) {
  struct Flight : Component {
    // The experience is granted when the component is created, which is after the player has
    // loaded. Flight still holds the gains when end destroys the world, so their cleanup has to
    // cope with a game that is closing.
    Gains Carried = Actions::GrantExp(1'000);
  };
  BeginAsGuest();
  World::current().create("Flight").add<Flight>();
  end();
}

TEST_F(StartTest, ASignInAnsweredAfterAStopIsIgnored) {
  Start();
  ASSERT_TRUE(Play(ToChoice));
  platform->SetNextOutcome(CoreFunction::Login, {.frames = 30});
  ASSERT_TRUE(Play("tap ButtonGoogle"));
  GameSystem::GameStop();
  // One second is 60 frames, so the answer due after 30 has arrived by now. It must neither move
  // the launcher on nor store a provider.
  ASSERT_TRUE(Play("wait 1"));
  EXPECT_EQ(Launcher(), State::StateLoginKivo);
  EXPECT_FALSE(KIVOControlManager::Instance().HasKivoAuthProviderType());
}

TEST_F(StartTest, ARefusedStoredRequestDelaysTheLoginUntilARestart) {
  BeginAsGuest();
  NetworkManager::Instance().AppendLazyRequest(SetPushRequest());
  end();
  peers->Game().Faults.Add({.What = Fault::Kind::Result, .Value = 8192, .Request = "SetPushRequest"});
  Start();
  // The additional second shows that the launcher doesn't go on to the login behind the popup.
  // Nothing may be in progress either until the player confirms.
  ASSERT_TRUE(Play("until UINetworkError 60\nwait 1"));
  EXPECT_EQ(Launcher(), State::StateLogin);
  EXPECT_TRUE(NetworkManager::Instance().IsIdle());
  EXPECT_TRUE(Confirm() && Play(ToLoadedPlayer));
}

TEST_F(StartTest, DeferredRequestsAreDeliveredBeforeALogout) {
  peers->Game().Handle<SetPushRequest>([&](Session&, const SetPushRequest&, SetPushResponse&) { ++delivered; });
  BeginAsGuest();
  NetworkManager::Instance().AppendLazyRequest(SetPushRequest());
  std::optional<int> deliveredAtLogout;
  // Copies the count at the moment the logout is answered, so a request delivered after it
  // couldn't make the test pass.
  KIVOControlManager::Instance().Logout(KIVOOAuthProviderType::Guest, [&](bool) { deliveredAtLogout = delivered; });
  while (!deliveredAtLogout) frames(1, Frame);
  EXPECT_EQ(deliveredAtLogout, 1);
  EXPECT_EQ(LazyRequestFileManager::Instance().GetSendingFileCount(), 0);
  EXPECT_FALSE(KIVOControlManager::Instance().IsLoggedIn());
}

TEST_F(StartTest, APlatformThatDoesNotStartIsReportedAndRetried) {
  Start();
  ExpectLoggedError("The platform did not start");
  platform->Starts = false;
  // The platform still fails on this retry, so the popup has to come back. The next confirmation
  // finds it working and continues with a normal first launch.
  ASSERT_TRUE(Confirm() && Play("wait 1"));
  EXPECT_EQ(ErrorShown(), "LOGIN_MESSAGE_ERROR");
  platform->Starts = true;
  EXPECT_TRUE(Confirm() && Play(std::string(ToChoice) + AsGuest + "until UINickname 120"));
}

TEST_F(StartTest, APlatformWithoutTermsShowsAPopup) {
  for (const char* error : {"platform call", "can't show the terms"}) ExpectLoggedError(error);
  Start();
  // This version needs no permission, so the launcher reaches the terms without a question to
  // answer.
  platform->Phone->SdkInt = 22;
  StepTo(State::StateGPGS);
  // Disconnecting just before the terms are requested leaves nobody to show them. The launcher has
  // to report that instead of waiting.
  KivoNativeBridge::Instance().Connect(nullptr);
  EXPECT_TRUE(Play("until UINetworkError"));
}

TEST_F(StartTest, RefusingThePermissionForGoodShowsTheSettingsOnce) {
  Start();
  ASSERT_TRUE(
      Play("until UIPermissionsCheck\nwait 0.5\ntap ButtonOK\nuntil UIPermissionView\ntap ButtonRefuse\nwait 1"));
  EXPECT_EQ(Launcher(), State::StateTermsView);

  Start();
  // The first lasting refusal explains the settings and asks again. The second one has to lead on
  // to the terms without another explanation.
  ASSERT_TRUE(Play(R"(
until UIPermissionView
tap ButtonNever
until UIPopupMessage
wait 0.5
tap ButtonOk
until UIPermissionView
wait 1
tap ButtonNever
)"));
  EXPECT_EQ(Launcher(), State::StateTermsView);

  Start();
  // Nothing is tapped in this launch, so it reaches the terms only if the permission isn't
  // requested again.
  ASSERT_TRUE(Play("wait 1"));
  EXPECT_EQ(Launcher(), State::StateTermsView);
}

TEST_F(StartTest, AnOldPhoneNeedsNoPermissionAndADeclinedGamesServiceStaysOff) {
  // The order matters: the first round signs in, the second declines, and the third would accept
  // but has to stay signed out because the decline is remembered.
  for (const auto& [declines, isSignedIn] : {std::pair(false, true), std::pair(true, false), std::pair(false, false)}) {
    Start();
    platform->Phone->SdkInt = 22;
    platform->Phone->PlayerDeclinesGames = declines;
    StepTo(State::StateTermsView);
    EXPECT_FALSE(platform->Phone->IsPermissionGranted());
    EXPECT_EQ(platform->Phone->IsAuthenticated(), isSignedIn);
  }
}

TEST_F(StartTest, ANicknameIsCheckedByTheClientAndByTheServer) {
  Start();
  ASSERT_TRUE(Play(std::string(ToChoice) + AsGuest + "until UINickname 120\nwait 0.5"));
  // Also closes the message, so that the next name can be typed. The result is false if the
  // expected message doesn't appear.
  const auto refuses = [&](const std::string& name, const std::string& message) {
    return Play("type InputNickname " + name + "\ntap ButtonOK\nuntil " + message +
                " 60\nwait 0.5\ntap ConfirmButton\nwait 0.5");
  };
  // The fault answers the first name, which passes the client's check. The single letter
  // afterwards has to be refused with a different message.
  peers->Game().Faults.Add({.What = Fault::Kind::Result, .Value = 8193, .Request = "NicknameSetUpRequest"});
  ASSERT_TRUE(refuses("Mia", "NICKNAME_DUPLICATE"));
  ASSERT_TRUE(refuses("M", "NICKNAME_MESSAGE"));
  EXPECT_EQ(Self().Nickname, "");

  // An answer without a name counts as a failure, which is shown in a plain popup above everything else.
  peers->Game().Handle<NicknameSetUpRequest>([](Session&, const NicknameSetUpRequest&, NicknameSetUpResponse&) {});
  UINickname::Find()->object().getInChildren<InputField>()->setText("Mia");
  ASSERT_TRUE(Play("tap ButtonOK\nuntil ConfirmButton 60"));
  UIManager& ui = UIManager::Instance();
  // The popup is looked up in the topmost layer it is expected in, since finding it by type alone
  // wouldn't prove where it is shown.
  const Ref<UICommonPopup> box = ui.LayerRect(Layer::Debug).object().getInChildren<UICommonPopup>();
  ASSERT_TRUE(box);
  EXPECT_EQ(box->GetContentText(), "POPUP_MESSAGE_NETWORK_ERROR (code:-9) ");
  EXPECT_FALSE(ui.IsUIDimActive(box->object()));
  ASSERT_TRUE(Play("tap ConfirmButton\nwait 0.5"));
  EXPECT_FALSE(box->IsShown());
  EXPECT_TRUE(ui.IsUiActive("UINickname"));
}

TEST_F(StartTest, TheChoiceOfAccountsReturnsAfterAFailedSignIn) {
  Start();
  ASSERT_TRUE(Play(ToChoice));
  struct Case {
    int code;
    const char* message;
    const char* title;
  };
  // An empty title means that the choice returns without a popup. The same login failure gives two
  // titles, because the message about a cancelled login takes precedence over the code.
  for (const auto& [code, message, title] :
       {Case{1, "", "LOGIN_MESSAGE_ERROR"}, Case{KIVO_RESULT_CODE_GAMEINFO_FAIL, "", "LOGIN_MESSAGE_ERROR"},
        Case{4110, "", "NETWORK_ERROR_DISCONNECTED"}, Case{KIVO_RESULT_CODE_LOGIN_FAIL, "", "LOGIN_MESSAGE_ERROR"},
        Case{KIVO_RESULT_CODE_LOGIN_FAIL, "User canceled log in", "LOGIN_USER_CANCELED"},
        Case{KIVO_RESULT_CODE_USER_CANCELED, "", "LOGIN_USER_CANCELED"}, Case{KIVO_RESULT_CODE_ALREADY_LOGIN, "", ""},
        Case{KIVO_RESULT_CODE_INTERNAL_ERROR, "", ""}, Case{KIVO_RESULT_CODE_TIMEOUT, "", ""}}) {
    platform->SetNextOutcome(CoreFunction::Login, {.code = code, .message = message});
    ASSERT_TRUE(Play("tap ButtonGoogle\nwait 0.5"));
    EXPECT_EQ(Launcher(), State::StateSelectPlatform) << code;
    EXPECT_EQ(ErrorShown(), title) << code << message;
    // An empty title begins with the terminating zero, so there is no popup to confirm.
    if (*title) {
      ASSERT_TRUE(Confirm());
    }
    ASSERT_TRUE(Play("wait 0.5")) << code;
  }

  // The code alone would show the popup about a cancelled login, as in the table above. The
  // permission message has to replace it with a plain message.
  platform->SetNextOutcome(CoreFunction::Login,
                           {.code = KIVO_RESULT_CODE_USER_CANCELED, .message = "ERROR_CODE_GOOGLE_PERMISSION"});
  ASSERT_TRUE(Play("tap ButtonGoogle\nuntil LOGIN_ERROR_GOOGLE_PERMISSION"));
  EXPECT_EQ(ErrorShown(), "");
  UIManager::Instance().DeactivateUI("UICommonMessage");  // would cover the buttons

  auto& facebook = dynamic_cast<LocalFacebook&>(*KIVOControlManager::Instance().Facebook());
  // The cancellation happens in Facebook's own login, before the platform receives a token, and
  // has to show the same title as one reported by the platform.
  facebook.PlayerCancels = true;
  ASSERT_TRUE(Play("tap ButtonFacebook\nwait 0.5"));
  EXPECT_EQ(ErrorShown(), "LOGIN_USER_CANCELED");
  facebook.PlayerCancels = false;
  ASSERT_TRUE(Confirm() && Play("wait 0.5\ntap ButtonFacebook\nuntil UINickname 120"));
  EXPECT_EQ(KIVOControlManager::Instance().GetKivoOAuthProviderType(), KIVOOAuthProviderType::Facebook);
  EXPECT_EQ(KIVOControlManager::Instance().LastErrorCode, 0) << "signing in by token clears the earlier error";
}

}  // namespace
}  // namespace talvora
