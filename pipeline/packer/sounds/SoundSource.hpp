#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Outline.hpp"
#include "pipeline/packer/sounds/Synth.hpp"

namespace talvora::pipeline {

// Creates sounds from short descriptions.
//
//   instrument bell wave Sine decay 0.5 overtone 2
//   clip EffectUiGoldGet channels 8 level 50   level: loudness compared to other clips, in percent
//     bell B5 for 0.1 volume 50                volume: loudness compared to the clip's other notes
//     bell E6 at 0.08 for 0.4
//   family EffectMonster*_Attack       for all matching clips that aren't described; varies the pitch of each
//     growl A2 to D2 for 0.25
//   music BgmForest tempo 92
//     chords C Am F G                  one for each bar of four beats
//     bass pluck 1...5...              eighth notes: a step of the chord (1, 3, 5, 8), or a dot for a rest
//     arpeggio marimba 1.3.5.3.
//     strum pad 1.......
//     melody flute E5 . G5 - C6 . . .  notes; - continues the previous one
class SoundSource {
 public:
  void read(const Outline& source);

  // Returns the names of all `clip` and `music` lines.
  std::vector<std::string> names() const;
  bool has(const std::string& name) const { return find(name) != nullptr; }
  const Outline& line(const std::string& name) const { return find(name)->line; }
  int countChannels(const std::string& name) const;
  // Returns the sound as a WAV file. Throws OutlineError for a mistake in the source.
  std::string synthesise(const std::string& name) const;

 private:
  struct Sounds {
    Outline line;
    bool isMusic = false;
  };

  const Sounds* find(const std::string& name) const;
  const Instrument& findInstrument(const Outline& line, const std::string& name) const;
  std::string clip(const Outline& line, float shift) const;
  std::string createMusic(const Outline& line) const;

  std::map<std::string, Instrument> instruments_;
  std::map<std::string, Sounds> sounds_;
  std::vector<std::pair<std::string, Sounds>> families_;
};

}  // namespace talvora::pipeline
