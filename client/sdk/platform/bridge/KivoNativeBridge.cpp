#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"

#include <stdexcept>

#include "client/sdk/platform/KIVOCallbackManager.hpp"
#include "client/sdk/platform/bridge/KIVOCallbackHandler.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

void KivoNativeBridge::Connect(std::unique_ptr<PlatformBridge> platform) {
  platform_ = std::move(platform);
  if (platform_) platform_->Receive = KIVOCallbackManager::Receive;
}

bool KivoNativeBridge::Call(const PlatformEntry& entry, int handle, const std::string& message) {
  const bool isMade = runGuarded("platform call", [&] {
    if (entry.Module == PlatformModule::None)
      Platform().Invoke(entry.Class, entry.Method, message + NativePluginUtil::MakeMessage(handle));
    else
      Platform().Call(entry.Module, entry.Key, handle, message);
  });
  if (!isMade && handle != KIVOCallbackHandler::None)
    App::current().mainQueue().sender().post(
        [handle] { runGuarded("platform answer", [&] { KIVOCallbackHandler::Instance().Fail(handle); }); });
  return isMade;
}

std::string KivoNativeBridge::Get(const PlatformEntry& entry, const std::string& message) {
  std::string answer;
  runGuarded("platform query", [&] {
    answer = entry.Module == PlatformModule::None ? Platform().Invoke(entry.Class, entry.Method, message)
                                                  : Platform().Get(entry.Module, entry.Key, message);
  });
  return answer;
}

PlatformBridge& KivoNativeBridge::Platform() {
  if (!platform_) throw std::logic_error("no platform is connected");
  return *platform_;
}

}  // namespace talvora
