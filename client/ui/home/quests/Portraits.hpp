#pragma once

#include <cstdint>

#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

using NpcFace = IDialogue::Face;

// Shows the character in the sprite's own size. Uses the default face if `face` is unknown. Hides the image if `npcId`
// is unknown.
void ShowPortrait(Image& image, std::int32_t npcId, NpcFace face);

}  // namespace talvora
