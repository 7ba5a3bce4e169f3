#include "client/sdk/platform/KivoNativeBridge.hpp"

#include <stdexcept>

#include "client/sdk/platform/KIVOCallbackManager.hpp"

namespace talvora {

void KivoNativeBridge::Connect(std::unique_ptr<PlatformBridge> platform) {
  platform_ = std::move(platform);
  if (platform_) platform_->Receive = KIVOCallbackManager::Receive;
}

PlatformBridge& KivoNativeBridge::platform() {
  if (!platform_) throw std::logic_error("no platform is connected");
  return *platform_;
}

}  // namespace talvora
