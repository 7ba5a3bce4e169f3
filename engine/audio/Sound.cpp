#include "engine/audio/Sound.hpp"

#include <SDL_audio.h>
#include <SDL_error.h>

#include <cstring>
#include <limits>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

std::shared_ptr<const Sound> undecodable(const std::string& name, const char* reason) {
  Log::error("Can't decode the sound ", name, ": ", reason);
  return nullptr;
}

}  // namespace

std::shared_ptr<const Sound> Sound::decode(std::string name, std::string_view file) {
  SDL_AudioSpec spec{};
  Uint8* bytes = nullptr;
  Uint32 size = 0;
  SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!SDL_LoadWAV_RW(stream, 1, &spec, &bytes, &size)) return undecodable(name, SDL_GetError());
  const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> loaded(bytes, SDL_FreeWAV);

  SDL_AudioCVT conversion{};
  const int needed =
      SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, Channels, Rate);
  if (needed < 0) return undecodable(name, SDL_GetError());
  if (size > static_cast<Uint32>(std::numeric_limits<int>::max() / conversion.len_mult)) {
    return undecodable(name, "it is too long");
  }
  std::vector<Uint8> buffer(std::size_t{size} * conversion.len_mult);
  std::memcpy(buffer.data(), bytes, size);
  conversion.buf = buffer.data();
  conversion.len = static_cast<int>(size);
  conversion.len_cvt = conversion.len;  // stays so where nothing has to be converted
  if (needed && SDL_ConvertAudio(&conversion) != 0) return undecodable(name, SDL_GetError());

  auto sound = std::make_shared<Sound>();
  sound->name = std::move(name);
  sound->samples.resize(conversion.len_cvt / sizeof(std::int16_t) / Channels * Channels);
  std::memcpy(sound->samples.data(), buffer.data(), sound->samples.size() * sizeof(std::int16_t));
  return sound;
}

}  // namespace talvora
