#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// A decoded sound, ready to be played any number of times at once.
class Sound {
 public:
  static constexpr int Rate = 44100;  // frames a second
  static constexpr int Channels = 2;

  std::string name;
  std::vector<std::int16_t> samples;  // left and right in turn
  float seconds() const { return static_cast<float>(samples.size()) / (Channels * Rate); }

  // Decodes a WAV file of any rate and width. Null, with the reason in the log, where it is none.
  static std::shared_ptr<const Sound> decode(std::string name, std::string_view file);
};

}  // namespace talvora
