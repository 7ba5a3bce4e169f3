#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/scene/Ref.hpp"

namespace talvora {

template <class T>
class Resolver;

// The part of a future that doesn't depend on its value's type. Keeps the compiled code small.
class FutureState {
 public:
  bool running() const { return !settled_; }
  void whenCompleted(std::function<void()> listener);

  // Shared by all copies of a resolver. When the last one is destroyed, the future gets its fallback value.
  struct Promise {
    explicit Promise(std::shared_ptr<FutureState> promised) : state(std::move(promised)) {}
    ~Promise() { state->completeWithFallback(); }
    std::shared_ptr<FutureState> state;
  };

 protected:
  ~FutureState() = default;
  virtual void completeWithFallback() = 0;
  void notifyListeners();

 private:
  bool settled_ = false;
  std::vector<std::function<void()>> listeners_;
};

// A value that is set once, at a later time. Copies share the value. Routines use futures to wait for callbacks:
//
//   Future<bool> isGranted;
//   device.RequestPermission(isGranted.resolver());
//   if (co_await isGranted) ...
//
// A future always gets a value: if the last resolver is destroyed without being called, it gets the fallback.
template <class T = std::monostate>
class Future {
 public:
  using Value = T;

  // Returns a future that already has a value.
  static Future of(T value) {
    Future future;
    future.state_->complete(std::move(value));
    return future;
  }

  // Returns the callback that sets the value. Call resolver() only once. The callback can be copied, but only its first
  // call has an effect.
  Resolver<T> resolver(T fallback = {}) const {
    state_->fallback = std::move(fallback);
    return Resolver<T>(state_);
  }

  bool running() const { return state_->running(); }
  const T& value() const { return state_->value.value(); }

  // Calls `function` when the value is set, or immediately if it already is. `function` can take the value as a
  // parameter. It isn't called if `owner` has been destroyed.
  template <class Function>
  const Future& then(const Tracked& owner, Function function) const {
    state_->whenCompleted([state = state_.get(), owner = owner.handle(), function = std::move(function)]() mutable {
      if (!owner.alive()) return;
      if constexpr (std::is_invocable_v<Function&, const T&>)
        function(*state->value);
      else
        function();
    });
    return *this;
  }

  // Returns a future that is set to the result of `function`. Only capture by value, because `function` runs even if
  // its caller no longer exists.
  template <class Function>
  auto map(Function function) const {
    Future<std::invoke_result_t<Function&, const T&>> next;
    state_->whenCompleted([state = state_.get(), resolve = next.resolver(), function = std::move(function)]() mutable {
      resolve(function(*state->value));
    });
    return next;
  }

 private:
  friend class Resolver<T>;
  struct State final : FutureState {
    std::optional<T> value;
    std::optional<T> fallback;  // set by resolver()

    void complete(T settled) {
      if (!running()) return;
      value = std::move(settled);
      notifyListeners();
    }
    void completeWithFallback() override { complete(std::move(*fallback)); }
  };

  std::shared_ptr<State> state_ = std::make_shared<State>();
};

// A callback that sets a future's value, which is constructed from the arguments. If the future is a Future<>, the
// arguments are ignored. Can be stored in an Action without an owner, because it holds everything that it uses.
template <class T>
class Resolver {
 public:
  static constexpr bool needsNoOwner = true;

  template <class... Args>
    requires(std::is_same_v<T, std::monostate> || (sizeof...(Args) > 0 && std::is_constructible_v<T, Args...>))
  void operator()(Args&&... args) const {
    const std::shared_ptr<FutureState> held = promise_->state;  // a listener may destroy the last resolver
    auto& state = static_cast<typename Future<T>::State&>(*held);
    if constexpr (std::is_same_v<T, std::monostate>)
      state.complete({});
    else
      state.complete(T(std::forward<Args>(args)...));
  }

 private:
  friend class Future<T>;
  explicit Resolver(std::shared_ptr<FutureState> state)
      : promise_(std::make_shared<FutureState::Promise>(std::move(state))) {}

  std::shared_ptr<FutureState::Promise> promise_;
};

}  // namespace talvora
