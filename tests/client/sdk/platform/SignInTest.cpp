/*
 * Runs the sign-in code of the game against a platform in the same process. A call goes from
 * KIVOControlManager or KIVOCore through KivoNativeBridge to LocalPlatform, and the answer returns
 * as text that names a handler and the number of a registered callback. Answers arrive in later
 * frames, so tests let some frames pass before they look at a result. A second start within a test
 * acts as a restart of the game, and shows what was stored.
 */
#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

class SignInTest : public TestGame {
 protected:
  // The bridge takes ownership of the platform, so the reference is taken before the move. Use the
  // reference from the latest start, since another start connects a new platform.
  LocalPlatform& start(LocalPlatformSettings settings = {.GameServerUrl = "http://game"}) {
    auto made = std::make_unique<LocalPlatform>(begin(), std::move(settings));
    LocalPlatform& platform = *made;
    KivoNativeBridge::Instance().Connect(std::move(made));
    return platform;
  }
  static KIVOControlManager& game() { return KIVOControlManager::Instance(); }

  // Returns the result of the login, or nullopt if no callback ran within some frames.
  std::optional<bool> signIn(KIVOOAuthProviderType provider) {
    // The callback writes to this local variable, so the answer must come within the five frames
    // below. Tests with a slower outcome call Login themselves.
    std::optional<bool> answer;
    game().Login(provider, [&](bool success) { answer = success; });
    EXPECT_FALSE(answer) << "the callback ran before Login returned";
    frames(5);
    return answer;
  }
};

TEST_F(SignInTest, AnIdentityKeepsItsMemberNumberAfterARestart) {
  start();
  ASSERT_TRUE(game().Init());
  game().LoadServiceProperties();
  // -1 is the number while nobody is signed in.
  EXPECT_EQ(game().GetMemberNo(), -1);
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const std::int64_t guest = game().GetMemberNo();
  // The ticket is checked together with the number, so a ticket of another member wouldn't pass.
  EXPECT_TRUE(CheckTicket("local platform", guest, game().GetTicket()));
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  EXPECT_NE(game().GetMemberNo(), guest);
  EXPECT_EQ(game().GetServerAddress(), "http://game");

  // The restart ends the login, but a guest sign-in must find the earlier guest again, even though
  // Google was the last provider used.
  start();
  EXPECT_FALSE(game().IsLoggedIn());
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  EXPECT_EQ(game().GetMemberNo(), guest);
}

TEST_F(SignInTest, TwoLoginsAtOnceReceiveTheirOwnAnswers) {
  LocalPlatform& platform = start();
  // The outcome applies to the next login only. The guest therefore waits six frames, and Google,
  // though it was started second, answers first.
  platform.SetNextOutcome(CoreFunction::Login, {.code = KIVO_RESULT_CODE_TIMEOUT, .message = "slow", .frames = 6});
  std::vector<std::string> answers;
  // The name is copied into each callback, because `name` is gone when the answer arrives.
  const auto note = [&](std::string name) {
    return [&answers, name](bool success) { answers.push_back(name + (success ? " yes" : " no")); };
  };
  game().Login(KIVOOAuthProviderType::Guest, note("guest"));
  game().Login(KIVOOAuthProviderType::Google, note("google"));
  frames(10);
  EXPECT_EQ(answers, (std::vector<std::string>{"google yes", "guest no"}));
  // The late failure of the guest must not undo the login that succeeded before it.
  EXPECT_TRUE(game().IsLoggedIn());
  EXPECT_EQ(KIVOCallbackHandler::Instance().Count(), 0u);
}

TEST_F(SignInTest, AFailedLoginReportsItsCodeAndChangesNoAccount) {
  LocalPlatform& platform = start();
  // The codes must reach the game unchanged, including the negative one. Each outcome is used up
  // by one login, so it is set again for each code.
  for (const std::int32_t code : {4098, 8193, 8206, 12289, 12291, 16385, 16389, 61441, -2130706430}) {
    platform.SetNextOutcome(CoreFunction::Login, {.code = code, .message = "ERROR_CODE_GOOGLE_PERMISSION"});
    EXPECT_EQ(signIn(KIVOOAuthProviderType::Google), false);
    EXPECT_EQ(game().LastErrorCode, code);
    EXPECT_EQ(game().LastErrorMessage, "ERROR_CODE_GOOGLE_PERMISSION");
    EXPECT_EQ(game().GetMemberNo(), -1);
    EXPECT_EQ(game().GetTicket(), "");
  }
  std::optional<bool> resumed;
  // Resume reports that the game is playable although every login before it failed.
  game().Resume([&](const KIVOResult&, bool isPlayable) { resumed = isPlayable; });
  frames(3);
  EXPECT_EQ(resumed, true);
  EXPECT_EQ(signIn(KIVOOAuthProviderType::Google), true);
}

TEST_F(SignInTest, ThePlatformCanBeStartedAgainAfterAFailure) {
  ExpectLoggedError("did not start");
  LocalPlatform& platform = start();
  platform.Starts = false;
  EXPECT_FALSE(game().Init());
  // A failed start isn't remembered as done, so it can be tried repeatedly.
  EXPECT_FALSE(game().Init());
  // Without a started platform, Login still answers through its callback, with the code for a
  // missing initialization.
  EXPECT_EQ(signIn(KIVOOAuthProviderType::Guest), false);
  EXPECT_EQ(game().LastErrorCode, KIVO_RESULT_CODE_NOT_INITIALIZED);
  platform.Starts = true;
  // No Init is called here, so the login has to start the platform itself.
  EXPECT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
}

TEST_F(SignInTest, InvalidAnswersFailAndUnknownOnesAreIgnored) {
  for (const char* error : {"Invalid answer", "platform answer"}) ExpectLoggedError(error);
  LocalPlatform& platform = start();
  ASSERT_TRUE(game().Init());
  std::string log;
  const int listener = Log::addListener([&](LogLevel, std::string_view line) { log += line; });
  int answers = 0;
  // Registers a callback that expects a failure, and returns its number for use in a message. It
  // throws in order to show that an exception from a callback doesn't escape from Receive or keep
  // later answers from arriving.
  const auto wait = [&] {
    return KIVOCallbackHandler::Instance().RegisterCallback("ResultDelegate",
                                                            KIVOCore::ResultDelegate([&](const KIVOResult& result) {
                                                              EXPECT_FALSE(result.IsSuccess());
                                                              ++answers;
                                                              throw std::runtime_error("callback");
                                                            }));
  };
  for (const char* rest :
       {"", "true$", "true$1$77$99$SECRET$", "true$1$77$6$SECRET$x$", "true$1$77$6$SECRET$9$KIVO$0$"}) {
    // The messages go wrong at later and later places: right after the number, after the first
    // flag, at a ticket length of 99 for a short ticket, at a length that isn't a number, and at a
    // length of 9 with seven characters left. Each one must still answer its callback, with a
    // failure.
    platform.Receive("onLogin", std::to_string(wait()) + "$" + rest);
  }
  EXPECT_EQ(answers, 5);
  // The next three messages have no valid number, an unknown handler or a handler of another kind.
  // None of them may use up this callback, so one remains registered.
  const int waiting = wait();
  platform.Receive("onLogin", "x$");
  platform.Receive("object.destroy", std::to_string(waiting) + "$");
  platform.Receive("onTransferKey", std::to_string(waiting) + "$6$SECRET$0$$0$0$0$$");  // an answer of another kind
  EXPECT_EQ(answers, 5);
  EXPECT_EQ(KIVOCallbackHandler::Instance().Count(), 1u);
  EXPECT_FALSE(game().IsLoggedIn());
  Log::removeListener(listener);
  // The ticket text appears in several broken messages, and must not be copied to the log with
  // them.
  EXPECT_EQ(log.find("SECRET"), std::string::npos) << log;
}

TEST_F(SignInTest, ACallOfAMissingFunctionFails) {
  for (const char* error : {"platform call", "platform query"}) ExpectLoggedError(error);
  start();
  ASSERT_TRUE(game().Init());
  using kivo::Answer, kivo::BareAnswer, kivo::Function, kivo::Query;
  std::string heard;
  // Writes each call in brackets, so calls without values would be seen too.
  const auto hear = [&](const auto&... values) { heard += "[" + NativePluginUtil::MakeMessage(values...) + "]"; };
  constexpr PlatformEntry missing{PlatformModule::Core, 99};
  Function<Answer<std::string>()>{missing, {"onNothing", "A"}}(
      [&](const KIVOResult& result, const std::string& text) { hear(result.IsSuccess(), text); });
  Function<BareAnswer<bool>()>{missing, {"onNothing", "B"}}(hear);
  Function<BareAnswer<>()>{missing, kivo::onCompletedBare}(hear);
  Function<void()>{missing}();
  // Even a call that can't work doesn't run its callback before it returns. The failure arrives in
  // the next frame.
  EXPECT_EQ(heard, "");
  frames(1);
  // The first callback hears false and an empty text, written as "0$$". The second has no result
  // to look at, so it gets the default value of its type, which is false.
  EXPECT_EQ(heard, "[false$0$$][false$]") << "the last callback is only called on success";
  EXPECT_EQ(KIVOCallbackHandler::Instance().Count(), 0u);
  // A query has no callback, so its failure shows as the default value 0.
  EXPECT_EQ(Query<std::int32_t()>{missing}(), 0);
}

TEST_F(SignInTest, AnInvalidCountOrTimeIsAFailure) {
  ExpectLoggedError("Invalid answer");
  LocalPlatform& platform = start();
  KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
  int failures = 0;
  const auto count = [&](const KIVOResult& result, const auto&) { failures += !result.IsSuccess(); };
  // Registers a callback of the kind that belongs to the function, and answers it at once with the
  // given text.
  const auto answer = [&](const auto& row, const char* rest) {
    platform.Receive(std::string(row.AnsweredBy.Handler), std::to_string(row.AnsweredBy.Register(count)) + "$" + rest);
  };
  // The count promises 2147483647 items, but what follows can't be read as any.
  answer(KIVOPayment::RequestItemDelivery, "7$2147483647$no end");
  // Both times come after a result with code 0, so the failure is due to the time alone. Here the
  // length is 99 for four digits, and below it is right, but the month is 13 and the day 99.
  answer(CoreFunction::RequestServerUTC, "0$$0$0$0$$99$2024$");
  answer(CoreFunction::RequestServerUTC, "0$$0$0$0$$14$20241399000000$");
  EXPECT_EQ(failures, 3);
  EXPECT_EQ(callbacks.Count(), 0u);
}

TEST_F(SignInTest, AnEventKeepsItsCallbackAndACompletionRemovesIt) {
  LocalPlatform& platform = start();
  int calls = 0;
  const int handle = kivo::OnEventCallBare.Register([&] { ++calls; });
  // All messages carry the same number. Two events and the completion make three calls, and the
  // completion removes the callback, so the last event finds nobody.
  for (const char* handler : {"OnEventCall", "OnEventCall", "onCompleted", "OnEventCall"}) {
    platform.Receive(handler, std::to_string(handle) + "$");
  }
  EXPECT_EQ(calls, 3);
}

TEST_F(SignInTest, TheProviderIsStoredByNameAndReadTolerantly) {
  start();
  EXPECT_FALSE(game().HasKivoAuthProviderType());
  game().SetKIVOAuthProviderType(KIVOOAuthProviderType::Vendro);
  start();
  EXPECT_TRUE(game().HasKivoAuthProviderType());
  EXPECT_EQ(game().GetKivoOAuthProviderType(), KIVOOAuthProviderType::Vendro);
  // Names are compared with their case, so "vendro" counts as no provider.
  app().preferences().setText("KIVOOAuthProviderType", "vendro");
  EXPECT_FALSE(game().HasKivoAuthProviderType());

  // The account is deleted even if its stored provider is invalid.
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const std::int64_t before = game().GetMemberNo();
  game().WithdrawAccount();
  frames(5);
  EXPECT_FALSE(game().IsLoggedIn());
  EXPECT_FALSE(app().preferences().has("KIVOOAuthProviderType"));
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  // The withdrawn account is gone for good, so the same provider now leads to a new number.
  EXPECT_NE(game().GetMemberNo(), before);
}

TEST_F(SignInTest, AnAccountIsLinkedToAProviderUnlessAnotherMemberHasIt) {
  start();
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  const std::int64_t owner = game().GetMemberNo();
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const std::int64_t guest = game().GetMemberNo();
  const auto map = [&](bool overwrite) {
    // Both values stay -1 if no callback runs, which none of the expected answers contain.
    std::pair<std::int32_t, std::int64_t> answer{-1, -1};
    game().RequestMappingToAccount(KIVOMappingType::Google, overwrite,
                                   [&](const std::optional<KIVOResult>& result, std::int64_t other) {
                                     answer = {result.value().GetCode(), other};
                                   });
    frames(5);
    return answer;
  };
  // The refusal names the member who has the Google account, so the game can show whom an
  // overwrite would affect.
  EXPECT_EQ(map(false), std::pair(std::int32_t{KIVO_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO}, owner));
  // With overwriting, the link succeeds and the answer still names the previous owner. Signing in
  // with Google then leads to the guest's number instead.
  EXPECT_EQ(map(true), std::pair(0, owner));
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  EXPECT_EQ(game().GetMemberNo(), guest);
}

TEST_F(SignInTest, OnlyUnusedProvidersAreLinkedWithoutOverwriting) {
  start();
  KIVOCore& core = KIVOCore::Instance();
  std::vector<bool> answers;
  const auto note = [&](const KIVOResult& result) { answers.push_back(result.IsSuccess()); };
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const std::int64_t guest = game().GetMemberNo();
  // This call names no provider and is refused, while Vendro, which nobody has used here, is
  // linked. Linking changes the login type but keeps the member number.
  core.RequestMappingToAccount(note);
  core.RequestMappingToAccount(KIVOMappingType::Vendro, note);
  frames(3);
  EXPECT_EQ(answers, (std::vector{false, true}));
  EXPECT_EQ(core.account.loginType, KIVOLoginType::Vendro);
  EXPECT_EQ(game().GetMemberNo(), guest);
}

TEST_F(SignInTest, LinkingSignsInToFacebookAndLogoutSignsOutOfIt) {
  LocalPlatform& platform = start();
  auto made = std::make_unique<LocalFacebook>(platform);
  LocalFacebook& facebook = *made;
  game().ConnectFacebook(std::move(made));
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const auto map = [&] {
    // Tells four cases apart: the callback never ran, it ran without a result, or its result was a
    // success or a refusal.
    std::string answer = "nothing";
    game().RequestMappingToAccount(KIVOMappingType::Facebook, false, [&](const auto& result, std::int64_t) {
      answer = !result ? "no result" : result->IsSuccess() ? "tied" : "refused";
    });
    frames(14);
    return answer;
  };
  facebook.PlayerCancels = true;
  // When the player cancels at Facebook, there is no answer of the platform to report, so the
  // callback gets an empty result.
  EXPECT_EQ(map(), "no result");
  facebook.PlayerCancels = false;
  EXPECT_EQ(map(), "tied");
  EXPECT_EQ(KIVOCore::Instance().account.loginType, KIVOLoginType::Facebook);

  // Just the first logout fails. It must leave both the login and the Facebook token in place, and
  // the second must clear both.
  platform.SetNextOutcome(CoreFunction::Logout, {.code = 1});
  for (const bool succeeds : {false, true}) {
    game().Logout(KIVOOAuthProviderType::Facebook);
    frames(3);
    EXPECT_EQ(game().IsLoggedIn(), !succeeds);
    EXPECT_EQ(facebook.GetAccessToken().empty(), succeeds);
  }
}

TEST_F(SignInTest, LoadingTheProfileLoadsThePlayersOwnPicture) {
  // These URLs fail without a network, which is enough to see whether they are loaded.
  for (const auto& [url, isLoaded] : {std::pair("none://mia.png", true), std::pair("none://kivo/default.png", false)}) {
    LocalPlatform& platform = start({.ProfileImageUrl = url});
    std::vector<bool> answers;
    std::int64_t pictureOf = 0;
    const Connection heard = WebTextureCache::Instance().OnUpdateMemberNoTexture2D.connect(
        [&](std::int64_t member, TexturePtr) { pictureOf = member; });
    // Nobody is signed in yet, so this answers false. The same call after the login answers true.
    game().LoadMyProfile([&](bool success) { answers.push_back(success); });
    ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
    game().LoadMyProfile([&](bool success) { answers.push_back(success); });
    frames(20);
    // Loading a picture takes an unknown number of frames, so the test waits for it. For the
    // default picture nothing should come, and the number must still be 0 after the frames above.
    if (isLoaded) waitFor([&] { return pictureOf != 0; });
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_EQ(pictureOf, isLoaded ? game().GetMemberNo() : 0);
    EXPECT_EQ(platform.CountUndeletedObjects(), 1u) << "only the game's own profile remains";
  }
}

TEST_F(SignInTest, AccountsMoveToAnotherDeviceOnlyWithTheirKey) {
  start();
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  const std::int64_t memberNo = game().GetMemberNo();
  std::string key;
  KIVOCore::Instance().LoadTransferKey([&](const KIVOResult&, std::string answer) { key = answer; });
  frames(3);
  const auto transfer = [&](const std::string& given) {
    std::optional<bool> answer;
    KIVOCore::Instance().TransferAccount(given, [&](const KIVOResult& result) { answer = result.IsSuccess(); });
    frames(3);
    return answer;
  };
  // A text made of the member number and the ticket isn't the key, so the account doesn't move.
  EXPECT_EQ(transfer(std::to_string(memberNo) + "-" + game().GetTicket()), false);
  EXPECT_EQ(transfer(key), true);
  // After the transfer, a guest sign-in on this device leads to the account that was made with
  // Google.
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  EXPECT_EQ(game().GetMemberNo(), memberNo);
}

TEST_F(SignInTest, ThePlatformReturnsItsTimeAndNewGuestNumbers) {
  // The platform takes its time from this clock, so the answer can be compared exactly.
  clock->time = WallClock::Time(std::chrono::seconds(1'700'000'000));
  start();
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  std::int64_t time = 0, before = game().GetMemberNo();
  KIVOCore::Instance().RequestServerUTC(
      [&](const KIVOResult&, DateTime now) { time = now.time_since_epoch() / std::chrono::seconds(1); });
  // An empty callback is allowed. The change shows in the member number, and the ticket checked
  // below must belong to the new number.
  KIVOCore::Instance().ChangeGuestMemberNo({});
  frames(3);
  EXPECT_EQ(time, 1'700'000'000);
  EXPECT_NE(game().GetMemberNo(), before);
  EXPECT_TRUE(CheckTicket("local platform", game().GetMemberNo(), game().GetTicket()));
}

TEST_F(SignInTest, PermissionsAndTermsReportARefusal) {
  LocalPlatform& platform = start();
  // The permissions take four frames, so the terms, though requested later, are answered first.
  platform.SetNextOutcome(KIVOUtil::RequestPermissions, {.code = 1, .message = "refused", .frames = 4});
  platform.SetNextOutcome(KIVOUtil::ShowTermsView, {.code = 1});
  std::vector<std::string> answers;
  game().RequestPermissions({"phone"}, [&](const KIVOResult& result) { answers.push_back(result.GetMessage()); });
  game().ShowTermsView(true, [&](bool agreed) { answers.push_back(agreed ? "agreed" : "not agreed"); });
  frames(8);
  EXPECT_EQ(answers, (std::vector<std::string>{"not agreed", "refused"}));
}

// Writes down all calls of the bridge.
class Recorder : public LocalPlatform {
 public:
  using LocalPlatform::LocalPlatform;
  // Notes the call before passing it on, so the game still gets the normal answers of the local
  // platform.
  void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) override {
    const char* name = module == PlatformModule::Configuration ? "configuration " : "core ";
    calls.push_back(name + std::to_string(function) + " " + message);
    LocalPlatform::Call(module, function, handle, message);
  }
  std::vector<std::string> calls;
};

TEST_F(SignInTest, ThePlatformReceivesTheGamesSettingsAndPauses) {
  auto made = std::make_unique<Recorder>(begin(), LocalPlatformSettings());
  // The recorder itself stays where it is when its pointer moves to the bridge, so this reference
  // remains valid.
  auto& calls = made->calls;
  KivoNativeBridge::Instance().Connect(std::move(made));
  ASSERT_TRUE(game().Init());
  // The second Init sends nothing, so each setting is expected once below.
  ASSERT_TRUE(game().Init());
  EXPECT_EQ(std::exchange(calls, {}),
            (std::vector<std::string>{"configuration 1 3$LOW$", "configuration 0 11$REAL-QUENDA$",
                                      "configuration 2 2$KG$", "configuration 10 21$KIVO_PAYMENT_STORE_ID$2$GG$"}));
  app().pause();
  app().resume();
  EXPECT_EQ(std::exchange(calls, {}), std::vector<std::string>{"core 17 "});
  EXPECT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  app().pause();
  app().resume();
  // Signed out, a pause and a resume sent just "core 17". After the login, "core 3" comes before
  // it.
  EXPECT_EQ(calls, (std::vector<std::string>{"core 1 14$", "core 3 ", "core 17 "}));
}

}  // namespace
}  // namespace talvora
