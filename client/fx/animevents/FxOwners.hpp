#pragma once

#include <cstdint>
#include <string_view>

namespace talvora {

// Implemented by buildings, for the animation events of their models.
class IFxBuilding {
 public:
  virtual ~IFxBuilding() = default;
  virtual std::int32_t Level() const = 0;
  // False for the entrance of a dungeon that can't be entered.
  virtual bool MayPlayEffects() const { return true; }
  // Shows or hides the descendant of that name.
  virtual void ActiveObject(std::string_view objectName, bool isActive) = 0;
};

// Implemented by construction sites, for the animation events of their models.
class IFxConstruction {
 public:
  virtual ~IFxConstruction() = default;
  virtual std::int32_t Size() const = 0;  // width in cells, minus two
};

}  // namespace talvora
