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

// The root of the village's scene. Creates the objects of the player's own village or a friend's village, and finds
// them by id, type or position.
class Map : public Component, public IVillage {
 public:
  using Building = BuildingState::Building;

  static Map* FindInstance();  // null in other scenes
  static Map& Instance();      // throws in other scenes

  Ref<CameraController> MapCamera;
  Ref<Construct> Contruct;
  Ref<MyVillageInput> Input;
  Ref<Object> DirLight, Terrain, Buildings, Decorations, Bushes, Obstacles, ObjectSea;

  Ground& Grid() { return ground_.value(); }
  const Ground& Grid() const { return ground_.value(); }
  bool IsInitBuilding() const { return isInitBuilding_; }  // true while the village's buildings are being created

  // Objects are stored by type, in the order in which they were added. An object replaces an earlier one with the same
  // unique id.
  void AddVillageObject(VillageObject& object);
  void RemoveVillageObject(const VillageObject& object) { RemoveVillageObject(object.ObjectType, object.UniqueId()); }
  void RemoveVillageObject(VillageObject::Type type, std::int32_t uniqueId);
  void ClearVillageObject(VillageObject::Type type);  // returns the objects to the pool, or destroys them
  std::vector<VillageObject*> GetVillageObjects(VillageObject::Type type) const;
  // These return null if nothing is found, and the first match if there are several.
  VillageObject* GetVillageObject(VillageObject::Type type, std::int32_t uniqueId) const;
  VillageObject* GetVillageObject(Vec2 screenPoint, bool checkOnlyCollider) const;
  VillageBuilding* GetPlacedBuilding(std::int32_t uniqueId) const;
  VillageBuilding* GetVillageBuilding(std::int32_t buildingId) const;  // id in the table of buildings
  VillageBuilding* GetVillageBuilding(BuildingType type) const;
  VillageBuilding* GetVillageBuilding(Vec2 screenPoint) const;  // finds the building by the cell at that point
  VillageBuilding* GetBuildingParkingLot(std::int32_t cartId) const;
  std::vector<VillageBuilding*> GetVillageBuildings(BuildingType type) const;
  void RefreshBuildings(BuildingType type) const;

  // The building that was tapped last in the player's own village.
  Ref<VillageBuilding> SelectBuilding;
  std::int32_t GetSelectBuildingLevel() const;  // 1 if no building is selected
  std::int32_t GetSelectBuildingUniqueId() const;
  std::int32_t GetSelectBuildingId() const;

  // Takes a building from the pool. Doesn't mark its cells or add it to the village yet. Null if the model is missing.
  VillageBuilding* CreateVillageBuilding(BuildingState::BuildingPtr building);
  // Marks the building's cells, adds it to the village and moves it to its cells.
  void PlaceBuilding(VillageBuilding& building);
  // Returns the building and its construction site to the pool.
  void ReturnBuilding(VillageBuilding& building);
  // Replaces the building's object with the model of its new level.
  void UpgradeBuildingNew(VillageBuilding& old);

  // Creates the building's construction site, and removes an existing one. Null if the model is missing.
  BuildingConstruction* CreateBuildingConstruction(VillageBuilding& building);
  BuildingConstruction* GetBuildingConstruction(std::int32_t uniqueId) const;
  // Plays the scaffold's collapse, and then returns the site to the pool. False if the building has no site.
  bool RemoveBuildingConstruction(std::int32_t uniqueId);
  static Object* CreateShadow(Object& parent);

  // Deselect() and HidePrompts() call the function of the same name in every MapPart.
  void Deselect() const;
  void HidePrompts() const;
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

// The map's interface to parking lots.
class IParkingLot {
 public:
  virtual ~IParkingLot() = default;
  virtual void MoveDown(bool isAutoPlay, Action<> onComplete) = 0;
};

}  // namespace talvora::Village
