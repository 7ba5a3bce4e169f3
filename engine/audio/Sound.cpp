#include "engine/audio/Sound.hpp"

#include <SDL_audio.h>
#include <SDL_error.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.hpp"

namespace talvora {

// The file's content before it is converted to Rate and Channels.
struct Sound::Recording {
  explicit Recording(const std::string& file);
  Samples convert() const;

  std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> bytes{nullptr, SDL_FreeWAV};
  Uint32 size = 0;
  float seconds = 0;
  SDL_AudioCVT conversion{};
};

Sound::Recording::Recording(const std::string& file) {
  SDL_AudioSpec spec{};
  Uint8* read = nullptr;
  SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!SDL_LoadWAV_RW(stream, 1, &spec, &read, &size)) throw std::runtime_error(SDL_GetError());
  bytes.reset(read);
  if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, Channels, Rate) < 0)
    throw std::runtime_error(SDL_GetError());
  // Limits the converted size: a small file with a very low sample rate could need gigabytes.
  constexpr int MaxBytes = 512 << 20;  // about 50 minutes
  if (size > static_cast<Uint32>(MaxBytes / conversion.len_mult)) throw std::runtime_error("it is too long");
  const int frameSize = SDL_AUDIO_BITSIZE(spec.format) / 8 * spec.channels;
  seconds = static_cast<float>(size) / (static_cast<float>(frameSize) * static_cast<float>(spec.freq));
}

Sound::Samples Sound::Recording::convert() const {
  // Not initialised, to save time: the buffer can be much larger than the recording.
  const auto buffer = std::make_unique_for_overwrite<Uint8[]>(std::size_t{size} * conversion.len_mult);
  std::copy_n(bytes.get(), size, buffer.get());
  SDL_AudioCVT run = conversion;
  run.buf = buffer.get();
  run.len = run.len_cvt = static_cast<int>(size);  // len_cvt keeps this value if no conversion is needed
  if (run.needed && SDL_ConvertAudio(&run) != 0) return {};
  Samples samples(run.len_cvt / sizeof(std::int16_t) / Channels * Channels);
  std::copy_n(buffer.get(), samples.size() * sizeof(std::int16_t), reinterpret_cast<Uint8*>(samples.data()));
  return samples;
}

Sound::Sound(std::string name, Samples samples)
    : name(std::move(name)),
      samples_(std::move(samples)),
      seconds_(static_cast<float>(samples_.size()) / (Channels * Rate)) {}

Sound::Sound(std::string name, AssetFile file) : name(std::move(name)), file_(std::move(file)) {}

Sound::~Sound() = default;

void Sound::readFile() const {
  const AssetFile file = std::exchange(file_, nullptr);
  if (!file) return;
  runGuarded("sound " + name, [&] {
    recording_ = std::make_unique<const Recording>(file());
    seconds_ = recording_->seconds;
  });
}

float Sound::seconds() const {
  readFile();
  return seconds_;
}

const Sound::Samples& Sound::samples() const {
  readFile();
  if (const auto recording = std::move(recording_)) samples_ = recording->convert();
  return samples_;
}

}  // namespace talvora
