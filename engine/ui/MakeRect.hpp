#pragma once

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// A new object with an empty rectangle, in its parent's layer.
RectTransform& makeRect(Object& parent, std::string name, Vec2 size = {100, 100});

}  // namespace talvora
