#include "engine/audio/Sound.hpp"

#include <SDL_audio.h>
#include <SDL_error.h>

#include <algorithm>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

constexpr int MostBytes = 512 << 20;  // some 50 minutes

std::shared_ptr<const Sound> undecodable(const std::string& name, const char* reason) {
  Log::error("Can't decode the sound ", name, ": ", reason);
  return nullptr;
}

}  // namespace

// As it was in the file.
struct Sound::Recording {
  std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> bytes;
  Uint32 size;
  float seconds;
  SDL_AudioCVT conversion;

  Samples convert() const {
    // Many times as large as the recording, so it isn't cleared first.
    const auto buffer = std::make_unique_for_overwrite<Uint8[]>(std::size_t{size} * conversion.len_mult);
    std::copy_n(bytes.get(), size, buffer.get());
    SDL_AudioCVT run = conversion;
    run.buf = buffer.get();
    run.len = run.len_cvt = static_cast<int>(size);  // len_cvt stays so where nothing has to be converted
    if (run.needed && SDL_ConvertAudio(&run) != 0) return {};
    Samples samples(run.len_cvt / sizeof(std::int16_t) / Channels * Channels);
    std::copy_n(buffer.get(), samples.size() * sizeof(std::int16_t), reinterpret_cast<Uint8*>(samples.data()));
    return samples;
  }
};

Sound::Sound(std::string name, Samples samples)
    : name(std::move(name)),
      seconds_(static_cast<float>(samples.size()) / (Channels * Rate)),
      samples_(std::move(samples)) {}

Sound::Sound(std::string name, std::unique_ptr<const Recording> recording)
    : name(std::move(name)), seconds_(recording->seconds), recording_(std::move(recording)) {}

Sound::~Sound() = default;

const Sound::Samples& Sound::samples() const {
  if (const auto recording = std::move(recording_)) samples_ = recording->convert();
  return samples_;
}

std::shared_ptr<const Sound> Sound::decode(std::string name, std::string_view file) {
  SDL_AudioSpec spec{};
  Uint8* bytes = nullptr;
  Uint32 size = 0;
  SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!SDL_LoadWAV_RW(stream, 1, &spec, &bytes, &size)) return undecodable(name, SDL_GetError());
  auto recording = std::make_unique<Recording>(Recording{{bytes, SDL_FreeWAV}, size, 0, {}});

  SDL_AudioCVT& conversion = recording->conversion;
  if (SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, Channels, Rate) < 0) {
    return undecodable(name, SDL_GetError());
  }
  // A small file of a very low rate would grow beyond all memory.
  if (size > static_cast<Uint32>(MostBytes / conversion.len_mult)) {
    return undecodable(name, "it is too long");
  }
  const int frameSize = SDL_AUDIO_BITSIZE(spec.format) / 8 * spec.channels;
  recording->seconds = static_cast<float>(size) / (static_cast<float>(frameSize) * static_cast<float>(spec.freq));
  return std::shared_ptr<const Sound>(new Sound(std::move(name), std::move(recording)));
}

}  // namespace talvora
