#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Log.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

template <class Method>
struct MethodOwner;
template <class Owner, class Member>
struct MethodOwner<Member Owner::*> {
  using type = Owner;
};

// Pass this instead of an owner if everything that the callback uses lives at least as long as the callback.
inline constexpr struct NoOwnerTag {
} NoOwner;

// The owner of a callback: `this`, another tracked object, or NoOwner. The callback does nothing once its owner is
// destroyed.
class CallbackOwner {
 public:
  CallbackOwner(const Tracked& owner) : handle(owner.handle()) {}
  CallbackOwner(const Tracked* owner) : handle(owner ? owner->handle() : Handle{}) {}
  template <class T>
  CallbackOwner(const Ref<T>& owner) : handle(owner.handle()) {}
  CallbackOwner(NoOwnerTag) {}

  std::optional<Handle> handle;
};

// True if a callback needs no owner, because it captures nothing or its type declares that it owns everything it uses.
// Always true in tests, because the test function outlives its callbacks.
template <class Function>
inline constexpr bool needsNoOwner =
#ifdef TALVORA_TESTS
    true;
#else
    std::is_empty_v<Function> || std::is_pointer_v<Function> || requires { requires Function::needsNoOwner; };
#endif

// A stored callback. It does nothing once its owner is destroyed, so a lambda with captures needs an owner:
//   {this, &UIShop::Refresh}    {this, [this, id] { Buy(id); }}    {NoOwner, [id] { Log::info(id); }}    [] { Quit(); }
// Actions made by `of` are equal if they have the same target and method. Other actions are only equal to their copies.
template <class... Args>
class Action {
 public:
  Action() = default;
  Action(std::nullptr_t) {}

  // Example: Action<>::of<&Cart::OnUpdate>(this)
  template <auto Method, class Target>
  static Action of(Target* target) {
    using Owner = typename MethodOwner<decltype(Method)>::type;
    Owner* owner = target;
    Action action;
    action.target_ = const_cast<void*>(static_cast<const void*>(owner));
    action.invoke_ = &call<Method>;
    if constexpr (std::is_base_of_v<Tracked, Target>) action.owner_ = target->handle();
    return action;
  }

  template <class Function>
    requires(!std::is_same_v<std::decay_t<Function>, Action> && std::is_invocable_v<Function&, Args...>)
  Action(Function&& function) : Action(NoOwner, std::forward<Function>(function)) {
    static_assert(needsNoOwner<std::decay_t<Function>>,
                  "a stored callback with captures needs an owner: write {this, [this] {...}} or {NoOwner, [x] {...}}");
  }
  template <class Function>
    requires(std::is_invocable_v<Function&, Args...> && !std::is_member_pointer_v<std::decay_t<Function>>)
  Action(CallbackOwner owner, Function&& function) : owner_(owner.handle) {
    using Stored = std::decay_t<Function>;
    if constexpr (std::is_class_v<Stored> && requires { function.operator bool(); }) {
      if (!function) return;
    }
    closure_ = std::shared_ptr<void>(new Stored(std::forward<Function>(function)));
    target_ = closure_.get();
    invoke_ = [](void* object, Args... args) { (*static_cast<Stored*>(object))(args...); };
  }
  template <class Target, class Method>
    requires(std::is_member_function_pointer_v<Method> && std::is_invocable_v<Method, Target*, Args...>)
  Action(Target* target, Method method)
      : Action(CallbackOwner(target), [target, method](Args... args) { (target->*method)(args...); }) {}

  explicit operator bool() const { return invoke_ && (!owner_ || owner_->alive()); }
  void operator()(Args... args) const {
    if (!*this) return;
    const auto kept = closure_;  // the callback may destroy this Action
    invoke_(target_, args...);
  }
  // Compares the owners too, because a new target may have the address of a destroyed one.
  bool operator==(const Action& other) const {
    return target_ == other.target_ && invoke_ == other.invoke_ &&
           (!owner_ || !other.owner_ || *owner_ == *other.owner_);
  }

 private:
  template <auto Method>
  static void call(void* object, Args... args) {
    (static_cast<typename MethodOwner<decltype(Method)>::type*>(object)->*Method)(args...);
  }

  void* target_ = nullptr;
  void (*invoke_)(void*, Args...) = nullptr;
  std::optional<Handle> owner_;
  std::shared_ptr<void> closure_;
};

// Removes a callback from its signal when destroyed.
class Connection {
 public:
  Connection() = default;
  explicit Connection(std::shared_ptr<void> registration) : registration_(std::move(registration)) {}
  void disconnect() { registration_.reset(); }
  explicit operator bool() const { return registration_.use_count() > 0; }

 private:
  std::shared_ptr<void> registration_;
};

// A list of callbacks. If callbacks are added or removed while the signal is calling them, the change takes effect in
// the next call.
template <class... Args>
class Signal {
 public:
  using Callback = Action<Args...>;

  // Does nothing if the callback has already been added.
  void Add(Callback callback) { add(std::move(callback), 0); }
  void Remove(const Callback& callback) {
    removeIf([&](const Entry& entry) { return entry.callback == callback; });
  }
  bool Contains(const Callback& callback) const {
    return std::any_of(list_->begin(), list_->end(), [&](const Entry& entry) { return entry.callback == callback; });
  }
  void Clear() { list_ = std::make_shared<List>(); }
  bool empty() const { return list_->empty(); }

  // Adds a callback that is removed when the returned connection is destroyed, so keep the connection as a member. If
  // the callback is connected again, only the new connection removes it.
  [[nodiscard]] Connection connect(Callback callback) {
    Remove(callback);
    add(std::move(callback), ++lastConnection_);
    const std::weak_ptr<Signal*> self = self_;
    return Connection(std::shared_ptr<void>(nullptr, [self, number = lastConnection_](void*) {
      if (const auto signal = self.lock())
        (*signal)->removeIf([&](const Entry& entry) { return entry.connection == number; });
    }));
  }

  void operator()(Args... args) const {
    const auto snapshot = list_;
    for (const Entry& entry : *snapshot) {
      runGuarded("callback", [&] { entry.callback(args...); });
    }
  }

  Signal() = default;
  Signal(const Signal&) = delete;
  Signal& operator=(const Signal&) = delete;

 private:
  struct Entry {
    Callback callback;
    std::uint64_t connection = 0;  // 0 if added by Add
  };
  using List = std::vector<Entry>;

  void add(Callback callback, std::uint64_t connection) {
    if (!callback || Contains(callback)) return;
    removeIf([](const Entry& entry) { return !entry.callback; });
    if (list_.use_count() > 1) list_ = std::make_shared<List>(*list_);  // a running call still uses the old list
    list_->push_back({std::move(callback), connection});
  }
  template <class Matches>
  void removeIf(Matches matches) {
    if (std::none_of(list_->begin(), list_->end(), matches)) return;
    auto others = std::make_shared<List>();
    std::remove_copy_if(list_->begin(), list_->end(), std::back_inserter(*others), matches);
    list_.swap(others);  // destroys the old list last, because destroying its callbacks may change the signal
  }

  std::shared_ptr<List> list_ = std::make_shared<List>();
  std::uint64_t lastConnection_ = 0;
  std::shared_ptr<Signal*> self_ = std::make_shared<Signal*>(this);
};

}  // namespace talvora
