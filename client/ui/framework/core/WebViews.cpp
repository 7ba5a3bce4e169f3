#include "client/ui/framework/core/WebViews.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/sdk/platform/KIVOUiLauncher.hpp"

namespace talvora {
namespace {

void ShowPage(const std::string& url, const std::string& title) {
  if (WebAddress(url).empty()) return;
  const auto address = KIVOUiFactory::GetUiUri(KIVOUiUri::WEBVIEW);
  if (!address) return;
  if (!title.empty()) address->SetParameter(KIVOUiUri::TITLE, title);
  address->SetParameter(KIVOUiUri::WEB_URL, url);
  KIVOUiLauncher::Instance().Launch(address.get());
}

}  // namespace

void Utils::LaunchWebView(const std::string& uriAction) {
  KIVOUiLauncher::Instance().Launch(KIVOUiFactory::GetUiUri(uriAction).get());
}

void Utils::ShowWebView(const std::string& url) { ShowPage(url, ""); }

void Utils::ShowTermView() {
  if (const auto settings = MasterData::Instance().PlayerSettings())
    ShowPage(settings->InappCancelRightUrl, TextManager::Instance().GetText("TERM_WITHDRAWAL"));
}

}  // namespace talvora
