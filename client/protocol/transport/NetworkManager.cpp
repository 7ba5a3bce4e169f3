#include "client/protocol/transport/NetworkManager.hpp"

#include <algorithm>
#include <chrono>
#include <utility>

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/Fields.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/ServerStatus.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/Secrets.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

constexpr double ResponseTimeout = 15;  // seconds without a response, or without further progress

// True if no response was received. The batch can be sent again even if the server has received it, because the server
// recognises its transaction id.
bool IsRetryable(Error error) {
  return error == Error::ConnectionTimedOut || error == Error::RequestTimeOut || error == Error::NetworkDisconnected ||
         error == Error::NoResponse;
}

// True if resending is pointless, because the session has ended or the client's game data is outdated.
bool EndsSession(std::int32_t errorCode) {
  using namespace ServerStatus;
  return errorCode == Unauthorized || errorCode == UpgradeRequired || errorCode == LoggedInElsewhere ||
         errorCode == Kicked;
}

std::string AsText(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

}  // namespace

RetryQuestion::RetryQuestion(std::function<void(bool)> answer) : state_(std::make_shared<State>()) {
  state_->answer = std::move(answer);
}

void RetryQuestion::State::SetAnswer(bool retry) {
  if (const auto given = std::exchange(answer, nullptr)) given(retry);
}

// A request in a batch. Calls `settled` once, at the latest when the entry is destroyed.
struct NetworkManager::Entry {
  MessagePtr message;
  RequestCallback callback;
  Settled settled;
  bool mayFail = false;  // true if the game continues after a failure

  Entry(MessagePtr request, RequestCallback called, Settled always)
      : message(std::move(request)), callback(std::move(called)), settled(std::move(always)) {}
  Entry(Entry&& other) noexcept
      : message(std::move(other.message)),
        callback(std::exchange(other.callback, {})),
        settled(std::exchange(other.settled, {})),
        mayFail(other.mayFail) {}
  ~Entry() { Complete(); }

  void InvokeCallback(std::int32_t code, XDR::IMessage* answer) {
    if (code != 0) LogRefusal(code, answer);
    runGuarded(message ? message->GetName() : "request", [&] { callback(code, answer); });
  }
  // Reads the next response, and returns the arguments for the callback. If the response has an unexpected class, only
  // its result code is passed on, and a success becomes an error.
  std::pair<std::int32_t, MessagePtr> ReadOutcome(XDR::Reader& reader) const {
    const auto failure = [](Error error) { return std::pair(static_cast<std::int32_t>(error), MessagePtr()); };
    try {
      const XDR::MessageType* type = XDR::FindMessageType(reader.Read<std::int32_t>());
      if (!type) return failure(Error::UndefinedProtocol);
      MessagePtr answer = type->Create();
      answer->LoadFields(reader);
      const std::int32_t result = ResultCodeOf(*answer);
      const XDR::MessageType* expected = message->GetMessageType().Response;
      if (!expected || type == expected) return {result, std::move(answer)};
      if (result == 0 && callback) return failure(Error::UndefinedProtocol);
      return {result, nullptr};
    } catch (const XDR::XDRException& error) {
      Log::error("invalid response to ", message->GetName(), ": ", error.what());
      return failure(Error::BinaryReaderError);
    }
  }
  void LogRefusal(std::int32_t code, XDR::IMessage* answer) const {
    const auto text = answer ? XDR::FindField(*answer, "ErrorMessage") : std::nullopt;
    Refusal::log(message ? message->GetName() : "request",
                 formatText("{0} {1} {2}", code, GetName(NetworkResultCode{code}), text ? text->Text() : ""));
  }
  void Complete() {
    const Settled once = std::exchange(settled, {});
    runGuarded("request", [&] { once(); });
  }
};

struct NetworkManager::RequestInfo {
  // Only Usual batches are tried more than once. Resent and Login batches are sent while the game starts. If they fail,
  // the game stops.
  enum class Kind { Usual, Quiet, Resent, Login };
  explicit RequestInfo(Kind kind = Kind::Usual)
      : kind(kind), isOnErrorRestart(kind == Kind::Resent || kind == Kind::Login) {}

  const Kind kind;
  bool isOnErrorRestart;
  std::vector<Entry> requests;
  std::string sendingFile;       // the file of the requests, if they were stored on the disk
  bool isHeldBack = false;       // true while the requests are still in "lazy.dat"
  std::int32_t transaction = 0;  // the id with which the batch was posted

  std::optional<Session> session;  // the session whose cipher has encrypted the body
  std::string body;
  std::optional<Bytes> answer;

  // Encodes and encrypts the batch. Returns false if there is no session.
  bool Encrypt(const std::optional<Session>& current, const VersionChecksums& checksums);
  // Decrypts the response, or returns the error.
  Error ReceiveResponse(const HttpResponse& response);
  HttpRequest ToHttpRequest() const {
    return {.url = session->url,
            .headers = {{"Content-Type", "application/octet-stream"}, {"SessionID", session->id}},
            .body = body};
  }
};

void NetworkManager::onCreated() {
  SceneSingleton::onCreated();
  LazyRequestFileManager::Instance().Init();
  TextManager::Instance().OnRequestSetNation.Add({this, &NetworkManager::SendNation});
}

void NetworkManager::SendNation(const std::string& nation) {
  SetNationRequest request;
  request.nation = nation;
  AppendLazyRequest(request);
}

std::string NetworkManager::UrlFor(std::int64_t memberId) const {
  return serverUrl_ + "/" + GetAPIVersion() + "/" + std::to_string(memberId);
}

void NetworkManager::Init(const std::string& serverUrl, std::int64_t memberId) {
  serverUrl_ = serverUrl;
  memberId_ = memberId;
  filling_.reset();
  const Preferences& preferences = App::current().preferences();
  checksums_ = {preferences.getText("MasterDataVersionChecksum").value_or(""),
                preferences.getText("MapDataVersionChecksum").value_or(""),
                preferences.getText("AssetBundleDataVersionChecksum").value_or("")};
  const std::int64_t transaction = preferences.getInteger("TransactionId").value_or(-1);
  transactionId_ = static_cast<std::int32_t>(std::max<std::int64_t>(transaction, 0));
  login_ = Session{Settings.LoginCipher(memberId), Settings.VersionId, UrlFor(memberId)};

  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  files.Init();
  // If the preferences were lost, start afresh: the server would reject the last session's requests without their id.
  general_.reset();
  if (transaction != -1) RestoreSession();
  if (general_) {
    // The last run's requests must be sent before the login, which deletes all stored requests.
    files.MakeSendingFile();
  } else {
    files.DeleteAllSendingFile();
    files.DeleteLazyRequestFile();
  }
  autoLazy_.stop();
  autoLazy_ = start(*this, AutoLazyRequest());
}

// Restores the last session and its member id. If another player used this device before, that player's remaining
// requests must be sent with the old session.
void NetworkManager::RestoreSession() {
  App& app = App::current();
  const std::string id = app.secrets().getText("SessionId").value_or("");
  const auto idBytes = ParseGuid(id), key = ParseGuid(app.secrets().getText("SessionKey").value_or(""));
  const auto member = parseNumber<std::int64_t>(app.secrets().getText("SessionMemberId").value_or(""));
  if (idBytes && key && member) general_ = Session{AESEncrypter(*idBytes, *key, Settings.IV), id, UrlFor(*member)};
}

bool NetworkManager::SetGeneralSessionInfo(const std::string& sessionId, const std::string& sessionKey) {
  const auto id = ParseGuid(sessionId), key = ParseGuid(sessionKey);
  if (!id || !key) return false;
  App& app = App::current();
  app.secrets().setText("SessionId", sessionId);
  app.secrets().setText("SessionKey", sessionKey);
  app.secrets().setText("SessionMemberId", std::to_string(memberId_));
  app.secrets().save();
  general_ = Session{AESEncrypter(*id, *key, Settings.IV), sessionId, UrlFor(memberId_)};
  LazyRequestFileManager::Instance().DeleteAllSendingFile();
  LazyRequestFileManager::Instance().DeleteLazyRequestFile();
  return true;
}

std::string NetworkManager::GetSessionId() const { return general_ ? general_->id : ""; }

void NetworkManager::SetVersionChecksums(std::string masterData, std::string mapData, std::string assetBundles) {
  checksums_ = {std::move(masterData), std::move(mapData), std::move(assetBundles)};
  Preferences& preferences = App::current().preferences();
  preferences.setText("MasterDataVersionChecksum", checksums_.MasterData);
  preferences.setText("MapDataVersionChecksum", checksums_.MapData);
  preferences.setText("AssetBundleDataVersionChecksum", checksums_.AssetBundles);
  preferences.save();
}

std::string NetworkManager::LoadAssetBundleDataVersionChecksum() const {
  return App::current().preferences().getText("AssetBundleDataVersionChecksum").value_or("");
}

void NetworkManager::Request(MessagePtr message, RequestCallback callback, bool isOnErrorRestart, bool sendImmediately,
                             Settled settled) {
  RequestLazy();
  if (message) {
    if (!filling_) filling_ = std::make_shared<RequestInfo>();
    filling_->requests.emplace_back(std::move(message), std::move(callback), std::move(settled)).mayFail =
        !isOnErrorRestart;
    filling_->isOnErrorRestart |= isOnErrorRestart;
  }
  if (sendImmediately) SendRequest();
}

void NetworkManager::RequestQuietly(MessagePtr message, RequestCallback callback, Settled settled) {
  auto batch = std::make_shared<RequestInfo>(RequestInfo::Kind::Quiet);
  batch->requests.emplace_back(std::move(message), std::move(callback), std::move(settled));
  Enqueue(std::move(batch));
}

void NetworkManager::SendRequest() {
  if (filling_) Enqueue(std::exchange(filling_, nullptr));
}

void NetworkManager::DeferUnsentRequests() {
  const RequestInfoPtr gathered = std::exchange(filling_, nullptr);
  if (!gathered) return;
  for (const Entry& request : gathered->requests) AppendLazyRequest(*request.message);
}

void NetworkManager::AppendLazyRequest(const XDR::IMessage& message) {
  SendRequest();
  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  // Save the preferences with the next transaction id, or the stored requests would be sent with an old id after a
  // crash.
  if (!files.IsLazyRequestFileExist()) App::current().preferences().save();
  XDR::Writer writer;
  message.Save(writer);
  if (!files.AppendLazyRequestFileData(writer.Bytes())) OnError(Error::Exception, 0);
}

void NetworkManager::RequestLazy(bool isOnErrorRestart) {
  if (!LazyRequestFileManager::Instance().IsLazyRequestFileExist()) return;
  if (const auto held = std::ranges::find_if(queue_, &RequestInfo::isHeldBack); held != queue_.end()) {
    (*held)->isOnErrorRestart |= isOnErrorRestart;
    return;
  }
  auto batch = std::make_shared<RequestInfo>();
  batch->isOnErrorRestart = isOnErrorRestart;
  AddDeferredRequests(*batch, queue_.empty());
  if (batch->isHeldBack || !batch->requests.empty()) Enqueue(std::move(batch));
}

// Adds the requests that are stored on the disk to the batch. If that isn't possible yet, holds the batch back. Pass
// true for `isNext` if no other batch will be posted before this one.
void NetworkManager::AddDeferredRequests(RequestInfo& batch, bool isNext) {
  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  const auto name = files.MakeSendingFile(isNext ? std::optional(transactionId_) : std::nullopt);
  batch.isHeldBack = files.IsLazyRequestFileExist();
  if (!name) return;
  batch.sendingFile = *name;
  for (MessagePtr& message : files.ReadSendingFile(*name)) {
    batch.requests.emplace_back(std::move(message), RequestCallback(), Settled());
  }
  if (batch.requests.empty()) files.DeleteSendingFile(*name);
}

void NetworkManager::RequestLogin(MessagePtr message, RequestCallback callback, Settled settled) {
  RequestLazy(false);
  auto batch = std::make_shared<RequestInfo>(RequestInfo::Kind::Login);
  batch->requests.emplace_back(std::move(message), std::move(callback), std::move(settled));
  Enqueue(std::move(batch));
}

std::int32_t NetworkManager::RequestLazySendingFile(RequestCallback callback, Settled settled) {
  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  files.MakeSendingFile();  // for requests that stayed in "lazy.dat" because there were too many sending files
  while (const auto name = files.GetFirstSendingFileName()) {
    std::vector<MessagePtr> messages = files.ReadSendingFile(*name);
    if (messages.empty()) {
      files.DeleteSendingFile(*name);
      continue;
    }
    auto batch = std::make_shared<RequestInfo>(RequestInfo::Kind::Resent);
    batch->sendingFile = *name;
    const auto count = static_cast<std::int32_t>(messages.size());
    for (MessagePtr& message : messages) {
      batch->requests.emplace_back(std::move(message), callback, Settled());
    }
    batch->requests.back().settled = settled;
    Enqueue(std::move(batch));
    return count;
  }
  callback(static_cast<std::int32_t>(Error::SendingFileNotExist), nullptr);
  settled();
  return 0;
}

void NetworkManager::Enqueue(RequestInfoPtr batch) {
  queue_.push_back(std::move(batch));
  if (!posting_) start(*this, PostQueue());
}

Routine NetworkManager::PostQueue() {
  posting_ = true;
  while (!queue_.empty()) {
    postQueueError_ = Error::None;
    errorCode_ = 0;
    const RequestInfoPtr batch = queue_.front();
    try {
      co_await Post(batch);
    } catch (const std::exception& error) {
      Log::error("posting a batch failed: ", error.what());
      Fail(*batch, Error::Exception);
    }
    queue_.pop_front();
    for (Entry& request : batch->requests) request.Complete();
    const bool mustStop = batch->isOnErrorRestart || errorCode_ == ServerStatus::Unauthorized ||
                          errorCode_ == ServerStatus::UpgradeRequired;
    if (postQueueError_ == Error::None || !mustStop) continue;
    const auto dropped = std::exchange(queue_, {});
    OnError(postQueueError_, errorCode_);
  }
  posting_ = false;
}

Future<bool> NetworkManager::AskPlayerToRetry() {
  const Future<bool> retry;
  RetryQuestion question(retry.resolver(false));
  if (AskRetry) AskRetry(postQueueError_, std::move(question));
  return retry;
}

void NetworkManager::Fail(RequestInfo& batch, Error error) {
  postQueueError_ = error;
  if (!batch.requests.empty()) batch.requests.front().InvokeCallback(static_cast<std::int32_t>(error), nullptr);
}

bool NetworkManager::RequestInfo::Encrypt(const std::optional<Session>& current, const VersionChecksums& checksums) {
  if (!current) return false;
  session = current;
  std::vector<MessagePtr> messages;
  for (Entry& request : requests) messages.push_back(std::move(request.message));
  const auto bytes = session->cipher.Encrypt(WriteRequestBatch({transaction, checksums, WriteMessages(messages)}));
  for (std::size_t i = 0; i < messages.size(); ++i) requests[i].message = std::move(messages[i]);
  if (bytes) body = AsText(*bytes);
  return bytes.has_value();
}

Error NetworkManager::RequestInfo::ReceiveResponse(const HttpResponse& response) {
  if (response.state == HttpState::Running) return Error::RequestTimeOut;
  if (response.state != HttpState::Finished) return Error::NoResponse;
  if (!IsHttpResultSuccess(response.status)) return Error::ResponseError;
  answer = session->cipher.Decrypt(AsBytes(response.body));
  return answer ? Error::None : Error::DecryptionFail;
}

Routine NetworkManager::Post(RequestInfoPtr batch) {
  if (batch->isHeldBack) {
    AddDeferredRequests(*batch, true);
    // Fail if the requests stored on the disk still can't be sent, because later requests may depend on them.
    if (batch->isHeldBack) co_return Fail(*batch, Error::Exception);
    if (batch->requests.empty()) co_return;
  }
  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  // Skip a stored batch if it has been delivered in the meantime.
  if (batch->kind == RequestInfo::Kind::Resent && !files.IsSendingFile(batch->sendingFile)) co_return;
  batch->transaction =
      batch->sendingFile.empty() ? transactionId_ : files.GetTransactionId(batch->sendingFile, transactionId_);
  const auto& session = batch->kind == RequestInfo::Kind::Login ? login_ : general_;
  if (!batch->Encrypt(session, checksums_)) co_return Fail(*batch, Error::EncryptionFail);

  App& app = App::current();
  const Time& time = world().time();
  for (int remaining = RetryCount; remaining > 0;) {
    --remaining;
    const double since = time.patience;
    if (!app.network().connected()) {
      postQueueError_ = Error::NetworkDisconnected;
      while (time.patience - since < 1) co_await nextFrame();
    } else {
      HttpRequest request = batch->ToHttpRequest();
      request.timeout = DisableNetworkTimeout ? 1h : 0ms;
      if (DisableNetworkTimeout) request.connectTimeout = 1h;
      const HttpCall call = app.http().send(std::move(request));
      while (call.running() && (DisableNetworkTimeout || time.patience - since <= ResponseTimeout))
        co_await nextFrame();
      postQueueError_ = batch->ReceiveResponse(call.response());
      if (postQueueError_ == Error::ResponseError) errorCode_ = call.response().status;
    }
    if (batch->kind != RequestInfo::Kind::Usual || !IsRetryable(postQueueError_)) break;
    if (remaining > 0) continue;
    const Future<bool> retry = AskPlayerToRetry();
    if (co_await retry) remaining = RetryCount;
  }

  FinishSendingFile(*batch);
  if (postQueueError_ == Error::ResponseError) {
    batch->requests.front().InvokeCallback(errorCode_, nullptr);
  } else if (postQueueError_ == Error::DecryptionFail) {
    Fail(*batch, Error::DecryptionFail);
  } else if (batch->answer) {
    ReadResponses(*batch, *batch->answer);
  }
  // Delete all requests that are stored for resending. The server would reject them, too, and the player would have to
  // restart the game after each rejection.
  if (EndsSession(errorCode_)) LazyRequestFileManager::Instance().DeleteAllSendingFile();
}

// If the server has rejected the batch, deletes the file with its requests, because they would be rejected again at
// each login. After a temporary error, keeps the file, so that the requests are sent again.
void NetworkManager::FinishSendingFile(const RequestInfo& batch) {
  const bool refused =
      postQueueError_ != Error::None && !IsRetryable(postQueueError_) && errorCode_ != ServerStatus::Maintenance;
  if (refused && !batch.sendingFile.empty()) LazyRequestFileManager::Instance().DeleteSendingFile(batch.sendingFile);
}

// Stores the transaction id for the next batch. Requests on the disk need it after a crash. If there are none, doesn't
// save the preferences, because that is slow.
void NetworkManager::UpdateTransactionId(const RequestInfo& batch, std::int32_t next) {
  // The response to a batch from an earlier run doesn't change the id.
  if (batch.transaction == transactionId_) transactionId_ = next;
  Preferences& preferences = App::current().preferences();
  preferences.setInteger("TransactionId", transactionId_);
  LazyRequestFileManager& files = LazyRequestFileManager::Instance();
  if (!batch.sendingFile.empty())
    files.DeleteSendingFile(batch.sendingFile);
  else if (files.IsLazyRequestFileExist())
    preferences.save();
}

void NetworkManager::ReadResponses(RequestInfo& batch, const Bytes& answer) {
  XDR::Reader reader(answer);
  std::size_t count = 0;
  try {
    const auto next = reader.Read<std::int32_t>();
    count = reader.Read<std::uint16_t>();
    UpdateTransactionId(batch, next);
  } catch (const XDR::XDRException&) {
    return Fail(batch, Error::BinaryReaderError);
  }
  if (count > batch.requests.size()) Log::warning("the server sent more responses than requests");
  for (std::size_t k = 0; k < batch.requests.size(); ++k) {
    Entry& request = batch.requests[k];
    if (k == count) {
      postQueueError_ = Error::BinaryReaderError;
      return request.InvokeCallback(static_cast<std::int32_t>(postQueueError_), nullptr);
    }
    const auto [code, message] = request.ReadOutcome(reader);
    if (code < 0 && !message) {
      postQueueError_ = static_cast<Error>(code);
    } else {
      errorCode_ = code == 0 ? 200 : code;
      postQueueError_ = code == 0 ? Error::None : Error::ResponseError;  // read by callbacks
    }
    request.InvokeCallback(code, message.get());
    if (code != 0) {
      // The server has executed the batch's other requests, too, so read their responses unless the game must stop.
      const bool othersGoOn = request.mayFail && code > 0 && !EndsSession(code);
      if (!othersGoOn) return;
      postQueueError_ = Error::None;
    }
    request.Complete();
  }
}

void NetworkManager::RequestAsync(MessagePtr message, RequestCallback callback) {
  auto batch = std::make_shared<RequestInfo>();
  batch->requests.emplace_back(std::move(message), std::move(callback), Settled());
  start(*this, PostAsync(std::move(batch)));
}

Routine NetworkManager::PostAsync(RequestInfoPtr batch) {
  Entry& request = batch->requests.front();
  const auto fail = [&](std::int32_t code) { request.InvokeCallback(code, nullptr); };
  App& app = App::current();
  if (!request.message) co_return fail(static_cast<std::int32_t>(Error::NoMessage));
  if (!app.network().connected()) co_return fail(static_cast<std::int32_t>(Error::NetworkDisconnected));
  batch->transaction = transactionId_;
  if (!batch->Encrypt(general_, checksums_)) co_return fail(static_cast<std::int32_t>(Error::EncryptionFail));

  // A large table may take a while to download. Only give up if there is no progress.
  const Time& time = world().time();
  double lastNews = time.patience;
  HttpRequest post = batch->ToHttpRequest();
  post.timeout = 120s;
  post.onProgress = [&](std::uint64_t, std::uint64_t) { lastNews = time.patience; };
  const HttpCall call = app.http().send(std::move(post));
  while (call.running() && (DisableNetworkTimeout || time.patience - lastNews <= ResponseTimeout)) co_await nextFrame();
  const Error error = batch->ReceiveResponse(call.response());
  if (error == Error::ResponseError) co_return fail(call.response().status);
  if (error != Error::None) co_return fail(static_cast<std::int32_t>(error));

  constexpr std::size_t HeadSize = 6;  // the transaction id and the count
  XDR::Reader reader{std::span(*batch->answer).subspan(std::min(HeadSize, batch->answer->size()))};
  const auto [code, message] = request.ReadOutcome(reader);
  request.InvokeCallback(code, message.get());
}

Routine NetworkManager::AutoLazyRequest() {
  while (true) {
    if (autoLazyRequest_ && App::current().network().connected()) RequestLazy();
    co_await forSeconds(static_cast<float>(LazyRequestDuration));
  }
}

}  // namespace talvora
