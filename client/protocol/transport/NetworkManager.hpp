#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/foundation/Error.hpp"
#include "client/foundation/SceneSingleton.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "client/protocol/transport/ProtocolSettings.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Asks the player whether to go on trying. Whoever shows the question answers it; a question that is dropped, because
// its popup was hidden or destroyed, counts as answered with no.
class RetryQuestion {
 public:
  explicit RetryQuestion(std::function<void(bool)> answer);
  void Answer(bool retry) const { state_->Give(retry); }

 private:
  struct State {
    std::function<void(bool)> answer;
    void Give(bool retry);
    ~State() { Give(false); }
  };
  std::shared_ptr<State> state_;
};

// The only way to the game server. Requests gather in batches, which are posted one at a time; those that need no
// answer wait on the disk and go out ahead of the next direct one, or every 30 seconds.
// The game uses it through Ask and Report (client/state/Ask.hpp).
class NetworkManager : public SceneSingleton<NetworkManager> {
 public:
  // The result code, and the answer if there is one: 0 for success; above, the server's result code or an HTTP status
  // without an answer; below, an Error.
  using RequestCallback = Action<std::int32_t, XDR::IMessage*>;
  // Runs once for every request, whatever becomes of it: who shows a wait indicator or waits, ends it here.
  using Settled = Action<>;

  std::uint32_t LazyRequestDuration = 30;  // seconds
  static constexpr std::int32_t UsualRetryCount = 3;
  std::int32_t RetryCount = UsualRetryCount;  // attempts before the player is asked
  bool DisableNetworkTimeout = false;
  ProtocolSettings Settings;

  // Who shows the failures. Without them a question is answered with no.
  std::function<void(Error, RetryQuestion)> AskRetry;
  Signal<Error, std::int32_t> ErrorRaised;  // stops the game; with the HTTP status or result code

  void onCreated() override;

  void Init(const std::string& serverUrl, std::int64_t memberId);

  void Request(MessagePtr message, RequestCallback callback = {}, bool isOnErrorRestart = false,
               bool sendImmediately = true, Settled settled = {});
  template <class Message>
  void Request(Message message, RequestCallback callback = {}, bool isOnErrorRestart = false,
               bool sendImmediately = true, Settled settled = {}) {
    Request(MessagePtr(std::make_unique<Message>(std::move(message))), std::move(callback), isOnErrorRestart,
            sendImmediately, std::move(settled));
  }
  // Posts what was gathered with sendImmediately false.
  void SendRequest();
  // Defers that instead, so that it outlives the game. Between two frames it holds nothing whose answer is awaited.
  void DeferGathered();

  void AppendLazyRequest(const XDR::IMessage& message);
  // Queues the deferred requests. While too many deliveries are unfinished they only keep their place in the queue,
  // and those that are deferred until their turn has come go with them.
  void RequestLazy(bool isOnErrorRestart = true);
  void SetAutoLazyRequest(bool isAutoLazyRequest) { autoLazyRequest_ = isAutoLazyRequest; }

  void RequestLogin(MessagePtr message, RequestCallback callback, Settled settled = {});
  // Sends the oldest batch that an earlier run could not deliver, and returns how many messages it has.
  std::int32_t RequestLazySendingFile(RequestCallback callback, Settled settled = {});
  // Posted alone and at once, beside the queue, without retries; the callback always hears of the outcome.
  void RequestAsync(MessagePtr message, RequestCallback callback);

  // False, and no change, unless both are GUIDs. Drops the deferred requests, which a login delivers first.
  bool SetGeneralSessionInfo(const std::string& sessionId, const std::string& sessionKey);
  void SetVersionChecksums(std::string masterData, std::string mapData, std::string assetBundles);
  std::string LoadAssetBundleDataVersionChecksum() const;

  void OnError(Error error, std::int32_t errorCode) { ErrorRaised(error, errorCode); }

  Error PostQueueError() const { return postQueueError_; }
  std::string GetUrl() const { return UrlFor(memberId_); }
  static std::string GetAPIVersion() { return "v1.1"; }
  std::string GetClientVersion() const { return Settings.VersionId; }
  std::int64_t GetMemberId() const { return memberId_; }
  std::string GetSessionId() const;  // empty without a session
  bool IsIdle() const { return queue_.empty() && !filling_; }

  static bool IsResultSuccess(std::int32_t resultCode) { return resultCode == 0; }
  static bool IsHttpResultSuccess(std::int32_t status) { return status >= 200 && status < 300; }

 private:
  // Cipher, header and address belong together: a batch takes all three at the moment it is posted.
  struct Session {
    AESEncrypter cipher;
    std::string id;
    std::string url;
  };
  struct Entry;
  struct RequestInfo;
  using RequestInfoPtr = std::shared_ptr<RequestInfo>;

  void TellNation(const std::string& nation);
  std::string UrlFor(std::int64_t memberId) const;
  void RestoreSession();
  void TakeDeferred(RequestInfo& batch, bool isNext);
  void Enqueue(RequestInfoPtr batch);
  Routine PostQueue();
  Routine Post(RequestInfoPtr batch);
  Routine PostAsync(RequestInfoPtr batch);
  Routine AutoLazyRequest();
  Future<bool> AskPlayer();
  void Fail(RequestInfo& batch, Error error);
  void FinishSendingFile(const RequestInfo& batch);
  void ReadAnswer(RequestInfo& batch, const Bytes& answer);
  void TakeTransactionId(const RequestInfo& batch, std::int32_t next);

  std::string serverUrl_;
  std::int64_t memberId_ = 0;
  std::int32_t transactionId_ = 0;
  VersionChecksums checksums_;
  std::optional<Session> login_, general_;
  bool autoLazyRequest_ = false;
  RoutineHandle autoLazy_;

  RequestInfoPtr filling_;  // not yet queued
  std::deque<RequestInfoPtr> queue_;
  bool posting_ = false;
  Error postQueueError_ = Error::None;
  std::int32_t errorCode_ = 0;
};

// Gives a callback its answer as the class that the request expects; the transport has checked it.
template <class Response>
NetworkManager::RequestCallback Answered(Action<std::int32_t, Response*> callback) {
  return {NoOwner, [callback](std::int32_t code, XDR::IMessage* answer) {
            callback(code, answer ? XDR::As<Response>(*answer) : nullptr);
          }};
}

}  // namespace talvora
