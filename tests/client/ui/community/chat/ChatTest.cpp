/*
 * Tests the chat from the checking and filtering of single lines to connections, channels, bans
 * and reports. The fixture enters the game, opens the chat and waits until the general channel is
 * joined; a channel name that isn't empty means that the tab is joined. Tests then feed messages
 * straight into ChatSession, type into the screen or let the servers refuse requests, and read the
 * session's lines and channels.
 */
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildMembership.hpp"
#include "client/ui/community/chat/ChatSession.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "peers/host/Peers.hpp"
#include "peers/server/GameServer.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using enum ChatTab;
using Sending = ChatSession::Sending;

// The raw JSON in ForgedLinesAreIgnored contains Pip's ID as a literal, so both have to change
// together.
constexpr std::int64_t Pip = 1008, Clem = 1009;

TEST(ChatLineTest, LengthIsCountedInUtf16) {
  // 139 letters and one Hangul syllable are 140 UTF-16 units. The pig needs a surrogate pair,
  // which makes 141 and is too long. UTF-8 would already count 142 bytes for the first text.
  const std::string plain(139, 'a');
  EXPECT_TRUE(ChatLine::IsShortEnough(plain + "가"));
  EXPECT_FALSE(ChatLine::IsShortEnough(plain + "🐷"));
}

class ChatTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 10\ntutorial over\nneighbours quiet\nguild Acorns\n");
    Enter();
    Servers().Chat().SetSimulatedReplies({});
    Tap("ButtonChat");
    UntilJoined(GENERAL);
  }
  static ChatSession& Chat() { return ChatSession::Instance(); }
  static const ChatLine& Last(ChatTab tab = GENERAL) { return *Chat().LinesOf(tab).back(); }
  void UntilJoined(ChatTab tab) {
    Until([tab] { return !Chat().Channel(tab).empty(); });
  }
  // Makes the game server return the address of a different chat server.
  void MoveChatTo(std::uint16_t port, std::function<std::string(std::int64_t)> tokenOf) {
    Servers().Game().Handle<ChatServerInfoRequest>(
        [=](Session& session, const ChatServerInfoRequest&, ChatServerInfoResponse& answer) {
          answer.info = R"({"ServerAddress":"127.0.0.1","ServerPort":)" + std::to_string(port) + R"(,"Token":")" +
                        tokenOf(session.MemberId) + R"("})";
        });
  }
  void MoveChatTo(ChatServer& server) {
    // The handler keeps a reference to the server, so the server must outlive its use.
    MoveChatTo(server.Port(), [&server](std::int64_t member) { return server.IssueToken(member, "Elsewhere"); });
  }
  // Returns true if the chat lists the message.
  static bool Receive(std::int64_t sender, const std::string& json, const std::string& channel = "") {
    ChatMessage message;
    message.Channel = channel.empty() ? Chat().Channel(GENERAL) : channel;
    message.SenderID = sender;
    message.SenderName = "Pip";
    message.Message = json;
    // Compares the last line itself and not the number of lines, which stops growing at 100. The
    // general tab needs a line before the first call.
    const auto before = Chat().LinesOf(GENERAL).back();
    Chat().ReceiveChatMessage(message);
    return Chat().LinesOf(GENERAL).back() != before;
  }
  static std::string Line(ChatType type, std::int64_t userId, const std::string& channel = "1") {
    // The name in the JSON differs from the SenderName that Receive sets, which shows which of the
    // two the chat uses.
    return ChatLine{type, channel, "Admin", userId, "numbskull"}.ToJson();
  }
};

TEST_F(ChatTest, SpamRulesLimitRepeatedAndQuickLines) {
  const auto& settings = *PlayerRows().PlayerSettings();
  const auto trips = [&](std::vector<std::string> texts, std::int64_t secondsApart) {
    SpamRules rules;
    std::vector<int> counts;
    for (std::int64_t now = 1000; const std::string& text : texts)
      counts.push_back(rules.Count(text, now += secondsApart, settings));
    return counts;
  };
  // The third equal line in a row counts as spam, and then the counting starts again. The b
  // interrupts the first two, so the sixth line is the third a in a row, and the seventh begins a
  // new row.
  EXPECT_EQ(trips({"a", "a", "b", "a", "a", "a", "a"}, 10), (std::vector{0, 0, 0, 0, 0, 1, 0}));
  EXPECT_EQ(trips({"a", "b", "c", "d", "e", "f"}, 0), (std::vector{0, 0, 0, 0, 0, 1}));
  std::vector<std::string> many;
  for (int line = 0; line < 21; ++line) many.push_back(std::to_string(line));
  // At the same second the sixth line was too many; at two seconds apart it passes, but the 21st
  // doesn't. These numbers depend on the settings in the master data.
  const std::vector<int> slow = trips(many, 2);
  EXPECT_EQ(std::ranges::find(slow, 1) - slow.begin(), 20);
}

TEST_F(ChatTest, ForgedLinesAreIgnored) {
  // These have a user ID other than the sender's, a type or channel that a player may not use, no
  // JSON object, or a number as the message.
  for (const std::string& forged : {Line(ChatType::NONE, 1), Line(ChatType::SYSTEM, 1), Line(ChatType::NOTICE, Pip),
                                    Line(ChatType::TIP, Pip), Line(ChatType::NONE, Pip, "ANNOUNCE"), std::string("[]"),
                                    std::string(R"({"Type":0,"Channel":"1","Sender":"","UserId":1008,"Message":7})")}) {
    EXPECT_FALSE(Receive(Pip, forged)) << forged;
  }
  EXPECT_FALSE(Receive(Pip, Line(ChatType::NONE, Pip), "another channel"));

  // A player's line of type SYSTEM is accepted, but under the name from the message around it and
  // with the bad word replaced.
  ASSERT_TRUE(Receive(Pip, Line(ChatType::SYSTEM, Pip)));
  EXPECT_EQ(Last().Sender, "Pip");
  EXPECT_EQ(Chat().GetLastMessage(), "Pip: *********");
  ASSERT_TRUE(Receive(0, Line(ChatType::NONE, 0, "ANNOUNCE")));
  EXPECT_EQ(Last().Kind(), ChatType::NOTICE);
  EXPECT_EQ(Chat().GetLastMessage(), "numbskull");

  // 101 announcements push out the oldest lines, so number 0 is gone and 1 is first.
  for (int line = 0; line <= 100; ++line) Chat().AddOfficialAnnouncement(std::to_string(line));
  EXPECT_EQ(Chat().LinesOf(GENERAL).size(), 100u);
  EXPECT_EQ(Chat().LinesOf(GENERAL).front()->Message, "[Town crier] 1");
  Until("[Town crier] 100");
}

TEST_F(ChatTest, OneBadWordIsReplacedWithStars) {
  // Filter replaces one bad word wherever it occurs and leaves a different one in place. There is
  // one star per character, so 바보 gives two stars, not six.
  EXPECT_EQ(ChatLine::Filter("numbskull stinkpot stinkpot"), "numbskull ******** ********");
  EXPECT_EQ(ChatLine::Filter("이 바보야"), "이 **야");
}

TEST_F(ChatTest, ChannelsAreAssignedToTheRequestedTab) {
  const std::string general = Chat().Channel(GENERAL);
  // The general tab is selected again without waiting for the guild channel. That channel must
  // neither replace the general one nor be saved as ChatChannel.
  Chat().SetTab(GUILD);
  Chat().SetTab(GENERAL);
  UntilJoined(GUILD);
  EXPECT_EQ(Chat().Channel(GUILD), Self().GuildGUID);
  EXPECT_EQ(Chat().Channel(GENERAL), general);
  EXPECT_EQ(Self().ChatChannel, general);
}

TEST_F(ChatTest, GuildChannelFollowsTheMembership) {
  Chat().SetTab(GUILD);
  UntilJoined(GUILD);
  const std::string guild = Self().GuildGUID;
  GuildMembership::Instance().Leave();
  Wait(0.2);
  EXPECT_TRUE(Chat().LinesOf(GUILD).empty());
  EXPECT_EQ(Chat().Send("Anybody?"), Sending::Nothing);
  GuildMembership::Instance().Join(guild, false);
  UntilJoined(GUILD);
  // U+3164 is a Hangul filler, which looks blank but isn't ordinary white space.
  EXPECT_EQ(Chat().Send(" \t\u3164"), Sending::Nothing);
  EXPECT_EQ(Chat().Send("Back again"), Sending::Sent);
  Until([] { return Last(GUILD).Message == "Back again"; });
}

TEST_F(ChatTest, ReconnectsAfterFailedLookupsAndEndsWithTheGame) {
  const std::string general = Chat().Channel(GENERAL);
  // After the first refusal the chat returns to the same channel; after CHANNEL_FULLED it has to
  // end up in another one.
  for (const auto code : {NetworkResultCode::INVALID_PARAMETER, NetworkResultCode::CHANNEL_FULLED}) {
    Refuse("ChatServerInfoRequest", static_cast<int>(code));
    Servers().Chat().DropConnections();
    Until([] { return Chat().Channel(GENERAL).empty(); });
    EXPECT_EQ(Chat().Send("Lost"), Sending::Nothing);
    UntilJoined(GENERAL);
    EXPECT_EQ(Chat().Channel(GENERAL) != general, code == NetworkResultCode::CHANNEL_FULLED);
  }

  GameControl::Instance().Stop();
  Wait(3);
  EXPECT_EQ(Chat().Channel(GENERAL), "");
  EXPECT_EQ(Chat().GetLastMessage(), std::nullopt);
}

TEST_F(ChatTest, ChangesTheServerWithTheChannelAndKeepsTheGuildChannel) {
  Chat().SetTab(GUILD);
  UntilJoined(GUILD);
  Chat().SetTab(GENERAL);
  ChatServer other;
  other.SetGuildCheck([](std::int64_t, const std::string&) { return true; });
  // The address is looked up when the chat connects, so the server has to be changed before the
  // channel is entered.
  MoveChatTo(other);
  Chat().EnterChannel("999");
  Until([&] {
    other.WaitUntilIdle();
    return Chat().Channel(GENERAL) == "999" && !Chat().Channel(GUILD).empty();
  });
  Chat().Send("Hi");
  Until([&] {
    other.WaitUntilIdle();
    return Last().Message == "Hi";
  });
  EXPECT_EQ(Last().Sender, "Elsewhere");

  // Brings the chat back before the other server is destroyed at the end of the test.
  MoveChatTo(Servers().Chat());
  Chat().EnterChannel("5");
  Until([] { return Chat().Channel(GENERAL) == "5" && !Chat().Channel(GUILD).empty(); });
}

TEST_F(ChatTest, RefusedConnectionIsRetried) {
  constexpr std::uint16_t NobodyListens = 1;
  const std::string general = Chat().Channel(GENERAL);
  // Shared with the listener, which has no owner and may still be called after the test's body has
  // ended.
  const auto losses = std::make_shared<int>(0);
  Chat().OnLost.Add({NoOwner, [losses](const std::string&) { ++*losses; }});
  MoveChatTo(NobodyListens, [](std::int64_t) { return ""; });
  Chat().EnterChannel("999");
  // Waits for one failed attempt, so that the later connection is a retry. The chat falls back to
  // the general channel, not to 999.
  Until([&] { return *losses == 1; });

  MoveChatTo(Servers().Chat());
  UntilJoined(GENERAL);
  EXPECT_EQ(Chat().Channel(GENERAL), general);
}

TEST_F(ChatTest, SecondConnectionShowsAnAlertAndClosesTheChat) {
  Chat().OnLost("Socket is already connected");
  Tap("UICommonPopup/Confirm");
  Until([this] { return !IsShown("UIChat"); });
}

TEST_F(ChatTest, LinesAreSentOnceAndNotWhenTheChatCloses) {
  Type("InputMessage", "One");
  Tap("ButtonSend");
  Until([] { return Last().Message == "One"; });
  Type("InputMessage", "Half a");
  Tap("UIChat/Close");
  Wait(1);
  EXPECT_EQ(Self().ChatCount, 1);
}

TEST_F(ChatTest, LineThatCausesABanIsStillDelivered) {
  // The third equal line triggers the ban but still counts as sent. The fourth is held back,
  // although it differs from the others.
  for (int line = 0; line < 3; ++line) EXPECT_EQ(Chat().Send("Hi"), Sending::Sent);
  EXPECT_EQ(Chat().Send("And?"), Sending::Nothing);
  Until([] { return ChatSession::BanSecondsLeft() > 0; });
  EXPECT_EQ(std::ranges::count(Chat().LinesOf(GENERAL), "Hi", &ChatLine::Message), 3);
  Agree();
  EXPECT_EQ(Self().ChatCount, 3);
  EXPECT_TRUE(Chat().IsLocked());
}

TEST_F(ChatTest, RefusedBanUnlocksTheChat) {
  Refuse("ChatBanRequest", 8202);
  for (int line = 0; line < 3; ++line) Chat().Send("Hi");
  // The chat is locked as soon as the third line is sent, and a refusal has to undo that.
  EXPECT_TRUE(Chat().IsLocked());
  Until([] { return !Chat().IsLocked(); });
}

TEST_F(ChatTest, ReportedPlayerSeesWhyAndKeepsTheText) {
  Servers().Chat().NotifyReportBan(Self().MemberId, Timer::Now() + 7200);
  Type("InputMessage", "Hello");
  Tap("ButtonSend");
  Until("UICommonPopup");
  EXPECT_TRUE(IsShown("InputMessage/Hello"));
  EXPECT_EQ(Self().ChatCount, 0);

  Tap("UICommonPopup/Confirm");
  // The ban of 7,200 seconds has run out after two hours. The text is still in the field, so it
  // isn't typed again.
  simulation.AdvanceClock(std::chrono::hours(2));
  Tap("ButtonSend");
  Until([] { return Last().Message == "Hello"; });
}

TEST_F(ChatTest, ReportHidesTheSenderForADayEvenAfterARestart) {
  ASSERT_TRUE(Receive(Pip, Line(ChatType::NONE, Pip)));
  Chat().ReportSender(Last());
  EXPECT_FALSE(Receive(Pip, Line(ChatType::NONE, Pip)));
  Chat().SetTab(GUILD);
  UntilJoined(GUILD);  // the list of reports is being fetched
  // Clem's report must survive the arrival of the fetched list, which may not contain it yet.
  Chat().ReportSender({ChatType::NONE, "1", "Clem", Clem, "numbskull"});
  Wait(1);
  EXPECT_TRUE(Chat().IsReported(Pip));
  EXPECT_TRUE(Chat().IsReported(Clem));
  Agree();
  Tap("ButtonChat");
  Until([] { return Chat().IsReported(Pip); });
  simulation.AdvanceClock(std::chrono::hours(24));
  EXPECT_TRUE(Receive(Pip, Line(ChatType::NONE, Pip)));
}

}  // namespace
}  // namespace talvora
