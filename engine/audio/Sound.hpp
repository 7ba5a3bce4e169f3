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
  using Samples = std::vector<std::int16_t>;  // alternates between left and right

  Sound(std::string name, Samples samples);
  // Reads the WAV file when the sound is first played, since players never hear most sounds. Logs the reason and plays
  // silence if the file is invalid.
  Sound(std::string name, AssetFile file);
  ~Sound();

  const std::string name;
  float seconds() const;
  const Samples& samples() const;  // converts the file when first called

 private:
  struct Recording;
  void read() const;

  mutable AssetFile file_;                              // reset after reading
  mutable std::unique_ptr<const Recording> recording_;  // reset after converting
  mutable Samples samples_;
  mutable float seconds_ = 0;
};

}  // namespace talvora
