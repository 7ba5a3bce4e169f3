/*
 * Keeps the voices that are playing in a table and lets step() age them, so the time passed to it
 * alone decides when an unlooped sound ends. Other calls look up the voice's id first, so an id
 * that has ended does nothing. Changes then go on to the backend, which never alters the table.
 */
#include "engine/audio/Audio.hpp"

#include <algorithm>

#include "engine/audio/Sound.hpp"

namespace talvora {

Audio::Audio(std::unique_ptr<AudioBackend> backend) : backend_(std::move(backend)) {}

Audio::~Audio() { stopAll(); }

void Audio::setBackend(std::unique_ptr<AudioBackend> backend) {
  backend_ = std::move(backend);
  // A new backend doesn't know the pause state. The voices stay in the table and go on ageing,
  // though this backend never started them.
  backend_->setPaused(paused_);
}

VoiceId Audio::play(std::shared_ptr<const Sound> sound, bool loop, float volume) {
  if (!sound) return 0;
  const Voice& voice = voices_[++last_] = {.sound = std::move(sound), .loop = loop, .volume = volume};
  backend_->start(last_, voice.sound, loop, voice.volume);
  return last_;
}

bool Audio::playing(VoiceId id) const { return voices_.contains(id); }

void Audio::setVolume(VoiceId id, float volume) { fade(id, volume, 0); }

void Audio::fade(VoiceId id, float volume, float seconds) {
  const auto found = voices_.find(id);
  if (found == voices_.end()) return;
  Voice& voice = found->second;
  voice.target = volume;
  voice.fadeLeft = std::max(seconds, 0.0f);
  if (voice.fadeLeft > 0) return;
  voice.volume = volume;
  backend_->setVolume(id, voice.volume);
}

void Audio::stop(VoiceId id) {
  if (voices_.erase(id)) backend_->stop(id);
}

void Audio::stopAll() {
  while (!voices_.empty()) stop(voices_.begin()->first);
}

void Audio::setPaused(bool paused) {
  paused_ = paused;
  backend_->setPaused(paused);
}

void Audio::step(float seconds) {
  if (paused_) return;
  for (auto at = voices_.begin(); at != voices_.end();) {
    const VoiceId id = at->first;
    Voice& voice = at->second;
    ++at;  // the voice may be erased below
    voice.age += seconds;
    if (!voice.loop && voice.age >= voice.sound->seconds()) {
      voices_.erase(id);  // the device has stopped by itself
      continue;
    }
    if (voice.fadeLeft <= 0) continue;
    // Moves by the step's share of the remaining time, which makes the fade linear: from 1 to 0
    // with 2 s left, steps of 0.5 s give 0.75, then 0.5. The limit of 1 prevents overshooting the
    // target.
    const float part = std::min(seconds / voice.fadeLeft, 1.0f);
    voice.volume += (voice.target - voice.volume) * part;
    voice.fadeLeft -= seconds;
    backend_->setVolume(id, voice.volume);
  }
}

}  // namespace talvora
