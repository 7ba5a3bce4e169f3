#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/foundation/GamePerformance.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/input/MyVillageInput.hpp"
#include "client/village/map/Ground.hpp"
#include "client/village/map/MapPart.hpp"
#include "client/village/objects/VillageBuilding.hpp"
#include "client/village/placing/Construct.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {
class BuildingConstruction;
}  // namespace talvora

namespace talvora::Village {

// The root of the village's scene. It brings the village to life, the player's own or a friend's, and knows what
// stands where.
class Map : public Component, public IVillage {
 public:
  using Building = BuildingState::Building;

  static Map* Existing();  // null in other scenes
  static Map& Instance();  // throws there

  Ref<CameraController> MapCamera;
  Ref<Construct> Contruct;
  Ref<MyVillageInput> Input;
  Ref<Object> DirLight, Terrain, Buildings, Decorations, Bushes, Obstacles, ObjectSea;

  // Cells, marks, tests and places.
  Ground& Grid() { return ground_.value(); }
  const Ground& Grid() const { return ground_.value(); }
  bool IsInitBuilding() const { return isInitBuilding_; }  // the buildings are being laid out

  // The objects of each type, in the order in which they came. A second one of a unique id replaces the first.
  void AddVillageObject(VillageObject& object);
  void RemoveVillageObject(const VillageObject& object) { RemoveVillageObject(object.ObjectType, object.UniqueId()); }
  void RemoveVillageObject(VillageObject::Type type, std::int32_t uniqueId);
  void ClearVillageObject(VillageObject::Type type);  // back to the pool, or destroyed
  std::vector<VillageObject*> GetVillageObjects(VillageObject::Type type) const;
  // All of these are null for none, or else the first.
  VillageObject* GetVillageObject(VillageObject::Type type, std::int32_t uniqueId) const;
  VillageObject* GetVillageObject(Vec2 screenPoint, bool checkOnlyCollider) const;
  VillageBuilding* GetPlacedBuilding(std::int32_t uniqueId) const;
  VillageBuilding* GetVillageBuilding(std::int32_t buildingId) const;  // by its row of the table
  VillageBuilding* GetVillageBuilding(BuildingType type) const;
  VillageBuilding* GetVillageBuilding(Vec2 screenPoint) const;  // by the cell there
  VillageBuilding* GetBuildingParkingLot(std::int32_t cartId) const;
  std::vector<VillageBuilding*> GetVillageBuildings(BuildingType type) const;
  void RefreshBuildings(BuildingType type) const;

  // The one that was tapped last in the player's own village.
  Ref<VillageBuilding> SelectBuilding;
  std::int32_t GetSelectBuildingLevel() const;  // 1 for none
  std::int32_t GetSelectBuildingUniqueId() const;
  std::int32_t GetSelectBuildingId() const;

  // From the pool, neither marked nor registered. Null where there is no model.
  VillageBuilding* CreateVillageBuilding(BuildingState::BuildingPtr building);
  // Marks its cells, registers it and puts it there.
  void PutDown(VillageBuilding& building);
  // Back to the pool, with its site.
  void ReturnBuilding(VillageBuilding& building);
  // For a record whose level has another model.
  void UpgradeBuildingNew(VillageBuilding& old);

  // A building has one site at most. Null where there is no model.
  BuildingConstruction* CreateBuildingConstruction(VillageBuilding& building);
  BuildingConstruction* GetBuildingConstruction(std::int32_t uniqueId) const;
  // It falls, and then goes back to the pool. False where there was none.
  bool RemoveBuildingConstruction(std::int32_t uniqueId);
  static Object* CreateShadow(Object& parent);

  // To all parts.
  void Deselect() const;
  void HideOffers() const;
  void FocusCamera() const;

  Zoom GetZoom() const override;
  void SetFocusTarget(Object& target) override;
  void SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete) override;
  void ReturnFocus(Action<> onComplete) override;
  Object* GetBuildingObject(std::int32_t buildingId) const override;
  bool IsBuildingBuild(int x, int z, int width, int height, std::int32_t buildingId) const override;
  void StartConstruct(std::int32_t masterId) override;
  void UnlockBuilding(std::int32_t buildingId) override;
  void RefreshBuilding(std::int32_t buildingId) override;
  void RefreshBoard() override { RefreshBuildings(BuildingType::Board); }
  void MoveDownParkingLot(std::int32_t buildingId, bool isAutoPlay, Action<> onComplete) override;
  void CreateText(std::string_view message, Object& follow, Vec3 offset) override;
  void LoadFriendVillage() override;
  void ReturnHome() override;

  void onCreated() override;
  void onStart() override;
  void onDisabled() override;

 private:
  struct Entry {
    std::int32_t UniqueId;
    Ref<VillageObject> Object;
  };

  Routine Initialize();
  Routine InitObjectPools();
  void ShowVillage();
  void CreateBuildings();
  void CreateObjects();
  void ClearObjects();
  void Rebuild();
  void OnChangePerformance(Performance performance);
  std::vector<MapPart*> Parts() const;

  std::optional<Ground> ground_;
  std::map<VillageObject::Type, std::vector<Entry>> villageObjects_;
  std::map<std::int32_t, Ref<BuildingConstruction>> buildingConstructions_;  // by the building's unique id
  bool isInitBuilding_ = false;

  DESCRIBE(FIELDS(MapCamera, Contruct, Input, DirLight, Buildings, Decorations, ObjectSea),
           OPTIONAL_FIELDS(Terrain, Bushes, Obstacles))
};

// What the map asks of a parking lot's component.
class IParkingLot {
 public:
  virtual ~IParkingLot() = default;
  virtual void MoveDown(bool isAutoPlay, Action<> onComplete) = 0;
};

}  // namespace talvora::Village
