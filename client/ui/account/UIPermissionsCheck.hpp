#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Explains why the game is about to ask for a permission. Shown only once.
class UIPermissionsCheck : public Screen<UIPermissionsCheck, Layer::Popup> {
 public:
  Ref<Button> ButtonOK;

  static UIShow DefaultShow() { return {}; }
  void Show(Action<> onComplete);
  void OnClickOK() { Close(); }

 private:
  Answer<> answer_{*this};

  DESCRIBE(FIELDS(ButtonOK), OPERATIONS(OnClickOK))
};

}  // namespace talvora
