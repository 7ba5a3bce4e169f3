#pragma once

#include <map>
#include <memory>

#include "engine/audio/AudioBackend.hpp"

namespace talvora {

// All that sounds in the running game: world.service<Audio>(). Voices age with the frame time, not with the device, so
// that the game behaves the same without one.
class Audio {
 public:
  explicit Audio(std::unique_ptr<AudioBackend> backend = std::make_unique<SilentBackend>());
  ~Audio();
  // What sounds already goes on in silence.
  void setBackend(std::unique_ptr<AudioBackend> backend);

  // Volumes go from 0 to 1.
  VoiceId play(std::shared_ptr<const Sound> sound, bool loop = false, float volume = 1);
  bool playing(VoiceId voice) const;
  void setVolume(VoiceId voice, float volume);  // ends a fade
  void fade(VoiceId voice, float volume, float seconds);
  void stop(VoiceId voice);
  void stopAll();

  // While the program is in the background.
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
