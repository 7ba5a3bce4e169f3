#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A question with two buttons, which are labelled by the caller.
class UIPopupMessage : public Screen<UIPopupMessage, Layer::Popup> {
 public:
  Ref<Text> TextMessage, TextOk, TextCancel;
  Ref<Button> ButtonOk, ButtonCancel;

  // Calls `onClose` with true for OK, or with false if the popup closes in any other way.
  void Init(std::string_view message, std::string_view textOk, std::string_view textCancel, Action<bool> onClose);
  void OnClickOk() { CloseAndAnswer(answer_, true); }
  void OnClickCancel() { CloseAndAnswer(answer_, false); }
  void OnClickDim() { CloseAndAnswer(answer_, false); }

 private:
  Answer<bool> answer_{*this, false};

  DESCRIBE(FIELDS(TextMessage, TextOk, TextCancel, ButtonOk, ButtonCancel),
           OPERATIONS(OnClickOk, OnClickCancel, OnClickDim))
};

}  // namespace talvora
