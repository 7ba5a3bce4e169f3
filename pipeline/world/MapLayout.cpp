#include "pipeline/world/MapLayout.hpp"

#include <cstdio>
#include <nlohmann/json.hpp>

#include "client/protocol/messages/masterdata/Maps.hpp"

namespace talvora {
namespace {

constexpr const char* kVersion = "1";

std::string textOf(const LayoutPoint& point) {
  char text[64];
  std::snprintf(text, sizeof text, "%.7g,%.7g,%.7g", point.X, point.Y, point.Z);
  return text;
}

int resourceOf(const LayoutObject& object) { return isResource(object.Kind) ? static_cast<int>(object.Kind) - 1 : 0; }

bool keptByServer(const LayoutObject& object) {
  return object.Id != 0 && object.Kind != LayoutKind::MAP_DECO && object.Kind != LayoutKind::MAP_OBSTACLE &&
         object.Kind != LayoutKind::MAP_START_POINT;
}

nlohmann::ordered_json documentOf(const LayoutObject& object, int index) {
  nlohmann::ordered_json json{{"Index", index},
                              {"ID", std::to_string(object.Id)},
                              {"ServerUse", keptByServer(object)},
                              {"ResourceId", resourceOf(object)},
                              {"Name", object.Name},
                              {"TypeNo", static_cast<int>(object.Kind)},
                              {"PrefabIndex", object.Template},
                              {"UniqueIndex", object.WarpPair},
                              {"WarpActivate", object.Kind == LayoutKind::MAP_WARP},
                              {"Position", textOf(object.Position)},
                              {"Rotation", textOf(object.Rotation)},
                              {"Scale", textOf(object.Scale)},
                              {"FishingPoint", textOf(object.FishingPoint)},
                              {"ActiveSelf", true},
                              {"PerentIndex", object.Parent}};
  if (object.Kind == LayoutKind::BATTLE_MONSTER) json["ParentUniqueID"] = std::to_string(object.ParentId);
  json["ChildCount"] = object.ChildCount;
  json["ColliderRadius"] = object.ColliderRadius;
  json["MasterId"] = object.MasterId;
  json["LightMapInfos"] = nlohmann::ordered_json::array();
  if (object.Obstacle) {
    json["BushObstacle_Shape"] = 1;  // a box
    json["BushObstacle_Center"] = textOf({});
    json["BushObstacle_Size"] = textOf(*object.Obstacle);
    json["BushObstacle_Carve"] = true;
    json["BushObstacle_MoveThreshold"] = 0.1F;
    json["BushObstacle_TimeToStationar"] = 0.5F;
    json["BushObstacle_CarveOnlyStatio"] = false;
  }
  json["EventActionTarget"] = "";
  return json;
}

}  // namespace

const char* nameOf(LayoutKind kind) {
  switch (kind) {
    case LayoutKind::NONE:
      return "NONE";
    case LayoutKind::MAP_TERRAIN:
      return "MAP_TERRAIN";
    case LayoutKind::MAP_TREE:
      return "MAP_TREE";
    case LayoutKind::MAP_MINERAL:
      return "MAP_MINERAL";
    case LayoutKind::MAP_FISH:
      return "MAP_FISH";
    case LayoutKind::MAP_SHEEP:
      return "MAP_SHEEP";
    case LayoutKind::MAP_PART:
      return "MAP_PART";
    case LayoutKind::MAP_MANA:
      return "MAP_MANA";
    case LayoutKind::MAP_DECO:
      return "MAP_DECO";
    case LayoutKind::MAP_OBSTACLE:
      return "MAP_OBSTACLE";
    case LayoutKind::MAP_START_POINT:
      return "MAP_START_POINT";
    case LayoutKind::MAP_WARP:
      return "MAP_WARP";
    case LayoutKind::MAP_BUSH:
      return "MAP_BUSH";
    case LayoutKind::MAP_BUSH_PARTICLE:
      return "MAP_BUSH_PARTICLE";
    case LayoutKind::MAP_BUSH_OBSTACLE:
      return "MAP_BUSH_OBSTACLE";
    case LayoutKind::BATTLE_MONSTER:
      return "BATTLE_MONSTER";
    case LayoutKind::BATTLE_WAYPOINT:
      return "BATTLE_WAYPOINT";
    case LayoutKind::BATTLE_GROUP:
      return "BATTLE_GROUP";
    case LayoutKind::BATTLE_RANGEMARK:
      return "BATTLE_RANGEMARK";
    case LayoutKind::BATTLE_PRISON:
      return "BATTLE_PRISON";
    case LayoutKind::NPC_QUEST:
      return "NPC_QUEST";
  }
  return "NONE";
}

Master_Map MapLayout::record() const {
  Master_Map map;
  map.Index = MapId;
  map.MapName = Name;
  map.ZoneCount = 1;
  map.Version = kVersion;
  map.AssetPath = AssetPath;
  for (const LayoutTemplate& source : Templates) {
    Master_MapObjectPrefab& prefab = map.Prefabs.emplace_back();
    prefab.Index = static_cast<int>(map.Prefabs.size()) - 1;
    prefab.Name = source.Name;
    prefab.TypeNo = static_cast<int>(source.Kind);
    prefab.TypeName = nameOf(source.Kind);
    prefab.PrefabPath = source.Path;
  }
  for (const LayoutObject& source : Objects) {
    Master_MapObject& object = map.Objects.emplace_back();
    object.Index = static_cast<int>(map.Objects.size()) - 1;
    object.ID = source.Id;
    object.ServerUse = keptByServer(source);
    object.ResourceId = resourceOf(source);
    object.Name = source.Name;
    object.TypeNo = static_cast<int>(source.Kind);
    object.PrefabIndex = source.Template;
    object.Position = textOf(source.Position);
    object.Rotation = textOf(source.Rotation);
    object.Scale = textOf(source.Scale);
    object.FishingPoint = textOf(source.FishingPoint);
    object.ActiveSelf = true;
    object.PerentIndex = source.Parent;
    object.ParentUniqueID = source.ParentId;
    object.ChildCount = source.ChildCount;
    object.ColliderRadius = source.ColliderRadius;
    object.MasterId = source.MasterId;
    object.MapIndex = MapId;
  }
  return map;
}

std::string MapLayout::document() const {
  nlohmann::ordered_json prefabs = nlohmann::ordered_json::array();
  for (const LayoutTemplate& source : Templates) {
    prefabs.push_back({{"Index", prefabs.size()},
                       {"Name", source.Name},
                       {"TypeNo", static_cast<int>(source.Kind)},
                       {"TypeName", nameOf(source.Kind)},
                       {"PrefabPath", source.Path}});
  }
  nlohmann::ordered_json objects = nlohmann::ordered_json::array();
  for (const LayoutObject& source : Objects) {
    objects.push_back(documentOf(source, static_cast<int>(objects.size())));
  }
  const nlohmann::ordered_json document{{"Index", MapId},
                                        {"MapName", Name},
                                        {"Version", kVersion},
                                        {"AssetPath", AssetPath},
                                        {"ObjectCount", objects.size()},
                                        {"PrefabCount", prefabs.size()},
                                        {"Prefabs", std::move(prefabs)},
                                        {"Objects", std::move(objects)}};
  return document.dump(1);
}

}  // namespace talvora
