/*
 * Opens whatever an event button's table row points to, choosing by the row's type and passing the
 * URL or the row itself along where the target needs it.
 */
#include "client/ui/scenes/ways/MainUiControls.hpp"

#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {
namespace {

void OpenShopEvent(const RowPtr<MainUIControlRow>& row) {
  // If the popup can't be opened as this interface, the row is dropped without a message.
  if (auto* popup = Destinations::OpenAs<IShopEventPopup>("UIShopEventPopup", UIShow::AsPopup())) popup->Init(row);
}

void OpenNewsfeed() {
  // Finds the feed again at each call instead of capturing it, since the screen may be gone by
  // then.
  const auto arrived = [](const UIAnimationMark& mark) {
    if (auto* feed = UIManager::Instance().FindUIAs<INewsfeed>("UINewsfeed")) feed->OnCompleteActiveAnimation(mark);
  };
  Destinations::Open("UINewsfeed", {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown, .onComplete = arrived});
}

}  // namespace

void MainUiControls::ActiveMainUiControl(const RowPtr<MainUIControlRow>& row) {
  using UiType = MainUIControlRow::UiType;
  switch (row->Type) {
    case UiType::Gamble:
      Destinations::Open("UIGamble", {});
      return;
    case UiType::URLInGame:
      return Utils::ShowWebView(row->URL);
    case UiType::URLBrowser:
      // A row without a URL does nothing, so the browser isn't started for an empty address.
      if (!row->URL.empty()) IOutside::Required().OpenBrowser(row->URL);
      return;
    case UiType::Popup:
      return OpenShopEvent(row);
    case UiType::GoogleAchievement:
      return IOutside::Required().OpenAchievements();
    case UiType::Newsfeed:
      return OpenNewsfeed();
  }
}

}  // namespace talvora
