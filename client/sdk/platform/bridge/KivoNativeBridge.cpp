#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"

#include <stdexcept>

#include "client/sdk/platform/KIVOCallbackManager.hpp"
#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora {

void KivoNativeBridge::Connect(std::unique_ptr<PlatformBridge> platform) {
  platform_ = std::move(platform);
  if (platform_) platform_->Receive = KIVOCallbackManager::Receive;
}

void KivoNativeBridge::Call(const PlatformEntry& entry, int handle, const std::string& message) {
  if (entry.Module == PlatformModule::None)
    Platform().Invoke(entry.Class, entry.Method, message + NativePluginUtil::MakeMessage(handle));
  else
    Platform().Call(entry.Module, entry.Key, handle, message);
}

std::string KivoNativeBridge::Get(const PlatformEntry& entry, const std::string& message) {
  if (entry.Module == PlatformModule::None) return Platform().Invoke(entry.Class, entry.Method, message);
  return Platform().Get(entry.Module, entry.Key, message);
}

PlatformBridge& KivoNativeBridge::Platform() {
  if (!platform_) throw std::logic_error("no platform is connected");
  return *platform_;
}

}  // namespace talvora
