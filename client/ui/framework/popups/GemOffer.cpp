/*
 * Keeps one gem popup open at a time and asks for its price again on each frame, closing the popup
 * when there is no price.
 */
#include "client/ui/framework/popups/GemOffer.hpp"

#include "client/ui/framework/popups/Popups.hpp"

namespace talvora {

void GemOffer::Show(Component& owner, std::string_view question, Price price, Action<> onAccept) {
  const auto gems = price();
  if (!gems || popup_) return;
  const auto onAnswer = [this, onAccept = std::move(onAccept)](Popups::ButtonResult result) {
    // Cleared before onAccept runs, so that onAccept can show another offer.
    popup_ = nullptr;
    if (result == Popups::ButtonResult::Confirm) onAccept();
  };
  popup_ = Popups::ShowCurrencyUseConfirmPopup(Popups::ButtonType::ConfirmCancel, question, Currency::Gem, *gems,
                                               {&owner, onAnswer});
  // A loop from the previous offer may still be waiting for its next frame, and would also update
  // the new popup.
  keeping_.stop();
  keeping_ = start(owner, KeepPrice(std::move(price)));
}

void GemOffer::Withdraw() {
  if (popup_) popup_->OnClickCancel();
}

Routine GemOffer::KeepPrice(Price price) {
  while (popup_) {
    if (const auto gems = price())
      popup_->SetCurrency(Currency::Gem, *gems);
    else
      Withdraw();
    co_await nextFrame();
  }
}

}  // namespace talvora
