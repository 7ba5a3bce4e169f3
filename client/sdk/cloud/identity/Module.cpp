#include "client/sdk/cloud/identity/Module.hpp"

#include <mutex>

#include "engine/base/Log.hpp"

namespace talvora::Zumbra {
namespace {

std::mutex loggerLock;
ZUMBRASDK::Logger keptLogger;

void WriteToLogger(const char* debugInfo) noexcept {
  guarded("Zumbra.Logger", [&] {
    std::unique_lock lock(loggerLock);
    const ZUMBRASDK::Logger logger = keptLogger;
    lock.unlock();
    if (logger) logger(TextOf(debugInfo));
  });
}

}  // namespace

const ZUMBRASDK::Numbers& ZUMBRASDK::SetUp() {
  static const Numbers numbers = [] {
    SWIGPendingException::RegisterCallbacks();
    Native<"SWIGRegisterStringCallback_ZUMBRASDK">(&AllocateText);
    return Numbers{Native<"MorvaleSdkMajor_get", std::int32_t>(), Native<"MorvaleSdkMinor_get", std::int32_t>(),
                   Native<"MorvaleSdkRevision_get", std::int32_t>(), Native<"MorvaleSdkHotfix_get", std::int32_t>(),
                   Native<"MorvaleSdkVersion_get", std::int32_t>()};
  }();
  return numbers;
}

void ZUMBRASDK::Initialize(const Text& publisherName, const Text& productName) {
  SetUp();
  Application::Initialize(publisherName, productName);
}

std::optional<Version> ZUMBRASDK::SdkVersion() {
  SetUp();
  return NulloptIfNull(Native<"SdkVersion_get", View<Version>>());
}

std::optional<Version> ZUMBRASDK::EngineVersion() {
  SetUp();
  return NulloptIfNull(Native<"EngineVersion_get", View<Version>>());
}

void ZUMBRASDK::RemoveSessionRefreshToken() {
  SetUp();
  Native<"RemoveSessionRefreshToken">();
}

Text ZUMBRASDK::DefaultChannelGroupId() {
  SetUp();
  return Native<"DefaultChannelGroupId_get", Text>();
}

void Application::SetLogger(ZUMBRASDK::Logger logger) {
  const auto callback = logger ? &WriteToLogger : nullptr;
  {
    const std::scoped_lock lock(loggerLock);
    keptLogger.swap(logger);
  }
  Native<"Application_SetLogger">(callback);
}

}  // namespace talvora::Zumbra
