#pragma once

#include <cstdint>
#include <map>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Masked.hpp"

namespace talvora {

// The player's items by id, in the order in which the ids were first added. Items may expire. Counts are signed 64-bit
// integers, so that sums and differences don't overflow.
class Inventory {
 public:
  // `expireTime` is in Unix seconds, 0 for never.
  void SetCount(std::int32_t id, std::int64_t count, std::int64_t expireTime = 0);
  void Add(std::int32_t id, std::int64_t count, std::int64_t expireTime = 0);
  // Removes items, starting with those that expire first. Returns how many were removed.
  std::int64_t Remove(std::int32_t id, std::int64_t count);
  // Moves items to another inventory, starting with those that expire first. Returns how many were moved.
  std::int64_t MoveTo(Inventory& target, std::int32_t id, std::int64_t count);
  // Removes items that have expired before `now`. Returns false if there were none.
  bool RemoveExpired(std::int64_t now);

  std::int64_t GetCount(std::int32_t id) const;
  bool HasExpiring(std::int32_t id) const;
  std::int64_t GetTotalCount() const { return total_; }
  // Includes ids that were added with a count of 0.
  const std::vector<std::int32_t>& GetIdList() const { return ids_; }

 private:
  std::unordered_map<std::int32_t, Masked<std::int64_t>> counts_;
  std::vector<std::int32_t> ids_;
  Masked<std::int64_t> total_;
  std::map<std::pair<std::int64_t, std::int32_t>, std::int64_t> ending_;  // by time and id
};

}  // namespace talvora
