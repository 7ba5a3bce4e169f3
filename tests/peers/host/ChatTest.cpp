/*
 * Runs chat clients against a chat server over loopback sockets and checks who receives which
 * line. Callbacks of a Talker store what arrives under a mutex, while the test's thread sleeps on
 * a condition variable until its condition holds. Answers and chat lines share one queue that is
 * read strictly in order, so a test must take each chat line before it sends the next request. The
 * same order shows that a line was not delivered: if it had come, it would be read in place of the
 * expected message.
 */
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/resource.h>
#include <unistd.h>

#include <condition_variable>
#include <mutex>
#include <nlohmann/json.hpp>

#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/transport/XDRSocket.hpp"
#include "engine/platform/TcpSocket.hpp"
#include "peers/player/PlayerRecord.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

// A connection to the chat server, with everything received so far.
class Talker {
 public:
  // Connects, starts to receive and then logs in. Receiving must start before the login, because
  // Ask waits for the answer in the queue that the callback fills. A refused login doesn't throw;
  // its code is kept in loginResult for the test to check.
  Talker(Sockets& sockets, ChatServer& server, std::int64_t member, const std::string& token)
      : socket_(sockets, "127.0.0.1", server.Port()) {
    std::optional<int> connected;
    socket_.Connect([&](int code, const std::string&) { Note([&] { connected = code; }); });
    Wait([&] { return connected.has_value(); });
    socket_.Receive([this](MessagePtr message, int code, const std::string&) {
      Note([&] {
        if (message)
          messages_.push_back(std::move(message));
        else
          failure_ = code;
      });
    });
    ChatLoginRequest login;
    login.MemberNo = member;
    login.SessionKey = token;
    loginResult = Ask<ChatLoginResponse>(login).ResultCode;
  }
  // Waits until the socket reports the end, since the callback writes to the local variable
  // `closed` and uses this object's mutex.
  ~Talker() {
    std::optional<int> closed;
    socket_.Disconnect([&](int code, const std::string&) { Note([&] { closed = code; }); });
    Wait([&] { return closed.has_value(); });
  }

  int Join(const std::string& channel) {
    ChatSubscribeRequest request;
    request.Channel = channel;
    return Ask<ChatSubscribeResponse>(request).ResultCode;
  }
  void Say(const std::string& channel, const std::string& text) {
    SendChatMessage line;
    line.Channel = channel;
    line.Message = text;
    Send(line);
  }
  // Takes the oldest message. One of another type throws instead of being skipped, and stays in
  // the queue.
  template <class Message>
  Message Next() {
    Wait([&] { return !messages_.empty(); });
    const std::lock_guard lock(mutex_);
    const Message* first = XDR::As<Message>(*messages_.front());
    if (!first) throw std::runtime_error("another message came: " + std::string(messages_.front()->GetName()));
    // Copied before the erase, because `first` points into the queue's front element.
    Message copy = *first;
    messages_.erase(messages_.begin());
    return copy;
  }

  void WaitForTheEnd() {
    Wait([&] { return failure_ != 0; });
  }

  int loginResult = -1;

 private:
  template <class Answer>
  Answer Ask(const XDR::IMessage& request) {
    Send(request);
    return Next<Answer>();
  }
  void Send(const XDR::IMessage& message) {
    // Any call of this callback counts as a test failure.
    socket_.Send(message, [](int code, const std::string& text) { ADD_FAILURE() << code << text; });
  }
  // Changes the state under the lock and then wakes the waiting thread, so a change can't slip in
  // unnoticed between its check and its sleep.
  template <class Change>
  void Note(Change change) {
    const std::lock_guard lock(mutex_);
    change();
    changed_.notify_all();
  }
  template <class Condition>
  void Wait(Condition condition) {
    // The condition is checked with the mutex held, so it may read the fields but must not call
    // Note or Next.
    std::unique_lock lock(mutex_);
    if (!changed_.wait_for(lock, std::chrono::seconds(20), condition)) throw std::runtime_error("waited in vain");
  }

  std::mutex mutex_;
  std::condition_variable changed_;
  std::vector<MessagePtr> messages_;
  // Stays 0 until the receive callback is called without a message.
  int failure_ = 0;
  // Declared last so that it is destroyed first, while the mutex and the queue that its callbacks
  // use still exist.
  XDRSocket socket_;
};

class ChatTest : public testing::Test {
 protected:
  std::unique_ptr<Sockets> sockets = makeSockets();
  ChatServer server;
};

TEST_F(ChatTest, LinesReachTheirChannelWithTheSendersRealName) {
  Talker ann(*sockets, server, 1, server.IssueToken(1, "Ann"));
  Talker ben(*sockets, server, 2, server.IssueToken(2, "Ben"));
  ASSERT_EQ(ann.loginResult, 0);
  EXPECT_EQ(ann.Join("17"), 0);
  EXPECT_EQ(ben.Join("17"), 0);
  // None of these four lines may arrive: nobody has joined 18, and the others are no object, have
  // a message that isn't text, or are nested 400 levels deep.
  ann.Say("18", R"({"Message":"elsewhere"})");
  ann.Say("17", "no object");
  ann.Say("17", R"({"Message":[["nested"]]})");
  ann.Say("17", R"({"Message":"deep","More":)" + std::string(400, '[') + std::string(400, ']') + "}");
  // Ann claims to be Ben and to make an announcement. The server fills in type, channel, sender
  // and user id itself and keeps only the message.
  ann.Say("17", R"({"Type":3,"Channel":"ANNOUNCE","Sender":"Ben","UserId":2,"Message":"hello"})");
  const ChatMessage heard = ben.Next<ChatMessage>();
  EXPECT_EQ(heard.SenderID, 1);
  EXPECT_EQ(heard.Message, R"({"Type":0,"Channel":"17","Sender":"Ann","UserId":1,"Message":"hello"})");
  EXPECT_EQ(ann.Next<ChatMessage>(), heard);

  ann.Say("17", R"({"Message":")" + std::string(1600, 'a') + "\"}");
  ann.Say("17", R"({"Message":"short"})");
  EXPECT_EQ(ben.Next<ChatMessage>().Message.substr(0, 18), R"({"Message":"short")")
      << "the line that is too long is dropped";
  // Removes Ann's own copy of the short line, which would otherwise be read in place of the
  // announcement below.
  ann.Next<ChatMessage>();

  EXPECT_EQ(ben.Join("18"), 0);  // leaves the previous channel
  // Ben is in channel 18 now, so the next message he reads must be the notice of his ban and not
  // this announcement.
  server.Announce("17", "news");
  server.NotifyReportBan(2, 1234);
  EXPECT_NE(ann.Next<ChatMessage>().Message.find("ANNOUNCE"), std::string::npos);
  EXPECT_EQ(ben.Next<ChatMessage>().ChatReportBanCompleteTime, 1234);
}

TEST_F(ChatTest, ALoginNeedsATokenFromTheGameServer) {
  const std::string token = server.IssueToken(1, "Ann");
  const int refused = static_cast<int>(NetworkResultCode::CHATSERVER_LOGIN_FAIL);
  EXPECT_EQ(Talker(*sockets, server, 1, "").loginResult, refused);
  // A token is bound to its member. This failed attempt must not use it up, because Ann logs in
  // with it next; after that it is spent.
  EXPECT_EQ(Talker(*sockets, server, 2, token).loginResult, refused);
  Talker ann(*sockets, server, 1, token);
  EXPECT_EQ(ann.loginResult, 0);
  EXPECT_EQ(Talker(*sockets, server, 1, token).loginResult, refused);

  // Without a guild check, a guild's channel is closed to everybody.
  EXPECT_NE(ann.Join("owls"), 0);
  server.SetGuildCheck([](std::int64_t member, const std::string& guild) { return member == 1 && guild == "owls"; });
  EXPECT_EQ(ann.Join("owls"), 0);
  // Lines are sent to the name with the prefix "Guild:", but arrive under the plain name that was
  // joined.
  ann.Say("Guild:owls", R"({"Message":"hoot"})");
  EXPECT_EQ(ann.Next<ChatMessage>().Channel, "owls");
  server.DropConnections();
}

TEST_F(ChatTest, TheGameServerReturnsTheChatPortAndAToken) {
  Peers peers;
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  const auto info = nlohmann::json::parse(client.Ask(ChatServerInfoRequest()).info);
  EXPECT_EQ(info["ServerPort"], peers.Chat().Port());
  EXPECT_EQ(Talker(*sockets, peers.Chat(), 42, info["Token"]).loginResult, 0);
}

TEST_F(ChatTest, OnlyCurrentMembersCanUseAGuildsChannel) {
  PeerSettings settings;
  settings.World = TestPaths::World().string();
  Peers peers(settings);
  const auto ask = [&](std::int64_t member, auto request) {
    GameClient client(peers, member);
    EXPECT_EQ(client.LogIn(), 0);
    return client.Ask(request);
  };
  ask(1, UserDataRequest());
  peers.Game().RunAs(1, [](Session& session) {
    session.State<PlayerRecord>().User.Level = 10;
    session.State<PlayerRecord>().User.Gold = 10'000;
  });
  CreateGuildRequest founding;
  founding.Name = "Owls";
  founding.Open = true;
  JoinGuildRequest joining;
  // Keeps the new guild's id both for the channel name and for Bob's request to join.
  const std::string owls = joining.GuildGUID = ask(1, founding).CreatedGuildGUID;

  Talker ann(*sockets, peers.Chat(), 1, peers.Chat().IssueToken(1, "Ann"));
  Talker bob(*sockets, peers.Chat(), 2, peers.Chat().IssueToken(2, "Bob"));
  EXPECT_EQ(ann.Join(owls), 0);
  EXPECT_NE(bob.Join(owls), 0);
  ask(2, joining);
  EXPECT_EQ(bob.Join(owls), 0);

  // Bob's chat connection is still in the channel when he leaves the guild, so a check made only
  // when joining wouldn't be enough.
  ask(2, LeaveGuildRequest());
  ann.Say("Guild:" + owls, R"({"Message":"hoot"})");
  // Waiting for Ann's copy ensures that the server has handled the line before Bob sends his next
  // request.
  EXPECT_EQ(ann.Next<ChatMessage>().Channel, owls);
  EXPECT_EQ(bob.Join("1"), 0) << "no chat line arrived before this answer";
}

TEST_F(ChatTest, APlayerReportedByFiveOthersIsBanned) {
  Peers peers;
  Talker loud(*sockets, peers.Chat(), 9, peers.Chat().IssueToken(9, "Loud"));
  ASSERT_EQ(loud.loginResult, 0);
  for (std::int64_t member = 1; member <= 5; ++member) {
    GameClient client(peers, member);
    ASSERT_EQ(client.LogIn(), 0);
    ChatReportRequest report;
    report.reportUserId = 9;
    EXPECT_EQ(client.Ask(report).ResultCode, 0);
    EXPECT_EQ(client.Ask(ChatReportListRequest()).users.at(0).UserId, 9);
  }
  EXPECT_GT(loud.Next<ChatMessage>().ChatReportBanCompleteTime, peers.Game().Now());

  ASSERT_EQ(loud.Join("1"), 0);
  // A sender normally receives his own line too, so a delivered line would be read in place of the
  // answer to the next Join.
  loud.Say("1", R"({"Message":"still here"})");
  EXPECT_EQ(loud.Join("2"), 0) << "no chat line arrived before this answer";
}

TEST_F(ChatTest, NeighboursGreetAPlayerWhoJoinsAChannel) {
  PeerSettings settings;
  settings.World = TestPaths::World().string();
  settings.HasNeighbours = true;
  Peers peers(settings);
  Talker ann(*sockets, peers.Chat(), 1, peers.Chat().IssueToken(1, "Ann"));
  ASSERT_EQ(ann.Join("17"), 0);
  const ChatMessage heard = ann.Next<ChatMessage>();
  EXPECT_GT(heard.SenderID, 1000);
  EXPECT_EQ(nlohmann::json::parse(heard.Message)["Sender"], heard.SenderName);
}

TEST_F(ChatTest, AnErrorDisconnectsTheClientWhoCanThenReturn) {
  Talker ann(*sockets, server, 1, server.IssueToken(1, "Ann"));
  ASSERT_EQ(ann.Join("1"), 0);
  server.SetMessageCounter([](std::int64_t) { throw std::runtime_error("the game server's store is full"); });
  ann.Say("1", R"({"Message":"hello"})");
  // The counter may only be reset after the connection has ended. Otherwise, the line might be
  // handled without an error.
  ann.WaitForTheEnd();
  server.SetMessageCounter(nullptr);
  EXPECT_EQ(Talker(*sockets, server, 1, server.IssueToken(1, "Ann")).loginResult, 0);
}

TEST_F(ChatTest, AcceptsConnectionsAgainAfterRunningOutOfFiles) {
  Talker early(*sockets, server, 1, server.IssueToken(1, "Ann"));
  ASSERT_EQ(early.Join("1"), 0);
  // Created before the limit is lowered, because a new socket needs a free descriptor itself.
  const int unlucky = socket(AF_INET, SOCK_STREAM, 0);
  const sockaddr_in address{AF_INET, htons(server.Port()), {htonl(INADDR_LOOPBACK)}, {}};
  rlimit usual{};
  getrlimit(RLIMIT_NOFILE, &usual);
  // The limit holds for the whole process, including the server. Open descriptors keep working,
  // and the unchanged hard limit allows raising it again.
  const rlimit none{0, usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  // Succeeds although the server can't accept, because the kernel completes the handshake for a
  // listening socket.
  const int connected = connect(unlucky, reinterpret_cast<const sockaddr*>(&address), sizeof address);
  early.Join("2");  // when this is answered, the server has tried to accept `unlucky`
  setrlimit(RLIMIT_NOFILE, &usual);
  close(unlucky);
  // Checked only now, because a failed ASSERT leaves the test at once and would keep the limit at
  // 0 for later tests.
  ASSERT_EQ(connected, 0);
  EXPECT_EQ(Talker(*sockets, server, 2, server.IssueToken(2, "Ben")).loginResult, 0);
}

}  // namespace
}  // namespace talvora
