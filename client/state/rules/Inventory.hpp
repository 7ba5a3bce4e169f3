#pragma once

#include <cstdint>
#include <map>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Masked.hpp"

namespace talvora {

// How many the player has of each kind, in the order in which he got the first of each kind. Some may end at a time.
// Counts are 64 bits wide with a sign, so that neither their sums nor their differences wrap around.
// They lie masked in memory.
class Inventory {
 public:
  // `expireTime` is in Unix seconds, 0 for never.
  void SetCount(std::int32_t id, std::int64_t count, std::int64_t expireTime = 0);
  void Add(std::int32_t id, std::int64_t count, std::int64_t expireTime = 0);
  // Returns how many were there to be removed. What ends first goes first.
  std::int64_t Remove(std::int32_t id, std::int64_t count);
  // The same, into another inventory; times to end go along.
  std::int64_t MoveTo(Inventory& target, std::int32_t id, std::int64_t count);
  // Removes what has ended before `now`. False if there was nothing.
  bool Expire(std::int64_t now);

  std::int64_t GetCount(std::int32_t id) const;
  bool HasEnding(std::int32_t id) const;
  std::int64_t GetTotalCount() const { return total_; }
  // Also those that were added with a count of 0.
  const std::vector<std::int32_t>& GetIdList() const { return ids_; }

 private:
  std::unordered_map<std::int32_t, Masked<std::int64_t>> counts_;
  std::vector<std::int32_t> ids_;
  Masked<std::int64_t> total_;
  std::map<std::pair<std::int64_t, std::int32_t>, std::int64_t> ending_;  // by time and id
};

}  // namespace talvora
