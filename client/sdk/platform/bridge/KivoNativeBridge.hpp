#pragma once

#include <memory>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/platform/bridge/PlatformBridge.hpp"

namespace talvora {

// The only place where the game crosses to the publisher's half of the platform. Where there is none, or it lacks what
// is asked for, the log says so: a call then ends as a failure on the next frame, and a query gives an empty text.
class KivoNativeBridge : public Singleton<KivoNativeBridge> {
 public:
  // Whoever starts the game brings the other half.
  void Connect(std::unique_ptr<PlatformBridge> platform);
  bool IsConnected() const { return platform_ != nullptr; }

  // Whether the platform has taken it.
  bool Call(const PlatformEntry& entry, int handle, const std::string& message);
  std::string Get(const PlatformEntry& entry, const std::string& message);
  void CallWaitingCallbacks() { Platform().CallWaitingCallbacks(); }

 private:
  friend class PlatformRecord;
  PlatformBridge& Platform();

  std::shared_ptr<PlatformBridge> platform_;
};

}  // namespace talvora
