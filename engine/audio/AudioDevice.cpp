/*
 * Plays voices through SDL_mixer, with one array entry for each mixer channel. openAudioDevice()
 * first opens the device and only then creates the AudioDevice, whose destructor closes it. When a
 * sound ends, its entry stays as it is until start() reuses the channel.
 */
#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/AudioBackend.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/base/Log.hpp"

namespace talvora {
namespace {

class AudioDevice : public AudioBackend {
 public:
  AudioDevice() { Mix_AllocateChannels(static_cast<int>(channels_.size())); }

  ~AudioDevice() override {
    // The mixer must stop before the chunks are freed, as it reads them while playing. The samples
    // live until channels_ is destroyed, after this body.
    Mix_HaltChannel(-1);
    for (Channel& channel : channels_) Mix_FreeChunk(channel.chunk);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  void start(VoiceId voice, std::shared_ptr<const Sound> sound, bool loop, float volume) override {
    for (int number = 0; number < static_cast<int>(channels_.size()); ++number) {
      // A paused channel also counts as playing, so its sound isn't replaced.
      if (Mix_Playing(number)) continue;
      Channel& channel = channels_[number];
      Mix_FreeChunk(channel.chunk);
      const Sound::Samples& samples = sound->samples();
      auto* bytes = reinterpret_cast<Uint8*>(const_cast<std::int16_t*>(samples.data()));  // the mixer only reads them
      const auto size = static_cast<Uint32>(samples.size() * sizeof(std::int16_t));
      // The chunk only points to the samples, so the entry has to keep the sound alive for as long
      // as the chunk exists.
      channel = {voice, std::move(sound), Mix_QuickLoad_RAW(bytes, size)};
      // Set before playing, because the channel still has the volume of its previous voice.
      Mix_Volume(number, toMixerVolume(volume));
      Mix_PlayChannel(number, channel.chunk, loop ? -1 : 0);
      return;
    }
  }

  void setVolume(VoiceId voice, float volume) override {
    if (const int number = findChannel(voice); number >= 0) Mix_Volume(number, toMixerVolume(volume));
  }

  void stop(VoiceId voice) override {
    if (const int number = findChannel(voice); number >= 0) Mix_HaltChannel(number);
  }

  void setPaused(bool paused) override { paused ? Mix_Pause(-1) : Mix_Resume(-1); }

 private:
  struct Channel {
    VoiceId voice = 0;
    std::shared_ptr<const Sound> sound;  // owns the chunk's samples
    Mix_Chunk* chunk = nullptr;
  };

  static int toMixerVolume(float volume) {
    // MIX_MAX_VOLUME is 128, so 0.5 becomes 64.
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
  }

  int findChannel(VoiceId voice) const {
    const auto found = std::find_if(channels_.begin(), channels_.end(), [&](auto& c) { return c.voice == voice; });
    return found == channels_.end() ? -1 : static_cast<int>(found - channels_.begin());
  }

  std::array<Channel, 64> channels_;
};

}  // namespace

std::unique_ptr<AudioBackend> openAudioDevice() {
  constexpr int BufferFrames = 1024;  // 23 ms
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    if (Mix_OpenAudioDevice(Sound::Rate, AUDIO_S16SYS, Sound::Channels, BufferFrames, nullptr, 0) == 0) {
      return std::make_unique<AudioDevice>();
    }
    // Balances the successful SDL_InitSubSystem above, since no AudioDevice exists to do it.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  Log::info("No sound: ", SDL_GetError());
  return std::make_unique<SilentBackend>();
}

}  // namespace talvora
