#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// A mark that templates put on an object; it does nothing itself.
class UIBlock : public Component {
  DESCRIBE()
};

}  // namespace talvora
