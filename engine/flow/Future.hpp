#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Log.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

template <class T>
class Resolver;

// A value that comes later, once. Copies share it. A routine waits for any callback through one:
//
//   Future<bool> isGranted;
//   device.RequestPermission(isGranted.resolver());
//   if (co_await isGranted) ...
//
// Nobody waits for ever: when the last resolver is dropped without a call, the value is the fallback.
template <class T = std::monostate>
class Future {
 public:
  using Value = T;

  // One whose value is there already.
  static Future of(T value) {
    Future future;
    future.state_->value = std::move(value);
    return future;
  }

  // The callback that gives the value. Take it once, and copy it where several may answer: the first call counts.
  Resolver<T> resolver(T fallback = {}) const { return Resolver<T>(*this, std::move(fallback)); }

  bool running() const { return !state_->value; }
  const T& value() const { return state_->value.value(); }

  // Calls `function`, with the value or without, as soon as that is there, unless `owner` is gone by then.
  template <class Function>
  const Future& then(const Tracked& owner, Function function) const {
    whenSettled([owner = owner.handle(), function = std::move(function)](const T& value) mutable {
      if (!owner.alive()) return;
      if constexpr (std::is_invocable_v<Function&, const T&>)
        function(value);
      else
        function();
    });
    return *this;
  }

  // The future of what `function` makes of the value. It runs whoever is gone, so it captures values only.
  template <class Function>
  auto map(Function function) const {
    Future<std::invoke_result_t<Function&, const T&>> next;
    whenSettled([resolve = next.resolver(), function = std::move(function)](const T& value) mutable {
      resolve(function(value));
    });
    return next;
  }

 private:
  friend class Resolver<T>;
  struct State {
    std::optional<T> value;
    std::vector<std::function<void(const T&)>> listeners;
  };

  void whenSettled(std::function<void(const T&)> listener) const {
    if (running()) return state_->listeners.push_back(std::move(listener));
    guarded("future", [&] { listener(value()); });
  }
  void settle(T value) const {
    if (!running()) return;
    const auto state = state_;  // a listener may drop the last copy
    state->value = std::move(value);
    for (const auto& listener : std::exchange(state->listeners, {}))
      guarded("future", [&] { listener(*state->value); });
  }

  std::shared_ptr<State> state_ = std::make_shared<State>();
};

// Settles a future with the value that is made of its arguments; that of a Future<> takes any, and ignores them.
// It keeps alive all that it touches, so it needs no owner.
template <class T>
class Resolver {
 public:
  static constexpr bool needsNoOwner = true;

  template <class... Args>
  requires(std::is_same_v<T, std::monostate> || (sizeof...(Args) > 0 && std::is_constructible_v<T, Args...>)) void
  operator()(Args&&... args) const {
    if constexpr (std::is_same_v<T, std::monostate>)
      promise_->future.settle({});
    else
      promise_->future.settle(T(std::forward<Args>(args)...));
  }

 private:
  friend class Future<T>;
  struct Promise {
    Promise(Future<T> promised, T otherwise) : future(std::move(promised)), fallback(std::move(otherwise)) {}
    ~Promise() { future.settle(std::move(fallback)); }
    Future<T> future;
    T fallback;
  };
  Resolver(Future<T> future, T fallback)
      : promise_(std::make_shared<Promise>(std::move(future), std::move(fallback))) {}

  std::shared_ptr<Promise> promise_;
};

}  // namespace talvora
