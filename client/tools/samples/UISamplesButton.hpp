#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// A small button at the edge of the screen that opens the platform's samples.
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
