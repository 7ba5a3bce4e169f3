#include "client/sdk/platform/KIVOUiLauncher.hpp"

#include "client/sdk/platform/KIVOLog.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora {

KIVOUiUri::~KIVOUiUri() { KivoNativeBridge::Instance().ReleaseObject(index_); }

void KIVOUiUri::SetParameter(const std::string& key, const std::string& val) {
  KivoNativeBridge::Instance().UiCall(UiFunction::SetParameter, index_, key, val);
}

std::unique_ptr<KIVOUiUri> KIVOUiFactory::GetUiUri(const std::string& action) {
  const auto index = KivoNativeBridge::Instance().UiGet<std::int32_t>(UiQuery::MakeAddress, action);
  if (index != -1) return std::make_unique<KIVOUiUri>(index);
  KIVOLog::Error("Login or LoadServiceProperties must be called.");
  return nullptr;
}

bool KIVOUiLauncher::Launch(const KIVOUiUri* uiUri) const {
  return uiUri && KivoNativeBridge::Instance().UiGet<bool>(UiQuery::Launch, uiUri->index_);
}

}  // namespace talvora
