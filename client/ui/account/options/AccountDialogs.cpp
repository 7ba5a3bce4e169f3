/*
 * Builds the account dialogs on the common popup, and checks the number typed before a step that
 * can't be undone. The functions don't wait for the player: the answer arrives later through the
 * given action.
 */
#include "client/ui/account/options/AccountDialogs.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/app/App.hpp"

namespace talvora::AccountDialogs {

void Tell(const std::string& message) { Popups::ShowCommonPopup(Popups::ButtonType::Confirm, message); }

void AskToConfirm(const std::string& question, Action<> onConfirm) {
  Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, question,
                          Popups::IfConfirmed(NoOwner, std::move(onConfirm)));
}

void RestartAfterMessage(const std::string& message, Action<> beforeRestart) {
  GameControl::Instance().Stop();
  // Close the popup of an earlier network error, because it would cover this message.
  UIManager::Instance().DeactivateUI<UINetworkError>();
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, message, {NoOwner, [beforeRestart](Popups::ButtonResult) {
                                                                   // Runs before the check, so it also runs if a
                                                                   // restart has closed the popup.
                                                                   beforeRestart();
                                                                   // Don't restart again if a restart closed the popup.
                                                                   GameControl& game = GameControl::Instance();
                                                                   if (game.IsStopped()) game.Restart();
                                                                 }});
}

// Must be called before IsTypedInto. Each call replaces the number to type, so the caller has to
// show the returned one.
int TypedNumber::DrawRandomNumber(InputField& input) {
  constexpr std::int64_t Lowest = 10, Beyond = 100;
  input.setText("");
  return number_ = static_cast<int>(App::current().random().range(Lowest, Beyond));
}

bool TypedNumber::IsTypedInto(const InputField& input) const {
  // Compares the text and not its value: for 42, neither "042" nor an empty field is accepted.
  const bool isTyped = input.text() == std::to_string(number_);
  if (!isTyped) Tell(TextOf("OPTION_ACCOUNT_MESSAGE_OVERWRITE_NUMBER_NOTSAME"));
  return isTyped;
}

}  // namespace talvora::AccountDialogs
