#pragma once

#include <any>
#include <functional>
#include <string_view>
#include <unordered_map>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora {

// Stores the callbacks of pending platform calls by handle, a number that the platform returns with its answer. `kind`
// is the name of the callback's type, such as "KIVOPurchaseCB". GetCallback checks it, in case an answer arrives with
// the wrong handle.
class KIVOCallbackHandler : public Singleton<KIVOCallbackHandler> {
 public:
  static constexpr int None = -1;

  // `Handler` is the name that the answer must have. `Read` parses the answer and runs the callback.
  struct Reader {
    std::string_view Handler;
    std::function<void(int handle, NativePluginUtil::MessageReader& message)> Read;
  };

  // Returns the callback's handle, or None if the callback is empty.
  template <class... Args>
  int RegisterCallback(std::string_view kind, std::function<void(Args...)> callback, Reader reader = {}) {
    return callback ? Add({kind, std::move(callback), std::move(reader)}) : None;
  }
  // Returns an empty function if no callback of this kind is registered under the handle.
  template <class Callback>
  Callback GetCallback(std::string_view kind, int handle) const {
    const Callback* callback = std::any_cast<Callback>(Find(kind, handle));
    return callback ? *callback : Callback();
  }
  void UnregisterCallback(int handle);
  std::size_t Count() const { return callbacks_.size(); }

  // Runs the callback that an answer belongs to. Ignores the answer if its handle is unknown or belongs to a different
  // function.
  void HandleAnswer(std::string_view handler, NativePluginUtil::MessageReader& message) const;
  // Calls the callback with a failure, and unregisters it.
  void Fail(int handle);

 private:
  struct Waiting {
    std::string_view kind;
    std::any callback;
    Reader reader;
  };
  int Add(Waiting waiting);
  const std::any* Find(std::string_view kind, int handle) const;

  int handle_ = 0;
  std::unordered_map<int, Waiting> callbacks_;
};

}  // namespace talvora
