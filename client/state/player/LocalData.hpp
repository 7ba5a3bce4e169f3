#pragma once

#include <memory>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Marks buildings in the building store as new when the player can build more of them, until the player has seen them.
// Stored on this device.
class LocalData : public Singleton<LocalData>, public Tracked {
 public:
  using Shape = BuildingRow::Shape;

  // Preference keys for the village's camera.
  static constexpr const char* KeyMyVillageCameraLookAt = "MyVillageCameraLookAt";  // "x y z"
  static constexpr const char* KeyMyVillageCameraDistance = "MyVillageCameraDistance";

  class Building : public Tracked {
   public:
    Building(RowPtr<BuildingRow> row, std::int32_t limitCount, bool isBuild, bool isNew)
        : MasterDataBuilding(std::move(row)), LimitCount(limitCount), IsBuild(isBuild), isNew_(isNew) {}

    RowPtr<BuildingRow> MasterDataBuilding;
    std::int32_t LimitCount;  // how many the player may have
    bool IsBuild;             // true if the player can place one now
    Action<bool> OnChangeNew;

    bool IsNew() const { return isNew_; }
    void SetIsNew(bool isNew);
    std::string ToString() const;

   private:
    friend class LocalData;
    void UpdateAvailability();

    bool isNew_;
  };

  Signal<> OnChangeBuildingNew;

  // Updates which buildings are marked as new, now and whenever the player levels up. Call after the tables and the
  // player's state are loaded.
  void Init();
  // Does nothing before Init, or exiting at the title screen would delete the stored data.
  void Save() const;

  // The buildings by id. Init replaces all of them, so store a Ref instead of a pointer.
  const OrderedMap<std::int32_t, std::shared_ptr<Building>>& BuildingDatas() const { return buildings_; }
  Building* GetBuildingData(std::int32_t buildingId) const { return buildings_.Get(buildingId).get(); }
  bool IsBuildingDataNew() const;
  bool IsBuildingDataNew(Shape shape) const;
  // Stops marking all buildings, or all decorations, as new. Call when the player has seen them.
  void DeactiveBuildingNew(Shape shape);

 private:
  void LoadBuildingData();
  void SetBuildingData();
  void OnChangePlayerLevel(std::int32_t) { SetBuildingData(); }

  OrderedMap<std::int32_t, std::shared_ptr<Building>> buildings_;
  bool isLoaded_ = false;
};

}  // namespace talvora
