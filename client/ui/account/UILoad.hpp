#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// A screen with nothing on it, which scripts and scenes may name.
class UILoad : public Screen<UILoad, Layer::Loading> {
  DESCRIBE()
};

}  // namespace talvora
