#pragma once

#include <any>
#include <functional>
#include <unordered_map>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Callbacks that wait for the platform, which knows them by number.
class KIVOCallbackHandler : public Singleton<KIVOCallbackHandler> {
 public:
  static constexpr int None = -1;

  // `None` for an empty callback.
  template <class... Args>
  int RegisterCallback(std::function<void(Args...)> callback) {
    if (!callback) return None;
    callbacks_.emplace(handle_, std::move(callback));
    return handle_++;
  }
  // Empty where no callback of this very kind waits.
  template <class Callback>
  Callback GetCallback(int handle) const {
    const auto found = callbacks_.find(handle);
    const Callback* callback = found == callbacks_.end() ? nullptr : std::any_cast<Callback>(&found->second);
    return callback ? *callback : Callback();
  }
  void UnregisterCallback(int handle) { callbacks_.erase(handle); }
  std::size_t Count() const { return callbacks_.size(); }

 private:
  int handle_ = 0;
  std::unordered_map<int, std::any> callbacks_;
};

}  // namespace talvora
