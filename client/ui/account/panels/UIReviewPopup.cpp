/*
 * Asks for a review and stores the progress in the preferences. Postponing moves the stored state
 * on by one step, while yes and no both store DONE and replace the question with the thanks. After
 * that, yes opens the store and no opens a feedback page.
 */
#include "client/ui/account/panels/UIReviewPopup.hpp"

#include "client/masterdata/ColumnText.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

void StoreReviewState(std::int64_t state) {
  App::current().preferences().setIntegerAndSave(UIReviewPopup::KeyGoodReview, state);
}

// Accepts only web and store addresses. The platform sends the address, and other schemes could start any program on
// the device.
bool IsWebOrStoreAddress(const std::string& url) {
  return url.starts_with("market://") || !WebAddressOrEmpty(url).empty();
}

}  // namespace

void UIReviewPopup::OnShown() {
  UIManager& ui = UIManager::Instance();
  ui.AnimateIn(*Question, {});  // the question may still be closing
  Thanks->object().setActive(false);
}

void UIReviewPopup::OnClickLater() {
  constexpr auto Last = static_cast<std::int64_t>(State::NEXT_3), Done = static_cast<std::int64_t>(State::DONE);
  // A missing value counts as DONE, which is 0, so the first postponement stores 1 for NEXT_1.
  // Later ones store 2 and 3, and postponing at 3 goes back to 0.
  const std::int64_t count = App::current().preferences().getInteger(KeyGoodReview).value_or(Done);
  StoreReviewState(count == Last ? Done : count + 1);
  OnClickClose();
}

void UIReviewPopup::OnClickYes() {
  // The question can still be tapped while it closes, so a second answer is ignored once the
  // thanks are active.
  if (Thanks->object().isActiveSelf()) return;
  const std::string store = Urls::GetUrl(Urls::UrlType::MarketUrl);
  ShowThanks();
  // If the address is refused, the player still sees the thanks and the state remains DONE.
  if (IsWebOrStoreAddress(store)) IOutside::Required().OpenBrowser(store);
}

void UIReviewPopup::OnClickNo() {
  if (Thanks->object().isActiveSelf()) return;
  ShowThanks();
  Utils::ShowWebView(Urls::GetUrl(Urls::UrlType::GoodReview));
}

void UIReviewPopup::ShowThanks() {
  StoreReviewState(static_cast<std::int64_t>(State::DONE));
  UIManager::Instance().AnimateOut(*Question, {.anim = UIAnimationType::PopScale2});
  UIManager::Instance().AnimateIn(*Thanks, {.anim = UIAnimationType::PopScale2});
}

}  // namespace talvora
