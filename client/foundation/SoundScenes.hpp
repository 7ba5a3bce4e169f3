#pragma once

namespace talvora {

class World;

// The two scenes that hold the game's sounds. "SoundDefault" brings the SoundManager and the few clips of the first
// screens, from the built-in resources; load it before anything reads SoundManager::Instance(). "SoundAdditive" brings
// all others, from the bundle "sounds".
void DefineSoundScenes(World& world);

}  // namespace talvora
