#pragma once

#include <cstdint>

#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Sets the plate for the bird's role, and a text colour for the level that is readable on it. Does nothing if the role
// has no plate.
void ShowBirdPlate(std::int32_t unitId, Image& plate, Text* level);

}  // namespace talvora
