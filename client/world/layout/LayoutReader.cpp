/*
 * Turns layout files into MapInfo and TemplateInfo values. LoadData finds the asset and parses it,
 * and the JSONTo... functions read each value through Entry, which checks presence and type.
 * JSONToMapInfo adds templates and objects, checks the links between them, and only then derives
 * the patrol points. Problems with the data are thrown as a LayoutError whose text is a predicate,
 * such as "has an invalid vector", to be completed by whoever reports it.
 */
#include <cmath>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/json/Json.hpp"

namespace talvora::ToolJSONFileManager {
namespace {

// Reads the values of a JSON object. Throws a LayoutError if a value is missing or has the wrong type.
class Entry {
 public:
  explicit Entry(const Json& json) : json_(json) {}

  std::int32_t Int(const char* key) const {
    // Read as a double, which holds every 32-bit integer exactly, so that 3000000000 is rejected
    // instead of wrapping around.
    const auto value = Value(key, &Json::is_number_integer).get<double>();
    if (value < INT32_MIN || value > INT32_MAX) throw LayoutError(std::string("has a value out of range for ") + key);
    return static_cast<std::int32_t>(value);
  }
  float Float(const char* key) const { return Value(key, &Json::is_number).get<float>(); }
  bool Bool(const char* key) const { return Value(key, &Json::is_boolean).get<bool>(); }
  const Json& List(const char* key) const { return Value(key, &Json::is_array); }
  // Returns an empty string if the key is missing.
  std::string Text(const char* key) const {
    // Only a missing key is forgiven; a value that isn't a string still throws.
    return json_.contains(key) ? Value(key, &Json::is_string).get<std::string>() : "";
  }
  std::int64_t Id(const char* key) const { return ParseUniqueId(Text(key)); }
  Vec3 Vector(const char* key) const { return StringToVector3(Text(key)); }

 private:
  // Looks up the key and applies the given type test. The end check comes first, because the
  // iterator can't be read there.
  const Json& Value(const char* key, bool (Json::*hasType)() const noexcept) const {
    const auto found = json_.find(key);
    if (found == json_.end() || !((*found).*hasType)())
      throw LayoutError(std::string("has a missing or invalid ") + key);
    return *found;
  }

  // Only a reference, so the JSON must outlive the Entry and whatever List returns.
  const Json& json_;
};

// Reads as many comma-separated numbers as the vector has axes: "1,2.5,3" becomes (1, 2.5, 3).
// Text after the last needed number is ignored. Infinite and NaN values are rejected.
template <class Vector>
Vector ParseVector(std::string_view text) {
  Vector vector{0};
  std::string_view rest = text;
  for (int axis = 0; axis < Vector::length(); ++axis) {
    const std::string_view part = rest.substr(0, rest.find(','));
    const auto number = parseNumber<float>(part);
    if (!number || !std::isfinite(*number)) throw LayoutError("has an invalid vector: " + std::string(text));
    vector[axis] = *number;
    // Drops the number and its comma. The last number has no comma, so the minimum keeps the cut
    // within the text.
    rest.remove_prefix(std::min(part.size() + 1, rest.size()));
  }
  return vector;
}

BushObstacleInfo ReadBushObstacle(const Entry& entry) {
  BushObstacleInfo obstacle{entry.Int("BushObstacle_Shape"), entry.Vector("BushObstacle_Center"),
                            entry.Vector("BushObstacle_Size"), entry.Bool("BushObstacle_Carve")};
  // The remaining keys are required only for obstacles that carve, just as WriteBushObstacle
  // writes them.
  if (!obstacle.Carve) return obstacle;
  obstacle.MoveThreshold = entry.Float("BushObstacle_MoveThreshold");
  obstacle.TimeToStationary = entry.Float("BushObstacle_TimeToStationar");
  obstacle.CarveOnlyStationary = entry.Bool("BushObstacle_CarveOnlyStatio");
  return obstacle;
}

// The points of a patrol are objects two levels below their monster group. Copies their positions to the group.
void AddWaypointsToGroups(MapInfo& map) {
  // Replacing an entry assigns in place and doesn't resize the list, so the loop and its reference
  // stay valid.
  for (const ObjectInfo& marker : map.GetObjects()) {
    if (marker.Name != LayoutNames::Marker) continue;
    // If marker 7 has parent 5 and that has parent 2, the position goes to object 2. A marker
    // without two levels above it throws a LayoutError.
    ObjectInfo group = map.GetObjectInfo(map.GetObjectInfo(marker.ParentIndex).ParentIndex);
    group.Waypoints.push_back(marker.Position);
    map.ReplaceObjectInfo(std::move(group));
  }
}

}  // namespace

Json LoadData(std::string_view path) {
  // Keeps the part from "World" on and removes ".txt": "Assets/World/A.txt" becomes "World/A". A
  // path without "World" gives an empty name, which ends in the error below.
  std::string name(path.substr(std::min(path.find("World"), path.size())));
  if (const std::size_t ending = name.find(".txt"); ending != std::string::npos) name.erase(ending, 4);
  const auto text = name.empty() ? nullptr : AssetManager::Instance().LoadAsset<TextAsset>(name);
  auto document = text ? parseJson(text->text) : std::nullopt;
  if (!document || !document->is_object()) throw LayoutError("is missing or isn't a JSON object");
  return std::move(*document);
}

MapInfo LoadMapInfo(std::string_view path) { return JSONToMapInfo(LoadData(path)); }

std::vector<TemplateInfo> LoadTemplateInfoList(std::string_view path) {
  const Json document = LoadData(path);
  std::vector<TemplateInfo> templates;
  // List returns a reference into document, so it stays valid after the temporary Entry is gone.
  for (const Json& entry : Entry(document).List("Prefabs")) templates.push_back(JSONToTemplateInfo(entry));
  return templates;
}

MapInfo JSONToMapInfo(const Json& document) {
  const Entry top(document);
  for (const char* count : {"ObjectCount", "PrefabCount"}) top.Int(count);  // these must exist, but aren't used
  MapInfo map;
  // Must be set before objects are added, because AddObject builds generated ids from it.
  map.Index = top.Int("Index");
  map.MapName = top.Text("MapName");
  map.Version = top.Text("Version");
  map.AssetPath = top.Text("AssetPath");
  for (const Json& entry : top.List("Prefabs")) map.AddTemplateInfo(JSONToTemplateInfo(entry));
  for (const Json& entry : top.List("Objects")) map.AddObject(JSONToMapObject(entry));
  // Has to come before the waypoints, which rely on each object's Index being its position in the
  // list.
  map.Check();
  AddWaypointsToGroups(map);
  return map;
}

TemplateInfo JSONToTemplateInfo(const Json& json) {
  const Entry entry(json);
  return {entry.Int("Index"), entry.Text("Name"), entry.Text("PrefabPath"), MapObjectType{entry.Int("TypeNo")}};
}

ObjectInfo JSONToMapObject(const Json& json) {
  using enum MapObjectType;
  const Entry entry(json);
  ObjectInfo object;
  object.Index = entry.Int("Index");
  object.UniqueId = entry.Id("ID");
  object.ResourceId = entry.Int("ResourceId");
  object.Name = entry.Text("Name");
  object.Type = MapObjectType{entry.Int("TypeNo")};
  object.TemplateIndex = entry.Int("PrefabIndex");
  object.UniqueIndex = entry.Int("UniqueIndex");
  object.WarpActivate = entry.Bool("WarpActivate");
  object.Position = entry.Vector("Position");
  // Files hold Euler angles, while the object keeps the converted rotation.
  object.Rotation = fromEuler(entry.Vector("Rotation"));
  object.Scale = entry.Vector("Scale");
  object.ActiveSelf = entry.Bool("ActiveSelf");
  object.ParentIndex = entry.Int("PerentIndex");
  object.ChildCount = entry.Int("ChildCount");
  object.ColliderRadius = entry.Float("ColliderRadius");
  object.EventActionTarget = entry.Text("EventActionTarget");
  for (const Json& each : entry.List("LightMapInfos")) {
    const Entry light(each);
    object.AddLightMapInfo({light.Int("LightMapInfoId"), light.Text("ObjectName"), light.Int("LightMapIndex"),
                            StringToVector4(light.Text("TilingOffset"))});
  }

  const MapObjectType type = object.Type;
  // From here on, keys are read only for the types that need them. Other objects keep their
  // defaults even if the file has a value.
  if (type == MAP_FISH) object.FishingPoint = entry.Vector("FishingPoint");
  if (type == BATTLE_MONSTER) object.ParentUniqueId = entry.Id("ParentUniqueID");
  if (type == BATTLE_GROUP || type == BATTLE_MONSTER || type == NPC_QUEST || type == MAP_BUSH)
    object.MasterId = entry.Int("MasterId");
  // For this type the obstacle's keys are required; otherwise the optional stays empty.
  if (type == MAP_BUSH_OBSTACLE) object.BushObstacle = ReadBushObstacle(entry);
  return object;
}

Vec3 StringToVector3(std::string_view text) { return ParseVector<Vec3>(text); }
Vec4 StringToVector4(std::string_view text) { return ParseVector<Vec4>(text); }

}  // namespace talvora::ToolJSONFileManager
