#include "client/sdk/platform/KIVOServiceProperties.hpp"

#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora::KIVOServiceProperties {

void LoadServiceProperties(KIVOCore::ResultDelegate callback) {
  KivoNativeBridge::Instance().CoreCall(CoreFunction::LoadServiceProperties, std::move(callback));
}

std::string GetServerAddress(KIVOServerName server) {
  return KivoNativeBridge::Instance().CoreGet<std::string>(CoreQuery::ServerAddress, static_cast<std::int32_t>(server));
}

std::string GetWebURL(KIVOWebName page) {
  return KivoNativeBridge::Instance().CoreGet<std::string>(CoreQuery::WebUrl, static_cast<std::int32_t>(page));
}

KIVOLaunchingState GetLaunchingState() {
  return static_cast<KIVOLaunchingState>(KivoNativeBridge::Instance().CoreGet<std::int32_t>(CoreQuery::LaunchingState));
}

std::int32_t GetMaxRankingSize() {
  return KivoNativeBridge::Instance().CoreGet<std::int32_t>(CoreQuery::MaxRankingSize);
}

bool HasKIVOServiceProperties() { return KivoNativeBridge::Instance().CoreGet<bool>(CoreQuery::HasServiceProperties); }

}  // namespace talvora::KIVOServiceProperties
