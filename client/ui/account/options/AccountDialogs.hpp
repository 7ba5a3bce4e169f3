// What the account's tab and its popups say and ask in the same way.
#pragma once

#include <string>

#include "engine/scene/Action.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora::AccountDialogs {

void Tell(const std::string& message);
void AskToConfirm(const std::string& question, Action<> onConfirm);
// Stops the game, and starts it anew when the player has read the message.
void RestartAfter(const std::string& message, Action<> beforeRestart = {});

// What can't be undone is confirmed by typing a number.
class TypedNumber {
 public:
  int Draw(InputField& input);  // and empties the field
  // Tells the player if it isn't.
  bool IsTypedInto(const InputField& input) const;

 private:
  int number_ = 0;
};

}  // namespace talvora::AccountDialogs
