#pragma once

#include <cstdint>
#include <memory>

namespace talvora {

class Sound;

// Identifies a sound that is playing. Never reused; 0 is invalid.
using VoiceId = std::uint32_t;

// Plays sounds on a device. Audio decides which sounds play, and how loud.
class AudioBackend {
 public:
  virtual ~AudioBackend() = default;
  // The volume ranges from 0 to 1. If all channels are in use, the voice isn't heard.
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

// Opens the machine's audio device. Returns a SilentBackend if there is none.
std::unique_ptr<AudioBackend> openAudioDevice();

}  // namespace talvora
