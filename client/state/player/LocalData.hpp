#pragma once

#include <memory>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// What this device remembers of the building store: which buildings the player knows that he can place. The others
// get a mark as new.
class LocalData : public Singleton<LocalData>, public Tracked {
 public:
  using Shape = BuildingRow::Shape;

  // Preferences of the village's camera.
  static constexpr const char* KeyMyVillageCameraLookAt = "MyVillageCameraLookAt";  // "x y z"
  static constexpr const char* KeyMyVillageCameraDistance = "MyVillageCameraDistance";

  class Building : public Tracked {
   public:
    Building(Record<BuildingRow> row, std::int32_t limitCount, bool isBuild, bool isNew)
        : MasterDataBuilding(std::move(row)), LimitCount(limitCount), IsBuild(isBuild), isNew_(isNew) {}

    Record<BuildingRow> MasterDataBuilding;
    std::int32_t LimitCount;  // how many the player may have
    bool IsBuild;             // whether he can place one now
    Action<bool> OnChangeNew;

    bool IsNew() const { return isNew_; }
    void SetIsNew(bool isNew);
    std::string ToString() const;

   private:
    friend class LocalData;
    void Reconcile();

    bool isNew_;
  };

  Signal<> OnChangeBuildingNew;

  // When the tables and the player's state are loaded. From then on it follows his level.
  void Init();
  // Nothing before Init: the game may end at its title, and what is stored must stay.
  void Save() const;

  // By building id. Keep a Ref: all are made anew at the next Init.
  const OrderedMap<std::int32_t, std::shared_ptr<Building>>& BuildingDatas() const { return buildings_; }
  Building* GetBuildingData(std::int32_t buildingId) const { return buildings_.Get(buildingId).get(); }
  bool IsBuildingDataNew() const;
  bool IsBuildingDataNew(Shape shape) const;
  // The player has seen them.
  void DeactiveBuildingNew(Shape shape);

 private:
  void LoadBuildingData();
  void SetBuildingData();
  void OnChangePlayerLevel(std::int32_t) { SetBuildingData(); }

  OrderedMap<std::int32_t, std::shared_ptr<Building>> buildings_;
  bool isLoaded_ = false;
};

}  // namespace talvora
