#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// A small button at the edge of the screen that opens the developers' menu.
class UIToolsButton : public Screen<UIToolsButton, Layer::Debug> {
 public:
  static constexpr std::string_view Path = "UI/Tools/";
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true};

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnClickTools();

  DESCRIBE(OPERATIONS(OnClickTools))
};

}  // namespace talvora
