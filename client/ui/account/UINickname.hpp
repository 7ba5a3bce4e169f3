#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Lets a new player choose a name. Closes when the server has accepted the name.
class UINickname : public Screen<UINickname, Layer::Popup> {
 public:
  static UIShow DefaultShow() { return {}; }
  // Shows a message above all layers, without dimming the background. Several messages can be open at the same time.
  static void ShowPopup(const std::string& message);

 private:
  void OnShown() override;
  void OnSubmit(const std::string& name);
  Routine OnClickOK();

  Ref<InputField> InputNickname;
  Ref<Button> ButtonOK;

  DESCRIBE(FIELDS(InputNickname, ButtonOK), OPERATIONS(OnClickOK))
};

}  // namespace talvora
