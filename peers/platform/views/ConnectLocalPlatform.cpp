#include "peers/platform/views/ConnectLocalPlatform.hpp"

#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/bridge/KIVOEnginePlugin.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/ParseNumber.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "peers/platform/views/UIAdViews.hpp"
#include "peers/platform/views/UIPermissionView.hpp"
#include "peers/platform/views/UIPlatformDialog.hpp"
#include "peers/platform/views/UIPlatformPage.hpp"
#include "peers/platform/views/UITermsView.hpp"

namespace talvora {
namespace {

// A key that is present replaces the default, and an absent key leaves it alone. The plugin's
// values are written straight to its singleton and not to `settings`.
void ApplyGameSettings(LocalPlatformSettings& settings) {
  const auto& given = GameSettings::Instance().Platform;
  const auto take = [&](const char* name, auto& setting) {
    if (const auto found = given.find(name); found != given.end()) setting = found->second;
  };
  take("directory", settings.DirectoryFile);
  take("account", settings.AccountName);
  take("picture", settings.ProfileImageUrl);
  take("secret", settings.TicketSecret);
  take("collisions", settings.CollisionsUrl);
  take("pages", settings.PagesUrl);
  take("consumer-key", settings.ConsumerKey);
  take("consumer-secret", settings.ConsumerSecret);

  KIVOEnginePlugin& plugin = KIVOEnginePlugin::Instance();
  take("game-id", plugin.GameId);
  // Text that isn't a number keeps the current value, as an unknown enum name does below.
  if (given.contains("game-no")) plugin.GameNo = parseNumber<std::int32_t>(given.at("game-no")).value_or(plugin.GameNo);
  const auto takeNamed = [&]<class T>(const char* name, T& setting) {
    if (const auto found = given.find(name); found != given.end())
      setting = enumFromName<T>(found->second).value_or(setting);
  };
  takeNamed("log-level", plugin.LogLevel);
  takeNamed("market", plugin.AndroidMarket);
}

}  // namespace

LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings) {
  ApplyGameSettings(settings);
  auto made = std::make_unique<LocalPlatform>(app, std::move(settings));
  // The object stays at this address when `made` is moved into the bridge, so the reference
  // remains usable for as long as the bridge keeps the platform.
  LocalPlatform& platform = *made;
  auto facebook = std::make_unique<LocalFacebook>(platform);
  // The recorder must be connected before `facebook` is moved away below, which leaves the pointer
  // null.
  CallRecorder::Connect(*facebook, platform.Country()).OnToast = [](const std::string& text) {
    Popups::ShowAlertMessage(text);
  };
  platform.OnGameLog = [](const std::string& entry) { CallRecorder::Instance().Calls.push_back("game log " + entry); };
  KIVOControlManager::Instance().ConnectFacebook(std::move(facebook));
  platform.OnTermsView = UITermsView::Show;
  platform.OnWebView = UIPlatformPage::Show;
  platform.OnDialog = UIPlatformDialog::Show;
  platform.Phone->OnPermissionView = UIPermissionView::Show;
  platform.Phone->OnOtherApp = [](const std::string& what) {
    // The prefix covers both http and https addresses. Other text is shown in a popup, with its
    // tags escaped so that they appear as plain text.
    if (what.starts_with("http")) return UIPlatformPage::Show({.url = what});
    Popups::ShowCommonPopup(Popups::ButtonType::Confirm, UIExtension::EscapeTags(what));
  };
  DeviceServices::Instance().Android = platform.Phone;
  DeviceServices::Instance().Games = platform.Phone;
  KivoNativeBridge::Instance().Connect(std::move(made));
  LocalCloud::Instance().OnPlacement = ShowOrHidePlacement;
  // The placement handler above is set in either case, but the local cloud is connected only if no
  // cloud library is configured.
  if (GameSettings::Instance().CloudLibrary.empty()) LocalCloud::Instance().Connect();
  return platform;
}

}  // namespace talvora
