/*
 * Keeps the count of each id in counts_, and the items that expire also as lots in ending_, sorted
 * by time and then id. Remove and RemoveExpired both end in MoveTo, which takes the earliest lots
 * first and updates counts, total, id list and lots together.
 */
#include "client/state/rules/Inventory.hpp"

#include <algorithm>

namespace talvora {

void Inventory::SetCount(std::int32_t id, std::int64_t count, std::int64_t expireTime) {
  std::erase_if(ending_, [id](const auto& entry) { return entry.first.second == id; });
  // Adding the difference keeps total_ right and leaves a known id at its place in the list.
  Add(id, std::max<std::int64_t>(count, 0) - GetCount(id));
  if (expireTime != 0 && count > 0) ending_[{expireTime, id}] = count;
}

void Inventory::Add(std::int32_t id, std::int64_t count, std::int64_t expireTime) {
  const auto [entry, isNew] = counts_.try_emplace(id, 0);
  if (isNew) ids_.push_back(id);
  entry->second += count;
  total_ += count;
  if (expireTime != 0 && count > 0) ending_[{expireTime, id}] += count;
}

std::int64_t Inventory::Remove(std::int32_t id, std::int64_t count) {
  Inventory nowhere;
  return MoveTo(nowhere, id, count);
}

std::int64_t Inventory::MoveTo(Inventory& target, std::int32_t id, std::int64_t count) {
  const auto entry = counts_.find(id);
  if (entry == counts_.end()) return 0;
  const std::int64_t moved = std::clamp<std::int64_t>(count, 0, entry->second);

  std::int64_t left = moved;
  // With 3 items expiring at 100 and 5 without an end, moving 4 takes the 3 along with their time,
  // and `left` is 1.
  for (auto lot = ending_.begin(); lot != ending_.end() && left > 0;) {
    const auto [expireTime, lotId] = lot->first;
    if (lotId != id) {
      ++lot;
      continue;
    }
    const std::int64_t taken = std::min(left, lot->second);
    target.Add(id, taken, expireTime);
    left -= taken;
    lot->second -= taken;
    lot = lot->second == 0 ? ending_.erase(lot) : std::next(lot);
  }
  target.Add(id, left);

  total_ -= moved;
  entry->second -= moved;
  if (entry->second == 0) {
    counts_.erase(entry);
    std::erase(ids_, id);
  }
  return moved;
}

bool Inventory::RemoveExpired(std::int64_t now) {
  bool any = false;
  // A lot that ends exactly at `now` is kept. The first lot is also the earliest of its id, so
  // Remove starts with it.
  while (!ending_.empty() && ending_.begin()->first.first < now) {
    Remove(ending_.begin()->first.second, ending_.begin()->second);
    any = true;
  }
  return any;
}

bool Inventory::HasExpiring(std::int32_t id) const {
  return std::ranges::any_of(ending_, [id](const auto& entry) { return entry.first.second == id; });
}

std::int64_t Inventory::GetCount(std::int32_t id) const {
  const auto entry = counts_.find(id);
  return entry == counts_.end() ? 0 : std::int64_t{entry->second};
}

}  // namespace talvora
