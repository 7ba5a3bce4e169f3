#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace talvora::pipeline {

// Describes the sound of an instrument. Times are in seconds.
struct Instrument {
  enum class Wave { Sine, Triangle, Square, Saw, Noise };
  Wave wave = Wave::Sine;
  float attack = 0.003f;  // time until the note is loudest
  float decay = 0.3f;     // time until it has faded to a third
  float sustain = 0;      // fraction of the loudness that remains until the note ends
  float overtone = 0;     // strength of a second oscillator that modulates the first; for bells and metal
  float overtoneRatio = 3.5f;
  float vibrato = 0;  // in semitones
  float vibratoRate = 6;
  float growl = 0;  // strength of the tremolo, from 0 to 1
  float growlRate = 28;
  float brightness = 1;  // 1 is unfiltered; lower values dampen frequencies above the note
};

struct Note {
  float start = 0, length = 0.2f;
  float pitch = 440, endPitch = 440;  // in hertz; the note slides from one to the other
  float volume = 0.5f;
};

class Synth {
 public:
  static constexpr int Rate = 24000;

  // If `loopSeconds` isn't 0, notes that continue past the end are mixed into the beginning.
  explicit Synth(float loopSeconds = 0);
  void play(const Instrument& instrument, const Note& note);
  // Returns samples between -1 and 1. `level` scales their highest peak.
  std::vector<float> samples(float level) const;
  static std::string toWav(const std::vector<float>& samples);

 private:
  void add(std::size_t place, float sample);

  std::size_t loop_;
  std::vector<float> mixed_;
};

}  // namespace talvora::pipeline
