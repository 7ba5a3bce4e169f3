/*
 * Keeps friendships as one-way bonds under the key (member, other), so a mutual friendship is two
 * entries, each with its own state and experience. Lookups read one direction, while Remove,
 * MakeMutual and AddExp also reach the reverse one.
 */
#include "peers/player/Friendships.hpp"

namespace talvora {

// Returns OneSided without a bond too, so this result doesn't prove a friendship.
Friendships::Status Friendships::StatusOf(std::int64_t member, std::int64_t other) const {
  return IsFriend(member, other) ? bonds_.at({member, other}).State : Status::OneSided;
}

std::int32_t Friendships::ExpOf(std::int64_t member, std::int64_t other) const {
  return IsFriend(member, other) ? bonds_.at({member, other}).Exp : 0;
}

std::vector<std::int64_t> Friendships::FriendsOf(std::int64_t member) const {
  std::vector<std::int64_t> friends;
  for (const auto& [pair, bond] : bonds_)
    if (pair.first == member) friends.push_back(pair.second);
  return friends;
}

std::vector<std::int64_t> Friendships::FollowersOf(std::int64_t member) const {
  std::vector<std::int64_t> followers;
  // With the bonds (1, 2) and (3, 2), the followers of 2 are 1 and 3.
  for (const auto& [pair, bond] : bonds_)
    if (pair.second == member) followers.push_back(pair.first);
  return followers;
}

void Friendships::Remove(std::int64_t member, std::int64_t other) {
  // The other player's bond survives with its experience, but can't stay mutual.
  if (StatusOf(other, member) == Status::Mutual) bonds_.at({other, member}).State = Status::OneSided;
  bonds_.erase({member, other});
}

void Friendships::SetMutualRequest(std::int64_t member, std::int64_t other, bool isAsked) {
  // Throws if the bond doesn't exist.
  bonds_.at({member, other}).State = isAsked ? Status::Asked : Status::OneSided;
}

void Friendships::MakeMutual(std::int64_t member, std::int64_t other) {
  // Creates a missing bond; an existing one keeps its experience.
  bonds_[{member, other}].State = Status::Mutual;
  bonds_[{other, member}].State = Status::Mutual;
}

void Friendships::AddExp(std::int64_t member, std::int64_t other, std::int32_t ownExp, std::int32_t otherExp) {
  if (IsFriend(member, other)) bonds_.at({member, other}).Exp += ownExp;
  if (IsFriend(other, member)) bonds_.at({other, member}).Exp += otherExp;
}

void Friendships::RemovePlayer(std::int64_t member) {
  std::erase_if(bonds_,
                [member](const auto& each) { return each.first.first == member || each.first.second == member; });
  welcomed_.erase(member);
}

}  // namespace talvora
