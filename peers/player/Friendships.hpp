#pragma once

#include <map>
#include <set>
#include <utility>
#include <vector>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// Who is whose friend, among all players: `session.SharedState<Friendships>()`. Anybody may call another his friend;
// the friendship is mutual once he has asked for that and the other has agreed. The characters of the game count as
// friends, too, but have none themselves.
class Friendships final : public StoredFields<Friendships> {
 public:
  static constexpr const char* Name = "friendships";

  // As the friend list numbers them.
  enum class Status : std::int32_t { OneSided = 0, Mutual = 1, Asked = 2 };

  bool IsFriend(std::int64_t member, std::int64_t other) const { return bonds_.contains({member, other}); }
  Status StatusOf(std::int64_t member, std::int64_t other) const;  // OneSided also for strangers
  std::int32_t ExpOf(std::int64_t member, std::int64_t other) const;
  std::vector<std::int64_t> FriendsOf(std::int64_t member) const;
  std::vector<std::int64_t> FollowersOf(std::int64_t member) const;  // who call him their friend

  // True only the first time for a member, also if he has parted from everybody since.
  bool Welcome(std::int64_t member) { return welcomed_.insert(member).second; }
  void Add(std::int64_t member, std::int64_t other) { bonds_[{member, other}]; }
  // The other keeps him as a friend, but no longer as a mutual one.
  void Remove(std::int64_t member, std::int64_t other);
  void SetAsked(std::int64_t member, std::int64_t other, bool isAsked);
  void MakeMutual(std::int64_t member, std::int64_t other);
  // Each side grows if it calls the other a friend.
  void Grow(std::int64_t member, std::int64_t other, std::int32_t ownExp, std::int32_t otherExp);
  void Forget(std::int64_t member);

  auto Fields() { return std::make_tuple(std::ref(welcomed_), Rest<Bonds>{bonds_}); }

 private:
  struct Bond {
    Status State = Status::OneSided;
    std::int32_t Exp = 0;
    auto Fields() { return std::tie(State, Exp); }
  };
  using Bonds = std::map<std::pair<std::int64_t, std::int64_t>, Bond>;  // by a member and his friend

  Bonds bonds_;
  std::set<std::int64_t> welcomed_;
};

}  // namespace talvora
