#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "client/sdk/cloud/binding/Marshaller.hpp"

namespace talvora::Zumbra {

// Determines when a stored handler is deleted. Most handlers belong to an asynchronous call, and are deleted when it
// ends. Held and Kept handlers don't belong to a call.
enum class Lifetime {
  Ends,              // ends the call after running once
  EndsUnlessThrown,  // ends the call, unless the handler throws
  Repeats,           // can run any number of times
  Notice,            // ends the call, unless the call also has a Response handler
  Response,          // ends the call
  Held,              // stays until another handler of its kind replaces it
  Kept,              // stays until its proxy is disposed
};

// Describes a Handler type. Each type has exactly one HandlerKind, so they are compared by address.
struct HandlerKind {
  const char* name;     // for example "Ads.RendererHandler"
  const char* service;  // for example "Ads"
  Lifetime life;
};

struct AnyHandler {
  const HandlerKind* kind;
  std::shared_ptr<const void> function;  // null if the caller passed an empty handler
};

// The handlers of one asynchronous call.
class AsyncCallInfo {
 public:
  AsyncCallInfo& AddHandler(AnyHandler handler);                // throws if the handler is empty
  const AnyHandler& GetHandler(const HandlerKind& kind) const;  // throws if there is none
  bool HasResponseHandler() const;
  bool empty() const { return handlers_.empty(); }

 private:
  std::vector<AnyHandler> handlers_;
};

// The pending calls and stored handlers of one proxy. Each has a context, which the library passes back to identify it.
// Thread-safe.
class Contexts {
 public:
  Contexts() = default;
  Contexts(const Contexts&) = delete;
  ~Contexts() { ReleaseAll(); }

  Context AddPendingCallback(AsyncCallInfo call);
  static void RemovePendingCallback(Context context);
  // Stores a handler that doesn't belong to a call. It replaces the previous handler of its kind, except with
  // `Lifetime::Kept`. Returns Context::None if the handler is empty.
  Context StoreHandler(AnyHandler handler);
  void ReleaseAll();

  // Returns the calls that haven't ended yet, oldest first.
  std::vector<Context> PendingCallbacks() const;
  // Counts the pending calls and stored handlers of all proxies.
  static std::size_t CountAll();

  // Finds the handler for a context and passes it to `run`. Logs exceptions, because the library can't catch them.
  // Returns false if the handler was already released.
  using Runner = void (*)(const void* function, void* data);
  static bool RunHandler(Context context, const HandlerKind& kind, Runner run, void* data) noexcept;
};

}  // namespace talvora::Zumbra
