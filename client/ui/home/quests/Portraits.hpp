#pragma once

#include <cstdint>

#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

using NpcFace = IDialogue::Face;

// In the sprite's own size. An unknown face is the default one; an unknown character has no picture.
void ShowPortrait(Image& image, std::int32_t npcId, NpcFace face);

}  // namespace talvora
