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

}  // namespace talvora::KIVOServiceProperties
