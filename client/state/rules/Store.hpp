#pragma once

#include <algorithm>
#include <limits>

#include "client/state/rules/Inventory.hpp"

namespace talvora {

// Counts what the player has, and what is pending: rewards are reserved while they fly across the screen, and committed
// when they arrive. The caller passes the free room, because it depends on the player's buildings and level:
//
//   store.Add(id, 5, Store::FreeRoom(size, store.GetTotalCount()));
class Store {
 public:
  static constexpr std::int64_t Unlimited = std::numeric_limits<std::int64_t>::max();
  // Returns the free space. Pass it to Add() as `room` to drop what doesn't fit.
  static std::int64_t FreeRoom(std::int64_t size, std::int64_t total) {
    return std::max<std::int64_t>(size - total, 0);
  }
  // Pass the result to Add(), which then accepts any number of items unless the store is already full.
  static std::int64_t RoomUnlessFull(std::int64_t size, std::int64_t total) { return total < size ? Unlimited : 0; }

  Inventory Held, Pending;

  // Return the added count: at most `room`, and 0 for a negative `count`. Adding 0 creates an entry for a new id.
  std::int64_t Add(std::int32_t id, std::int64_t count, std::int64_t room = Unlimited, std::int64_t expireTime = 0) {
    return AddWithinRoom(Held, id, count, room, expireTime);
  }
  std::int64_t Reserve(std::int32_t id, std::int64_t count, std::int64_t room = Unlimited,
                       std::int64_t expireTime = 0) {
    return AddWithinRoom(Pending, id, count, room, expireTime);
  }
  // Commits at most the pending count, and returns the committed count.
  std::int64_t Commit(std::int32_t id, std::int64_t count) { return Pending.MoveTo(Held, id, count); }
  void CommitAll() {
    while (!Pending.GetIdList().empty()) Commit(Pending.GetIdList().front(), Unlimited);
  }

  std::int64_t GetCount(std::int32_t id) const { return Held.GetCount(id) + Pending.GetCount(id); }
  std::int64_t GetTotalCount() const { return Held.GetTotalCount() + Pending.GetTotalCount(); }

 private:
  static std::int64_t AddWithinRoom(Inventory& part, std::int32_t id, std::int64_t count, std::int64_t room,
                                    std::int64_t expireTime) {
    const std::int64_t taken = std::max<std::int64_t>(std::min(count, room), 0);
    if (taken == 0 && count > 0) return 0;
    part.Add(id, taken, expireTime);
    return taken;
  }
};

}  // namespace talvora
