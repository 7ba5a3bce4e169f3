#pragma once

#include <atomic>
#include <concepts>

#include "client/sdk/cloud/binding/Entry.hpp"

namespace talvora::Zumbra {

// Refers to an object in the library. An owner deletes the object in its destructor, but a view doesn't.
class NativeObject {
 public:
  // `deleter` may be null if `cMemoryOwn` is false.
  NativeObject(const char* className, Binding* deleter, Handle cPtr, bool cMemoryOwn) noexcept;
  NativeObject(NativeObject&& other) noexcept;
  NativeObject& operator=(NativeObject&& other) noexcept;
  ~NativeObject();

  // Deletes the native object early. All operations throw afterwards.
  void Dispose();

  Handle CPtr() const { return swigCPtr; }  // null after Dispose()
  bool IsOwner() const { return swigCMemOwn; }
  Handle RequireCPtr() const;  // throws after Dispose()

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

// Tells a proxy's constructor which library function creates the native object.
template <Name N>
struct New {};

// The base class of proxies for the native class `Class`. `Copy` is the library function that copies a native object.
// Without it, proxies can only be moved.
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
  // Takes ownership of the native object before checking for errors, so that an exception doesn't leak it.
  template <Name N, class... A>
  explicit Proxy(New<N>, const A&... arguments) : Proxy(CallNative<Rethrows(N, false), Handle>(arguments...), true) {
    if (N.rethrows) SWIGPendingException::ThrowIfPending();
  }

  // Calls a library function with this object's handle as its first argument.
  template <Name N, class R = void, class... A>
  typename Marshaller<R>::Result Call(const A&... arguments) const {
    return BindingOf<N>.template Call<R>(RequireCPtr(), arguments...);
  }

  // Returns the name of a getter or setter. Only string accessors can report errors.
  template <class T>
  static constexpr Name Accessor(const char* ending) {
    return Rethrows(Class + "_" + ending, std::is_same_v<T, Text>);
  }
};

// Defines the getter and setter of a native field: ZUMBRA_FIELD(Text, Locale) defines GetLocale and SetLocale.
#define ZUMBRA_FIELD(Type, Field)                                                 \
  Type Get##Field() const { return Call<Accessor<Type>(#Field "_get"), Type>(); } \
  void Set##Field(const Type& value) { Call<Accessor<Type>(#Field "_set")>(value); }

template <class T>
concept AnyProxy = std::derived_from<T, NativeObject>;

// A returned proxy owns its native object. A proxy that is passed to a callback is a copy.
template <AnyProxy T>
struct Marshaller<T> {
  using Raw = Handle;
  using Result = T;
  static Raw ToNative(const T& proxy) { return proxy.CPtr(); }
  static T TakeOwnership(Raw raw) { return T(raw, true); }
  static T FromNative(Raw raw) {
    const T view(raw, false);
    return T(view);
  }
};

// Marks a return value that still belongs to the library. It's only valid while the object that returned it exists, so
// copy it to keep it longer.
template <class T>
struct View {};

template <class T>
struct Marshaller<View<T>> {
  using Raw = Handle;
  using Result = T;
  static T TakeOwnership(Raw raw) { return T(raw, false); }
  static T FromNative(Raw raw) { return TakeOwnership(raw); }
};

// The type for reading a value that belongs to the library: a View of a native object, or a copy of any other value.
template <class T>
using InPlace = std::conditional_t<AnyProxy<T>, View<T>, T>;

template <AnyProxy T>
std::optional<T> ToOptional(T proxy) {
  if (!proxy.CPtr()) return std::nullopt;
  return std::optional<T>(std::move(proxy));
}

}  // namespace talvora::Zumbra
