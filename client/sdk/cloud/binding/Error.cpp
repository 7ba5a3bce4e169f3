#include "client/sdk/cloud/binding/Error.hpp"

#include <atomic>
#include <utility>

#include "client/sdk/cloud/binding/Entry.hpp"

namespace talvora::Zumbra {

Error::Error(ErrorKind kind, Text message, Text paramName, const std::optional<Error>& inner)
    : std::runtime_error(message.value_or(paramName.value_or(""))),
      Kind(kind),
      Message(std::move(message)),
      ParamName(std::move(paramName)),
      Inner(inner ? std::make_shared<Error>(*inner) : nullptr) {}

std::string Error::ToString() const {
  std::string text = Message.value_or("");
  if (ParamName) text += " [" + *ParamName + "]";
  return Inner ? text + " <- " + Inner->ToString() : text;
}

namespace SWIGPendingException {
namespace {

thread_local std::optional<Error> pendingException;
std::atomic<int> numExceptionsPending;  // lets most calls skip the slower thread_local lookup

template <ErrorKind Kind>
void SetPendingArgumentError(const char* message, const char* paramName) {
  Text text = ToText(message);
  std::optional<Error> earlier = Retrieve();
  if (earlier && (Kind == ErrorKind::ArgumentNull || Kind == ErrorKind::ArgumentOutOfRange)) {
    text = text.value_or("") + " Inner Exception: " + earlier->Message.value_or("");
    earlier.reset();
  }
  Set(Error(Kind, std::move(text), ToText(paramName), earlier));
}

template <ErrorKind Kind>
void SetPendingError(const char* message) {
  SetPendingArgumentError<Kind>(message, nullptr);
}

}  // namespace

bool Pending() { return numExceptionsPending > 0 && pendingException; }

std::optional<Error> Retrieve() {
  if (!Pending()) return {};
  --numExceptionsPending;
  return std::exchange(pendingException, std::nullopt);
}

void Set(Error error) {
  if (pendingException) {
    throw Error(ErrorKind::Application,
                "FATAL: An earlier pending exception from unmanaged code was missed and thus not thrown (" +
                    pendingException->ToString() + ")",
                {}, error);
  }
  pendingException = std::move(error);
  ++numExceptionsPending;
}

void ThrowIfPending() {
  if (Pending()) throw *Retrieve();
}

void RegisterCallbacks() {
  using enum ErrorKind;
  CallNative<"SWIGRegisterExceptionCallbacks_ZUMBRASDK">(
      &SetPendingError<Application>, &SetPendingError<Arithmetic>, &SetPendingError<DivideByZero>,
      &SetPendingError<IndexOutOfRange>, &SetPendingError<InvalidCast>, &SetPendingError<InvalidOperation>,
      &SetPendingError<IO>, &SetPendingError<NullReference>, &SetPendingError<OutOfMemory>, &SetPendingError<Overflow>,
      &SetPendingError<System>);
  CallNative<"SWIGRegisterExceptionArgumentCallbacks_ZUMBRASDK">(&SetPendingArgumentError<Argument>,
                                                                 &SetPendingArgumentError<ArgumentNull>,
                                                                 &SetPendingArgumentError<ArgumentOutOfRange>);
}

}  // namespace SWIGPendingException
}  // namespace talvora::Zumbra
