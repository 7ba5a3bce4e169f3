#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace talvora::pipeline {

// One colour of sound. Times are in seconds.
struct Instrument {
  enum class Wave { Sine, Triangle, Square, Saw, Noise };
  Wave wave = Wave::Sine;
  float attack = 0.003f;  // until it is loudest
  float decay = 0.3f;     // until it has faded to a third
  float sustain = 0;      // the part of the loudness that stays until the note ends
  float overtone = 0;     // how much a second oscillator bends the first: bells and metal
  float overtoneRatio = 3.5f;
  float vibrato = 0;  // depth in semitones
  float vibratoRate = 6;
  float growl = 0;  // how much the loudness trembles, 0 to 1
  float growlRate = 28;
  float brightness = 1;  // 1 lets all through; less dampens what lies above the note
};

struct Note {
  float start = 0, length = 0.2f;
  float pitch = 440, endPitch = 440;  // in hertz; it slides from one to the other
  float volume = 0.5f;
};

// Mixes notes to one sound.
class Synth {
 public:
  static constexpr int Rate = 24000;

  // With a loop length, what sounds on past the end goes over into the beginning.
  explicit Synth(float loopSeconds = 0);
  void play(const Instrument& instrument, const Note& note);
  // Samples between -1 and 1. The level, up to 1, is that of their highest peak.
  std::vector<float> samples(float level) const;
  static std::string toWav(const std::vector<float>& samples);

 private:
  void add(std::size_t place, float sample);

  std::size_t loop_;
  std::vector<float> mixed_;
};

}  // namespace talvora::pipeline
