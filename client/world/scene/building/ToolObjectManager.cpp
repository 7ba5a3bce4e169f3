/*
 * Loads a layout, merges it with the server's data and turns the result into objects, spread over
 * several frames by a time budget. Creation, parenting, setup and group initialisation are
 * separate passes, because each relies on the results of the one before. An entry's index in the
 * layout is the shared key for the object list, the parent links and the rebuilding of groups, so
 * merging must keep the indexes stable. The levels of initialised groups are remembered, and a
 * later rebuild compares them with the server's records to find the groups to replace.
 */
#include "client/world/scene/building/ToolObjectManager.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"
#include "client/world/objects/MapObjectResource.hpp"
#include "client/world/scene/MapPrefetch.hpp"
#include "client/world/scene/building/LayoutMerge.hpp"
#include "client/world/scene/building/MapObjectManager.hpp"
#include "client/world/scene/building/ObjectSetup.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

// Limits the time per frame that is spent on building the map.
class FrameBudget {
 public:
  explicit FrameBudget(const WallClock& clock) : clock_(clock) {}

  // Callers test this between objects, so a single slow object can still exceed the limit.
  bool IsSpent() const { return clock_.elapsed() - since_ > std::chrono::milliseconds(100); }
  Routine WaitForNextFrame() {
    co_await nextFrame();
    // Measure from here, or the time spent waiting for the frame would count as work.
    since_ = clock_.elapsed();
  }

 private:
  const WallClock& clock_;
  // Must stay declared after clock_, because members are initialised in order of declaration and
  // this one reads the clock.
  std::chrono::nanoseconds since_ = clock_.elapsed();
};

// True for the ground on which carts drive, and for empty parent objects.
bool IsGround(const ObjectInfo& info) {
  using enum MapObjectType;
  return info.Type == NONE || info.Type == MAP_TERRAIN || info.Type == MAP_ROAD;
}

bool IsContainer(const ObjectInfo& info) {
  return info.Name == "Monsters" || info.Name == "NPCs" || info.Name == "Bushes";
}

// False for scenery, because MapObjectManager creates it.
bool IsBuiltByToolObjectManager(const ObjectInfo& info) {
  using enum MapObjectType;
  constexpr MapObjectType Built[]{NONE,           MAP_TERRAIN,   MAP_ROAD,          MAP_START_POINT,   MAP_WARP,
                                  MAP_BUSH,       BATTLE_GROUP,  MAP_BUSH_PARTICLE, MAP_BUSH_OBSTACLE, NPC_QUEST,
                                  BATTLE_MONSTER, BATTLE_PRISON, BATTLE_RANGEMARK};
  // The names are tested before the type, so these objects are left out even if their type is in
  // the list.
  if (info.Name == LayoutNames::Waypoint || info.Name == LayoutNames::Marker) return false;
  return IsResource(info.Type) || std::ranges::find(Built, info.Type) != std::end(Built);
}

bool IsInMapFolder(MapObjectType type) {
  using enum MapObjectType;
  return IsResource(type) || type == MAP_TERRAIN || type == MAP_ROAD || type == MAP_START_POINT || type == MAP_WARP;
}

}  // namespace

// Takes the path and the root by value, because the routine continues after the caller's arguments
// may be gone. The selections point into map_ across several frames, so map_ must not be replaced
// before the routine has finished. RebuildChangedGroups() replaces it and therefore has to wait.
Routine ToolObjectManager::ImportIngameLoad(std::string path, Ref<Object> root, const WallClock& clock) {
  FrameBudget budget(clock);
  root_ = root;
  sceneObjects_.clear();
  layout_ = ToolJSONFileManager::LoadMapInfo(path);
  MergeServerData();
  Selection ground, others;
  for (const ObjectInfo& info : map_.GetObjects()) {
    // Null results are stored too, which keeps each position in the list equal to the entry's
    // index.
    sceneObjects_.push_back(CreateObject(info));
    (IsGround(info) ? ground : others).push_back(&info);
    if (budget.IsSpent()) co_await budget.WaitForNextFrame();
  }

  // Build the ground first, because agents need the navigation mesh as soon as they are enabled. Building the mesh and
  // adding its obstacles both take a long time, so each gets a frame of its own.
  SetObjectList(ground);
  co_await budget.WaitForNextFrame();
  BuildMapNavigation(*root_);
  co_await budget.WaitForNextFrame();
  SetObjectList(others);
  // A single object with a container's name is enough to skip this step.
  if (std::ranges::none_of(map_.GetObjects(), IsContainer)) LoadResourceModels();
  co_await budget.WaitForNextFrame();

  MapObjectManager& objects = MapObjectManager::Instance();
  objects.SetRootTransform();
  for (const ObjectInfo& info : map_.GetObjects()) {
    // The object passed here is null for entries that CreateObject() left out.
    if (info.TemplateIndex > 0) objects.AddSceneObject(map_, info, GetSceneObject(info.Index));
    if (budget.IsSpent()) co_await budget.WaitForNextFrame();
  }
}

// Starts from layout_, which stays unmerged, so a repeated merge doesn't build on the result of an
// earlier one. If the server doesn't know the map, this throws before map_ is changed.
void ToolObjectManager::MergeServerData() {
  const auto composition = MapRows().GetMapObjectComposition(layout_.Index);
  if (!composition) throw LayoutError("is unknown to the server");
  map_ = MergeLayout(layout_, *composition);
}

void ToolObjectManager::RebuildChangedGroups() {
  // Holds indexes instead of pointers, because the merge below replaces map_ and its entries.
  std::vector<std::int32_t> changed;
  for (const auto& [id, level] : builtLevels_) {
    // A group built at level 5 is rebuilt if its record now says 6 or is gone, and left alone if
    // it still says 5.
    const auto* record = Battlefield().GetMapObjectMonsterGroup(id);
    if (!record || record->GetLevel() != level) changed.push_back(layout_.GetObjectInfoOfId(id)->Index);
  }
  if (changed.empty()) return;
  MergeServerData();
  for (const std::int32_t group : changed) {
    // Do this before the loop overwrites the group's slot, because the old object is found through
    // that slot.
    if (Object* old = GetSceneObject(group)) MapObjectManager::Discard(*old);
    Selection members;
    for (const ObjectInfo& info : map_.GetObjects()) {
      if (!IsDescendantOf(info, group)) continue;
      // This is null if the merge removed the group. SetObjectList() skips such entries.
      sceneObjects_[static_cast<std::size_t>(info.Index)] = CreateObject(info);
      members.push_back(&info);
    }
    SetObjectList(members);
  }
}

// Returns null for a negative index, for one beyond the objects created so far, and for an entry
// without an object. Callers rely on this to look up parents without checking the index first.
Object* ToolObjectManager::GetSceneObject(std::int32_t position) const {
  return position >= 0 && position < GetMapLoadCount() ? sceneObjects_[static_cast<std::size_t>(position)].get()
                                                       : nullptr;
}

// Follows the parent links upwards from the object itself, so a group counts as its own descendant
// and is rebuilt along with its members. With ancestor 5, an object 9 whose parents are 7 and then
// 5 gives 9, 7, 5 and returns true. A chain that reaches a negative index first returns false.
bool ToolObjectManager::IsDescendantOf(const ObjectInfo& info, std::int32_t ancestor) const {
  std::int32_t index = info.Index;
  while (index >= 0 && index != ancestor) index = layout_.GetObjectInfo(index).ParentIndex;
  return index == ancestor;
}

// Creates an inactive object. For the root, returns the existing object. Returns null if the object's group was
// removed, or if MapObjectManager creates the object.
Object* ToolObjectManager::CreateObject(const ObjectInfo& info) const {
  if (info.Name == LayoutNames::Root) return root_.get();
  if (!IsBuiltByToolObjectManager(info) || info.TemplateIndex == ObjectInfo::NoObject) return nullptr;
  if (info.ParentIndex >= 0 && map_.GetObjectInfo(info.ParentIndex).TemplateIndex == ObjectInfo::NoObject)
    return nullptr;
  if (info.TemplateIndex == ObjectInfo::EmptyObject) {
    // The root is only a provisional parent. SetObjectList() sets the one from the layout.
    Object& empty = root_->world().create(info.Name, root_.get());
    empty.setActive(false);
    return &empty;
  }
  const TemplateInfo& model = map_.GetTemplateInfo(info.TemplateIndex);
  const std::string path =
      IsInMapFolder(info.Type) ? map_.GetTemplateFolder(info.Type) + model.Name : AssetNameOf(model.Path);
  Object* object = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, false);
  if (object) object->name = info.Name;
  return object;
}

// Sets all parents before it sets up the first object, because setup can activate an object, which
// should then already be in its final place in the tree. Groups come last, when their members are
// complete.
void ToolObjectManager::SetObjectList(const Selection& objects) {
  for (const ObjectInfo* info : objects) {
    Object* object = GetSceneObject(info->Index);
    Object* parent = GetSceneObject(info->ParentIndex);
    // An object whose parent wasn't created goes directly below the root.
    if (object && object != root_.get()) object->setParent(parent ? parent : root_.get(), false);
  }
  for (const ObjectInfo* info : objects)
    if (Object* object = GetSceneObject(info->Index); object && object != root_.get()) SetUpObject(*info, *object);
  InitGroups(objects);
}

// Call this after the groups' monsters have been set up.
void ToolObjectManager::InitGroups(const Selection& objects) {
  for (const ObjectInfo* info : objects) {
    const Object* object = info->Type == MapObjectType::BATTLE_GROUP ? GetSceneObject(info->Index) : nullptr;
    auto* group = object ? object->get<IMapGroup>() : nullptr;
    const auto* record = Battlefield().GetMapObjectMonsterGroup(info->UniqueId);
    // A group without a record isn't initialised or entered in builtLevels_, so
    // RebuildChangedGroups() doesn't consider it.
    if (!group || !record) continue;
    group->InitFromLayout(info->MasterId, info->UniqueId, info->Waypoints);
    builtLevels_[info->UniqueId] = record->GetLevel();
    MapObjectManager::Instance().AddMonsterGroupComponent(*group);
  }
}

// Collects one asset for each combination of template and model suffix, and then loads them in a
// single call.
void ToolObjectManager::LoadResourceModels() const {
  MapPrefetch prefetch;
  for (const TemplateInfo& model : map_.GetTemplates()) {
    const MapResourceSort sort{ResourceSortOf(model.Type)};
    for (const char* suffix : MapObjectResource::ModelSuffixesOf(sort))
      prefetch.AddMapResourceAsset(sort, map_.GetTemplateFolder(model.Type) + model.Name + suffix);
  }
  prefetch.LoadMapResources();
}

}  // namespace talvora
