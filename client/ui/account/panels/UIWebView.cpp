#include "client/ui/account/panels/UIWebView.hpp"

#include "client/masterdata/ColumnText.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"

namespace talvora {

Routine UIWebView::Launch() {
  co_await nextFrame();  // wait for Init, which is called after the screen is shown
  KIVOEventListener& platform = KIVOEventListener::Instance();
  Listen(platform.UiShow, &UIWebView::OnShow);
  Listen(platform.UiHide, &UIWebView::OnHide);
  Listen(platform.UiClose, &UIWebView::OnClose);
  if (WebAddressOrEmpty(url_).empty() || !KIVOUiLauncher::LaunchWebPage(url_)) OnClose();
}

}  // namespace talvora
