#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "client/masterdata/Currency.hpp"

namespace talvora {

struct Proto_RankRewardInfo;
struct Proto_RewardInfo;

// An ordered list of rewards, from a server response or a table.
class Rewards {
 public:
  struct Reward {
    Reward(talvora::RewardType type, std::int32_t id, std::int32_t count)
        : RewardType(type), RewardId(id), RewardCount(count), InventoryAddCount(count) {}
    explicit Reward(const Proto_RewardInfo& info);
    explicit Reward(const Proto_RankRewardInfo& info);

    talvora::RewardType RewardType;
    std::int32_t RewardId;
    std::int32_t RewardCount;
    std::int32_t InventoryAddCount;  // the credited part of RewardCount; the rest was sent to the mailbox
    std::int64_t RewardValue1 = 0;   // a buff's end (Unix time), or the unique id of a decoration or cart

    void IncreaseCount(std::int32_t count) { RewardCount += count; }
    void SetCount(std::int32_t count) { RewardCount = count; }
    bool IsSendedMailBox() const { return RewardCount != InventoryAddCount; }
    std::string ToString() const;
  };

  Rewards() = default;
  explicit Rewards(const Proto_RewardInfo& info);
  explicit Rewards(const std::vector<Proto_RewardInfo>& infos);
  explicit Rewards(const std::vector<Proto_RankRewardInfo>& infos);

  // A reward's columns in a table row.
  struct Columns {
    std::int32_t Type, Id, Count;
  };
  static Rewards FromColumns(std::initializer_list<Columns> rewards);

  void Init() { rewards_.clear(); }
  // Append and Add ignore rewards of type None. Add merges rewards with the same type and id.
  void Append(const Reward& reward);
  void Add(RewardType type, std::int32_t id, std::int32_t count);
  std::optional<Reward> PopFront();
  void Sort(const std::function<bool(const Reward&, const Reward&)>& isBefore);

  std::size_t Count() const { return rewards_.size(); }
  const Reward* Item(std::size_t index) const { return index < rewards_.size() ? &rewards_[index] : nullptr; }
  Reward* Item(std::size_t index) { return index < rewards_.size() ? &rewards_[index] : nullptr; }
  Reward* GetReward(RewardType type, std::int32_t id);
  const Reward* GetReward(RewardType type, std::int32_t id) const {
    return const_cast<Rewards*>(this)->GetReward(type, id);
  }
  std::int32_t GetRewardTypeCount(RewardType type) const;
  std::vector<const Reward*> GetRewardTypeItems(RewardType type) const;
  bool IsSendedMailBox() const;

  auto begin() const { return rewards_.begin(); }
  auto end() const { return rewards_.end(); }

 private:
  std::vector<Reward> rewards_;
};

}  // namespace talvora
