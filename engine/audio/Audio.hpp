#pragma once

#include <map>
#include <memory>

#include "engine/audio/AudioBackend.hpp"

namespace talvora {

// Plays the game's sounds. Ends each sound after its length instead of asking the audio device, so that the game
// behaves the same on a machine without one.
class Audio {
 public:
  explicit Audio(std::unique_ptr<AudioBackend> backend = std::make_unique<SilentBackend>());
  ~Audio();
  // Sounds that are already playing become silent.
  void setBackend(std::unique_ptr<AudioBackend> backend);

  // Volumes range from 0 to 1.
  VoiceId play(std::shared_ptr<const Sound> sound, bool loop = false, float volume = 1);
  bool playing(VoiceId voice) const;
  void setVolume(VoiceId voice, float volume);  // also ends a fade
  void fade(VoiceId voice, float volume, float seconds);
  void stop(VoiceId voice);
  void stopAll();

  // Call when the program goes to the background or comes back.
  void setPaused(bool paused);
  void step(float seconds);

 private:
  struct Voice {
    std::shared_ptr<const Sound> sound;
    bool loop = false;
    float age = 0;  // seconds
    float volume = 1, target = 1;
    float fadeLeft = 0;  // seconds
  };

  std::unique_ptr<AudioBackend> backend_;
  std::map<VoiceId, Voice> voices_;
  VoiceId last_ = 0;
  bool paused_ = false;
};

}  // namespace talvora
