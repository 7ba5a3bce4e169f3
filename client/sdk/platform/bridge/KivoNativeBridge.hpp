#pragma once

#include <memory>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/platform/bridge/PlatformBridge.hpp"

namespace talvora {

// Passes all calls to the platform's native side, and logs errors. If a call fails, its callback receives a failure on
// the next frame. If a query fails, it returns an empty string.
class KivoNativeBridge : public Singleton<KivoNativeBridge> {
 public:
  // Called at startup by the program that runs the game.
  void Connect(std::unique_ptr<PlatformBridge> platform);
  bool IsConnected() const { return platform_ != nullptr; }

  // Returns false if the call couldn't be made.
  bool Call(const PlatformEntry& entry, int handle, const std::string& message);
  std::string Get(const PlatformEntry& entry, const std::string& message);
  void CallWaitingCallbacks() { Platform().CallWaitingCallbacks(); }

 private:
  friend class PlatformObject;
  PlatformBridge& Platform();

  std::shared_ptr<PlatformBridge> platform_;
};

}  // namespace talvora
