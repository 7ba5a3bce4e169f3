// Only tests use this class.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "client/state/rules/Numbering.hpp"

namespace talvora {

// Objects with a unique id, a type, and the id of their row. Lists are in the order in which the objects were added.
template <class Type, class Id, class Object>
class PiggyInventory {
 public:
  void Free() {
    entries_.clear();
    sizes_.clear();
  }

  // The capacity for a type; 0 until it is set.
  std::int64_t GetSize(Type type) const { return sizes_.contains(type) ? sizes_.at(type) : 0; }
  void SetSize(Type type, std::int64_t size) { sizes_[type] = size; }
  void IncreaseSize(Type type, std::int64_t size) { sizes_[type] += size; }

  // Does nothing if the unique id is taken.
  void Add(std::int32_t uniqueId, Type type, Id id, Object object) {
    if (Get(uniqueId)) return;
    entries_.push_back({uniqueId, type, id, std::move(object)});
    nextUniqueId_ = std::max(nextUniqueId_, uniqueId + 1);
  }
  void Remove(std::int32_t uniqueId) {
    std::erase_if(entries_, [&](const Entry& entry) { return entry.uniqueId == uniqueId; });
    nextUniqueId_ = NextUniqueId(entries_, [](const Entry& entry) { return entry.uniqueId; });
  }
  std::int32_t GetNextUniqueId() const { return nextUniqueId_; }
  // Null if not found. Valid until the next change.
  Object* Get(std::int32_t uniqueId) {
    const auto entry = std::ranges::find(entries_, uniqueId, &Entry::uniqueId);
    return entry == entries_.end() ? nullptr : &entry->object;
  }

  std::int64_t GetTotalCount() const { return std::ssize(entries_); }
  std::int64_t GetCount(Type type) const { return std::ranges::count(entries_, type, &Entry::type); }
  std::vector<std::int32_t> GetUniqueIdList() const {
    return Select([](const Entry&) { return true; });
  }
  std::vector<std::int32_t> GetUniqueIdListByType(Type type) const {
    return Select([&](const Entry& entry) { return entry.type == type; });
  }
  std::vector<std::int32_t> GetUniqueIdListById(Id id) const {
    return Select([&](const Entry& entry) { return entry.id == id; });
  }

 private:
  struct Entry {
    std::int32_t uniqueId;
    Type type;
    Id id;
    Object object;
  };

  std::vector<std::int32_t> Select(const auto& fits) const {
    std::vector<std::int32_t> uniqueIds;
    for (const Entry& entry : entries_)
      if (fits(entry)) uniqueIds.push_back(entry.uniqueId);
    return uniqueIds;
  }

  std::vector<Entry> entries_;
  std::map<Type, std::int64_t> sizes_;
  std::int32_t nextUniqueId_ = 1;
};

}  // namespace talvora
