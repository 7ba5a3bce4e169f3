// The game and the local platform share their constants, so they would agree on a wrong key. This test therefore spells
// out all messages.
#include "client/sdk/platform/KIVOCallbackManager.hpp"
#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "client/sdk/platform/core/KIVOSupportPlatform.hpp"
#include "client/sdk/platform/games/KIVOAchievement.hpp"
#include "client/sdk/platform/games/KIVOGame.hpp"
#include "client/sdk/platform/games/KIVORanking.hpp"
#include "client/sdk/platform/members/KIVOFacebook.hpp"
#include "client/sdk/platform/members/KIVOGameMail.hpp"
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "client/sdk/platform/members/KIVOOstrel.hpp"
#include "client/sdk/platform/members/KIVOSocial.hpp"
#include "client/sdk/platform/members/KIVOTwitter.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Writes down all calls, and answers every query with 1.
struct RecordingBridge : PlatformBridge {
  // Uses the value of the module as an index, so the values must match the order of the names.
  static std::string_view NameOf(PlatformModule module) { return EnumNames<PlatformModule>[std::size_t(module)]; }
  void Call(PlatformModule module, std::int32_t key, int handle, const std::string& message) override {
    Handle = handle;
    Crossed += formatText("{0} {1} {2};", NameOf(module), key, message);
  }
  // Payment queries and function 0 of Ui get "true", for callers that read a flag. The "1" for the
  // others can be read as a number or as the index of an object, which then appears in the
  // following calls.
  std::string Get(PlatformModule module, std::int32_t key, const std::string& message) override {
    Crossed += formatText("get {0} {1} {2};", NameOf(module), key, message);
    return module == PlatformModule::Payment || (module == PlatformModule::Ui && key == 0) ? "true" : "1";
  }
  std::string Invoke(std::string_view className, std::string_view method, const std::string& message) override {
    Crossed +=
        formatText("{0}.{1} {2};", className.substr(std::string_view("com.drevik.kivo.").size()), method, message);
    // The handle is the last field. Starting at size - 2 skips the final dollar sign, so
    // "2$4$5$true$-1$" gives -1. If the handle is the only field, rfind finds nothing, and adding
    // 1 to npos gives 0, the start of the message.
    Handle = std::stoi(message.substr(message.rfind('$', message.size() - 2) + 1));
    return "";
  }
  void ReleaseObject(std::int32_t index) override { Released += std::to_string(index) + " "; }
  void CallWaitingCallbacks() override {}

  std::string Crossed, Released;
  int Handle = -1;  // of the latest call
};

class BridgeTest : public TestGame {
 protected:
  void SetUp() override {
    begin();
    auto made = std::make_unique<RecordingBridge>();
    // The bridge owns the recorder from here on, and this pointer only looks at it.
    bridge = made.get();
    KivoNativeBridge::Instance().Connect(std::move(made));
    // The tests compare log lines of the plugin too, so it must write even its debug lines.
    KIVOEnginePlugin::Instance().LogLevel = LogLevelType::Debug;
  }

  // Answers the latest call, and returns what the callback and the log received.
  std::string Answer(const std::string& handler, const std::string& rest) {
    // Debug lines are shown just while the answer is handled, so the listener hears them without
    // changing the level for the rest of the test.
    const bool wasDebugShown = Log::isEnabled(LogLevel::Debug);
    Log::setLevel(LogLevel::Debug);
    // Drops the prefix up to the first bracket that closes, so texts don't depend on it. A line
    // without one is kept whole, since npos + 1 is 0.
    const int listener = Log::addListener(
        [&](LogLevel, std::string_view line) { heard += std::string(line.substr(line.find(']') + 1)) + "|"; });
    KIVOCallbackManager::Receive(handler, std::to_string(bridge->Handle) + "$" + rest);
    Log::removeListener(listener);
    if (!wasDebugShown) Log::setLevel(LogLevel::Info);
    return std::exchange(heard, {});
  }
  auto Hear() {
    // Accepts any values, so one handler fits callbacks of every signature. It writes to the same
    // string as the log, so the result also shows which came first.
    return [this](const auto&... values) { ((heard += Shown(values) + " "), ...); };
  }
  template <class T>
  static std::string Shown(const T& value) {
    // A result is shown by its code, an object by its index, and a list of objects as "[#7#3]".
    // Other values are shown as they would be written in a message.
    if constexpr (std::is_same_v<T, KIVOResult>) {
      return "code " + std::to_string(value.GetCode());
    } else if constexpr (std::is_base_of_v<PlatformObject, T>) {
      return "#" + std::to_string(value.Index().Value);
    } else if constexpr (requires { value.front().Index(); }) {
      std::string all = "[";
      for (const auto& record : value) all += Shown(record);
      return all + "]";
    } else {
      return NativePluginUtil::MakeMessage(value);
    }
  }

  // Both are results as the platform writes them, to be put after the values of an answer. Each
  // starts with a text, here empty or 14 characters long, and then has the code.
  static inline const std::string Success = "0$$0$0$0$$", Cancelled = "14$PAYMENTSERVICE$524296$0$0$$";
  RecordingBridge* bridge = nullptr;
  std::string heard;
};

TEST_F(BridgeTest, CallsSendTheirKeysAndValuesInOrder) {
  using Period = KIVORankingPeriod;
  // Each row has a call and the exact text that must cross the bridge. An empty text means that
  // the call is turned away before it gets there. Calls by class name end with their handle, which
  // is -1 here because their callbacks are empty. Times cross as 14 digits, so 1456823100 becomes
  // 20160301090500, and pairs of ranking and period are sent as two separate lists.
  const std::pair<void (*)(), const char*> cases[]{
      {[] { KIVOCore::Instance().LoginByName("NAVER", {}); }, "Core 1 6$;"},
      {[] { KIVOCore::Instance().LoginByName("line", {}); }, "Core 1 14$;"},
      {[] { KIVOCore::Instance().Login(KIVOOAuthProviderType::_91, {}); }, ""},
      {[] { KIVOPayment::PurchaseAsGift("a", 7, {}); }, "Payment 1 1$a$7$;"},
      {[] { KIVOPayment::LoadGoogleIabProductInfos({"a"}, {}); }, "Payment 4 1$1$a$;"},
      {[] { KIVOPayment::SetGambling(true); }, "Payment 9 true$;"},
      {[] { KIVOPayment::FinishItemDelivery(12, {5, 6}); }, "get Payment 3 12$2$5$6$;"},
      {[] { KIVOProfile::RequestProfileImageUrls({4, 5}, true, {}); },
       "engine.KivoProfile.kivoLoadProfileImageUrls 2$4$5$true$-1$;"},
      {[] { KIVOMyProfile::ReportBirthDate({3}, 1999, 12, 31, {}); },
       "engine.KivoMyProfile.reportBirthDate 3$1999$12$31$-1$;"},
      {[] { KIVOMessage::SetAdPushAgreement(true, false, true, {}); }, "Util 27 true$false$true$;"},
      {[] { KIVOMessage::SendPushNotification(1, "hi", {}, {}); }, "Util 8 1$2$hi$0$;"},
      {[] { KIVOMessage::SendPushNotification(0, "hi", {}, {}); }, ""},
      {[] { KIVOMessage::SendTextMessage(9, "a", {}); }, "Message 3 9$1$a$;"},
      {[] {
         KIVOGameMail::LoadGameMails(4, KIVOGameMailBoxType::Incoming, DateTime(std::chrono::seconds(1'456'823'100)), 2,
                                     10, true, {});
       },
       "Mail 0 4$1$14$20160301090500$2$10$true$;"},
      {[] { KIVOSocial::LoadFriends(KIVOSocial::GlobalIdp::Facebook, 0, 50, {}); }, "Social 2 0$0$50$;"},
      {[] { KIVOSocial::SendRecommendingEmail("a", "b", {}); }, "OlderSocial 14 1$a$1$b$;"},
      {[] { KIVOOstrel::QueryProposedMatesCount(KIVOOstrel::ProposedType::ToMe, {}); }, "Ostrel 6 1$;"},
      {[] { KIVOOstrel::RequestSetSocialPoint(KIVOOstrel::SocialPointType::Update, 42, 300, {}); },
       "Ostrel 13 1$42$300$;"},
      {[] { KIVOFacebook::SendAppRequest({"a", "b"}, "unsent", {}); }, "Facebook 11 2$1$a$1$b$;"},
      {[] { KIVOFacebook::GetOAuthInfo().GetAccessToken(); }, "get Facebook 3 ;get Facebook 8 1$;"},
      {[] { KIVOTwitter::FeedImageByUI(true, "m", "p", {}); }, "Twitter 8 true$1$m$1$p$;"},
      {[] { KIVOTwitter::FeedScreenShot(true, "nothing is drawn", {}); }, ""},
      {[] { KIVORanking::LoadRankings({}); }, "Ranking 0 ;"},
      {[] { KIVORanking::QueryScores(5, {{1, Period::Daily}, {2, Period::Total}}, {}); }, "Ranking 2 5$2$1$2$2$0$3$;"},
      {[] { KIVORanking::ReportRankingScore(2.5, 1, "", {}); }, "Ranking 3 2.5$1$0$$;"},
      {[] { KIVORanking::QueryPreviousScoresAroundMemberNo(ObjectIndex{3}, 5, Period::Weekly, 2, 4, {}); },
       "Ranking 7 3$5$1$2$4$;"},
      {[] { KIVOScore(ObjectIndex{3}).GetMemberNo(); }, "get RankingScore 3 3$;"},
      {[] { KIVOGame::LoadGamesByNumber({101, 205}, {}); }, "deprecated.KivoGame.kivoLoadGames2 2$101$205$-1$;"},
      {[] { KIVOUiLauncher::LaunchWebPage("u", "t"); },
       "get Ui 6 7$webview$;Ui 1 1$6$_title$1$t$;Ui 1 1$6$weburl$1$u$;get Ui 0 1$;"},
      {[] { KIVOUiLauncher::Launch({}); }, ""},
      {[] { KIVOUtil::GetQuendaUserAuthValidUrl(KIVOUtil::KIVOQuendaAuthType::Payment); }, "get Util 7 2$TP$;"},
      {[] { KIVOBip::ReportGameLogData("login", {{"level", "3"}}); }, "Util 10 5$login$1$5$level$1$3$;"},
      {[] { KIVOBip::ReportLog("DEBUG", ""); }, ""},
      {[] { KIVOSupportPlatform::Oppo::SendRoleInfo("s", "r", "g"); }, "SupportPlatform 22 1$s$1$r$1$g$;"},
  };
  for (const auto& [call, crossed] : cases) {
    call();
    // Emptying the text here keeps the calls of one row out of the next.
    EXPECT_EQ(std::exchange(bridge->Crossed, {}), crossed);
  }
}

TEST_F(BridgeTest, IrregularAnswersReachTheirCallbacksAndFreeTheirHandles) {
  KIVOPayment::Purchase("a", Hear());
  // The call must go on waiting after this, because the next answer still reaches it.
  EXPECT_EQ(Answer("onNicknameReport", Success), "") << "a different kind of answer with the same signature";
  // The log shows the code in hexadecimal, and 524296 is 80008. The log line comes before the
  // callback's own text.
  EXPECT_EQ(Answer("onPurchase", Cancelled), "Failed to purchase. Err code : 80008|code 524296 ");
  EXPECT_EQ(Answer("onPurchase", Success), "") << "the call was already answered";

  KIVOPayment::LoadGoogleIabProductInfos({"a"}, Hear());
  EXPECT_EQ(Answer("onGoogleProductInfosLoad", "0$"), "Google product count : 0|0$ ");
  KIVOGameMail::LoadGameMails(0, {}, {}, 1, 2, false, Hear());
  // The answer holds two objects, 7 and 3, and then the number 9, followed by the result.
  EXPECT_EQ(Answer("onGameMailsLoad", "2$7$3$9$" + Success),
            "Load game mails success|Loaded game mail count : 2|code 0 [#7#3] 9$ ");
  KIVORanking::LoadRankings(Hear());
  EXPECT_EQ(Answer("onRankingsLoad", "0$4$2$" + Success),
            "Load rankings success|Ranking count : 0, Rep factor : 4, Rep period : 2|code 0 [] 4$ 2$ ");
  KIVORanking::QueryScoresByScopeInMembers({}, {}, {}, 1, 1, Hear());
  // Even a failure delivers its objects, here 5 and the list with 6, so they have to be released
  // as well. The negative code is logged as an unsigned 32-bit number: -2130706430 is 81000002 in
  // hexadecimal.
  EXPECT_EQ(Answer("onRankingScoresOfUsersLoad", "5$1$6$0$$-2130706430$0$0$$"),
            "Failed to query scores. Err code : 81000002|code -2130706430 #5 [#6] ");
  KIVOAchievement::LoadAchievements(1, 2, Hear());
  // A count of -1 stands for no list and is delivered as an empty one. The four numbers after it
  // must still land in their places.
  EXPECT_EQ(Answer("onAchievementsLoad", "-1$80$3$10$1$" + Success),
            "Load achievements success|Total score : 80, Total count : 3, Total achieved score : 10, Total achieved "
            "count : 1|code 0 [] 80$ 3$ 10$ 1$ ");
  KIVOTwitter::RequestFriendInfos({}, Hear());
  // Two lists follow each other: the numbers 8 and 9, and then one text, "n".
  EXPECT_EQ(Answer("onTwitterFriendInfosLoad", "2$8$9$1$1$n$0$" + Success), "code 0 2$8$9$ 1$1$n$ 0$ ");
  KIVOOstrel::ProposeMates({}, Hear());
  EXPECT_EQ(Answer("onMatesPropose", "1$42$43$5$" + Success), "Propose mates success|code 0 1$42$43$5$ ");
  KIVOUtil::AlertViewWithAgeRequirement(Hear());
  EXPECT_EQ(Answer("onAgeRequirementCheck", "2$"), "Result : KIVO_ADULT|2$ ");
  ExpectLoggedError("not a number");
  KIVOUtil::DodaWebView(Hear());
  // The callback runs despite the unreadable number, and gets -1. Only the end is compared,
  // because the logged error comes first.
  EXPECT_TRUE(Answer("onDodaWebviewCheck", "x$").ends_with("|-1$ ")) << "an invalid answer doesn't count as consent";
  EXPECT_EQ(KIVOCallbackHandler::Instance().Count(), 0u);
  // These indexes came with the answers above, and must be given back once their callbacks have
  // returned.
  for (const char* index : {"3 ", "5 ", "6 ", "7 "})
    EXPECT_NE(bridge->Released.find(index), std::string::npos) << index;

  KIVOUtil::GetMyPhoneNumber(Hear());
  // This callback stays registered after an answer, so both answers reach it. That's why it comes
  // after the count of remaining callbacks.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(Answer("onGetMyPhoneNumber", "1$5$" + Success), "code 0 1$5$ ");
}

TEST_F(BridgeTest, AnUnexpectedAnswerEndsNoSession) {
  KIVOCore& core = KIVOCore::Instance();
  // Nobody waits for this answer, as its handle is -1, but it still signs in member 77.
  KIVOCallbackManager::Receive("onLogin", "-1$true$1$77$1$t$" + Success);
  for (const char* handler : {"onLogout", "onAccountReset", "onAccountWithdraw"})
    KIVOCallbackManager::Receive(handler, "9$" + Success);
  // Handle 9 belongs to no call, so neither these endings nor a link to member 88 may change the
  // account.
  KIVOCallbackManager::Receive("onAccountMapping", "9$3$88$1$u$" + Success);
  EXPECT_TRUE(core.IsLoggedIn);
  EXPECT_EQ(core.account.memberNo, 77);
  core.Logout({});
  // Now the game has asked for a logout, so the same kind of answer ends the session.
  Answer("onLogout", Success);
  EXPECT_EQ(core.account.memberNo, -1);
}

TEST_F(BridgeTest, EveryListenerReceivesAnEventWhateverOthersDo) {
  ExpectLoggedError("the first fails");
  ExpectLoggedError("invalid Base64");
  KIVOEventListener& events = KIVOEventListener::Instance();
  // This listener is added first and throws, yet the next one must still get the packet.
  events.PacketReceive.Add([](auto&&...) { throw std::runtime_error("the first fails"); });
  events.PacketReceive.Add([&](std::int32_t game, std::int32_t type, std::int64_t sender, const auto& data) {
    Hear()(game, type, sender, data);
  });
  // "AP8=" is Base64 for the bytes 0 and 255, which are shown as a list with the count 2.
  KIVOCallbackManager::Receive("onPacketReceive", "1$2$3$4$AP8=$");
  // The data can't be decoded, so no listener hears of this packet, and `heard` holds just the one
  // before.
  KIVOCallbackManager::Receive("onPacketReceive", "1$2$3$3$A?!$");
  EXPECT_EQ(heard, "1$ 2$ 3$ 2$0$255$ ");
  KIVOCallbackManager::Receive("onMessageReceive", "8$");
  // Nobody listens for messages here, but the object that came with the event must be released
  // anyway.
  EXPECT_EQ(bridge->Released, "8 ");
  EXPECT_EQ(KIVOLog::MakeLogString("hi", {"Shop", "Buy"}), "[KIVOEngineSDK][Shop::Buy] hi");
}

TEST_F(BridgeTest, OnlyPricesInWonAreChangedToIncludeTax) {
  InAppItems& items = InAppItems::Instance();
  items.OnUnreadablePrice.Add([&](const std::string& line) { heard += line; });
  struct Case {
    const char *price, *currency, *iso, *micro, *shown;
    float number;
  };
  // Won prices are shown with a tenth added and the fraction dropped, so 1,099 gives 1208.9 and
  // then 1,208. The number comes from the micro price if there is one, divided by a million and
  // without the tax, so 1000000000 gives 1000. Without a micro price it comes from the shown price
  // and includes the tax, hence 1208. Text that can't be read gives 0.
  for (const auto& [price, currency, iso, micro, shown, number] :
       {Case{"$0.99", "USD", "USD", "990000", "USD $0.99", 0.99f},
        Case{"₩1,000", "KRW", "KRW", "1000000000", "KRW ￦1,100", 1000}, Case{"₩1,099", "KRW", "", "", "￦1,208", 1208},
        Case{"$2", "USD", "", "many", "$2", 0}, Case{"free", "KRW", "", "", "free", 0}}) {
    items.Clear();
    items.AddItem("id", price, currency, iso, micro);
    // An item with the same id is added again, and the first one must stay. This works for each
    // row because the items are cleared before it.
    items.AddItem("id", "$7", "USD", "USD", "7000000");
    EXPECT_EQ(items.GetDisplayPrice("id"), shown);
    EXPECT_FLOAT_EQ(items.GetPriceFloat("id"), number);
  }
  // The report about "free" comes first, so none of the earlier rows was reported as unreadable.
  EXPECT_TRUE(heard.starts_with("onProductInfos - Price : free, CurrencyCode : KRW")) << heard;
  EXPECT_EQ(items.GetDisplayPrice("other"), "0");
}

}  // namespace
}  // namespace talvora
