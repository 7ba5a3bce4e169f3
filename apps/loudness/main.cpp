// Lists the loudness of the game's clips, the loudest first. Writes them as WAV files if a folder is given. The "phone"
// column measures only what a phone's speaker can play: frequencies above 500 Hz.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <iomanip>
#include <iostream>
#include <numbers>

#include "client/foundation/sound/SoundClip.hpp"
#include "pipeline/packer/Sources.hpp"
#include "pipeline/packer/sounds/SoundSource.hpp"

using namespace talvora;
using namespace talvora::pipeline;

namespace {

using Samples = std::vector<double>;

// A second-order filter, as defined in ITU-R BS.1770.
struct Filter {
  // All five are already divided by a0, which is why it isn't stored.
  double b0, b1, b2, a1, a2;

  // tan() makes up for the way a digital filter bends the frequency scale, so the cutoff lands on
  // the given frequency. The first three coefficients add up to 0, which removes any constant
  // offset.
  static Filter highPass(double frequency, double q) {
    const double k = std::tan(std::numbers::pi * frequency / Synth::Rate), a0 = 1 + k / q + k * k;
    return {1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
  }
  static Filter highShelf() {  // boosts frequencies above 1.7 kHz by 4 dB
    constexpr double Q = 0.7071752, High = 1.5848647, Band = 1.2587209;
    const double k = std::tan(std::numbers::pi * 1681.9745 / Synth::Rate), a0 = 1 + k / Q + k * k;
    return {(High + Band * k / Q + k * k) / a0, 2 * (k * k - High) / a0, (High - Band * k / Q + k * k) / a0,
            2 * (k * k - 1) / a0, (1 - k / Q + k * k) / a0};
  }

  // Takes a copy, so the caller's samples stay as they are, and starts with empty memory, so calls
  // don't affect each other.
  Samples operator()(Samples samples) const {
    double z1 = 0, z2 = 0;
    for (double& sample : samples) {
      const double in = sample;
      sample = b0 * in + z1;
      // Must come before the next line, because it needs z2 from the previous sample.
      z1 = b1 * in - a1 * sample + z2;
      z2 = b2 * in - a2 * sample;
    }
    return samples;
  }
};

// Returns the loudness of the loudest 0.4 seconds, in LUFS.
double loudness(const Samples& samples) {
  constexpr std::size_t Window = Synth::Rate * 2 / 5;
  // Starts slightly above 0, so that silent and empty clips don't lead to the logarithm of 0.
  double sum = 0, loudest = 1e-9;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    // Adds the newest square and takes away the one that just left the window, so one pass covers
    // every position of the window.
    sum += samples[i] * samples[i] - (i < Window ? 0 : samples[i - Window] * samples[i - Window]);
    loudest = std::max(loudest, sum);
  }
  // Divides by the full window even for shorter clips, as if silence followed. A constant level of
  // 1 gives -0.7 LUFS over 0.4 seconds, but -3.7 over 0.2.
  return 10 * std::log10(loudest / Window) - 0.691;
}

void list(const SoundSource& source, const Path& output) {
  struct Row {
    std::string name;
    double phone, whole, seconds;
  };
  std::vector<Row> rows;
  // Skips the enum's value 0 and its end mark, Max.
  for (int clip = 1; clip < static_cast<int>(SoundClip::Max); ++clip) {
    const std::string name(EnumNames<SoundClip>[clip]), wav = source.synthesise(name);
    if (!output.empty()) writeFile(output / (name + ".wav"), wav);
    constexpr std::size_t Header = 44;
    // Two bytes make one sample: 1044 bytes hold 500 samples after the header. The bytes are
    // copied, since the text they come from needn't be aligned for 16-bit access.
    std::vector<std::int16_t> stored((wav.size() - Header) / 2);
    std::memcpy(stored.data(), wav.data() + Header, stored.size() * 2);
    Samples samples(stored.begin(), stored.end());
    // Brings samples into the range from -1 to just below 1, on which the LUFS scale is based.
    for (double& sample : samples) sample /= 32768;
    samples = Filter::highShelf()(std::move(samples));
    const Filter phone = Filter::highPass(500, std::numbers::sqrt2 / 2);
    // Filters twice for a steeper cut, about 24 dB per octave below 500 Hz. Both columns include
    // the shelf filter.
    rows.push_back({name, loudness(phone(phone(samples))), loudness(samples), double(stored.size()) / Synth::Rate});
  }
  std::ranges::sort(rows, std::greater(), &Row::phone);
  std::cout << std::fixed << std::setprecision(1) << "phone  whole  seconds\n";
  for (const Row& row : rows) {
    std::cout << std::setw(5) << row.phone << std::setw(7) << row.whole << std::setw(9) << row.seconds << "  "
              << row.name << "\n";
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 2 || count > 3) {
    std::cerr << "usage: loudness CONTENT/SOUNDS [FOLDER FOR WAV FILES]\n";
    return 2;
  }
  try {
    SoundSource source;
    // All files must be read before list() asks for the first clip.
    for (const Path& file : filesBelow(arguments[1])) source.read(readOutline(file));
    list(source, count == 3 ? arguments[2] : "");
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
