/*
 * Keeps track of what has been placed on the current map. Init() empties all lists,
 * SetRootTransform() then looks up the parents, and AddSceneObject() needs those to place scenery.
 * Resources already have an object in the scene and only receive their data. Monster groups are
 * registered separately and looked up by id.
 */
#include "client/world/scene/building/MapObjectManager.hpp"

#include "client/foundation/helpers/UniqueId.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/scene/building/ObjectSetup.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora {

void MapObjectManager::Init() {
  placed_.clear();
  sceneryRoots_.clear();
  groups_.clear();
  MapResources::Instance().Clear();
}

void MapObjectManager::SetRootTransform() {
  // A parent that the scene lacks is stored as null, and AddSceneObject() then skips scenery of
  // that kind.
  const World& world = World::current();
  sceneryRoots_ = {{MapObjectType::MAP_DECO, world.find(MapPaths::Decorations)},
                   {MapObjectType::MAP_OBSTACLE, world.find(MapPaths::Obstacles)},
                   {MapObjectType::MAP_EFFECT, world.find(MapPaths::Effects)}};
}

void MapObjectManager::AddSceneObject(const MapInfo& map, const ObjectInfo& info, Object* sceneObject) {
  const auto root = sceneryRoots_.find(info.Type);
  auto* resource = IsResource(info.Type) && sceneObject ? sceneObject->get<MapObjectResource>() : nullptr;
  const bool isScenery = root != sceneryRoots_.end() && root->second;
  // The order matters: the id is recorded only once the object can be used. An object without a
  // parent or component isn't marked as placed, so a later call can still add it.
  if ((!resource && !isScenery) || !placed_.insert(info.UniqueId).second) return;

  const std::string folder = map.GetTemplateFolder(info.Type);
  const std::string& name = map.GetTemplateInfo(info.TemplateIndex).Name;
  if (isScenery) return PlaceScenery(folder + name, info, *root->second);
  // The fields must be filled in before Init() runs.
  resource->UniqueId = info.UniqueId;
  resource->AssetPath = folder;
  resource->TemplateName = name;
  resource->Init();
}

void MapObjectManager::PlaceScenery(const std::string& path, const ObjectInfo& info, Object& root) const {
  Object* object = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, false);
  if (!object) return;
  object->name = info.Name;
  object->setParent(&root, false);
  object->setLocalPosition(info.Position);
  object->setLocalRotation(info.Rotation);
  object->setLocalScale(info.Scale);
  info.ApplyLightMaps(*object);
  if (info.Type != MapObjectType::MAP_EFFECT && !object->get<UniqueId>())
    object->add<UniqueId>().uniqueId = ParseUniqueId(MapInfo::CreateUniqueId(info.Position));
  SetScriptName(info, *object);
  // Activated last, when the transform, light maps and script name are already set.
  object->setActive(true);
}

void MapObjectManager::AddMonsterGroupComponent(IMapGroup& group) {
  if (!GetMonsterGroupComponent(group.GetUniqueId())) groups_[group.GetUniqueId()] = group.GetGroupObject();
}

IMapGroup* MapObjectManager::GetMonsterGroupComponent(std::int64_t uniqueId) const {
  const auto found = groups_.find(uniqueId);
  // A destroyed object counts as missing, so AddMonsterGroupComponent() can register a new group
  // under the same id.
  const Object* object = found == groups_.end() ? nullptr : found->second.get();
  return object && !object->isDestroyed() ? object->get<IMapGroup>() : nullptr;
}

std::vector<IMapGroup*> MapObjectManager::GetMonsterGroups() const {
  std::vector<IMapGroup*> groups;
  for (const auto& [id, object] : groups_)
    if (IMapGroup* group = GetMonsterGroupComponent(id)) groups.push_back(group);
  return groups;
}

// destroy() takes effect later, so the object is first hidden and detached. Otherwise searches
// below its parent would still find it during this frame.
void MapObjectManager::Discard(Object& object) {
  object.setActive(false);
  object.setParent(nullptr);
  object.destroy();
}

}  // namespace talvora
