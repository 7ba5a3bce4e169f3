#pragma once

#include <cstdint>
#include <string_view>

namespace talvora {

// Lets the animation events of a building's model access the building.
class IFxBuilding {
 public:
  virtual ~IFxBuilding() = default;
  virtual std::int32_t Level() const = 0;
  // False if the building is the entrance of a dungeon that the player can't enter.
  virtual bool CanPlayEffects() const { return true; }
  // Shows or hides the building's descendant with this name.
  virtual void ActiveObject(std::string_view objectName, bool isActive) = 0;
};

// Lets the animation events of a construction site's model access the construction site.
class IFxConstruction {
 public:
  virtual ~IFxConstruction() = default;
  virtual std::int32_t Size() const = 0;  // 1 for a site that is 3 cells wide, 2 for 4 cells, and so on
};

}  // namespace talvora
