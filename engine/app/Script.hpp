#pragma once

#include <string>
#include <vector>

#include "engine/platform/Files.hpp"

namespace talvora {

class App;

// Plays the game by a list of lines, without hurry or pause:
//
//   wait 1.5                 seconds of game time
//   until UITitle 30         a widget, by name, path or shown text, is there; after 30 real seconds the script fails
//   filled Fill 0.5          a picture that fills up has come that far, or is gone
//   tap "Start game"         drag List 0 -200       type Nickname "Mia"       key back
//   tapat 640 360            dragat 640 360 0 -200: by pixels from the lower left, for what is no widget
//   picture title            writes title.png into the folder for pictures
//   # a comment
class Script {
 public:
  struct Line {
    int number;
    std::vector<std::string> words;
  };

  // Throws std::runtime_error with the line at fault.
  explicit Script(const std::string& text);

  // Runs to the end. False, with the reason in the log, at the first line that can't be done.
  bool run(App& app, const Path& pictures) const;

 private:
  std::vector<Line> lines_;
};

// One frame of 1/60 s. While requests are under way it takes as long as it says, so that time-outs in game time and the
// answers of real servers keep step.
void stepWithoutHurry(App& app);

}  // namespace talvora
