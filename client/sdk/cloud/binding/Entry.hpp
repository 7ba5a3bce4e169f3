#pragma once

#include <atomic>
#include <string>
#include <string_view>
#include <vector>

#include "client/sdk/cloud/binding/Crossing.hpp"
#include "client/sdk/cloud/binding/Error.hpp"
#include "client/sdk/cloud/binding/Name.hpp"

namespace talvora::Zumbra {

// The native library. The first entry that is called opens it, and it stays open as long as the process runs.
namespace ZUMBRASDKPINVOKE {

inline constexpr const char* LibName = "ZUMBRASDK";

// Which file to open. Only an absolute path counts: code is never loaded from the working folder.
void SetLibraryPath(std::string path);
// Where a shipped game has it. The file need not be there.
std::string PathBesideProgram();
// The address of a function; null if it or the library is missing.
void* Find(const char* name);
// All entries that the program can call.
std::vector<std::string_view> EntryNames();

}  // namespace ZUMBRASDKPINVOKE

// One function of the library, looked up at its first call.
class Binding {
 public:
  explicit Binding(const Name& name);

  // The types of the result and the arguments say how each of them crosses.
  template <class R, class... A>
  typename Crossing<R>::Result Call(const A&... arguments) {
    using Function = typename Crossing<R>::Raw(typename Crossing<A>::Raw...);
    auto* function = reinterpret_cast<Function*>(Address());
    if constexpr (std::is_void_v<R>) {
      function(static_cast<typename Crossing<A>::Raw>(Crossing<A>::Pass(arguments))...);
      Check();
    } else {
      auto result =
          Crossing<R>::Take(function(static_cast<typename Crossing<A>::Raw>(Crossing<A>::Pass(arguments))...));
      Check();
      return result;
    }
  }

 private:
  void* Address() {
    void* address = address_.load(std::memory_order_acquire);
    return address ? address : Bind();
  }
  void* Bind();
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

// Calls an entry: Native<Rethrows("Ads_Show"), bool>(handle, placement).
template <Name N, class R = void, class... A>
typename Crossing<R>::Result Native(const A&... arguments) {
  return BindingOf<N>.template Call<R>(arguments...);
}

// Declares an entry that no proxy calls. It costs nothing, and the library may lack it, until somebody does.
template <Name N, class Signature>
struct Entry;

template <Name N, class R, class... A>
struct Entry<N, R(A...)> {
  static constexpr const char* EntryName = N.text;
  static typename Crossing<R>::Result Call(A... arguments) { return Native<N, R>(arguments...); }
};

}  // namespace talvora::Zumbra
