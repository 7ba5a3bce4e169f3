#pragma once

#include <cstddef>
#include <utility>
#include <vector>

namespace talvora::XDR {

// A map that keeps its entries in the order of insertion, because messages are encoded in that order. Lookups take
// linear time.
template <class Key, class Value>
class Map {
 public:
  using Entry = std::pair<Key, Value>;

  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  void clear() { entries_.clear(); }

  Value* Find(const Key& key) {
    for (Entry& entry : entries_) {
      if (entry.first == key) return &entry.second;
    }
    return nullptr;
  }
  const Value* Find(const Key& key) const { return const_cast<Map*>(this)->Find(key); }

  // Returns the key's value. Adds a new entry at the end if the key isn't found.
  Value& operator[](const Key& key) {
    if (Value* value = Find(key)) return *value;
    return entries_.emplace_back(key, Value{}).second;
  }

  // Callers that change keys must keep them unique.
  std::vector<Entry>& Entries() { return entries_; }
  const std::vector<Entry>& Entries() const { return entries_; }

 private:
  std::vector<Entry> entries_;
};

}  // namespace talvora::XDR
