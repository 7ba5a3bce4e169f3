// Dialogs shared by the account tab and its popups.
#pragma once

#include <string>

#include "engine/scene/Action.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora::AccountDialogs {

void Tell(const std::string& message);
void AskToConfirm(const std::string& question, Action<> onConfirm);
// Stops the game, and restarts it when the player has closed the message.
void RestartAfterMessage(const std::string& message, Action<> beforeRestart = {});

// A number that the player must type to confirm something that can't be undone.
class TypedNumber {
 public:
  int DrawRandomNumber(InputField& input);  // also clears the field
  // True if the player has typed the number that DrawRandomNumber returned. If not, shows a message.
  bool IsTypedInto(const InputField& input) const;

 private:
  int number_ = 0;
};

}  // namespace talvora::AccountDialogs
