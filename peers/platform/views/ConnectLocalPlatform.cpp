#include "peers/platform/views/ConnectLocalPlatform.hpp"

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/KIVOUiLauncher.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/views/UIPermissionView.hpp"
#include "peers/platform/views/UITermsView.hpp"

namespace talvora {
namespace {

// The local platform has no browser: it tells which page it would show.
void ShowPage(LocalPlatform::Page page) {
  const std::string& where = page.action == KIVOUiUri::WEBVIEW ? page.parameters[KIVOUiUri::WEB_URL] : page.action;
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, page.parameters[KIVOUiUri::TITLE],
                          UIExtension::EscapeTags(where));
}

}  // namespace

LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings) {
  KIVOControlManager::Instance().ConnectFacebook(std::make_unique<LocalFacebook>(app, settings.AccountName));
  auto made = std::make_unique<LocalPlatform>(app, std::move(settings));
  LocalPlatform& platform = *made;
  platform.OnTermsView = UITermsView::Show;
  platform.OnWebView = ShowPage;
  platform.Phone->OnPermissionView = UIPermissionView::Show;
  platform.Phone->OnOtherApp = [](const std::string& what) {
    Popups::ShowCommonPopup(Popups::ButtonType::Confirm, UIExtension::EscapeTags(what));
  };
  DeviceServices::Instance().Android = platform.Phone;
  DeviceServices::Instance().Games = platform.Phone;
  KivoNativeBridge::Instance().Connect(std::move(made));
  return platform;
}

}  // namespace talvora
