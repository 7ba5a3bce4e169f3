#pragma once

#include "client/protocol/messages/community/Friends.hpp"
#include "peers/handlers/account/Account.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {

// Returns a request whose only field is a player's id.
template <class Request>
Request About(std::int64_t userId) {
  Request request;
  request.UserID = userId;
  return request;
}

using Ids = std::vector<std::int64_t>;
template <class Entry>
Ids IdsOf(const std::vector<Entry>& entries) {
  Ids ids;
  for (const Entry& entry : entries) ids.push_back(entry.UserID);
  return ids;
}

// A player without a real client, so that a test can have many of them.
class RemotePlayer {
 public:
  RemotePlayer(GameServer& server, std::int64_t id, const std::string& name = "") : Id(id), server_(server) {
    server.RunAs(id, [&](Session& session) {
      Account& account = session.State<Account>();
      account.Created = account.LastLogin = session.Now;
      account.Nickname = name;
      login_ = session.State<Logins>().Open();
    });
    Do(QueryFriendListRequest());  // as at each start
  }

  const std::int64_t Id;

  MessagePtr Post(const XDR::IMessage& request) {
    const AESEncrypter cipher(*ParseGuid(login_.Id), *ParseGuid(login_.Key));
    std::vector<MessagePtr> requests;
    requests.push_back(request.Clone());
    const Bytes batch = WriteRequestBatch({--transaction_, {}, WriteMessages(requests)});
    const Bytes answer = cipher.Decrypt(server_.Post({Id, login_.Id, *cipher.Encrypt(batch)}).Body).value();
    return std::move(ReadMessages(std::span(answer).subspan(sizeof transaction_)).messages.at(0));
  }
  template <class Request>
  typename Request::Response Do(const Request& request) {
    const auto answer = *XDR::As<typename Request::Response>(*Post(request));
    EXPECT_EQ(answer.ResultCode, 0) << request.GetName() << " of " << Id << ": " << answer.ErrorMessage;
    return answer;
  }
  template <class Request>
  typename Request::Response Do(std::int64_t userId) {
    return Do(About<Request>(userId));
  }
  template <class Request>
  NetworkResultCode Try(std::int64_t userId) {
    return NetworkResultCode{ResultCodeOf(*Post(About<Request>(userId)))};
  }

  QueryFriendListResponse Lists() { return Do(QueryFriendListRequest()); }
  void Change(const std::function<void(PlayerRecord&)>& change) {
    server_.RunAs(Id, [&](Session& session) { change(session.State<PlayerRecord>()); });
  }
  void BecomeMutualWith(RemotePlayer& other) {
    Do<AddFriendRequest>(other.Id);
    Do<EachOtherFriendRequest>(other.Id);
    other.Do<EachOtherFriendAcceptRequest>(Id);
  }

 private:
  GameServer& server_;
  Logins::Session login_;
  std::int32_t transaction_ = 0;  // counts down, so that it never equals a real client's
};

// Three players who aren't friends yet. The server's clock stays at noon until a test skips time.
class ThreePlayers : public ::testing::Test {
 protected:
  static constexpr std::int64_t Bram = 900000000000000001, Juniper = 999999999999999999;  // characters of the game
  static constexpr std::int64_t Nobody = 999;

  static PeerSettings Settings() {
    PeerSettings settings = PlayerServerTest::Settings();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(1'700'017'200)));
    return settings;
  }

  void Pass(std::chrono::seconds time) {
    peers.Game().SkipTime(time);
    if (game) Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now()));
  }

  // Restarts Ann's real client, which first sends the deferred requests of the previous run.
  void StartGame() {
    game.reset();
    game = std::make_unique<GameClient>(peers.GameUrl(), ann.Id, home_, PeerSettings().TicketSecret);
    loadSampleTables();
    EXPECT_EQ(game->LogIn(), 0);
    EXPECT_EQ(game->lastError.second, 0) << "a deferred request was refused";
    Timer::SyncWithServer(static_cast<std::uint64_t>(game->login.ServerTime));
    Await([](auto done) { GameDataManager::Instance().Init(done); });
  }
  // Calls `start` with a callback, and runs the client until the callback is called.
  void Await(const auto& start) {
    bool isDone = false;
    start([&isDone](auto&&...) { isDone = true; });
    game->StepUntil([&] { return isDone; });
  }

  Peers peers{Settings()};
  RemotePlayer ann{peers.Game(), 1, "Ann"}, ben{peers.Game(), 2, "Ben"}, cora{peers.Game(), 3, "Cora"};
  std::unique_ptr<GameClient> game;

 private:
  const std::filesystem::path home_ = GameClient::NewHome(ann.Id);
};

}  // namespace talvora
