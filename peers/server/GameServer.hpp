#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "client/protocol/transport/ProtocolSettings.hpp"
#include "engine/base/Random.hpp"
#include "engine/platform/WallClock.hpp"
#include "peers/server/Faults.hpp"
#include "peers/server/Logins.hpp"
#include "peers/server/Session.hpp"

namespace talvora {

// A batch of requests as posted by a client.
struct GamePost {
  std::int64_t MemberId = 0;  // from the URL
  std::string SessionId;
  Bytes Body;
};
struct GameAnswer {
  int Status = 200;
  Bytes Body;
  bool IsCutOff = false;  // closes the connection after the body
  std::chrono::milliseconds Delay{0};
};

// Checks who sends a batch, handles each request exactly once, and sends one answer for each. What a request does is up
// to its handler:
//
//   server.Handle<AddFriendRequest>([](Session& session, const AddFriendRequest& request, AddFriendResponse& answer) {
//     if (request.UserID == session.MemberId) throw Refusal(NetworkResultCode::INVALID_PARAMETER);
//     session.State<Friends>().Add(request.UserID);
//   });
//
// Handlers never run at the same time.
class GameServer {
 public:
  GameServer(Storage& store, ProtocolSettings protocol = {}, std::shared_ptr<WallClock> clock = nullptr);

  // Replaces an earlier handler of the same request.
  template <class Request>
  void Handle(std::function<void(Session&, const Request&, typename Request::Response&)> handler) {
    RegisterHandler(Request::kMessageType, [handler = std::move(handler)](
                                               Session& session, const XDR::IMessage& request, XDR::IMessage& answer) {
      handler(session, static_cast<const Request&>(request), static_cast<typename Request::Response&>(answer));
    });
  }
  using Handler = std::function<void(Session&, const XDR::IMessage& request, XDR::IMessage& answer)>;
  void RegisterHandler(const XDR::MessageType& request, Handler handler);
  std::vector<std::string_view> RequestsWithoutHandler() const;

  GameAnswer Post(const GamePost& post);
  std::size_t RequestCount() const { return requestCount_; }  // number of requests handled so far

  // Runs `act` without a request: for simulated players, pushes, and tests that read the state.
  void RunAs(std::int64_t memberId, const std::function<void(Session&)>& act);
  // Handles a request of a simulated player, by the same rules as a client's request. Returns the result code.
  std::int32_t Ask(std::int64_t memberId, const XDR::IMessage& request);
  // Returns the answer that the player would get now, without storing any changes.
  MessagePtr DryRun(std::int64_t memberId, const XDR::IMessage& request);

  // Sets a function that is called before each batch is handled, except for logins. It may call RunAs and Ask.
  using BatchHook = std::function<void(std::int64_t memberId, const std::vector<MessagePtr>& requests)>;
  void SetBatchHook(BatchHook hook);

  FaultList Faults;

  // The server's time in Unix seconds. SkipTime moves it forward permanently.
  std::int64_t Now();
  void SkipTime(std::chrono::seconds time);
  const std::shared_ptr<WallClock>& Clock() const { return clock_; }  // without the skipped time

 private:
  std::int64_t ReadClock();
  GameAnswer Answer(const GamePost& post, const AESEncrypter& cipher, bool isLogin);
  std::optional<Bytes> AnswerOnce(std::int64_t memberId, const RequestBatch& batch,
                                  const std::vector<MessagePtr>& requests, bool isLogin);
  std::vector<MessagePtr> ExecuteAll(std::int64_t memberId, const std::vector<MessagePtr>& requests);
  MessagePtr Execute(std::int64_t memberId, const XDR::IMessage& request);
  void SaveChanges(const std::function<void()>& alsoWrite);

  Storage& store_;
  ProtocolSettings protocol_;
  std::shared_ptr<WallClock> clock_;
  std::set<const XDR::MessageType*> missed_;  // received requests that have no handler
  std::atomic<std::size_t> requestCount_ = 0;
  std::recursive_mutex mutex_;
  States states_;
  // Keep these last, so that they are destroyed first. The handlers may hold the last reference to the chat server,
  // whose thread uses the other members.
  BatchHook beforeBatch_;
  std::unordered_map<const XDR::MessageType*, Handler> handlers_;
};

}  // namespace talvora
