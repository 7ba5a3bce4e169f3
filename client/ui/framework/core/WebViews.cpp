/*
 * Opens web pages through the platform's launcher, with plain addresses checked in ShowPage first
 * and names of platform pages turned into launcher addresses by GetUiUri.
 */
#include "client/ui/framework/core/WebViews.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"

namespace talvora {
namespace {

void ShowPage(const std::string& url, const std::string& title) {
  if (!WebAddressOrEmpty(url).empty()) KIVOUiLauncher::LaunchWebPage(url, title);
}

}  // namespace

void Utils::LaunchWebView(const std::string& uriAction) { KIVOUiLauncher::Launch(KIVOUiFactory::GetUiUri(uriAction)); }

void Utils::ShowWebView(const std::string& url) { ShowPage(url, ""); }

void Utils::ShowTermView() {
  // Without player settings there is no address to show, so the call does nothing.
  if (const auto settings = PlayerRows().PlayerSettings())
    ShowPage(settings->InappCancelRightUrl, TextManager::Instance().GetText("TERM_WITHDRAWAL"));
}

}  // namespace talvora
