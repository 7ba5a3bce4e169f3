#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Asset.hpp"

namespace talvora {

// A sound that can be played any number of times at once.
class Sound {
 public:
  static constexpr int Rate = 44100;  // frames a second
  static constexpr int Channels = 2;
  using Samples = std::vector<std::int16_t>;  // left and right in turn

  Sound(std::string name, Samples samples);
  // A WAV file of any rate and width, which is read when the sound is first played: most of the game's are never heard
  // in one sitting. Silence, with the reason in the log, where it is none.
  Sound(std::string name, AssetFile file);
  ~Sound();

  const std::string name;
  float seconds() const;
  const Samples& samples() const;  // the first call brings them to the rate above

 private:
  struct Recording;
  void read() const;

  mutable AssetFile file_;                              // until it is read
  mutable std::unique_ptr<const Recording> recording_;  // until it is converted
  mutable Samples samples_;
  mutable float seconds_ = 0;
};

}  // namespace talvora
