#pragma once

#include <utility>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens stop and restart the running game. The root component does the work.
class GameControl : public Singleton<GameControl> {
 public:
  Signal<> Starting;  // a map is ready, and its popups are closed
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
  // Call when a game starts: a request that failed in the last frame of the previous game may have stopped it again.
  void Begin() { stopped_ = false; }
  bool IsStopped() const { return stopped_; }
  // Keep the count with a question or request: if it has changed when the answer arrives, that game is over.
  int StopCount() const { return stopCount_; }

 private:
  bool stopped_ = false;
  int stopCount_ = 0;
};

}  // namespace talvora
