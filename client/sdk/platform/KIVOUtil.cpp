#include "client/sdk/platform/KIVOUtil.hpp"

#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora::KIVOUtil {

std::string GetCountryCode() { return KivoNativeBridge::Instance().UtilGet<std::string>(UtilQuery::CountryCode); }

std::string KIVONativeSdkVersion() { return KivoNativeBridge::Instance().UtilGet<std::string>(UtilQuery::SdkVersion); }

bool CheckPermissions(const std::vector<std::string>& permissions) {
  return KivoNativeBridge::Instance().UtilGet<bool>(UtilQuery::CheckPermissions, permissions);
}

void RequestPermissions(const std::vector<std::string>& permissions, KIVOCore::ResultDelegate callback) {
  KivoNativeBridge::Instance().UtilCall(UtilFunction::RequestPermissions, std::move(callback), permissions);
}

void ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback) {
  KivoNativeBridge::Instance().UtilCall(UtilFunction::ShowTermsView, std::move(callback), showAdPush);
}

}  // namespace talvora::KIVOUtil
