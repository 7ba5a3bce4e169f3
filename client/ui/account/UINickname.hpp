#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Where a new player chooses his name. It closes when the server has taken it.
class UINickname : public Screen<UINickname, Layer::Popup> {
 public:
  static UIShow Entrance() { return {}; }
  // A bare box over everything else, without a dim. Several may stand at once.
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
