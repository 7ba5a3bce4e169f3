/*
 * Tells the UI whether a building's job can finish: pending item removal prevents it, while a
 * missing map or an unplaced building does not.
 */
#pragma once

#include "client/ui/scenes/ways/UIStateHost.hpp"
#include "client/village/map/Map.hpp"

namespace talvora {

class VillageStateHost : public UIStateHost {
 public:
  bool CanFinishJob(std::int32_t buildingUid) const override {
    const Village::Map* map = Village::Map::FindInstance();
    const VillageBuilding* building = map ? map->GetPlacedBuilding(buildingUid) : nullptr;
    return !building || !building->isRemoveItemAllPending();
  }
};

}  // namespace talvora
