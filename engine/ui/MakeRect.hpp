#pragma once

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Creates a child object with a RectTransform, in the parent's layer.
RectTransform& makeRect(Object& parent, std::string name, Vec2 size = {100, 100});

}  // namespace talvora
