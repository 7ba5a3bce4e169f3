#pragma once

#include <atomic>
#include <string>
#include <string_view>
#include <vector>

#include "client/sdk/cloud/binding/Error.hpp"
#include "client/sdk/cloud/binding/Marshaller.hpp"
#include "client/sdk/cloud/binding/Name.hpp"

namespace talvora::Zumbra {

// The native library. Loaded when one of its functions is called for the first time, and never unloaded.
namespace ZUMBRASDKPINVOKE {

inline constexpr const char* LibName = "ZUMBRASDK";

// Sets the file to load. Relative paths are ignored, so that no code is loaded from the working directory.
void SetLibraryPath(std::string path);
// Returns the library's default path, which is beside the program. The file may not exist.
std::string GetDefaultLibraryPath();
// Returns the address of a library function, or null if the library or the function is missing.
void* FindFunction(const char* name);
// Returns the names of all library functions that this program can call.
std::vector<std::string_view> EntryNames();

}  // namespace ZUMBRASDKPINVOKE

// A function of the library. The first call looks up its address.
class Binding {
 public:
  explicit Binding(const Name& name);

  // Derives the C signature from the result and argument types, so they must match the library's function exactly.
  template <class R, class... A>
  typename Marshaller<R>::Result Call(const A&... arguments) {
    using Function = typename Marshaller<R>::Raw(typename Marshaller<A>::Raw...);
    auto* function = reinterpret_cast<Function*>(Address());
    if constexpr (std::is_void_v<R>) {
      function(static_cast<typename Marshaller<A>::Raw>(Marshaller<A>::ToNative(arguments))...);
      Check();
    } else {
      auto result = Marshaller<R>::TakeOwnership(
          function(static_cast<typename Marshaller<A>::Raw>(Marshaller<A>::ToNative(arguments))...));
      Check();
      return result;
    }
  }

 private:
  void* Address() {
    void* address = address_.load(std::memory_order_acquire);
    return address ? address : FindAddress();
  }
  void* FindAddress();
  void Check() const {
    if (name_.rethrows) SWIGPendingException::ThrowIfPending();
  }

  friend std::vector<std::string_view> ZUMBRASDKPINVOKE::EntryNames();
  const Name& name_;
  const Binding* previous_;
  std::atomic<void*> address_ = nullptr;
};

template <Name N>
inline Binding BindingOf{N};

// Calls the library function N with the result type R.
template <Name N, class R = void, class... A>
typename Marshaller<R>::Result CallNative(const A&... arguments) {
  return BindingOf<N>.template Call<R>(arguments...);
}

// Declares a library function that the game never calls. The function may be missing from the library.
template <Name N, class Signature>
struct Entry;

template <Name N, class R, class... A>
struct Entry<N, R(A...)> {
  static constexpr const char* EntryName = N.text;
  static typename Marshaller<R>::Result Call(A... arguments) { return CallNative<N, R>(arguments...); }
};

}  // namespace talvora::Zumbra
