#include "client/sdk/cloud/identity/Module.hpp"

#include <mutex>

#include "engine/base/Log.hpp"

namespace talvora::Zumbra {
namespace {

std::mutex loggerLock;
ZUMBRASDK::Logger keptLogger;

void WriteToLogger(const char* debugInfo) noexcept {
  runGuarded("Zumbra.Logger", [&] {
    std::unique_lock lock(loggerLock);
    const ZUMBRASDK::Logger logger = keptLogger;
    lock.unlock();
    if (logger) logger(ToText(debugInfo));
  });
}

}  // namespace

const ZUMBRASDK::Numbers& ZUMBRASDK::SetUp() {
  static const Numbers numbers = [] {
    SWIGPendingException::RegisterCallbacks();
    CallNative<"SWIGRegisterStringCallback_ZUMBRASDK">(&AllocateText);
    return Numbers{CallNative<"MorvaleSdkMajor_get", std::int32_t>(), CallNative<"MorvaleSdkMinor_get", std::int32_t>(),
                   CallNative<"MorvaleSdkRevision_get", std::int32_t>(),
                   CallNative<"MorvaleSdkHotfix_get", std::int32_t>(),
                   CallNative<"MorvaleSdkVersion_get", std::int32_t>()};
  }();
  return numbers;
}

void ZUMBRASDK::Initialize(const Text& publisherName, const Text& productName) {
  SetUp();
  Application::Initialize(publisherName, productName);
}

std::optional<Version> ZUMBRASDK::SdkVersion() {
  SetUp();
  return ToOptional(CallNative<"SdkVersion_get", View<Version>>());
}

std::optional<Version> ZUMBRASDK::EngineVersion() {
  SetUp();
  return ToOptional(CallNative<"EngineVersion_get", View<Version>>());
}

void ZUMBRASDK::RemoveSessionRefreshToken() {
  SetUp();
  CallNative<"RemoveSessionRefreshToken">();
}

Text ZUMBRASDK::DefaultChannelGroupId() {
  SetUp();
  return CallNative<"DefaultChannelGroupId_get", Text>();
}

void Application::SetLogger(ZUMBRASDK::Logger logger) {
  const auto callback = logger ? &WriteToLogger : nullptr;
  {
    const std::scoped_lock lock(loggerLock);
    keptLogger.swap(logger);
  }
  CallNative<"Application_SetLogger">(callback);
}

}  // namespace talvora::Zumbra
