#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// A marker component in templates, without any behaviour.
class UIBlock : public Component {
  DESCRIBE()
};

}  // namespace talvora
