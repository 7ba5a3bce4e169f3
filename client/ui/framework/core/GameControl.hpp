#pragma once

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
    if (!stopped_) Stopping();
    stopped_ = true;
  }
  void Restart() {
    stopped_ = false;
    Restarting();
  }
  bool IsStopped() const { return stopped_; }

 private:
  bool stopped_ = false;
};

}  // namespace talvora
