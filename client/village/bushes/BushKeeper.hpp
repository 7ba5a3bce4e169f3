#pragma once

#include <cstdint>

#include "client/state/rules/VillageGrid.hpp"
#include "client/village/map/MapPart.hpp"

namespace talvora {
class VillageBush;
}

namespace talvora::Village {

// Manages the village's bushes, and the boxes that cleared bushes leave behind in the player's own village.
class BushKeeper : public MapPart {
 public:
  static BushKeeper& Instance();  // throws outside the village

  // The bush that was tapped last, and the bush that is being cleared.
  Ref<VillageBush> SelectBush, UnlockBush;
  // Set by the tutorial. Keeps the prompt for clearing a bush open, even if the player taps something else.
  bool IsHideUiUnlockBushLock = false;

  static VillageBush* Find(std::int32_t bushId);  // null if not found
  // Adds the box's object to the village, and marks its cell as occupied.
  static void CreateObjectBushItemBox(std::int32_t uniqueId);
  // Returns a random free cell of a cleared bush, preferably with free cells around it. Returns (0, 0) if none is free.
  static GridPoint GetEmptyPositionInBush(std::int32_t bushId);
  void HideUiUnlockBush() const;

  void InitObjects() override;
  void CreateObjects() override;
  void Deselect() override;
  void HidePrompts() override { HideUiUnlockBush(); }

 private:
  DESCRIBE()
};

}  // namespace talvora::Village
