#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Starts the attribution service that knows events by name, and tells it each time that the player comes back.
class AttributionSetup : public Component {
 public:
  void onCreated() override;

 private:
  void OnPause(bool isPaused);

  DESCRIBE()
};

}  // namespace talvora
