/*
 * Answers encrypted batches of game requests and keeps the players' states. Post finds the cipher
 * for the session, Answer decrypts and checks the batch, AnswerOnce looks for an earlier answer to
 * the same batch, and ExecuteAll passes the requests to their handlers through Execute. Handlers
 * change cached states, which are accepted or reverted after each request and written by
 * SaveChanges together with the stored answer. Execute and ReadClock take no lock themselves and
 * rely on the caller holding mutex_.
 */
#include "peers/server/GameServer.hpp"

#include <algorithm>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/ServerStatus.hpp"
#include "engine/base/Log.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {
namespace {

constexpr std::int32_t AnswersKept = 1000;  // for each player
constexpr std::size_t AnswerBytesKept = 16 << 20;
// After this many bytes of answers, the remaining requests of a batch are refused.
constexpr std::size_t LongestAnswer = 4 << 20;

// Stored for member 0, because all players share one clock.
struct SkippedTime final : StoredFields<SkippedTime> {
  static constexpr const char* Name = "skipped time";
  std::int64_t Seconds = 0;  // difference between the server's clock and the machine's
  std::int64_t Latest = 0;   // last result of ReadClock
  auto Fields() { return std::tie(Seconds, Latest); }
};

void Refuse(XDR::IMessage& answer, int code, std::string_view text) {
  if (auto field = XDR::FindField(answer, "ResultCode")) field->SetText(std::to_string(code));
  if (auto field = XDR::FindField(answer, "ErrorMessage")) field->SetText(text);
}
void Refuse(XDR::IMessage& answer, NetworkResultCode code, std::string_view text) {
  Refuse(answer, static_cast<int>(code), text);
}

// Outside a login, messages need a response type, because ExecuteAll creates the answer from it.
// One unsuitable message rejects the whole batch.
bool AreRequests(const MessagesRead& read, bool isLogin) {
  if (!read.whole || read.messages.empty()) return false;
  return std::ranges::all_of(read.messages, [&](const MessagePtr& message) {
    return isLogin ? XDR::As<LoginRequest>(*message) != nullptr : message->GetMessageType().Response != nullptr;
  });
}

bool IsForChatServer(const XDR::MessageType& request) {
  return &request == &ChatLoginRequest::kMessageType || &request == &ChatSubscribeRequest::kMessageType;
}

}  // namespace

GameServer::GameServer(Storage& store, ProtocolSettings protocol, std::shared_ptr<WallClock> clock)
    : store_(store),
      protocol_(std::move(protocol)),
      clock_(clock ? std::move(clock) : std::make_shared<WallClock>()),
      states_(store) {}

// A second handler for the same type replaces the first. Takes no lock, so handlers must be
// registered before other threads post.
void GameServer::RegisterHandler(const XDR::MessageType& request, Handler handler) {
  handlers_[&request] = std::move(handler);
}

std::vector<std::string_view> GameServer::RequestsWithoutHandler() const {
  std::vector<std::string_view> names;
  for (const XDR::MessageType* type : XDR::AllMessageTypes()) {
    if (type->Response && !handlers_.contains(type) && !IsForChatServer(*type)) names.push_back(type->ClassName);
  }
  std::ranges::sort(names);
  return names;
}

GameAnswer GameServer::Post(const GamePost& post) {
  const std::lock_guard lock(mutex_);
  try {
    // A login has no session yet, so it sends the version id in its place and uses a cipher made
    // from the member id.
    if (post.SessionId == protocol_.VersionId) return Answer(post, protocol_.LoginCipher(post.MemberId), true);
    Logins* logins = states_.Find<Logins>(post.MemberId);
    const Logins::Session* session = logins ? logins->Find(post.SessionId) : nullptr;
    if (!session) return {ServerStatus::Unauthorized};
    if (!logins->Activate(*session)) return {ServerStatus::LoggedInElsewhere};
    const AESEncrypter cipher(*ParseGuid(session->Id), *ParseGuid(session->Key), protocol_.IV);
    // Accepts what Activate changed, or the first refused request of the batch would revert it
    // too.
    states_.AcceptChanges();
    return Answer(post, cipher, false);
  } catch (const std::exception& error) {
    Log::error("the game server can't answer: ", error.what());
    // The cache may hold changes that weren't saved, so it is dropped and the states are read from
    // the store again.
    states_.ClearCache();
    return {ServerStatus::Broken};
  }
}

GameAnswer GameServer::Answer(const GamePost& post, const AESEncrypter& cipher, bool isLogin) {
  RequestBatch batch;
  MessagesRead read;
  try {
    const auto plain = cipher.Decrypt(post.Body);
    if (!plain) return {ServerStatus::Malformed};
    batch = ReadRequestBatch(*plain);
    read = ReadMessages(batch.Messages);
  } catch (const XDR::XDRException&) {
    return {ServerStatus::Malformed};
  }
  if (!AreRequests(read, isLogin)) return {ServerStatus::Malformed};

  std::vector<std::string_view> names;
  for (const MessagePtr& request : read.messages) names.push_back(request->GetName());
  GameAnswer answer;
  if (const auto fault = Faults.UseMatching(Fault::Kind::Delay, names))
    answer.Delay = std::chrono::milliseconds(fault->Value);
  if (Faults.UseMatching(Fault::Kind::Refuse, names)) {
    answer.IsCutOff = true;
    return answer;
  }
  if (const auto fault = Faults.UseMatching(Fault::Kind::Status, names)) {
    answer.Status = fault->Value;
    return answer;
  }

  const auto plain = AnswerOnce(post.MemberId, batch, read.messages, isLogin);
  if (!plain) return {ServerStatus::TooOld};
  answer.Body = cipher.Encrypt(*plain).value();
  // The batch is already saved at this point, so a client that repeats it can get the stored
  // answer.
  if (Faults.UseMatching(Fault::Kind::Drop, names)) {
    answer.Body.clear();
    answer.IsCutOff = true;
  } else if (Faults.UseMatching(Fault::Kind::CutOff, names)) {
    answer.Body.resize(answer.Body.size() / 2);
    answer.IsCutOff = true;
  } else if (Faults.UseMatching(Fault::Kind::WrongBytes, names)) {
    answer.Body.pop_back();
  }
  return answer;
}

// If an answer is lost, the client sends the batch again with the same transaction id. It then receives the stored
// answer, so nothing is done twice. Logins are always handled again. Returns nothing for a batch so old that its answer
// may have been deleted.
std::optional<Bytes> GameServer::AnswerOnce(std::int64_t memberId, const RequestBatch& batch,
                                            const std::vector<MessagePtr>& requests, bool isLogin) {
  const Bytes digest = DigestOf(batch.Messages);
  if (!isLogin) {
    // An empty stored answer counts as deleted, so the batch is refused like one that is too old.
    if (auto earlier = store_.FindAnswer(memberId, batch.TransactionId, digest))
      return earlier->empty() ? std::nullopt : std::move(earlier);
    // If NextTransaction is 1500, ids below 500 are refused. DeleteAnswersBefore gets its limit in
    // the same way, so both must change together.
    if (batch.TransactionId < states_.Get<Logins>(memberId).NextTransaction - AnswersKept) return std::nullopt;
    if (beforeBatch_) beforeBatch_(memberId, requests);
  }
  const std::vector<MessagePtr> answers = ExecuteAll(memberId, requests);
  // Counted after the requests, so that reverting a refused one can't take the number back.
  const std::int32_t next = ++states_.Get<Logins>(memberId).NextTransaction;
  states_.AcceptChanges();
  Bytes answer = WriteResponseBatch(next, answers);
  // The states and the answer are written in one transaction. If only the states were saved, a
  // repeated batch would be done twice.
  SaveChanges([&] {
    if (isLogin) return;
    store_.StoreAnswer(memberId, batch.TransactionId, digest, answer);
    store_.DeleteAnswersBefore(memberId, next - AnswersKept);
    // 16 MiB divided by 1000 is 16777 bytes. A thousand answers up to that size fit into the
    // total, so trimming is skipped for them.
    if (answer.size() > AnswerBytesKept / AnswersKept) store_.TrimAnswers(memberId, AnswerBytesKept);
  });
  return answer;
}

// Gives one answer for each request, in the same order. The length is checked before a request
// runs, so the answer that crosses the limit is still sent, and the requests after it aren't
// handled.
std::vector<MessagePtr> GameServer::ExecuteAll(std::int64_t memberId, const std::vector<MessagePtr>& requests) {
  std::vector<MessagePtr> answers;
  std::size_t length = 0;
  for (const MessagePtr& request : requests) {
    const XDR::MessageType& type = request->GetMessageType();
    const auto refuse = [&](auto code, std::string_view text) {
      Refuse(*answers.emplace_back(type.Response->Create()), code, text);
    };
    ++requestCount_;
    const std::string_view name = type.ClassName;
    if (const auto fault = Faults.UseMatching(Fault::Kind::Result, {&name, 1}))
      refuse(fault->Value, "simulated error");
    else if (Faults.UseMatching(Fault::Kind::Empty, {&name, 1}))
      answers.push_back(type.Response->Create());
    else if (length > LongestAnswer)
      refuse(NetworkResultCode::TOO_MANY_REQUEST, "the answer would be too long");
    else
      length += answers.emplace_back(Execute(memberId, *request))->GetLength();
  }
  return answers;
}

MessagePtr GameServer::Execute(std::int64_t memberId, const XDR::IMessage& request) {
  const XDR::MessageType& type = request.GetMessageType();
  MessagePtr answer = type.Response->Create();
  const std::string_view name = type.ClassName;
  const auto handler = handlers_.find(&type);
  if (handler == handlers_.end()) {
    if (missed_.insert(&type).second) Log::warning("the game server has no handler for ", name);
    Refuse(*answer, NetworkResultCode::NOT_DEFINED, "no handler for " + std::string(name));
    return answer;
  }
  const auto undo = [&](NetworkResultCode code, std::string_view text) {
    states_.RevertChanges();
    // Starts with a new answer, because the handler may have filled part of the old one.
    answer = type.Response->Create();
    Refuse(*answer, code, text);
  };
  try {
    Session session(*this, states_, memberId, ReadClock());
    handler->second(session, request, *answer);
    // A handler can also refuse by setting the result code itself. Its answer is then kept, but
    // its changes are undone. Earlier requests of the batch stay accepted.
    if (ResultCodeOf(*answer) == 0)
      states_.AcceptChanges();
    else
      states_.RevertChanges();
  } catch (const Refusal& refusal) {
    undo(refusal.Code, refusal.what());
  } catch (const std::exception& error) {
    Log::error(name, ": ", error.what());
    undo(NetworkResultCode::SYSTEM_ERROR, error.what());
  }
  return answer;
}

void GameServer::SaveChanges(const std::function<void()>& alsoWrite) {
  store_.InTransaction([&] {
    states_.Write();
    alsoWrite();
  });
}

void GameServer::RunAs(std::int64_t memberId, const std::function<void(Session&)>& act) {
  const std::lock_guard lock(mutex_);
  try {
    Session session(*this, states_, memberId, ReadClock());
    act(session);
    states_.AcceptChanges();
    SaveChanges([] {});
  } catch (...) {
    // The function may have changed states before it failed. Without this, a later call could save
    // them.
    states_.ClearCache();
    throw;
  }
}

std::int32_t GameServer::Ask(std::int64_t memberId, const XDR::IMessage& request) {
  std::int32_t code = 0;
  // Execute turns a handler's exceptions into result codes, so a refusal doesn't reach RunAs as an
  // error but is returned as a number. 0 means success.
  RunAs(memberId, [&](Session&) { code = ResultCodeOf(*Execute(memberId, request)); });
  return code;
}

MessagePtr GameServer::DryRun(std::int64_t memberId, const XDR::IMessage& request) {
  const std::lock_guard lock(mutex_);
  MessagePtr answer = Execute(memberId, request);
  // Execute may have accepted the changes, but SaveChanges hasn't written them, so clearing the
  // cache undoes them.
  states_.ClearCache();
  return answer;
}

void GameServer::SetBatchHook(BatchHook hook) {
  const std::lock_guard lock(mutex_);
  beforeBatch_ = std::move(hook);
}

// Never goes back when the machine's clock does, or past actions would lie in the future.
std::int64_t GameServer::ReadClock() {
  const std::int64_t now = std::chrono::floor<std::chrono::seconds>(clock_->now()).time_since_epoch().count();
  SkippedTime& skipped = states_.Get<SkippedTime>(0);
  // If Latest is 1000, Seconds is 0 and the machine's clock falls back to 940, Seconds becomes 60
  // and the result stays 1000. When the machine reaches 950, the result is 1010.
  skipped.Seconds = std::max(skipped.Seconds, skipped.Latest - now);
  return skipped.Latest = now + skipped.Seconds;
}

std::int64_t GameServer::Now() {
  const std::lock_guard lock(mutex_);
  return ReadClock();
}

void GameServer::SkipTime(std::chrono::seconds time) {
  RunAs(0, [&](Session& session) { session.SharedState<SkippedTime>().Seconds += time.count(); });
}

}  // namespace talvora
