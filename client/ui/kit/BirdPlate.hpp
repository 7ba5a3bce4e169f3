#pragma once

#include <cstdint>

#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Sets the background picture for the bird's role, and gives the level's text a matching colour. Does nothing if the
// role has no such picture.
void ShowBirdPlate(std::int32_t unitId, Image& plate, Text* level);

}  // namespace talvora
