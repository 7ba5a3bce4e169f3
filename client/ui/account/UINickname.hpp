#pragma once

#include <string>

#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

namespace XDR {
class IMessage;
}

// Where a new player chooses his name. It closes when the server has taken it.
class UINickname : public Component {
 public:
  Ref<InputField> InputNickname;
  Ref<Button> ButtonOK;

  void OnClickOK();
  // A message over everything else.
  static void ShowPopup(const std::string& message);

  void onEnabled() override;
  static void Describe(TypeInfo<UINickname>& type);

 private:
  void OnReceiveNicknameSetUpRequest(std::int32_t resultCode, XDR::IMessage* message);
};

}  // namespace talvora
