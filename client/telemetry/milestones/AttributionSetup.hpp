#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Starts the attribution service that identifies events by name. Reports a session whenever the player returns to the
// game.
class AttributionSetup : public Component {
 public:
  void onCreated() override;

 private:
  void OnPause(bool isPaused);

  DESCRIBE()
};

}  // namespace talvora
