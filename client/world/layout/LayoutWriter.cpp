/*
 * Turns maps and template lists into JSON and saves them as indented text. The ...ToJSON functions
 * build the document from the inside out, and SaveData writes it, creating the folder if needed.
 * Keys, including their unusual spellings, and the text form of ids and vectors must match what
 * the reader expects, or saved files can't be loaded. Failures to write are returned as false.
 */
#include <cstdio>
#include <fstream>
#include <nlohmann/json.hpp>

#include "client/world/layout/ToolJSONFileManager.hpp"

namespace talvora::ToolJSONFileManager {
namespace {

// Joins the axes with commas, with up to seven significant digits and no trailing zeros: (1, 0.5,
// -0) becomes "1,0.5,0".
template <class Vector>
std::string VectorToString(const Vector& vector) {
  std::string text;
  for (int axis = 0; axis < Vector::length(); ++axis) {
    char number[32];
    std::snprintf(number, sizeof number, axis == 0 ? "%.7g" : ",%.7g", vector[axis] + 0.0f);  // + 0.0f avoids "-0"
    text += number;
  }
  return text;
}

Json TemplatesToJSON(const std::vector<TemplateInfo>& templates) {
  // Starts as an array, so that an empty list is written as [] and not as null, which the reader
  // rejects.
  Json list = Json::array();
  for (const TemplateInfo& info : templates) list.push_back(TemplateInfoToJSON(info));
  return list;
}

void WriteBushObstacle(const BushObstacleInfo& obstacle, Json& json) {
  json["BushObstacle_Shape"] = obstacle.Shape;
  json["BushObstacle_Center"] = Vector3ToString(obstacle.Center);
  json["BushObstacle_Size"] = Vector3ToString(obstacle.Size);
  json["BushObstacle_Carve"] = obstacle.Carve;
  // Without carving, the reader doesn't ask for the other three values.
  if (!obstacle.Carve) return;
  json["BushObstacle_MoveThreshold"] = obstacle.MoveThreshold;
  json["BushObstacle_TimeToStationar"] = obstacle.TimeToStationary;
  json["BushObstacle_CarveOnlyStatio"] = obstacle.CarveOnlyStationary;
}

}  // namespace

Json MapInfoToJSON(const MapInfo& map) {
  Json document;
  document["Index"] = map.Index;
  document["MapName"] = map.MapName;
  document["Version"] = map.Version;
  document["AssetPath"] = map.AssetPath;
  // Both counts are taken from the lists, so they can't disagree with them.
  document["ObjectCount"] = map.GetObjects().size();
  document["PrefabCount"] = map.GetTemplates().size();
  document["Prefabs"] = TemplatesToJSON(map.GetTemplates());
  Json& objects = document["Objects"] = Json::array();
  for (const ObjectInfo& object : map.GetObjects()) objects.push_back(ObjectInfoToJSON(object));
  return document;
}

// The reader takes the type from TypeNo; TypeName only repeats it as text.
Json TemplateInfoToJSON(const TemplateInfo& info) {
  return {{"Index", info.Index},
          {"Name", info.Name},
          {"TypeNo", static_cast<int>(info.Type)},
          {"TypeName", NameOf(info.Type)},
          {"PrefabPath", info.Path}};
}

// Ids are written as strings, because the reader parses them from text. Waypoints are left out,
// since loading derives them again from the marker objects.
Json ObjectInfoToJSON(const ObjectInfo& object) {
  Json json{{"Index", object.Index},
            {"ID", std::to_string(object.UniqueId)},
            {"ServerUse", object.IsUsedByServer()},
            {"ResourceId", object.ResourceId},
            {"Name", object.Name},
            {"TypeNo", static_cast<int>(object.Type)},
            {"PrefabIndex", object.TemplateIndex},
            {"UniqueIndex", object.UniqueIndex},
            {"WarpActivate", object.WarpActivate},
            {"Position", Vector3ToString(object.Position)},
            {"Rotation", Vector3ToString(toEuler(object.Rotation))},
            {"Scale", Vector3ToString(object.Scale)},
            {"FishingPoint", Vector3ToString(object.FishingPoint)},
            {"ActiveSelf", object.ActiveSelf},
            {"PerentIndex", object.ParentIndex}};
  if (object.Type == MapObjectType::BATTLE_MONSTER) json["ParentUniqueID"] = std::to_string(object.ParentUniqueId);
  json["ChildCount"] = object.ChildCount;
  json["ColliderRadius"] = object.ColliderRadius;
  json["MasterId"] = object.MasterId;
  Json& lights = json["LightMapInfos"] = Json::array();
  for (const LightMapInfo& light : object.LightMapInfos) {
    lights.push_back({{"LightMapInfoId", light.Id},
                      {"ObjectName", light.ObjectName},
                      {"LightMapIndex", light.LightMapIndex},
                      {"TilingOffset", Vector4ToString(light.TilingOffset)}});
  }
  // An object of this type without obstacle data gets default values, because the reader requires
  // the keys.
  if (object.Type == MapObjectType::MAP_BUSH_OBSTACLE)
    WriteBushObstacle(object.BushObstacle.value_or(BushObstacleInfo()), json);
  json["EventActionTarget"] = object.EventActionTarget;
  return json;
}

bool SaveMapInfo(const std::filesystem::path& project, const MapInfo& map, const std::string& fileName) {
  return SaveData(project / DefaultSavePath / map.WorldName / fileName, MapInfoToJSON(map));
}

bool SaveTemplateInfoList(const std::filesystem::path& project, const std::vector<TemplateInfo>& templates) {
  // The list is wrapped in an object, because LoadData accepts nothing else at the top level.
  return SaveData(project / "Assets/Resources/Data/Map/PrefabTypeList.txt", {{"Prefabs", TemplatesToJSON(templates)}});
}

bool SaveData(const std::filesystem::path& file, const Json& document) {
  std::error_code ignored;  // if creating the folder fails, opening the file fails, too
  std::filesystem::create_directories(file.parent_path(), ignored);
  // Binary mode keeps the platform from translating line ends, which would double the '\r' added
  // below on Windows.
  std::ofstream out(file, std::ios::binary);
  // Line breaks inside JSON strings are escaped, so each '\n' found here ends a line of the layout
  // and becomes "\r\n".
  for (const char letter : document.dump(1)) {
    if (letter == '\n') out.put('\r');
    out.put(letter);
  }
  // Flushing first makes errors in the last buffered bytes count. A file that couldn't be opened
  // also gives false.
  return out.flush().good();
}

std::string Vector3ToString(Vec3 vector) { return VectorToString(vector); }
std::string Vector4ToString(Vec4 vector) { return VectorToString(vector); }

}  // namespace talvora::ToolJSONFileManager
