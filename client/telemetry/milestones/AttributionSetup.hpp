#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Starts the NamedAttribution service, and reports a session whenever the player opens the game or returns to it.
class AttributionSetup : public Component {
 public:
  void onCreated() override;

 private:
  void OnPause(bool isPaused);

  DESCRIBE()
};

}  // namespace talvora
