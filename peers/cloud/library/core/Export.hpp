#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <string>

namespace localcloud {

// The types of the library's C functions.
using Bool = std::int32_t;
using Int = std::int32_t;
using Chars = const char*;
using Context = std::uintptr_t;  // passed back to the caller's callbacks; 0 means no callback
using Fn = void (*)();           // a callback of any type

// An error to report to the caller. ENTRY catches it and calls the error callback for its `kind`.
struct Refusal : std::runtime_error {
  enum Kind { InvalidOperation = 5, NullReference = 7, System = 10, Argument, ArgumentNull, ArgumentOutOfRange };
  Refusal(Kind kind, const std::string& message, Chars parameter = nullptr)
      : runtime_error(message), kind(kind), parameter(parameter) {}
  Kind kind;
  Chars parameter;
};

// A string argument. The constructor throws if the pointer is null.
struct Text : std::string {
  Text(Chars text);
};

void ThrowIfNull(const void* object);
template <class T>
T& At(T* object) {
  ThrowIfNull(object);
  return *object;
}

// Copies a string for the caller, who must free it.
char* NewText(const std::string& text);

// RegisterObject returns a handle, and keeps the object alive until the handle is passed to Delete. Tests use
// CountUndeletedObjects to find leaks.
void* RegisterObject(std::shared_ptr<void> object);
void Delete(const void* handle);
std::size_t CountUndeletedObjects();

template <class T, class... A>
T* New(A&&... arguments) {
  return static_cast<T*>(RegisterObject(std::make_shared<T>(std::forward<A>(arguments)...)));
}
template <class T>
T* NewCopy(T value) {
  return New<T>(std::move(value));
}

// Locked during every library function and every callback.
std::recursive_mutex& LibraryLock();
void ReportCurrentException() noexcept;

#define EXPORTED extern "C" __attribute__((visibility("default")))

// Defines a library function, for example ENTRY(Bool, Ads_Show, (Ads* self, Chars placement),
// At(self).Show(placement)).
#define ENTRY(Result, name, parameters, ...)     \
  EXPORTED Result name parameters noexcept {     \
    using Answer = Result;                       \
    try {                                        \
      const std::lock_guard lock(LibraryLock()); \
      return static_cast<Answer>((__VA_ARGS__)); \
    } catch (...) {                              \
      ReportCurrentException();                  \
      return Answer();                           \
    }                                            \
  }

#define DELETER(name) ENTRY(void, name, (void* self), Delete(self))
#define COPIER(name, Type) ENTRY(Type*, name, (Type * other), New<Type>(At(other)))

// Define functions that return a member: a number, a string, or a pointer to a part that still belongs to the object.
#define GETTER(Result, name, Type, member) ENTRY(Result, name, (Type * self), At(self).member)
#define TEXT_GETTER(name, Type, member) ENTRY(char*, name, (Type * self), NewText(At(self).member))
#define PART_GETTER(name, Type, member) ENTRY(const void*, name, (Type * self), &At(self).member)

#define FIELD(Value, name, Type, member)  \
  GETTER(Value, name##_get, Type, member) \
  ENTRY(void, name##_set, (Type * self, Value value), At(self).member = value)
#define TEXT_FIELD(name, Type, member)  \
  TEXT_GETTER(name##_get, Type, member) \
  ENTRY(void, name##_set, (Type * self, Chars value), At(self).member = Text(value))

}  // namespace localcloud
