/*
 * Asks for gems in a popup whose price is polled each frame until the player answers or nothing is
 * left to pay for.
 */
#include "client/ui/framework/popups/GemPrompt.hpp"

#include "client/ui/framework/popups/Popups.hpp"

namespace talvora {

void GemPrompt::Show(Component& owner, std::string_view question, Price price, Action<> onAccept) {
  const auto gems = price();
  // A call while the popup is open is ignored, and its onAccept is dropped.
  if (!gems || popup_) return;
  const auto onAnswer = [this, onAccept = std::move(onAccept)](Popups::ButtonResult result) {
    popup_ = nullptr;
    if (result == Popups::ButtonResult::Confirm) onAccept();
  };
  popup_ = Popups::ShowCurrencyUseConfirmPopup(Popups::ButtonType::ConfirmCancel, question, Currency::Gem, *gems,
                                               {&owner, onAnswer});
  // Ends the loop of an earlier prompt, which could otherwise see the new popup and run beside the
  // new loop.
  keeping_.stop();
  keeping_ = start(owner, UpdatePrice(std::move(price)));
}

void GemPrompt::Cancel() {
  if (popup_) popup_->OnClickCancel();
}

Routine GemPrompt::UpdatePrice(Price price) {
  while (popup_) {
    if (const auto gems = price())
      popup_->SetCurrency(Currency::Gem, *gems);
    else
      Cancel();
    co_await nextFrame();
  }
}

}  // namespace talvora
