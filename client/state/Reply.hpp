#pragma once

#include <cstdint>
#include <type_traits>
#include <variant>

#include "client/foundation/Error.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "engine/flow/Future.hpp"

namespace talvora {

// The result of a request. Converts to true if the server has granted the request.
template <class T = void>
struct Outcome {
  // 0 for success. Positive: the server's result code or an HTTP status. Negative: an Error.
  std::int32_t Code = static_cast<std::int32_t>(Error::NoResponse);
  // After a refusal, contains the data that the server sent with it, if any.
  std::conditional_t<std::is_void_v<T>, std::monostate, T> Value{};

  explicit operator bool() const { return Code == 0; }
  bool Is(NetworkResultCode code) const { return Code == static_cast<std::int32_t>(code); }
  // False if the player stopped waiting, or if another request of the batch was refused. In both cases the player has
  // seen a message.
  bool IsAnswered() const { return Code != static_cast<std::int32_t>(Error::NoResponse); }
  const auto& operator*() const { return Value; }
  const auto* operator->() const { return &Value; }
};

// The future outcome of a request. It always completes, even if the request fails:
//
//   reply.then(*this, [this](const Outcome<Rewards>& outcome) { if (outcome) Show(*outcome); });
//   const auto outcome = co_await reply;
template <class T = void>
using Reply = Future<Outcome<T>>;

// Returns a refusal without asking the server. `code` is the one that the server would send.
template <class T = void>
Reply<T> Refused(NetworkResultCode code) {
  return Reply<T>::of({static_cast<std::int32_t>(code)});
}

}  // namespace talvora
