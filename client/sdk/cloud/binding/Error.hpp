#pragma once

#include <memory>
#include <optional>
#include <stdexcept>

#include "client/sdk/cloud/binding/Text.hpp"

namespace talvora::Zumbra {

enum class ErrorKind {
  // Those that the library can report, in the order in which their callbacks are registered.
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
  // The binding's own.
  ObjectDisposed,
  NotSupported,
  General,
};

// Everything that the binding throws.
class Error : public std::runtime_error {
 public:
  Error(ErrorKind kind, Text message, Text paramName = {}, const std::optional<Error>& inner = {});

  // With its parameter and all inner errors.
  std::string ToString() const;

  ErrorKind Kind;
  Text Message;
  Text ParamName;  // of a disposed object: its class
  std::shared_ptr<const Error> Inner;
};

// The library can't throw through an entry. It reports an error, which waits here, one for each thread, until an entry
// that rethrows has returned.
namespace SWIGPendingException {

bool Pending();
std::optional<Error> Retrieve();
void Set(Error error);  // throws if one is waiting already
void ThrowIfPending();

// Hands the library the callbacks through which it reports errors.
void RegisterCallbacks();

}  // namespace SWIGPendingException
}  // namespace talvora::Zumbra
