#pragma once

#include <any>
#include <functional>
#include <string_view>
#include <unordered_map>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora {

// Callbacks that wait for the platform, which knows them by number. Each is of a kind, a constant name such as
// "KIVOPurchaseCB": many share a signature, and no answer may complete a call that it doesn't belong to.
class KIVOCallbackHandler : public Singleton<KIVOCallbackHandler> {
 public:
  static constexpr int None = -1;

  // The handler that an answer names, and what takes the rest of it to the callback.
  struct Reader {
    std::string_view Handler;
    std::function<void(int handle, NativePluginUtil::MessageReader& message)> Read;
  };

  // `None` for an empty callback.
  template <class... Args>
  int RegisterCallback(std::string_view kind, std::function<void(Args...)> callback, Reader reader = {}) {
    return callback ? Add({kind, std::move(callback), std::move(reader)}) : None;
  }
  // Empty where no callback of this very kind waits.
  template <class Callback>
  Callback GetCallback(std::string_view kind, int handle) const {
    const Callback* callback = std::any_cast<Callback>(Find(kind, handle));
    return callback ? *callback : Callback();
  }
  void UnregisterCallback(int handle);
  std::size_t Count() const { return callbacks_.size(); }

  // An answer that nobody waits for, or whose handle is another call's, changes nothing.
  void TakeAnswer(std::string_view handler, NativePluginUtil::MessageReader& message) const;
  // Ends a call that the platform didn't take. An answer without any values is a failure.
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
