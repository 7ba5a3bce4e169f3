#pragma once

#include <cstdint>
#include <string>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// The journey between the village, the maps and the dungeons.
class ITravel : public Provided<ITravel> {
 public:
  static constexpr const char* Name = "the way to other maps";

  // The bundle that has to be downloaded before the place can be entered; empty where none is missing.
  virtual std::string CheckMapResource(std::int32_t mapId, bool isDungeon) const = 0;
  // Behind the loading screen. Without `resetProgress` the bar that is shown already goes on.
  virtual void LeaveMap(std::int32_t mapId, bool resetProgress) = 0;
  virtual std::int32_t GetMapId() const = 0;

  // While the scene that is left still stands: its cart and its manager free themselves.
  Signal<> OnLeaveMap;
};

}  // namespace talvora
