#pragma once

#include <cstdint>
#include <memory>

namespace talvora {

class Sound;

// One sound being played; numbers are never used again. 0 is none.
using VoiceId = std::uint32_t;

// What makes the noise. It decides nothing: which voices sound, and how loud, is kept by Audio.
class AudioBackend {
 public:
  virtual ~AudioBackend() = default;
  // The volume goes from 0 to 1. A voice that finds no free channel stays silent.
  virtual void start(VoiceId voice, std::shared_ptr<const Sound> sound, bool loop, float volume) = 0;
  virtual void setVolume(VoiceId voice, float volume) = 0;
  virtual void stop(VoiceId voice) = 0;
  virtual void setPaused(bool paused) = 0;
};

class SilentBackend : public AudioBackend {
 public:
  void start(VoiceId, std::shared_ptr<const Sound>, bool, float) override {}
  void setVolume(VoiceId, float) override {}
  void stop(VoiceId) override {}
  void setPaused(bool) override {}
};

// The machine's loudspeaker through SDL2_mixer; the silent back end where there is none.
std::unique_ptr<AudioBackend> openAudioDevice();

}  // namespace talvora
