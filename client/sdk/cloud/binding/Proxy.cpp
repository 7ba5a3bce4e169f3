#include "client/sdk/cloud/binding/Proxy.hpp"

#include "engine/base/Log.hpp"

namespace talvora::Zumbra {

NativeObject::NativeObject(const char* className, Binding* deleter, Handle cPtr, bool cMemoryOwn) noexcept
    : className_(className), deleter_(deleter), swigCPtr(cPtr), swigCMemOwn(cMemoryOwn) {}

NativeObject::NativeObject(NativeObject&& other) noexcept
    : NativeObject(other.className_, other.deleter_, other.swigCPtr.exchange(nullptr), other.swigCMemOwn) {
  disposed = other.disposed.exchange(true);
}

NativeObject& NativeObject::operator=(NativeObject&& other) noexcept {
  if (this == &other) return *this;
  DisposeQuietly();
  swigCPtr = other.swigCPtr.exchange(nullptr);
  swigCMemOwn = other.swigCMemOwn;
  disposed = other.disposed.exchange(true);
  return *this;
}

NativeObject::~NativeObject() { DisposeQuietly(); }

void NativeObject::Dispose() {
  disposed = true;
  // If two threads dispose of the proxy at once, only one of them gets the handle and deletes the object.
  const Handle handle = swigCPtr.exchange(nullptr);
  if (handle && swigCMemOwn) deleter_->Call<void>(handle);
}

void NativeObject::DisposeQuietly() noexcept {
  runGuarded(className_, [this] { Dispose(); });
}

Handle NativeObject::RequireCPtr() const {
  if (!disposed) return swigCPtr;
  const std::string name = className_;
  throw Error(ErrorKind::ObjectDisposed, "Cannot access a disposed object.", name.substr(name.rfind('_') + 1));
}

}  // namespace talvora::Zumbra
