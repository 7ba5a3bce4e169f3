#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Asset.hpp"

namespace talvora {

// A sound. It can be played several times at once.
class Sound {
 public:
  static constexpr int Rate = 44100;  // samples per second and channel
  static constexpr int Channels = 2;
  using Samples = std::vector<std::int16_t>;  // interleaved: left, right, left, right...

  Sound(std::string name, Samples samples);
  // Reads the WAV file when the sound is first played, because most sounds are never played. If the file is invalid,
  // logs the reason and plays silence.
  Sound(std::string name, AssetFile file);
  ~Sound();

  const std::string name;
  float seconds() const;
  const Samples& samples() const;  // converts the file on the first call

 private:
  struct Recording;
  void readFile() const;

  mutable AssetFile file_;                              // reset after reading
  mutable std::unique_ptr<const Recording> recording_;  // reset after converting
  mutable Samples samples_;
  mutable float seconds_ = 0;
};

}  // namespace talvora
