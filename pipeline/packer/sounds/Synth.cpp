/*
 * Turns notes into one channel of audio and encodes it as 16-bit WAV bytes. Each call of `play`
 * computes a note sample by sample, from an oscillator or filtered noise through a low-pass filter
 * and a loudness curve, and `add` sums it into the shared buffer `mixed_`. `samples` works on a
 * copy of that buffer, so more notes can be played afterwards, and its result is what `toWav`
 * expects.
 */
#include "pipeline/packer/sounds/Synth.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/assets/ByteReader.hpp"

namespace talvora::pipeline {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;

float sampleWave(Instrument::Wave wave, float phase) {
  // Keeps only the position within one cycle. Modulation can push the phase below zero, and
  // `floor` handles that too: -0.25 becomes 0.75.
  const float part = phase - std::floor(phase);
  switch (wave) {
    case Instrument::Wave::Triangle:
      return 1 - 4 * std::abs(part - 0.5f);
    case Instrument::Wave::Square:
      return part < 0.5f ? 0.7f : -0.7f;
    case Instrument::Wave::Saw:
      return 1 - 2 * part;
    default:
      return std::sin(Turn * part);
  }
}

// A state-variable band-pass filter. It is stable for frequencies below a sixth of the sample rate.
class BandFilter {
 public:
  float step(float input, float frequency, float width) {
    const float speed = 2 * std::sin(std::numbers::pi_v<float> * std::min(frequency, Synth::Rate / 6.5f) / Synth::Rate);
    low_ += speed * band_;
    band_ += speed * (input - low_ - width * band_);
    return band_;
  }

 private:
  float low_ = 0, band_ = 0;
};

}  // namespace

// `loop_` must be declared before `mixed_`, which takes its size from it. 1.5 seconds give 36000
// samples; 0 gives an empty buffer that `add` enlarges.
Synth::Synth(float loopSeconds) : loop_(std::size_t(loopSeconds * Rate)), mixed_(loop_) {}

void Synth::add(std::size_t place, float sample) {
  // In a loop of 36000 samples, place 36100 wraps to 100, so the buffer never has to grow.
  if (loop_) place %= loop_;
  // Grows by a further quarter of a second to avoid resizing for each sample. `samples` trims the
  // silent rest.
  if (place >= mixed_.size()) mixed_.resize(place + Rate / 4);
  mixed_[place] += sample;
}

void Synth::play(const Instrument& instrument, const Note& note) {
  const float release = std::min(0.08f + instrument.decay * 0.5f, 0.5f);
  const auto first = std::size_t(note.start * Rate), count = std::size_t((note.length + release) * Rate);
  // The seed depends only on the start, so the same note gives the same noise in each run.
  std::uint32_t noise = 22222 + std::uint32_t(first);
  BandFilter band;
  float phase = 0, overtonePhase = 0, smooth = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const float time = float(i) / Rate;
    const float along = std::min(time / note.length, 1.0f);
    // Slides by equal musical intervals in equal times: halfway from 440 to 880 Hz it is at 622,
    // not 660. Both pitches must be above 0.
    float pitch = note.pitch * std::pow(note.endPitch / note.pitch, along);
    if (instrument.vibrato > 0)
      pitch *= std::exp2(instrument.vibrato / 12 * std::sin(Turn * instrument.vibratoRate * time));

    float sample;
    if (instrument.wave == Instrument::Wave::Noise) {
      noise = noise * 1664525 + 1013904223;
      sample = band.step(float(std::int32_t(noise)) / 2147483648.0f, pitch, 0.5f) * 1.6f;
    } else {
      overtonePhase += pitch * instrument.overtoneRatio / Rate;
      // Let the overtone fade faster than the note, as in a bell.
      const float bend = instrument.overtone * std::exp(-3 * time / instrument.decay) * std::sin(Turn * overtonePhase);
      // Adding up the phase, instead of multiplying pitch by time, avoids jumps while the pitch
      // changes.
      phase += pitch / Rate;
      sample = sampleWave(instrument.wave, phase + bend / Turn);
    }
    const float openness = std::min(1.0f, instrument.brightness + pitch * 1.5f / Rate);
    smooth += (sample - smooth) * openness;

    const float rise = std::min(time / instrument.attack, 1.0f);
    const float fall = std::exp(-std::max(0.0f, time - instrument.attack) / instrument.decay);
    // Fades linearly to 0 during the release, so that the note doesn't end with a click.
    const float end = time < note.length ? 1.0f : std::max(0.0f, 1 - (time - note.length) / release);
    const float tremble = 1 - instrument.growl * (0.5f + 0.5f * std::sin(Turn * instrument.growlRate * time));
    add(first + i,
        smooth * note.volume * rise * end * tremble * (instrument.sustain + (1 - instrument.sustain) * fall));
  }
}

std::vector<float> Synth::samples(float level) const {
  std::vector<float> samples = mixed_;
  while (!loop_ && !samples.empty() && std::abs(samples.back()) < 0.0005f) samples.pop_back();
  constexpr float Peak = 0.6f;  // leaves room for sounds that play at the same time
  // Starting above 0 prevents a division by zero when all samples are silent.
  float loudest = 0.001f;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  for (float& sample : samples) sample *= level * Peak / loudest;
  return samples;
}

std::string Synth::toWav(const std::vector<float>& samples) {
  // Each sample takes two bytes. The RIFF size below leaves out its own first 8 bytes, so it is 36
  // bytes of header plus the data.
  const auto bytes = std::uint32_t(samples.size() * 2);
  ByteWriter out;
  out.raw("RIFF").write(std::uint32_t(36 + bytes)).raw("WAVEfmt ").write(std::uint32_t(16));
  out.write(std::uint16_t(1)).write(std::uint16_t(1)).write(std::uint32_t(Rate)).write(std::uint32_t(Rate * 2));
  out.write(std::uint16_t(2)).write(std::uint16_t(16)).raw("data").write(bytes);
  for (const float sample : samples) out.write(std::int16_t(std::lround(sample * 32767)));
  return out.bytes();
}

}  // namespace talvora::pipeline
