#include "peers/platform/views/ConnectLocalPlatform.hpp"

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/views/UITermsView.hpp"

namespace talvora {

LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings) {
  UIManager::RegisterScreen<UITermsView>(UIManager::Layer::Popup);
  KIVOControlManager::Instance().ConnectFacebook(std::make_unique<LocalFacebook>(app, settings.AccountName));
  auto made = std::make_unique<LocalPlatform>(app, std::move(settings));
  LocalPlatform& platform = *made;
  platform.OnTermsView = UITermsView::Show;
  KivoNativeBridge::Instance().Connect(std::move(made));
  return platform;
}

}  // namespace talvora
