/*
 * Routes the game's calls to the registered services and queries, and sends the answers back as
 * text messages. Call and Invoke lead to Dispatch, which gives the service a Reply that it can
 * answer at once or later; Get leads to Ask, which returns its answer directly. Replies end in
 * Finish, which builds the message, and Send, which delivers it through the queue. After a
 * successful login message, Send holds back further messages until CallWaitingCallbacks.
 */
#include "peers/platform/Switchboard.hpp"

#include <stdexcept>
#include <utility>

namespace talvora {

void Switchboard::Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) {
  Dispatch({module, function}, handle, message);
}

std::string Switchboard::Get(PlatformModule module, std::int32_t query, const std::string& message) {
  return Ask({module, query}, message);
}

std::string Switchboard::Invoke(std::string_view className, std::string_view method, const std::string& message) {
  const auto service = services_.find({className, method});
  if (service == services_.end()) return Ask({className, method}, message);
  // The search skips the final separator to find the start of the last value, which is the handle.
  // For "name$7$" it starts at index 5 and finds index 4, so the service gets "name$" and the
  // handle is 7.
  const std::size_t last = message.rfind('$', message.size() - 2) + 1;  // 0 if the message contains only the handle
  Dispatch(service->first, MessageReader(message.substr(last)).GetIntValue(), message.substr(0, last));
  return "";
}

void Switchboard::Dispatch(const PlatformEntry& entry, int handle, const std::string& message) {
  const auto service = services_.find(entry);
  if (service == services_.end()) throw std::invalid_argument("the platform has no such function");
  Outcome outcome;
  // Each call uses up one prepared outcome, the oldest first. An outcome can delay the answer, and
  // a code other than 0 makes the call fail without running the service.
  if (auto& expected = outcomes_[entry]; !expected.empty()) {
    outcome = std::move(expected.front());
    expected.pop_front();
  }
  Reply reply;
  reply.board_ = self_;
  // The reply keeps a pointer to the service, so the service must stay registered until the reply
  // is finished.
  reply.service_ = &service->second;
  reply.handle_ = handle;
  reply.frames_ = outcome.frames;
  if (outcome.code != 0) return reply.Fail(outcome.code, outcome.message);
  if (service->second.access == Access::Members && !IsSignedIn())
    return reply.Fail(KIVO_RESULT_CODE_NOT_LOGIN, "Not signed in");
  MessageReader reader(message);
  const PlatformRefusal ending = RunAndCatch([&] { return service->second.serve(reader, reply), ""; });
  // Success here only means that the service returned. It answers through its reply, perhaps
  // later, so only an exception is answered here.
  if (ending.Code != KIVO_RESULT_CODE_SUCCESS) Finish(reply, ending);
}

std::string Switchboard::Ask(const PlatformEntry& entry, const std::string& message) {
  MessageReader reader(message);
  bool isKnown = true;
  const PlatformRefusal ending = RunAndCatch([&]() -> std::string {
    if (const auto query = queries_.find(entry); query != queries_.end()) return query->second(reader);
    // Without a registered query, the first number in the message is an object's index, and the
    // rest is left for the field to read. The object must belong to the module that is asked.
    const auto record = records_.find(reader.GetIntValue());
    if (record != records_.end() && record->second.module == entry.Module) {
      for (const ObjectField& field : record->second.fields()) {
        if (field.Called.Method == entry.Method && field.Called.Key == entry.Key)
          return field.Ask ? field.Ask(reader) : field.Text;
      }
    }
    isKnown = false;
    return "";
  });
  // This is thrown outside RunAndCatch, which would otherwise turn it into an empty answer.
  if (!isKnown) throw std::invalid_argument("the platform has no such query, or no such object");
  return ending.Code == KIVO_RESULT_CODE_SUCCESS ? ending.Payload : "";
}

// Runs a function and converts exceptions to a result, so that no exception reaches the game.
PlatformRefusal Switchboard::RunAndCatch(const std::function<std::string()>& rule) {
  try {
    return {KIVO_RESULT_CODE_SUCCESS, "", rule()};
  } catch (const PlatformRefusal& refusal) {
    return refusal;
  } catch (const std::exception& error) {
    Log::error("the local platform: ", error.what());
    return {KIVO_RESULT_CODE_UNKNOWN_ERROR, error.what()};
  }
}

ObjectIndex Switchboard::AddObject(std::any subject, std::function<ObjectFields()> fields, PlatformModule module) {
  // The fields are kept as a function and built anew for each question, so they can follow changes
  // in the subject.
  records_[nextIndex_] = {std::move(subject), std::move(fields), module};
  return {nextIndex_++};
}

ObjectIndex Switchboard::AddObject(std::any subject, ObjectFields fields, PlatformModule module) {
  return AddObject(std::move(subject), [fields = std::move(fields)] { return fields; }, module);
}

void Switchboard::Reply::AnswerWith(const std::function<std::string()>& rule) const {
  const auto board = board_.lock();
  if (!board) return;
  (*board)->Finish(*this, RunAndCatch([&] {
    // RunAndCatch encloses the transaction, so an exception from the rule passes through
    // InTransaction before it becomes a result. The answer is sent only after the transaction has
    // ended.
    std::string payload;
    (*board)->InTransaction([&] { payload = rule(); });
    return payload;
  }));
}

void Switchboard::Reply::Succeed(const std::string& payload) const {
  if (const auto board = board_.lock()) (*board)->Finish(*this, {KIVO_RESULT_CODE_SUCCESS, "", payload});
}

void Switchboard::Reply::Fail(std::int32_t code, const std::string& reason) const {
  if (const auto board = board_.lock()) (*board)->Finish(*this, {code, reason});
}

void Switchboard::Finish(const Reply& reply, const PlatformRefusal& ending) {
  const Service& service = *reply.service_;
  // A service without a handler name has no callback, so its result is dropped.
  if (service.handler.empty()) return;
  const bool isSuccess = ending.Code == KIVO_RESULT_CODE_SUCCESS;
  // A refusal's own payload takes precedence over the service's general one for refusals.
  const std::string& payload = isSuccess || !ending.Payload.empty() ? ending.Payload : service.refusedPayload;
  // A message without content means success, so a failure must at least contain the result.
  const bool hasResult = service.hasResult || (!isSuccess && payload.empty());
  const std::string result = hasResult ? NativePluginUtil::MakeMessage(KIVOResultDomain::KIVO_RESULT_DOMAIN_KIVOSERVICE,
                                                                       ending.Code, 0, ending.Reason)
                                       : "";
  Send(reply.frames_,
       {std::string(service.handler),
        NativePluginUtil::MakeMessage(reply.handle_) + (service.isResultFirst ? result + payload : payload + result),
        service.handler == "onLogin" && isSuccess});
}

void Switchboard::Send(int frames, Message message) {
  queue_.post(self_, [this, frames, message = std::move(message)] {
    // Each pass through the queue counts as one frame. With 3 frames, the message is posted again
    // twice and delivered on the third pass; 0 and 1 both deliver on the first.
    if (frames > 1) return Send(frames - 1, message);
    if (holdsBack_) return waiting_.push_back(message);
    // This must be set before Receive. If the game calls CallWaitingCallbacks inside the callback,
    // setting it afterwards would hold back messages again.
    holdsBack_ = message.signsIn;
    Receive(message.handler, message.text);
  });
}

void Switchboard::CallWaitingCallbacks() {
  holdsBack_ = false;
  // The list is emptied before the messages are posted again in their old order. If one of them is
  // another successful login, those after it wait once more.
  for (Message& message : std::exchange(waiting_, {})) Send(1, std::move(message));
}

}  // namespace talvora
