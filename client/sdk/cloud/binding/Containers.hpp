#pragma once

#include "client/sdk/cloud/binding/NativeList.hpp"
#include "client/sdk/cloud/binding/NativeMap.hpp"

// Converts between the library's containers and std::vector and std::map. Arguments are copied to a temporary native
// container. Results are copied as soon as the library returns them.
namespace talvora::Zumbra {
namespace SwigTypeExtensions {

template <class T>
constexpr void RequireCopyable() {
  static_assert(!std::is_array_v<T>, "Array copping dose not supported");
  static_assert(std::is_copy_constructible_v<T>, "Type has no copy constructor");
}

template <class Element>
std::vector<Element> ToList(const NativeList<Element>& source) {
  RequireCopyable<Element>();
  std::vector<Element> list;
  for (const Element& element : source) list.push_back(element);
  return list;
}

template <class Key, class Value>
std::map<Key, Value> ToDictionary(const NativeMap<Key, Value>& source) {
  RequireCopyable<Value>();
  std::map<Key, Value> map;
  for (const auto& [key, value] : source) map.emplace_hint(map.end(), key, value);
  return map;
}

template <class Key, class Value>
NativeMap<Key, Value> ToSwigDict(const std::map<Key, Value>& source) {
  NativeMap<Key, Value> map;
  for (const auto& [key, value] : source) map.Add(key, value);
  return map;
}

}  // namespace SwigTypeExtensions

template <class Container>
struct TemporaryContainer {
  Container container;
  explicit operator Handle() const { return container.CPtr(); }
};

template <class Element>
struct Marshaller<std::vector<Element>> {
  using Raw = Handle;
  using Result = std::vector<Element>;
  static auto ToNative(const Result& list) {
    return TemporaryContainer<NativeList<Element>>{NativeList<Element>(list)};
  }
  static Result TakeOwnership(Raw raw) { return SwigTypeExtensions::ToList<Element>(NativeList<Element>(raw, false)); }
  static Result FromNative(Raw raw) { return TakeOwnership(raw); }
};

template <class Key, class Value>
struct Marshaller<std::map<Key, Value>> {
  using Raw = Handle;
  using Result = std::map<Key, Value>;
  static auto ToNative(const Result& map) {
    return TemporaryContainer<NativeMap<Key, Value>>{SwigTypeExtensions::ToSwigDict(map)};
  }
  static Result TakeOwnership(Raw raw) {
    return SwigTypeExtensions::ToDictionary<Key, Value>(NativeMap<Key, Value>(raw, false));
  }
  static Result FromNative(Raw raw) { return TakeOwnership(raw); }
};

}  // namespace talvora::Zumbra
