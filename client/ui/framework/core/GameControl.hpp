#pragma once

#include <utility>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens ask GameSystem to stop or restart the running game.
class GameControl : public Singleton<GameControl> {
 public:
  Signal<> Starting;  // raised when the village or a map is ready and its startup popups are closed
  Signal<> Stopping, Restarting;

  // Ends the running game, for example after an error. Further calls have no effect until the next game starts.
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
  // Call when a game starts, so that Stop can end it.
  void MarkStarted() { stopped_ = false; }
  bool IsStopped() const { return stopped_; }
  // Returns how often the game has been stopped. If the number has changed by the time a response arrives, the request
  // belongs to an earlier game.
  int StopCount() const { return stopCount_; }

 private:
  bool stopped_ = false;
  int stopCount_ = 0;
};

}  // namespace talvora
