#pragma once

#include <utility>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens stop the running game and start it anew; the root component does it.
class GameControl : public Singleton<GameControl> {
 public:
  Signal<> Starting;  // a map is ready, and its popups are through
  Signal<> Stopping, Restarting;

  // Once stopped, the game stays so until it is started anew.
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
  // A request of the old game may have failed in its last frame, and its popup went with that.
  void Begin() { stopped_ = false; }
  bool IsStopped() const { return stopped_; }
  // Tells whether the game in which something was asked is over by the time of its answer.
  int StopCount() const { return stopCount_; }

 private:
  bool stopped_ = false;
  int stopCount_ = 0;
};

}  // namespace talvora
