#pragma once

#include <algorithm>
#include <type_traits>

#include "peers/cloud/library/core/Cloud.hpp"

namespace localcloud {

// Who plays. Services ask it before each request.
class Identity {
 public:
  virtual ~Identity() = default;
  // False unless the session stands and has, or can get, a valid access token.
  virtual bool Authorize() = 0;
  std::string account;  // empty until it stands
};

// What the caller's references to a session point at.
using SharedIdentity = std::shared_ptr<Identity>;

// An object that answers through callbacks.
class Service : public std::enable_shared_from_this<Service> {
 public:
  explicit Service(SharedIdentity identity = nullptr) : identity_(std::move(identity)) {}
  virtual ~Service() = default;

  const Int device = TheCloud().Device();
  std::vector<Fn> slots;

 protected:
  using Work = std::function<void()>;

  // Calls a slot, unless the caller gave no context for it. Texts go as characters, records by their address.
  template <class Result = void, class... A>
  Result Raise(std::size_t slot, Context context, const A&... arguments) const {
    if (!context || slot >= slots.size()) return Result();
    return reinterpret_cast<Result (*)(Context, decltype(Lowered(arguments))...)>(slots[slot])(context,
                                                                                               Lowered(arguments)...);
  }

  // In the next update.
  void Later(Work work) { TheCloud().Queue({weak_from_this(), std::move(work)}); }
  // A round trip to the servers, which ends in one of the two.
  void Request(Work onNetworkFailure, Work work);

  const std::string& MyId() const { return identity_->account; }
  Account& Me() const { return TheCloud().store.accounts.at(MyId()); }

  SharedIdentity identity_;  // null for one that needs no session

 private:
  template <class T>
  static auto Lowered(const T& value) {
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

// Refuses a reference to no session.
SharedIdentity IdentityOf(SharedIdentity* reference);

template <class T, class... A>
T* NewService(A&&... arguments) {
  T* service = New<T>(std::forward<A>(arguments)...);
  TheCloud().Enlist(service->shared_from_this());
  return service;
}

// The caller connects before he learns that the object couldn't be made.
inline void Connect(Service* service, std::vector<Fn> slots) {
  if (service) service->slots = std::move(slots);
}

// Null if there is none.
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
