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

// Asks the player whether to try again. The popup with the question must call Answer. If the popup is hidden or
// destroyed without an answer, the answer is no.
class RetryQuestion {
 public:
  explicit RetryQuestion(std::function<void(bool)> answer);
  void Answer(bool retry) const { state_->SetAnswer(retry); }

 private:
  struct State {
    std::function<void(bool)> answer;
    void SetAnswer(bool retry);
    ~State() { SetAnswer(false); }
  };
  std::shared_ptr<State> state_;
};

// Sends all requests to the game server. Requests are collected in batches, which are posted one at a time. Requests
// that need no response are stored on the disk, and sent before the next ordinary request or after 30 seconds. The
// game's code uses Ask and Report (client/state/Ask.hpp) instead of this class.
class NetworkManager : public SceneSingleton<NetworkManager> {
 public:
  // Receives the result code, and the response if there is one. The code is 0 for success. Positive codes are the
  // server's result code, or an HTTP status if there is no response. Negative codes are an Error.
  using RequestCallback = Action<std::int32_t, XDR::IMessage*>;
  // Called once for every request, whether it succeeds or fails. Hide wait indicators here.
  using Settled = Action<>;

  std::uint32_t LazyRequestDuration = 30;  // seconds
  static constexpr std::int32_t UsualRetryCount = 3;
  std::int32_t RetryCount = UsualRetryCount;  // attempts before the player is asked
  bool DisableNetworkTimeout = false;
  ProtocolSettings Settings;

  // Asks the player whether to try again after RetryCount failed attempts. If it isn't set, the answer is no.
  std::function<void(Error, RetryQuestion)> AskRetry;
  Signal<Error, std::int32_t> ErrorRaised;  // stops the game; the number is the HTTP status or result code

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
  // Sends a request in a batch of its own, which is tried only once. The player isn't asked whether to try again.
  void RequestQuietly(MessagePtr message, RequestCallback callback, Settled settled);
  // Posts the requests that were added with `sendImmediately` set to false.
  void SendRequest();
  // Stores the next batch's requests on the disk, so that they aren't lost if the game ends. Call it between two
  // frames, when no caller is waiting for a response.
  void DeferUnsentRequests();

  void AppendLazyRequest(const XDR::IMessage& message);
  // Sends the requests that AppendLazyRequest has stored on the disk.
  void RequestLazy(bool isOnErrorRestart = true);
  void SetAutoLazyRequest(bool isAutoLazyRequest) { autoLazyRequest_ = isAutoLazyRequest; }

  void RequestLogin(MessagePtr message, RequestCallback callback, Settled settled = {});
  // Sends the oldest batch that an earlier run of the game couldn't deliver. Returns the number of its messages.
  std::int32_t RequestLazySendingFile(RequestCallback callback, Settled settled = {});
  // Posts a request immediately in its own batch, without the queue and without retries. Always calls the callback.
  void RequestAsync(MessagePtr message, RequestCallback callback);

  // Starts a session. Does nothing and returns false if an argument isn't a GUID. Also deletes all requests that are
  // stored on the disk, so send those before the login.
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
  // Each batch copies the current session when it is posted, because the cipher, the id and the URL must match.
  struct Session {
    AESEncrypter cipher;
    std::string id;
    std::string url;
  };
  struct Entry;
  struct RequestInfo;
  using RequestInfoPtr = std::shared_ptr<RequestInfo>;

  void SendNation(const std::string& nation);
  std::string UrlFor(std::int64_t memberId) const;
  void RestoreSession();
  void AddDeferredRequests(RequestInfo& batch, bool isNext);
  void Enqueue(RequestInfoPtr batch);
  Routine PostQueue();
  Routine Post(RequestInfoPtr batch);
  Routine PostAsync(RequestInfoPtr batch);
  Routine AutoLazyRequest();
  Future<bool> AskPlayerToRetry();
  void Fail(RequestInfo& batch, Error error);
  void FinishSendingFile(const RequestInfo& batch);
  void ReadResponses(RequestInfo& batch, const Bytes& answer);
  void UpdateTransactionId(const RequestInfo& batch, std::int32_t next);

  std::string serverUrl_;
  std::int64_t memberId_ = 0;
  std::int32_t transactionId_ = 0;
  VersionChecksums checksums_;
  std::optional<Session> login_, general_;
  bool autoLazyRequest_ = false;
  RoutineHandle autoLazy_;

  RequestInfoPtr filling_;  // collects requests until it is queued
  std::deque<RequestInfoPtr> queue_;
  bool posting_ = false;
  Error postQueueError_ = Error::None;
  std::int32_t errorCode_ = 0;
};

// Wraps a callback that expects a certain class of response. NetworkManager has already checked the class.
template <class Response>
NetworkManager::RequestCallback ExpectResponse(Action<std::int32_t, Response*> callback) {
  return {NoOwner, [callback](std::int32_t code, XDR::IMessage* answer) {
            callback(code, answer ? XDR::As<Response>(*answer) : nullptr);
          }};
}

}  // namespace talvora
