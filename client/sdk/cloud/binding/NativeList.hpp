#pragma once

#include "client/sdk/cloud/binding/Enumerator.hpp"
#include "client/sdk/cloud/binding/Proxy.hpp"

namespace talvora::Zumbra {

// The name of the native class for lists of `Element`. Proxies define it as ListName.
template <class Element>
inline constexpr Name ListClass = Element::ListName;
template <>
inline constexpr Name ListClass<Text> = "StringList";
template <>
inline constexpr Name ListClass<std::uint8_t> = "ByteList";

// A list in the memory of the native library, which checks all indexes. Elements are copied when they're added. A proxy
// returned by [] or by iteration is valid only while the list contains the element.
template <class Element, Name X = ListClass<Element>>
class NativeList : public Proxy<X, Rethrows("new_" + X + "_1")> {
  using Base = Proxy<X, Rethrows("new_" + X + "_1")>;
  static constexpr bool OfValues = !AnyProxy<Element>;
  // Returns the name of a function that takes an element, such as "StringList_Add". These functions can report errors,
  // unless the elements are bytes.
  static constexpr Name JoinName(const char* ending) { return Rethrows(X + ending, !std::is_scalar_v<Element>); }

  struct Reader {
    const NativeList* list;
    int Count() const { return list->Count(); }
    Element Read(int index) const { return (*list)[index]; }
  };

 public:
  using Base::Base;
  NativeList() : Base(New<"new_" + X + "_0">()) {}
  explicit NativeList(int capacity) : Base(New<Rethrows("new_" + X + "_2")>(), capacity) {}
  explicit NativeList(const std::vector<Element>& elements) : NativeList() {
    for (const Element& element : elements) Add(element);
  }
  static std::optional<NativeList> Repeat(const Element& value, int count) {
    return ToOptional(CallNative<Rethrows(X + "_Repeat"), NativeList>(value, count));
  }

  int Count() const { return static_cast<int>(Invoke<X + "_size", std::uint32_t>()); }
  int Capacity() const { return static_cast<int>(Invoke<X + "_capacity", std::uint32_t>()); }
  void SetCapacity(int capacity) {
    if (capacity < Count()) throw Error(ErrorKind::ArgumentOutOfRange, {}, "Capacity");
    Invoke<X + "_reserve">(static_cast<std::uint32_t>(capacity));
  }
  bool IsFixedSize() const { return ReturnFalse(); }
  bool IsReadOnly() const { return ReturnFalse(); }
  bool IsSynchronized() const { return ReturnFalse(); }

  Element operator[](int index) const { return Invoke<Rethrows(X + "_getitem"), InPlace<Element>>(index); }
  Element GetItemCopy(int index) const { return Invoke<Rethrows(X + "_getitemcopy"), Element>(index); }
  void SetItem(int index, const Element& value) { Invoke<Rethrows(X + "_setitem")>(index, value); }
  void Add(const Element& value) { Invoke<JoinName("_Add")>(value); }
  void Insert(int index, const Element& value) { Invoke<Rethrows(X + "_Insert")>(index, value); }
  void RemoveAt(int index) { Invoke<Rethrows(X + "_RemoveAt")>(index); }
  void Clear() { Invoke<X + "_Clear">(); }

  std::optional<NativeList> GetRange(int index, int count) const {
    return ToOptional(Invoke<Rethrows(X + "_GetRange"), NativeList>(index, count));
  }
  void AddRange(const NativeList& values) { Invoke<Rethrows(X + "_AddRange")>(values); }
  void InsertRange(int index, const NativeList& values) { Invoke<Rethrows(X + "_InsertRange")>(index, values); }
  void SetRange(int index, const NativeList& values) { Invoke<Rethrows(X + "_SetRange")>(index, values); }
  void RemoveRange(int index, int count) { Invoke<Rethrows(X + "_RemoveRange")>(index, count); }
  void Reverse() { Invoke<X + "_Reverse_0">(); }
  void Reverse(int index, int count) { Invoke<Rethrows(X + "_Reverse_1")>(index, count); }

  // Only available for strings and bytes. The index functions return -1 if the value isn't found.
  // clang-format off
  bool Contains(const Element& value) const requires OfValues { return Invoke<JoinName("_Contains"), bool>(value); }
  int IndexOf(const Element& value) const requires OfValues { return Invoke<JoinName("_IndexOf"), int>(value); }
  int LastIndexOf(const Element& value) const requires OfValues { return Invoke<JoinName("_LastIndexOf"), int>(value); }
  bool Remove(const Element& value) requires OfValues { return Invoke<JoinName("_Remove"), bool>(value); }
  // clang-format on

  // Copies elements into any container that has a size and operator[].
  void CopyTo(auto& array, int arrayIndex = 0) const { CopyTo(0, array, arrayIndex, Count()); }
  void CopyTo(int index, auto& array, int arrayIndex, int count) const {
    this->RequireCPtr();
    RequireNotNegative(index, "index");
    RequireNotNegative(arrayIndex, "arrayIndex");
    RequireNotNegative(count, "count");
    RequireRange(index, count, Count());
    RequireRange(arrayIndex, count, std::ssize(array));
    for (int i = 0; i < count; ++i) array[arrayIndex + i] = GetItemCopy(index + i);
  }

  Enumerator<Reader> GetEnumerator() const { return Enumerator<Reader>({this}); }
  Enumerator<Reader> begin() const { return GetEnumerator().MoveToFirst(); }
  std::default_sentinel_t end() const { return {}; }

 private:
  template <Name N, class R = void, class... A>
  typename Marshaller<R>::Result Invoke(const A&... arguments) const {
    return Base::template Call<N, R>(arguments...);
  }
  bool ReturnFalse() const {
    this->RequireCPtr();
    return false;
  }
};

using StringList = NativeList<Text>;
using ByteList = NativeList<std::uint8_t>;

}  // namespace talvora::Zumbra
