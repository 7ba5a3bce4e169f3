#pragma once

#include "client/state/map/MapState.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Depending on MapType, hides its object in the player's own village or everywhere else.
class UIButtonDisable : public Component {
 public:
  enum class DisableMapType : std::int32_t { MyVillage, World };
  DisableMapType MapType = DisableMapType::MyVillage;

  void onEnabled() override {
    if (Maps().IsMapMyVillage() == (MapType == DisableMapType::MyVillage)) object().setActive(false);
  }

  DESCRIBE(FIELDS(MapType))
};

}  // namespace talvora
