#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace talvora {

// Hashes a key. Supports pairs, for tables with two key columns.
struct KeyHash {
  template <class Key>
  std::size_t operator()(const Key& key) const {
    return std::hash<Key>()(key);
  }
  template <class First, class Second>
  std::size_t operator()(const std::pair<First, Second>& key) const {
    return (*this)(key.first) * 1000003 ^ (*this)(key.second);
  }
};

// A hash map that iterates in insertion order, because the row order of a table matters in lists and lookups.
template <class Key, class Value>
class OrderedMap {
 public:
  using Entry = std::pair<Key, Value>;

  bool Contains(const Key& key) const { return indices_.contains(key); }

  const Value* Find(const Key& key) const {
    const auto found = indices_.find(key);
    return found == indices_.end() ? nullptr : &entries_[found->second].second;
  }
  Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }

  // Returns the key's value, or an empty value if not found.
  const Value& Get(const Key& key) const {
    static const Value none{};
    const Value* value = Find(key);
    return value ? *value : none;
  }

  // Returns false and changes nothing if the key exists already.
  bool Add(const Key& key, Value value) {
    if (!indices_.try_emplace(key, static_cast<std::uint32_t>(entries_.size())).second) return false;
    entries_.emplace_back(key, std::move(value));
    return true;
  }

  Value& operator[](const Key& key) {
    Add(key, Value{});
    return entries_[indices_.at(key)].second;
  }

  void Clear() {
    entries_.clear();
    indices_.clear();
  }

  std::size_t Size() const { return entries_.size(); }
  bool Empty() const { return entries_.empty(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

 private:
  std::vector<Entry> entries_;
  std::unordered_map<Key, std::uint32_t, KeyHash> indices_;
};

// A hash set that iterates in insertion order.
template <class Value>
class OrderedSet {
 public:
  bool Contains(const Value& value) const { return indices_.Contains(value); }
  bool Add(const Value& value) { return indices_.Add(value, true); }
  void Add(const OrderedSet& others) {
    for (const Value& value : others) Add(value);
  }
  void Clear() { indices_.Clear(); }
  std::size_t Size() const { return indices_.Size(); }
  bool Empty() const { return indices_.Empty(); }

  class Iterator {
   public:
    using value_type = Value;
    using difference_type = std::ptrdiff_t;
    using pointer = const Value*;
    using reference = const Value&;
    using iterator_category = std::forward_iterator_tag;
    Iterator() = default;
    explicit Iterator(typename std::vector<std::pair<Value, bool>>::const_iterator place) : place_(place) {}
    const Value& operator*() const { return place_->first; }
    Iterator& operator++() { return ++place_, *this; }
    Iterator operator++(int) { return Iterator(place_++); }
    bool operator==(const Iterator&) const = default;

   private:
    typename std::vector<std::pair<Value, bool>>::const_iterator place_;
  };
  Iterator begin() const { return Iterator(indices_.begin()); }
  Iterator end() const { return Iterator(indices_.end()); }

 private:
  OrderedMap<Value, bool> indices_;
};

}  // namespace talvora
