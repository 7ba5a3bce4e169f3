#pragma once

namespace talvora {

class PlayerHandlers;

// What a player does for himself, a source for each subject.
void AddPlayerDataHandlers(PlayerHandlers& handlers);

}  // namespace talvora
