#include "client/ui/framework/popups/GemOffer.hpp"

#include "client/ui/framework/popups/Popups.hpp"

namespace talvora {

void GemOffer::Show(Component& owner, std::string question, Price price, Action<> onAccept) {
  const auto gems = price();
  if (!gems || IsOpen()) return;
  question_ = std::move(question);
  popup_ = Popups::ShowCurrencyUseConfirmPopup(Popups::ButtonType::ConfirmCancel, question_, Currency::Gem, *gems,
                                               Popups::IfConfirmed(&owner, std::move(onAccept)));
  keeping_.stop();
  keeping_ = start(owner, KeepPrice(std::move(price)));
}

void GemOffer::Withdraw() {
  if (IsOpen()) popup_->OnClickCancel();
  popup_ = nullptr;
}

// The same popup may be asking something else by now.
bool GemOffer::IsOpen() const { return popup_ && popup_->IsShown() && popup_->GetContentText() == question_; }

Routine GemOffer::KeepPrice(Price price) {
  while (IsOpen()) {
    if (const auto gems = price())
      popup_->SetCurrency(Currency::Gem, *gems);
    else
      Withdraw();
    co_await nextFrame();
  }
}

}  // namespace talvora
