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

// What a future has in common with all others, so that it is compiled once and not for each type of value.
class FutureState {
 public:
  bool running() const { return !settled_; }
  void whenSettled(std::function<void()> listener);

  // Whoever may give the value shares one of these.
  struct Promise {
    explicit Promise(std::shared_ptr<FutureState> promised) : state(std::move(promised)) {}
    ~Promise() { state->drop(); }
    std::shared_ptr<FutureState> state;
  };

 protected:
  ~FutureState() = default;
  virtual void drop() = 0;
  void tell();

 private:
  bool settled_ = false;
  std::vector<std::function<void()>> listeners_;
};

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
    future.state_->settle(std::move(value));
    return future;
  }

  // The callback that gives the value. Take it once, and copy it where several may answer: the first call counts.
  Resolver<T> resolver(T fallback = {}) const {
    state_->fallback = std::move(fallback);
    return Resolver<T>(state_);
  }

  bool running() const { return state_->running(); }
  const T& value() const { return state_->value.value(); }

  // Calls `function`, with the value or without, as soon as that is there, unless `owner` is gone by then.
  template <class Function>
  const Future& then(const Tracked& owner, Function function) const {
    state_->whenSettled([state = state_.get(), owner = owner.handle(), function = std::move(function)]() mutable {
      if (!owner.alive()) return;
      if constexpr (std::is_invocable_v<Function&, const T&>)
        function(*state->value);
      else
        function();
    });
    return *this;
  }

  // The future of what `function` makes of the value. It runs whoever is gone, so it captures values only.
  template <class Function>
  auto map(Function function) const {
    Future<std::invoke_result_t<Function&, const T&>> next;
    state_->whenSettled([state = state_.get(), resolve = next.resolver(), function = std::move(function)]() mutable {
      resolve(function(*state->value));
    });
    return next;
  }

 private:
  friend class Resolver<T>;
  struct State final : FutureState {
    std::optional<T> value;
    std::optional<T> fallback;  // from the resolver on

    void settle(T settled) {
      if (!running()) return;
      value = std::move(settled);
      tell();
    }
    void drop() override { settle(std::move(*fallback)); }
  };

  std::shared_ptr<State> state_ = std::make_shared<State>();
};

// Settles a future with the value that is made of its arguments; that of a Future<> takes any, and ignores them.
// It keeps alive all that it touches, so it needs no owner.
template <class T>
class Resolver {
 public:
  static constexpr bool needsNoOwner = true;

  template <class... Args>
    requires(std::is_same_v<T, std::monostate> || (sizeof...(Args) > 0 && std::is_constructible_v<T, Args...>))
  void operator()(Args&&... args) const {
    const std::shared_ptr<FutureState> held = promise_->state;  // a listener may drop the last resolver
    auto& state = static_cast<typename Future<T>::State&>(*held);
    if constexpr (std::is_same_v<T, std::monostate>)
      state.settle({});
    else
      state.settle(T(std::forward<Args>(args)...));
  }

 private:
  friend class Future<T>;
  explicit Resolver(std::shared_ptr<FutureState> state)
      : promise_(std::make_shared<FutureState::Promise>(std::move(state))) {}

  std::shared_ptr<FutureState::Promise> promise_;
};

}  // namespace talvora
