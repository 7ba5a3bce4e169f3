#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// An empty screen, for scripts and scenes that refer to it.
class UILoad : public Screen<UILoad, Layer::Loading> {
  DESCRIBE()
};

}  // namespace talvora
