#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// Opens the platform's samples: a small button at the edge of the screen.
class UISamplesButton : public Screen<UISamplesButton, Layer::Debug> {
 public:
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true};

  // Shows the button after each login. Does nothing outside development.
  static void RegisterInDevelopment();

 private:
  void OnClickSamples();

  DESCRIBE(OPERATIONS(OnClickSamples))
};

}  // namespace talvora
