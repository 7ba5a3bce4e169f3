#pragma once

#include <map>
#include <set>
#include <utility>
#include <vector>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// The friendships of all players: `session.SharedState<Friendships>()`. A player can add anybody as a friend. A
// friendship becomes mutual when one player asks for it and the other agrees. The game's characters can be friends,
// too, but have no friends themselves.
class Friendships final : public StoredFields<Friendships> {
 public:
  static constexpr const char* Name = "friendships";

  // The protocol uses the same values.
  enum class Status : std::int32_t { OneSided = 0, Mutual = 1, Asked = 2 };

  bool IsFriend(std::int64_t member, std::int64_t other) const { return bonds_.contains({member, other}); }
  Status StatusOf(std::int64_t member, std::int64_t other) const;  // returns OneSided for strangers, too
  std::int32_t ExpOf(std::int64_t member, std::int64_t other) const;
  std::vector<std::int64_t> FriendsOf(std::int64_t member) const;
  std::vector<std::int64_t> FollowersOf(std::int64_t member) const;  // players who have this member as a friend

  // Records that the game's characters have been added as friends of the member. Returns true only the first time.
  bool MarkWelcomed(std::int64_t member) { return welcomed_.insert(member).second; }
  void Add(std::int64_t member, std::int64_t other) { bonds_[{member, other}]; }
  // If the friendship was mutual, `other` keeps the member as a one-sided friend.
  void Remove(std::int64_t member, std::int64_t other);
  void SetMutualRequest(std::int64_t member, std::int64_t other, bool isAsked);
  void MakeMutual(std::int64_t member, std::int64_t other);
  // Adds `ownExp` to the member's friendship with `other`, and `otherExp` to the other's friendship with the member.
  // Skips a friendship that doesn't exist.
  void AddExp(std::int64_t member, std::int64_t other, std::int32_t ownExp, std::int32_t otherExp);
  void RemovePlayer(std::int64_t member);

  auto Fields() { return std::make_tuple(std::ref(welcomed_), Rest<Bonds>{bonds_}); }

 private:
  struct Bond {
    Status State = Status::OneSided;
    std::int32_t Exp = 0;
    auto Fields() { return std::tie(State, Exp); }
  };
  using Bonds = std::map<std::pair<std::int64_t, std::int64_t>, Bond>;  // by member and friend

  Bonds bonds_;
  std::set<std::int64_t> welcomed_;
};

}  // namespace talvora
