#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The way into the platform's samples: a small button at the edge of the screen.
class UISamplesButton : public Screen<UISamplesButton, Layer::Debug> {
 public:
  static constexpr Manners Manner{.IsPartOfDisplay = true};

  // It shows after each sign-in. Nothing happens outside development.
  static void OfferInDevelopment();

 private:
  void OnClickSamples();

  DESCRIBE(OPERATIONS(OnClickSamples))
};

}  // namespace talvora
