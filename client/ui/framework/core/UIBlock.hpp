#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Currently unused.
class UIBlock : public Component {
  DESCRIBE()
};

}  // namespace talvora
