#pragma once

#include "client/ui/account/options/AccountDialogs.hpp"
#include "client/ui/account/options/OptionScreens.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Deletes the village and the platform account, after the player has typed a number to confirm.
class UIOptionConfirmWithdraw : public OptionPopup<UIOptionConfirmWithdraw> {
 private:
  void OnShown() override;
  void OnClickConfirm();
  void OnClickClose() { OnClose(); }
  void OnClickDim() { OnClose(); }

  Ref<Text> TextNumber;
  Ref<InputField> InputNumber;
  AccountDialogs::TypedNumber randomNumber_;

  DESCRIBE(FIELDS(TextNumber, InputNumber), OPERATIONS(OnClickConfirm, OnClickClose, OnClickDim))
};

}  // namespace talvora
