#pragma once

#include <functional>

#include "client/sdk/cloud/binding/Contexts.hpp"
#include "client/sdk/cloud/binding/Proxy.hpp"

namespace talvora::Zumbra {

// Converts an argument that the library passes to a callback. References to native objects are only valid during the
// callback. To keep an object, the callback must take it by value.
template <class Parameter>
using Incoming = Marshaller<std::conditional_t<std::is_reference_v<Parameter>, InPlace<std::remove_cvref_t<Parameter>>,
                                               std::remove_cvref_t<Parameter>>>;

// A callback that the game passes to the library. `N` names the library's class and the callback:
//
//   using ErrorCallback = Handler<"Leaderboard.ErrorCallback", void(ErrorCode)>;
//
// Handlers run on the thread that the library calls them from.
template <Name N, class Signature, Lifetime L = Lifetime::Ends>
class Handler;

template <Name N, class R, class... A, Lifetime L>
class Handler<N, R(A...), L> : public std::function<R(A...)> {
  static constexpr Name ServiceName = N.Outer();
  static constexpr Name NativeDefaultName = ServiceName + "_On" + N.Inner();

 public:
  using std::function<R(A...)>::function;

  static constexpr HandlerKind Kind{N.text, ServiceName.text, L};

  // The library's default implementations of the callback. The game never calls them. They are declared only to keep
  // the list of the library's functions complete.
  using NativeDefault = Entry<NativeDefaultName, R(Handle, Context, A...)>;
  using ExplicitNativeDefault = Entry<NativeDefaultName + "SwigExplicit" + ServiceName, R(Handle, Context, A...)>;

  AnyHandler ToAnyHandler() const { return {&Kind, *this ? std::make_shared<Handler>(*this) : nullptr}; }

  // The C function that the library calls. Finds the handler of the context and runs it.
  static typename Marshaller<R>::Raw Trampoline(Context context, typename Incoming<A>::Raw... raw) noexcept {
    const auto call = [&](const Handler& handler) {
      if constexpr ((!std::is_scalar_v<A> || ...)) SWIGPendingException::ThrowIfPending();
      return handler(Incoming<A>::FromNative(raw)...);
    };
    if constexpr (std::is_void_v<R>) {
      RunHandler(context, call);
    } else {
      R answer{};
      const bool resolved = RunHandler(context, [&](const Handler& handler) { answer = call(handler); });
      if constexpr (std::is_same_v<R, Text>)
        return AllocateText(resolved ? Marshaller<Text>::ToNative(answer) : "");
      else
        return Marshaller<R>::ToNative(answer);
    }
  }

 private:
  template <class Run>
  static bool RunHandler(Context context, Run run) {
    const auto runner = [](const void* function, void* data) {
      (*static_cast<Run*>(data))(*static_cast<const Handler*>(function));
    };
    return Contexts::RunHandler(context, Kind, runner, &run);
  }
};

// Lists the callbacks of a native class, in the order in which its _director_connect function expects them.
template <class... Handlers>
struct Director {
  template <Name Class>
  static void SwigDirectorConnect(Handle handle) {
    CallNative<Class + "_director_connect">(handle, &Handlers::Trampoline...);
  }
};

}  // namespace talvora::Zumbra
