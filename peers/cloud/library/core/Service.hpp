#pragma once

#include <algorithm>
#include <type_traits>

#include "peers/cloud/library/core/Cloud.hpp"

namespace localcloud {

// Identifies the player. Services call Authorize before each request.
class Identity {
 public:
  virtual ~Identity() = default;
  // Returns false if nobody is signed in, or if there is no valid access token and a new one can't be obtained.
  virtual bool Authorize() = 0;
  std::string account;  // empty until the player is signed in
};

// A reference to a session. The game's handles point to objects of this type.
using SharedIdentity = std::shared_ptr<Identity>;

// The base class of objects that answer through callbacks.
class Service : public std::enable_shared_from_this<Service> {
 public:
  explicit Service(SharedIdentity identity = nullptr) : identity_(std::move(identity)) {}
  virtual ~Service() = default;

  const Int device = TheCloud().Device();
  std::vector<Fn> slots;

 protected:
  using Work = std::function<void()>;

  // Calls the callback in this slot, unless `context` is 0.
  template <class Result = void, class... A>
  Result Raise(std::size_t slot, Context context, const A&... arguments) const {
    if (!context || slot >= slots.size()) return Result();
    return reinterpret_cast<Result (*)(Context, decltype(ToNative(arguments))...)>(slots[slot])(context,
                                                                                                ToNative(arguments)...);
  }

  // Runs `work` in the next Application_Update.
  void RunInNextUpdate(Work work) { TheCloud().Queue({weak_from_this(), std::move(work)}); }
  // Simulates a request to the servers. Runs `work` in a later Application_Update, or `onNetworkFailure` if the request
  // fails.
  void Request(Work onNetworkFailure, Work work);

  const std::string& MyAccountId() const { return identity_->account; }
  Account& MyAccount() const { return TheCloud().store.accounts.at(MyAccountId()); }

  SharedIdentity identity_;  // null if the service needs no session

 private:
  template <class T>
  static auto ToNative(const T& value) {
    if constexpr (std::is_convertible_v<const T&, Chars>)
      return static_cast<Chars>(value);
    else if constexpr (std::is_base_of_v<std::string, T>)
      return value.c_str();
    else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>)
      return static_cast<Int>(value);
    else if constexpr (std::is_arithmetic_v<T>)
      return value;
    else
      return static_cast<const void*>(&value);
  }
};

// Throws if the reference is null or empty.
SharedIdentity IdentityOf(SharedIdentity* reference);

template <class T, class... A>
T* NewService(A&&... arguments) {
  T* service = New<T>(std::forward<A>(arguments)...);
  TheCloud().Register(service->shared_from_this());
  return service;
}

// `service` is null if its constructor failed, because callers connect before they check for errors.
inline void Connect(Service* service, std::vector<Fn> slots) {
  if (service) service->slots = std::move(slots);
}

// Return null if not found.
template <class Map>
auto* Lookup(Map& map, const typename Map::key_type& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

template <class List, class Member>
auto* Lookup(List& list, Member member, const std::string& value) {
  const auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace localcloud
