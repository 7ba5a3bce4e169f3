#pragma once

#include <cstdint>
#include <string>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// Switches between the village, the maps and the dungeons.
class ITravel : public Provided<ITravel> {
 public:
  static constexpr const char* Name = "travelling to other maps";

  // Returns the bundle that must be downloaded before the map can be entered, or an empty string.
  virtual std::string CheckMapResource(std::int32_t mapId, bool isDungeon) const = 0;
  // Loads another map behind the loading screen. If `resetProgress` is false, the progress bar continues from its
  // current value.
  virtual void LeaveMap(std::int32_t mapId, bool resetProgress) = 0;
  virtual std::int32_t GetMapId() const = 0;

  // Raised before the scene unloads, so that its objects can clean up.
  Signal<> OnLeaveMap;
};

}  // namespace talvora
