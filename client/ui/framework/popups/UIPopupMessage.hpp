#pragma once

#include <functional>
#include <string_view>

#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A question with two answers in words of the caller.
class UIPopupMessage : public Component {
 public:
  Ref<Text> TextMessage, TextOk, TextCancel;
  Ref<Button> ButtonOk, ButtonCancel;

  // Hears true for OK, and false for anything else that closes the popup.
  void Init(std::string_view message, std::string_view textOk, std::string_view textCancel,
            std::function<void(bool)> onClose);
  void OnClickOk() { Close(true); }
  void OnClickCancel() { Close(false); }
  void OnClickDim() { Close(false); }

  void onDisabled() override;
  static void Describe(TypeInfo<UIPopupMessage>& type);

 private:
  void Close(bool ok);
  std::function<void(bool)> onClose_;  // none once it is answered
};

}  // namespace talvora
