#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "client/sdk/cloud/binding/Crossing.hpp"

namespace talvora::Zumbra {

// What a callback does to the context that it came with.
enum class Life {
  Ends,              // ends the call
  EndsUnlessThrown,  // the same, but a handler that throws leaves the call open
  Repeats,           // leaves the call open
  Notice,            // ends the call, unless it has a handler for a Response
  Response,          // ends the call
  Held,              // belongs to no call: stays until another of its kind replaces it
  Kept,              // belongs to no call: stays as long as its proxy
};

// There is one for each type of handler.
struct HandlerKind {
  const char* name;     // "Ads.RendererHandler"
  const char* service;  // "Ads"
  Life life;
};

struct AnyHandler {
  const HandlerKind* kind;
  std::shared_ptr<const void> function;  // null where the caller gave none
};

// The handlers of one asynchronous call.
class AsyncCallInfo {
 public:
  AsyncCallInfo& AddHandler(AnyHandler handler);                // throws for an empty one
  const AnyHandler& GetHandler(const HandlerKind& kind) const;  // the first of the kind; throws if there is none
  bool AwaitsResponse() const;
  bool empty() const { return handlers_.empty(); }

 private:
  std::vector<AnyHandler> handlers_;
};

// The contexts that one proxy has given to the library. Any thread may use it.
class Contexts {
 public:
  Contexts() = default;
  Contexts(const Contexts&) = delete;
  ~Contexts() { ReleaseAll(); }

  Context AddPendingCallback(AsyncCallInfo call);
  static void RemovePendingCallback(Context context);
  // Lets go of the last handler of the kind, unless that is Kept. None for an empty handler.
  Context Hold(AnyHandler handler);
  void ReleaseAll();

  // The calls that still wait for their end, the oldest first.
  std::vector<Context> PendingCallbacks() const;
  // Of all proxies, with held handlers.
  static std::size_t CountAll();

  // Runs the handler of that kind through `run`. Nothing is thrown: the caller is the library. False if the context
  // was released.
  using Runner = void (*)(const void* function, void* data);
  static bool Deliver(Context context, const HandlerKind& kind, Runner run, void* data) noexcept;
};

}  // namespace talvora::Zumbra
