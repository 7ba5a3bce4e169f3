/*
 * Turns a finished layout into its two written forms without changing it. The message and the JSON
 * both take the map's id, name and asset path straight from the layout and carry the same version,
 * so a change to one form usually has to be matched in the other.
 */
#include "pipeline/world/MapLayout.hpp"

#include <nlohmann/json.hpp>

#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"

namespace talvora {
namespace {

constexpr const char* Version = "1";

}  // namespace

// Copies templates and objects in the order of their vectors. Positions, rotations, scales and
// fishing points become texts, because the message stores vectors as strings.
Master_Map MapLayout::record() const {
  using ToolJSONFileManager::Vector3ToString;
  Master_Map map;
  map.Index = MapId;
  map.MapName = Name;
  map.ZoneCount = 1;
  map.Version = Version;
  map.AssetPath = AssetPath;
  for (const TemplateInfo& source : Templates) {
    Master_MapObjectPrefab& prefab = map.Prefabs.emplace_back();
    prefab.Index = source.Index;
    prefab.Name = source.Name;
    // Number and name come from the same enum value, so the two can't disagree.
    prefab.TypeNo = static_cast<int>(source.Type);
    prefab.TypeName = NameOf(source.Type);
    prefab.PrefabPath = source.Path;
  }
  for (const ObjectInfo& source : Objects) {
    Master_MapObject& object = map.Objects.emplace_back();
    object.Index = source.Index;
    object.ID = source.UniqueId;
    object.ServerUse = source.IsUsedByServer();
    object.ResourceId = source.ResourceId;
    object.Name = source.Name;
    object.TypeNo = static_cast<int>(source.Type);
    object.PrefabIndex = source.TemplateIndex;
    object.Position = Vector3ToString(source.Position);
    // The message holds Euler angles, so the rotation is converted before it is written as text.
    object.Rotation = Vector3ToString(toEuler(source.Rotation));
    object.Scale = Vector3ToString(source.Scale);
    object.FishingPoint = Vector3ToString(source.FishingPoint);
    object.ActiveSelf = source.ActiveSelf;
    object.PerentIndex = source.ParentIndex;
    object.ParentUniqueID = source.ParentUniqueId;
    object.ChildCount = source.ChildCount;
    object.ColliderRadius = source.ColliderRadius;
    object.MasterId = source.MasterId;
    object.MapIndex = MapId;
  }
  return map;
}

// Goes through the client's own MapInfo, so that the client's code decides the shape of the JSON.
// Without an indent, dump() writes everything on a single line.
std::string MapLayout::toJson() const {
  MapInfo map;
  map.Index = MapId;
  map.MapName = Name;
  map.Version = Version;
  map.AssetPath = AssetPath;
  for (const TemplateInfo& info : Templates) map.AddTemplateInfo(info);
  for (const ObjectInfo& object : Objects) map.AddObject(object);
  return ToolJSONFileManager::MapInfoToJSON(map).dump();
}

}  // namespace talvora
