/*
 * Builds reward lists from server messages or table columns, and merges, sorts, searches and sums
 * them. Lists from messages go through Append, which keeps duplicates apart, while FromColumns
 * goes through Add, which merges them. The lookups return pointers into the list itself, so don't
 * keep them after adding, removing or sorting rewards.
 */
#include "client/masterdata/Rewards.hpp"

#include <algorithm>

#include "client/protocol/messages/records/Players.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "engine/base/EnumNames.hpp"

namespace talvora {

Rewards::Reward::Reward(const Proto_RewardInfo& info)
    : RewardType{info.RewardType},
      RewardId(info.RewardId),
      RewardCount(info.RewardCount),
      InventoryAddCount(info.InventoryAddCount),
      RewardValue1(info.RewardValue1) {}

Rewards::Reward::Reward(const Proto_RankRewardInfo& info)
    : RewardType{info.RewardType},
      RewardId(info.RewardId),
      RewardCount(info.RewardCount),
      InventoryAddCount(info.InventoryAddCount),
      RewardValue1(info.RewardValue1) {}

std::string Rewards::Reward::ToString() const {
  // A negative type becomes a huge number here, so the single comparison below covers both ends of
  // the names.
  const auto number = static_cast<std::size_t>(RewardType);
  const auto& names = EnumNames<talvora::RewardType>;
  const std::string name = number < names.size() ? std::string(names[number]) : std::string();
  return "[Reward] Type : " + (name.empty() ? std::to_string(number) : name) + " Id : " + std::to_string(RewardId) +
         " Count : " + std::to_string(RewardCount);
}

Rewards::Rewards(const Proto_RewardInfo& info) { Append(Reward(info)); }

Rewards::Rewards(const std::vector<Proto_RewardInfo>& infos) {
  for (const Proto_RewardInfo& info : infos) Append(Reward(info));
}

Rewards::Rewards(const std::vector<Proto_RankRewardInfo>& infos) {
  for (const Proto_RankRewardInfo& info : infos) Append(Reward(info));
}

Rewards Rewards::FromColumns(std::initializer_list<Columns> rewards) {
  Rewards bundle;
  // Two columns with the same type and id give one reward: counts of 2 and 3 become 5.
  for (const Columns& reward : rewards) bundle.Add(RewardType{reward.Type}, reward.Id, reward.Count);
  return bundle;
}

void Rewards::Append(const Reward& reward) {
  if (reward.RewardType != RewardType::None) rewards_.push_back(reward);
}

void Rewards::Add(RewardType type, std::int32_t id, std::int32_t count) {
  Reward* reward = GetReward(type, id);
  if (!reward) return Append(Reward(type, id, count));
  reward->IncreaseCount(count);
  // IncreaseCount leaves this field alone. Raising both keeps the mailbox part: 10 with 6
  // credited, plus 5, gives 15 with 11 credited, still 4 in the mailbox.
  reward->InventoryAddCount += count;
}

std::optional<Rewards::Reward> Rewards::PopFront() {
  if (rewards_.empty()) return std::nullopt;
  // Has to be a copy, because erase() moves the next reward into this place.
  const Reward first = rewards_.front();
  rewards_.erase(rewards_.begin());
  return first;
}

void Rewards::Sort(const std::function<bool(const Reward&, const Reward&)>& isBefore) {
  // Stable, so rewards that compare as equal keep their order.
  std::ranges::stable_sort(rewards_, isBefore);
}

Rewards::Reward* Rewards::GetReward(RewardType type, std::int32_t id) {
  const auto found = std::ranges::find_if(
      rewards_, [&](const Reward& reward) { return reward.RewardType == type && reward.RewardId == id; });
  return found == rewards_.end() ? nullptr : &*found;
}

std::int32_t Rewards::GetRewardTypeCount(RewardType type) const {
  std::int32_t count = 0;
  // Counts the part that was sent to the mailbox too.
  for (const Reward* reward : GetRewardTypeItems(type)) count += reward->RewardCount;
  return count;
}

std::vector<const Rewards::Reward*> Rewards::GetRewardTypeItems(RewardType type) const {
  std::vector<const Reward*> items;
  for (const Reward& reward : rewards_) {
    if (reward.RewardType == type) items.push_back(&reward);
  }
  return items;
}

bool Rewards::IsSendedMailBox() const { return std::ranges::any_of(rewards_, &Reward::IsSendedMailBox); }

}  // namespace talvora
