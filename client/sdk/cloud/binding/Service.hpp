#pragma once

#include "client/sdk/cloud/binding/Containers.hpp"
#include "client/sdk/cloud/binding/Handler.hpp"

namespace talvora::Zumbra {

template <class T>
concept HeldHandler = (T::Kind.life == Lifetime::Held || T::Kind.life == Lifetime::Kept);
template <class T>
concept CallHandler = requires { T::Kind.life; } && !HeldHandler<T>;

// Wraps a handler that must outlive the call that it's passed to.
template <class T>
struct Held {
  static constexpr HandlerKind Kind{T::Kind.name, T::Kind.service, Lifetime::Held};
  const T& handler;
  AnyHandler ToAnyHandler() const { return handler.ToAnyHandler(); }
};

// Calls a library function that takes handlers. The library receives numbers, called contexts, in place of the
// handlers. If the result isn't zero, no handler will run.
template <class R, class... A>
typename Marshaller<R>::Result CallWithHandlers(Binding& binding, Handle handle, Contexts& contexts,
                                                const A&... arguments) {
  AsyncCallInfo call;
  const auto collect = [&]<class T>(const T& argument) {
    if constexpr (CallHandler<T>) call.AddHandler(argument.ToAnyHandler());
  };
  (collect(arguments), ...);
  const Context context = call.empty() ? Context::None : contexts.AddPendingCallback(std::move(call));
  Context held = Context::None;
  const auto replace = [&]<class T>(const T& argument) -> decltype(auto) {
    if constexpr (CallHandler<T>)
      return Context(context);
    else if constexpr (HeldHandler<T>)
      return Context(held = contexts.StoreHandler(argument.ToAnyHandler()));
    else
      return argument;
  };
  if constexpr (std::is_void_v<R>) {
    binding.Call<void>(handle, replace(arguments)...);
  } else {
    const R status = binding.Call<R>(handle, replace(arguments)...);
    if (status != R{}) {
      Contexts::RemovePendingCallback(context);
      Contexts::RemovePendingCallback(held);
    }
    return status;
  }
}

// The base class of proxies with callbacks. `Self::Slots` must be a Director that lists the callbacks. Services can't
// be moved.
template <class Self, Name Class>
class Service : public Proxy<Class> {
 public:
  Service(Handle cPtr, bool cMemoryOwn) : Proxy<Class>(cPtr, cMemoryOwn) { Connect(); }
  Service(Service&&) = delete;
  ~Service() { this->DisposeQuietly(); }  // deletes the native object before its contexts

  // Also drops the handlers of pending calls.
  void Dispose() {
    Proxy<Class>::Dispose();
    contexts_.ReleaseAll();
  }
  std::vector<Context> PendingCallbacks() const { return contexts_.PendingCallbacks(); }

 protected:
  template <Name N, class... A>
  explicit Service(New<N>, const A&... arguments)
      : Service(CallNative<Rethrows(N, false), Handle>(arguments...), true) {
    if (N.rethrows) SWIGPendingException::ThrowIfPending();
    Connect();
  }

  // Like Call, but for library functions that take handlers.
  template <Name N, class R = void, class... A>
  R Start(const A&... arguments) {
    return CallWithHandlers<R>(BindingOf<N>, this->RequireCPtr(), contexts_, arguments...);
  }

  Contexts contexts_;

 private:
  void Connect() { Self::Slots::template SwigDirectorConnect<Class>(this->CPtr()); }
};

}  // namespace talvora::Zumbra
