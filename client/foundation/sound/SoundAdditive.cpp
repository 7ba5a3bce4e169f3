/*
 * On creation, passes the component's music and effect lists to the SoundManager, which shares
 * ownership of the sounds it registers.
 */
#include "client/foundation/sound/SoundAdditive.hpp"

#include "client/foundation/sound/SoundManager.hpp"
#include "engine/audio/Sound.hpp"

namespace talvora {
namespace {

void AddClips(const std::vector<std::shared_ptr<const Sound>>& sounds, const std::vector<int>& channels, bool isBgm) {
  for (std::size_t i = 0; i < sounds.size(); ++i) {
    // Empty slots are skipped, and a sound without a channel entry gets one channel.
    if (sounds[i]) SoundManager::Instance().AddClip(sounds[i], i < channels.size() ? channels[i] : 1, isBgm);
  }
}

}  // namespace

void SoundAdditive::onCreated() {
  AddClips(BGM, BGMChannel, true);
  AddClips(Effect, EffectChannel, false);
  object().destroy();
}

}  // namespace talvora
