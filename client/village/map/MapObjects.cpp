// Manages the map's objects, buildings and construction sites.
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/objects/BuildingConstruction.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Village {
namespace {

using ObjectType = VillageObject::Type;

// Returns an active instance below `parent`. Null if the template is missing or has no component T.
template <class T>
T* SpawnFromPool(const std::string& path, Object& parent) {
  InstancePoolManager& pool = InstancePoolManager::Instance();
  Object* instance = pool.PopOrInstantiateFromResources(path, true);
  if (!instance) return nullptr;
  T* component = instance->get<T>();
  // An instance without the component goes straight back to the pool, or it would stay active in
  // the scene without an owner.
  component ? instance->setParent(&parent, false) : pool.Return(*instance);
  return component;
}

// Keeps the order of the stored objects, so FirstOrNull() gives the match that was added first.
template <class Matches>
std::vector<VillageBuilding*> FindBuildingsWhere(const Map& map, Matches matches) {
  std::vector<VillageBuilding*> found;
  for (VillageObject* object : map.GetVillageObjects(ObjectType::Building))
    if (auto* building = dynamic_cast<VillageBuilding*>(object); building && matches(*building))
      found.push_back(building);
  return found;
}

VillageBuilding* FirstOrNull(const std::vector<VillageBuilding*>& buildings) {
  return buildings.empty() ? nullptr : buildings.front();
}

}  // namespace

// A replacement takes over the earlier object's place in the order. The earlier object isn't
// returned to the pool here.
void Map::AddVillageObject(VillageObject& object) {
  auto& entries = villageObjects_[object.ObjectType];
  if (const auto found = std::ranges::find(entries, object.UniqueId(), &Entry::UniqueId); found != entries.end())
    found->Object = object;
  else
    entries.push_back({object.UniqueId(), object});
}

// Only removes the entry. The object stays in the scene until the caller returns it, as
// UpgradeBuildingNew() does.
void Map::RemoveVillageObject(ObjectType type, std::int32_t uniqueId) {
  std::erase_if(villageObjects_[type], [&](const Entry& entry) { return entry.UniqueId == uniqueId; });
}

void Map::ClearVillageObject(ObjectType type) {
  // GetVillageObjects() returns a separate list, so the loop doesn't depend on the stored entries.
  // Buildings go through ReturnBuilding() so that their construction sites are returned too.
  for (VillageObject* object : GetVillageObjects(type)) {
    auto* building = dynamic_cast<VillageBuilding*>(object);
    building ? ReturnBuilding(*building) : ReturnToPool(object->object());
  }
  villageObjects_.erase(type);
}

std::vector<VillageObject*> Map::GetVillageObjects(ObjectType type) const {
  std::vector<VillageObject*> objects;
  // Uses find() because operator[] would add an empty list, which a const method can't do. Entries
  // whose reference is empty are skipped.
  if (const auto found = villageObjects_.find(type); found != villageObjects_.end())
    for (const auto& [uniqueId, object] : found->second)
      if (object) objects.push_back(object.get());
  return objects;
}

VillageObject* Map::GetVillageObject(ObjectType type, std::int32_t uniqueId) const {
  const auto found = villageObjects_.find(type);
  if (found == villageObjects_.end()) return nullptr;
  const auto entry = std::ranges::find(found->second, uniqueId, &Entry::UniqueId);
  return entry == found->second.end() ? nullptr : entry->Object.get();
}

// Tries the model under the point first, and then the cell on the ground. A tap that misses a
// building's collider but lands on one of its cells therefore still finds the building. An object
// that can't be clicked doesn't end the search, because the cell is still checked. Within a cell,
// a bush comes before a building, and a building before a box.
VillageObject* Map::GetVillageObject(Vec2 screenPoint, bool checkOnlyCollider) const {
  if (const auto hit = world().service<Physics>().raycast(Camera::main(world())->ray(screenPoint))) {
    // The collider may belong to a child of the model, so the parents are searched for the village
    // object.
    auto* object = hit->collider->object().getInParents<VillageObject>();
    if (object && object->IsCanClick()) return object;
  }
  const VillageGrid::Cell* cell = checkOnlyCollider ? nullptr : Grid().GetCell(screenPoint);
  if (!cell) return nullptr;
  if (VillageObject* bush = GetVillageObject(ObjectType::Bush, cell->BushId)) return bush;
  if (VillageObject* building = GetPlacedBuilding(cell->BuildingUniqueId)) return building;
  return GetVillageObject(ObjectType::BushItemBox, cell->BushItemBoxUniqueId);
}

VillageBuilding* Map::GetPlacedBuilding(std::int32_t uniqueId) const {
  return dynamic_cast<VillageBuilding*>(GetVillageObject(ObjectType::Building, uniqueId));
}

VillageBuilding* Map::GetVillageBuilding(std::int32_t buildingId) const {
  return FirstOrNull(
      FindBuildingsWhere(*this, [&](const VillageBuilding& one) { return one.Master().BuildingId == buildingId; }));
}

VillageBuilding* Map::GetVillageBuilding(BuildingType type) const { return FirstOrNull(GetVillageBuildings(type)); }

VillageBuilding* Map::GetVillageBuilding(Vec2 screenPoint) const {
  const VillageGrid::Cell* cell = Grid().GetCell(screenPoint);
  return cell ? GetPlacedBuilding(cell->BuildingUniqueId) : nullptr;
}

// Asks each lot which cart stands on it. The result is null if the cart isn't parked on a lot in
// this village.
VillageBuilding* Map::GetBuildingParkingLot(std::int32_t cartId) const {
  for (VillageBuilding* lot : GetVillageBuildings(BuildingType::Parkinglot)) {
    const auto* cart = Carts().GetCartAtParkingLot(static_cast<std::int16_t>(lot->UniqueId()));
    if (cart && std::int16_t{cart->Id} == cartId) return lot;
  }
  return nullptr;
}

std::vector<VillageBuilding*> Map::GetVillageBuildings(BuildingType type) const {
  return FindBuildingsWhere(*this, [&](const VillageBuilding& one) { return one.Master().Type == type; });
}

void Map::RefreshBuildings(BuildingType type) const {
  for (VillageBuilding* building : GetVillageBuildings(type)) building->Refresh();
}

std::int32_t Map::GetSelectBuildingLevel() const { return SelectBuilding ? SelectBuilding->Level() : 1; }
std::int32_t Map::GetSelectBuildingUniqueId() const { return SelectBuilding ? SelectBuilding->UniqueId() : 0; }
std::int32_t Map::GetSelectBuildingId() const {
  return SelectBuilding ? SelectBuilding->GameDataBuilding->BuildingId : 0;
}

VillageBuilding* Map::CreateVillageBuilding(BuildingState::BuildingPtr building) {
  const auto& row = building->MasterDataBuilding();
  if (!row) return nullptr;
  const bool isDecoration = row->Inventory == BuildingRow::InventoryType::Deco;
  // The path is read before the record is moved into Init() below.
  auto* made =
      SpawnFromPool<VillageBuilding>(building->GetResourceFullPath(), isDecoration ? *Decorations : *Buildings);
  if (made) made->Init(std::move(building));
  return made;
}

void Map::CreateBuildings() {
  isInitBuilding_ = true;
  for (const auto& record : talvora::Buildings().BuildingDatas()) {
    if (record->Status == Building::State::Inventory || !record->MasterDataBuilding()) continue;
    // Compares with the cells marked so far, so the earlier record wins. If two records share a
    // cell, the first is built and the second is skipped.
    if (Grid().IsBuildingOver(record->GetFootprint())) continue;  // a friend's data may contain overlapping buildings
    // Marked before the model is created, so the cells stay occupied even if the model is missing.
    Grid().MarkBuilding(*record);
    if (VillageBuilding* building = CreateVillageBuilding(record)) AddVillageObject(*building);
  }
  isInitBuilding_ = false;
}

void Map::PlaceBuilding(VillageBuilding& building) {
  Grid().MarkBuilding(*building.GameDataBuilding);
  // Entries are unique by id, so placing the same building again doesn't list it twice.
  AddVillageObject(building);
  building.UpdatePosition();
}

// Leaves the grid and the list of objects unchanged, so callers must update those themselves.
void Map::ReturnBuilding(VillageBuilding& building) {
  // The site is a child of the building and must leave first, or it would go into the pool with it
  // and reappear on the next building. The children are searched instead of the map because
  // RemoveBuildingConstruction() erases the entry while the scaffold is still collapsing.
  if (auto* site = building.object().getInChildren<BuildingConstruction>(true)) {
    buildingConstructions_.erase(building.UniqueId());
    site->Return();
  }
  ReturnToPool(building.object());
}

// The record survives and only its object changes. Pointers to the old object must not be used
// afterwards, but a search by unique id finds the new one. It goes to the end of the order,
// because the old entry is removed first.
void Map::UpgradeBuildingNew(VillageBuilding& old) {
  // Copied, because the old object returns to the pool before the record is used again.
  const BuildingState::BuildingPtr record = old.GameDataBuilding;
  const bool isSelected = SelectBuilding == &old;
  RemoveVillageObject(old);
  ReturnBuilding(old);
  Grid().MarkBuilding(*record);
  VillageBuilding* next = CreateVillageBuilding(record);
  if (next) AddVillageObject(*next);
  // Becomes null if the new model is missing, so the selection never keeps pointing to the pooled
  // object.
  if (isSelected) SelectBuilding = next;
}

BuildingConstruction* Map::CreateBuildingConstruction(VillageBuilding& building) {
  // The earlier site's entry needs no erasing, because it is overwritten below.
  if (BuildingConstruction* earlier = GetBuildingConstruction(building.UniqueId())) earlier->Return();
  auto* site = SpawnFromPool<BuildingConstruction>("Building/" + building.Master().ConstructionName, building.object());
  // Null is stored if the model is missing. GetBuildingConstruction() then gives the same answer
  // as for a building without a site.
  buildingConstructions_[building.UniqueId()] = site;
  if (site) site->Init(building);
  return site;
}

BuildingConstruction* Map::GetBuildingConstruction(std::int32_t uniqueId) const {
  const auto found = buildingConstructions_.find(uniqueId);
  return found == buildingConstructions_.end() ? nullptr : found->second.get();
}

bool Map::RemoveBuildingConstruction(std::int32_t uniqueId) {
  BuildingConstruction* site = GetBuildingConstruction(uniqueId);
  // Erased before the collapse starts, so the building counts as having no site while the scaffold
  // is still falling. A second call in that time returns false and doesn't start the collapse
  // again.
  buildingConstructions_.erase(uniqueId);
  if (site) site->SetCompletion();
  return site != nullptr;
}

Object* Map::CreateShadow(Object& parent) {
  return InstanceUtils::SpawnObject("Building/BuildingShadow", &parent, false);
}

}  // namespace talvora::Village
