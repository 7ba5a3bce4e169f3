#pragma once

#include <cstdint>
#include <string_view>

namespace talvora {

// What the events of a building's clips ask of the building.
class IFxBuilding {
 public:
  virtual ~IFxBuilding() = default;
  virtual std::int32_t Level() const = 0;
  // False for the entrance of a dungeon that can't be entered.
  virtual bool MayPlayEffects() const { return true; }
  // Shows or hides the descendant of that name.
  virtual void ActiveObject(std::string_view objectName, bool isActive) = 0;
};

// What the events of a construction site's clips ask of the site.
class IFxConstruction {
 public:
  virtual ~IFxConstruction() = default;
  virtual std::int32_t Size() const = 0;  // its width in cells, less two
};

}  // namespace talvora
