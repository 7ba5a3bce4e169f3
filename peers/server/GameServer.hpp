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

// A posted batch, and what becomes of it.
struct GamePost {
  std::int64_t MemberId = 0;  // from the address
  std::string SessionId;
  Bytes Body;
};
struct GameAnswer {
  int Status = 200;
  Bytes Body;
  bool IsCutOff = false;  // the connection breaks behind the body
  std::chrono::milliseconds Delay{0};
};

// The rules of a game server: who may ask, each request carried out once, one answer for each. What a request does is
// up to its handler:
//
//   server.Handle<AddFriendRequest>([](Session& session, const AddFriendRequest& request, AddFriendResponse& answer) {
//     if (request.UserID == session.MemberId) throw Refusal(NetworkResultCode::INVALID_PARAMETER);
//     session.State<Friends>().Add(request.UserID);
//   });
//
// Handlers run one at a time.
class GameServer {
 public:
  GameServer(Storage& store, ProtocolSettings protocol = {}, std::shared_ptr<WallClock> clock = nullptr);

  // Takes the place of an earlier handler for the same request.
  template <class Request>
  void Handle(std::function<void(Session&, const Request&, typename Request::Response&)> handler) {
    HandleType(Request::kMessageType, [handler = std::move(handler)](Session& session, const XDR::IMessage& request,
                                                                     XDR::IMessage& answer) {
      handler(session, static_cast<const Request&>(request), static_cast<typename Request::Response&>(answer));
    });
  }
  using Handler = std::function<void(Session&, const XDR::IMessage& request, XDR::IMessage& answer)>;
  void HandleType(const XDR::MessageType& request, Handler handler);
  std::vector<std::string_view> RequestsWithoutHandler() const;

  GameAnswer Post(const GamePost& post);
  std::size_t RequestCount() const { return requestCount_; }  // carried out so far

  // For what happens without a request: others who act, pushes, and tests that look at the state.
  void As(std::int64_t memberId, const std::function<void(Session&)>& act);
  // A request of somebody who has no client, under the same rules as any other. Returns the result code.
  std::int32_t Ask(std::int64_t memberId, const XDR::IMessage& request);
  // What that player would be answered now. Nothing comes of it.
  MessagePtr Rehearse(std::int64_t memberId, const XDR::IMessage& request);

  // Called before a batch of a player is carried out, a login apart. It may use As and Ask.
  using BatchHook = std::function<void(std::int64_t memberId, const std::vector<MessagePtr>& requests)>;
  void BeforeEachBatch(BatchHook hook);

  FaultList Faults;

  // Unix seconds. Days can be skipped; the store remembers them.
  std::int64_t Now();
  void Skip(std::chrono::seconds time);
  const std::shared_ptr<WallClock>& Clock() const { return clock_; }  // the machine's, without what was skipped

 private:
  std::int64_t ReadClock();
  GameAnswer Answer(const GamePost& post, const AESEncrypter& cipher, bool isLogin);
  std::optional<Bytes> AnswerOnce(std::int64_t memberId, const RequestBatch& batch,
                                  const std::vector<MessagePtr>& requests, bool isLogin);
  std::vector<MessagePtr> CarryAll(std::int64_t memberId, const std::vector<MessagePtr>& requests);
  MessagePtr Carry(std::int64_t memberId, const XDR::IMessage& request);
  void Keep(const std::function<void()>& alsoWrite);

  Storage& store_;
  ProtocolSettings protocol_;
  std::shared_ptr<WallClock> clock_;
  std::set<const XDR::MessageType*> missed_;  // asked for, but without a handler
  std::atomic<std::size_t> requestCount_ = 0;
  std::recursive_mutex mutex_;
  States states_;
  // Destroyed first: these keep the chat server alive, whose thread asks this one.
  BatchHook beforeBatch_;
  std::unordered_map<const XDR::MessageType*, Handler> handlers_;
};

}  // namespace talvora
