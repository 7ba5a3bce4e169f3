#pragma once

#include <memory>
#include <optional>
#include <stdexcept>

#include "client/sdk/cloud/binding/Text.hpp"

namespace talvora::Zumbra {

enum class ErrorKind {
  // Errors that the native library reports.
  Application,
  Arithmetic,
  DivideByZero,
  IndexOutOfRange,
  InvalidCast,
  InvalidOperation,
  IO,
  NullReference,
  OutOfMemory,
  Overflow,
  System,
  Argument,
  ArgumentNull,
  ArgumentOutOfRange,
  // Thrown by the binding itself.
  ObjectDisposed,
  NotSupported,
  General,
};

// The only exception type that the binding throws.
class Error : public std::runtime_error {
 public:
  Error(ErrorKind kind, Text message, Text paramName = {}, const std::optional<Error>& inner = {});

  // Returns the message with the parameter's name and all inner errors.
  std::string ToString() const;

  ErrorKind Kind;
  Text Message;
  Text ParamName;  // for ObjectDisposed, the class name
  std::shared_ptr<const Error> Inner;
};

// Stores the error that the library reports during a call, separately for each thread. If the function is declared with
// Rethrows, the error is thrown after the call.
namespace SWIGPendingException {

bool Pending();
std::optional<Error> Retrieve();
void Set(Error error);  // throws if an error is already pending
void ThrowIfPending();

// Registers the callbacks through which the library reports errors.
void RegisterCallbacks();

}  // namespace SWIGPendingException
}  // namespace talvora::Zumbra
