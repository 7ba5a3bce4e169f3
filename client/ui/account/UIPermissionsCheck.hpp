#pragma once

#include <functional>

#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Explains once why the game is about to ask for a permission.
class UIPermissionsCheck : public Component {
 public:
  Ref<Button> ButtonOK;

  void Show(std::function<void()> onComplete);
  void OnClickOK();
  static void Describe(TypeInfo<UIPermissionsCheck>& type);

 private:
  std::function<void()> onComplete_;
};

}  // namespace talvora
