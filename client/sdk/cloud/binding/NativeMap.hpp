#pragma once

#include "client/sdk/cloud/binding/Enumerator.hpp"
#include "client/sdk/cloud/binding/Proxy.hpp"

namespace talvora::Zumbra {

// The name of the native class for maps from `Key` to `Value`. Specialize this template if `Value` doesn't define a
// MapName.
template <class Key, class Value>
inline constexpr Name MapClass = Value::MapName;
template <>
inline constexpr Name MapClass<Text, Text> = "StringDict";
template <>
inline constexpr Name MapClass<Text, std::int32_t> = "MessagingActorPermissionsDict";

// A map in the memory of the native library. Keys and values are copied when they're added. A proxy returned by [] or
// by iteration is valid only while the map contains the value.
template <class Key, class Value, Name X = MapClass<Key, Value>>
class NativeMap : public Proxy<X, Rethrows("new_" + X + "_1")> {
  using Base = Proxy<X, Rethrows("new_" + X + "_1")>;
  // Returns the name of a library function that takes a key, such as "StringDict_Remove". Unless the key is an
  // enumeration, the function can report an error.
  static constexpr Name JoinName(const char* ending) { return Rethrows(X + ending, !std::is_enum_v<Key>); }

 public:
  using Pair = std::pair<Key, Value>;

 private:
  // Copies the keys when the iteration starts, but reads each value only when the iteration reaches it.
  struct Reader {
    const NativeMap* map;
    std::vector<Key> keyCollection;
    int Count() const { return map->Count(); }
    Pair Read(int index) const { return {keyCollection[index], (*map)[keyCollection[index]]}; }
  };

 public:
  using Base::Base;
  NativeMap() : Base(New<"new_" + X + "_0">()) {}

  int Count() const { return static_cast<int>(Invoke<X + "_size", std::uint32_t>()); }
  bool empty() const { return Invoke<X + "_empty", bool>(); }
  bool IsReadOnly() const {
    this->RequireCPtr();
    return false;
  }

  Value operator[](const Key& key) const { return Invoke<Rethrows(X + "_getitem"), InPlace<Value>>(key); }
  void SetItem(const Key& key, const Value& value) { Invoke<Rethrows(X + "_setitem")>(key, value); }
  bool ContainsKey(const Key& key) const { return Invoke<JoinName("_ContainsKey"), bool>(key); }
  void Add(const Key& key, const Value& value) { Invoke<Rethrows(X + "_Add")>(key, value); }
  bool Remove(const Key& key) { return Invoke<JoinName("_Remove"), bool>(key); }
  void Clear() { Invoke<X + "_Clear">(); }

  std::optional<Value> TryGetValue(const Key& key) const {
    if (!ContainsKey(key)) return std::nullopt;
    return std::optional<Value>(std::in_place, (*this)[key]);
  }
  void Add(const Pair& pair) { Add(pair.first, pair.second); }
  bool Contains(const Pair& pair) const { return (*this)[pair.first] == pair.second; }  // throws if the key is missing
  bool Remove(const Pair& pair) { return Contains(pair) && Remove(pair.first); }

  std::vector<Key> Keys() const {
    std::vector<Key> keys;
    const int count = Count();
    if (count <= 0) return keys;
    const Handle iterator = Invoke<X + "_create_iterator_begin", Handle>();
    for (int i = 0; i < count; ++i) keys.push_back(Invoke<X + "_get_next_key", Key>(iterator));
    Invoke<X + "_destroy_iterator">(iterator);
    return keys;
  }

  std::vector<Value> Values() const {
    std::vector<Value> values;
    for (const Key& key : Keys()) values.push_back((*this)[key]);
    return values;
  }

  // Copies all pairs into any container that has a size and operator[].
  void CopyTo(auto& array, int arrayIndex = 0) const {
    this->RequireCPtr();
    RequireNotNegative(arrayIndex, "arrayIndex");
    RequireRange(arrayIndex, Count(), std::ssize(array));
    for (const Key& key : Keys()) array[arrayIndex++] = Pair(key, (*this)[key]);
  }

  Enumerator<Reader> GetEnumerator() const { return Enumerator<Reader>({this, Keys()}); }
  Enumerator<Reader> begin() const { return GetEnumerator().MoveToFirst(); }
  std::default_sentinel_t end() const { return {}; }

 private:
  template <Name N, class R = void, class... A>
  typename Marshaller<R>::Result Invoke(const A&... arguments) const {
    return Base::template Call<N, R>(arguments...);
  }
};

using StringDict = NativeMap<Text, Text>;
using MessagingActorPermissionsDict = NativeMap<Text, std::int32_t>;

}  // namespace talvora::Zumbra
