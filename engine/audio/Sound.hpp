#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// A sound that can be played any number of times at once.
class Sound {
 public:
  static constexpr int Rate = 44100;  // frames a second
  static constexpr int Channels = 2;
  using Samples = std::vector<std::int16_t>;  // left and right in turn

  Sound(std::string name, Samples samples);
  ~Sound();

  // Reads a WAV file of any rate and width. Null, with the reason in the log, where it is none.
  static std::shared_ptr<const Sound> decode(std::string name, std::string_view file);

  const std::string name;
  float seconds() const { return seconds_; }
  // Brought to the rate above at the first call: most sounds of the game are never heard in one sitting.
  const Samples& samples() const;

 private:
  struct Recording;
  Sound(std::string name, std::unique_ptr<const Recording> recording);

  float seconds_;
  mutable std::unique_ptr<const Recording> recording_;  // until it is converted
  mutable Samples samples_;
};

}  // namespace talvora
