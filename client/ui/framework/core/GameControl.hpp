#pragma once

#include <utility>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens stop and restart the running game. GameSystem handles the signals.
class GameControl : public Singleton<GameControl> {
 public:
  Signal<> Starting;  // raised when a map is ready and its startup popups are closed
  Signal<> Stopping, Restarting;

  // Does nothing if the game is stopped already.
  void Stop() {
    if (std::exchange(stopped_, true)) return;
    ++stopCount_;
    Stopping();
  }
  void Restart() {
    Stop();
    stopped_ = false;
    Restarting();
  }
  // Call when a game starts, because a late error of the previous game may have stopped it again.
  void Begin() { stopped_ = false; }
  bool IsStopped() const { return stopped_; }
  // Returns how often the game was stopped. If this has changed when a response arrives, the request belongs to an
  // earlier game.
  int StopCount() const { return stopCount_; }

 private:
  bool stopped_ = false;
  int stopCount_ = 0;
};

}  // namespace talvora
