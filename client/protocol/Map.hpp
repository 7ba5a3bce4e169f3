#pragma once

#include <cstddef>
#include <utility>
#include <vector>

namespace talvora::XDR {

// A map that keeps its entries in the order in which they came, since that order is part of a message's bytes.
// Meant to be read once or filled once: looking up a key goes through the entries one by one.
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

  // The value of the key, a new one at the end if there was none.
  Value& operator[](const Key& key) {
    if (Value* value = Find(key)) return *value;
    return entries_.emplace_back(key, Value{}).second;
  }

  // The entries themselves. Whoever changes the keys sees to it that they stay different.
  std::vector<Entry>& Entries() { return entries_; }
  const std::vector<Entry>& Entries() const { return entries_; }

 private:
  std::vector<Entry> entries_;
};

}  // namespace talvora::XDR
