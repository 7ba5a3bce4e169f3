#pragma once

#include <atomic>
#include <concepts>

#include "client/sdk/cloud/binding/Entry.hpp"

namespace talvora::Zumbra {

// Holds a native object: as its owner, who deletes it once, or as a view of what belongs to another.
class NativeObject {
 public:
  // `deleter` may be null for one that never owns.
  NativeObject(const char* className, Binding* deleter, Handle cPtr, bool cMemoryOwn) noexcept;
  NativeObject(NativeObject&& other) noexcept;
  NativeObject& operator=(NativeObject&& other) noexcept;
  ~NativeObject();

  // Does early what the destructor does. From then on every operation throws.
  void Dispose();

  Handle CPtr() const { return swigCPtr; }  // null once disposed
  bool IsOwner() const { return swigCMemOwn; }
  Handle LiveCPtr() const;  // throws once disposed

 protected:
  void DisposeQuietly() noexcept;

 private:
  const char* className_;
  Binding* deleter_;
  std::atomic<Handle> swigCPtr;
  bool swigCMemOwn;
  std::atomic<bool> disposed = false;
};

inline Handle getCPtr(const NativeObject* object) { return object ? object->CPtr() : nullptr; }

// Names the entry by which a constructor makes its native object.
template <Name N>
struct New {};

// The base of the class that stands for the native class `Class`. With an entry `Copy`, a copy of the proxy owns a copy
// of the native object, also where the original is a view; without one it can only be moved.
template <Name Class, Name Copy = "", Name Delete = "delete_" + Class>
class Proxy : public NativeObject {
 public:
  Proxy(Handle cPtr, bool cMemoryOwn) : NativeObject(Class.text, &BindingOf<Delete>, cPtr, cMemoryOwn) {}
  Proxy(const Proxy& other)
    requires(!Copy.empty())
      : Proxy(New<Copy>(), other.CPtr()) {}
  Proxy(Proxy&&) noexcept = default;
  Proxy& operator=(Proxy other) noexcept {
    NativeObject::operator=(std::move(other));
    return *this;
  }

 protected:
  // The object is owned before an error is thrown, and so deleted with it.
  template <Name N, class... A>
  explicit Proxy(New<N>, const A&... arguments) : Proxy(Native<Rethrows(N, false), Handle>(arguments...), true) {
    if (N.rethrows) SWIGPendingException::ThrowIfPending();
  }

  // Calls an entry with the handle as its first argument.
  template <Name N, class R = void, class... A>
  typename Crossing<R>::Result Call(const A&... arguments) const {
    return BindingOf<N>.template Call<R>(LiveCPtr(), arguments...);
  }

  // Only the accessors of texts can fail.
  template <class T>
  static constexpr Name Accessor(const char* ending) {
    return Rethrows(Class + "_" + ending, std::is_same_v<T, Text>);
  }
};

// A field of a native record: ZUMBRA_FIELD(Text, Locale) gives GetLocale and SetLocale.
#define ZUMBRA_FIELD(Type, Field)                                                 \
  Type Get##Field() const { return Call<Accessor<Type>(#Field "_get"), Type>(); } \
  void Set##Field(const Type& value) { Call<Accessor<Type>(#Field "_set")>(value); }

template <class T>
concept AnyProxy = std::derived_from<T, NativeObject>;

// A proxy as a result owns its object; as a callback's argument it is a copy.
template <AnyProxy T>
struct Crossing<T> {
  using Raw = Handle;
  using Result = T;
  static Raw Pass(const T& proxy) { return proxy.CPtr(); }
  static T Take(Raw raw) { return T(raw, true); }
  static T Receive(Raw raw) {
    const T view(raw, false);
    return T(view);
  }
};

// A result that stays the library's, valid as long as what it came from. Copy it to keep it.
template <class T>
struct View {};

template <class T>
struct Crossing<View<T>> {
  using Raw = Handle;
  using Result = T;
  static T Take(Raw raw) { return T(raw, false); }
  static T Receive(Raw raw) { return Take(raw); }
};

// How a value is read in place: a record as a view, all else by value.
template <class T>
using InPlace = std::conditional_t<AnyProxy<T>, View<T>, T>;

// None where the library gave a null handle.
template <AnyProxy T>
std::optional<T> UnlessNull(T proxy) {
  if (!proxy.CPtr()) return std::nullopt;
  return std::optional<T>(std::move(proxy));
}

}  // namespace talvora::Zumbra
