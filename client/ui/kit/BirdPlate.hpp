#pragma once

#include <cstdint>

#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Gives a bird the plate of its role, and its level the colour that is read on it. Nothing changes for a role without
// one.
void ShowBirdPlate(std::int32_t unitId, Image& plate, Text* level);

}  // namespace talvora
