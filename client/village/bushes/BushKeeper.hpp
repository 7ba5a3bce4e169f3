#pragma once

#include <cstdint>

#include "client/state/rules/VillageGrid.hpp"
#include "client/village/map/MapPart.hpp"

namespace talvora {
class VillageBush;
}

namespace talvora::Village {

// Keeps the bushes of the village that is shown, and the boxes that they have left in the player's own.
class BushKeeper : public MapPart {
 public:
  static BushKeeper& Instance();  // throws outside the village

  // The one that was tapped last, and the one that is being cleared.
  Ref<VillageBush> SelectBush, UnlockBush;
  // For the tutorial: the offer stays open whatever else is tapped.
  bool IsHideUiUnlockBushLock = false;

  static VillageBush* Find(std::int32_t bushId);  // null for none
  // Marks its cell and shows it.
  static void CreateObjectBushItemBox(std::int32_t uniqueId);
  // A free cell of a cleared bush, with free ones around it if there is such a one; (0, 0) where none is free.
  static GridPoint GetEmptyPositionInBush(std::int32_t bushId);
  void HideUiUnlockBush() const;

  void InitObjects() override;
  void CreateObjects() override;
  void Deselect() override;
  void HideOffers() override { HideUiUnlockBush(); }

 private:
  DESCRIBE()
};

}  // namespace talvora::Village
