/*
 * Plays the component's sound through the world's Audio service and remembers the voice's id, with
 * which later calls reach it. The id may outlive the sound: it is cleared by stop(), not when the
 * sound ends, so isPlaying() also asks Audio.
 */
#include "engine/audio/AudioSource.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void AudioSource::play() {
  stop();
  if (isActiveAndEnabled()) voice_ = world().service<Audio>().play(sound, loop, volume_);
}

void AudioSource::stop() {
  if (voice_) world().service<Audio>().stop(voice_);
  voice_ = 0;
}

bool AudioSource::isPlaying() const { return voice_ && world().service<Audio>().playing(voice_); }

void AudioSource::setVolume(float volume) {
  // Kept even if nothing is playing, because the next play() starts with it.
  volume_ = volume;
  if (voice_) world().service<Audio>().setVolume(voice_, volume);
}

void AudioSource::onEnabled() {
  if (playsWhenEnabled) play();
}

void AudioSource::Describe(TypeInfo<AudioSource>& type) {
  type.field("sound", &AudioSource::sound)
      .field("loop", &AudioSource::loop)
      .field("volume", &AudioSource::volume_)
      .field("playsWhenEnabled", &AudioSource::playsWhenEnabled)
      .operation("play", &AudioSource::play)
      .operation("stop", &AudioSource::stop);
}

}  // namespace talvora
