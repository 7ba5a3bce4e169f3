/*
 * Checks the layout of a world map as data: how objects get their ids, how templates are found,
 * and how a map is written to JSON and read back. SmallMap builds one map with a sample of object
 * types, which the round trip and the broken documents share. The broken ones each change a single
 * value, so a refusal can be traced to it.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "client/world/layout/ToolJSONFileManager.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora::ToolJSONFileManager {
namespace {

using enum MapObjectType;

// Returns the stored object rather than the local one, since AddObject fills in its id. The
// callers change or copy it before the next Add, which may move the stored objects.
ObjectInfo& Add(MapInfo& map, MapObjectType type, Vec3 position, std::int32_t parent = -1, std::string name = "") {
  ObjectInfo object;
  object.Index = static_cast<std::int32_t>(map.GetObjects().size());
  object.Type = type;
  object.Position = position;
  object.ParentIndex = parent;
  object.Name = std::move(name);
  map.AddObject(object);
  return const_cast<ObjectInfo&>(map.GetObjects().back());
}

// Contains a group with its patrol, a monster, a pond, a tree and a cloud's obstacle.
MapInfo SmallMap() {
  // The order of the calls gives the indices the other tests rely on: group 0, its waypoint 1 with
  // the spheres 2 and 3, monster 4, pond 5, tree 6 and obstacle 7.
  MapInfo map;
  map.Index = 3;
  map.AssetPath = "Assets/ResourcesForBundle/World/Fields/North/Vale";
  map.AddTemplateInfo({0, "Pine", "Assets/ResourcesForBundle/Pine.prefab", MAP_TREE});
  Add(map, BATTLE_GROUP, {50, 0, 50}).MasterId = 2001;
  Add(map, BATTLE_WAYPOINT, {}, 0, "Waypoint");
  Add(map, BATTLE_WAYPOINT, {1, 0, 2}, 1, "Sphere");
  Add(map, BATTLE_WAYPOINT, {3, 0, 4}, 1, "Sphere");
  Add(map, BATTLE_MONSTER, {1, 0, 1}, 0).ParentUniqueId = map.GetObjectInfo(0).UniqueId;
  Add(map, MAP_FISH, {7, 0, 7}).FishingPoint = {1.5f, 0, -2};
  ObjectInfo& tree = Add(map, MAP_TREE, {9, 0, 9});
  tree.Rotation = fromEuler({0, 370, 0});
  // A tree has no use for a fishing point or a master id, and its two light map entries share the
  // number 1. The round trip is expected to drop the first two and keep only the first entry.
  tree.FishingPoint = Vec3(4);
  tree.MasterId = 4;
  tree.LightMapInfos = {{1, "Crown", 5, {1, 2, 3, 4}}, {1, "Stem", 6, Vec4(0)}};
  Add(map, MAP_BUSH_OBSTACLE, {}).BushObstacle = {1, Vec3(0), {8, 4, 8}, false, 0.5f, 0.5f, true};
  return map;
}

TEST(LayoutTest, IdsAreGeneratedFromPositionsAndTheFirstObjectKeepsADuplicate) {
  MapInfo map;
  map.Index = 3;
  const ObjectInfo tree = Add(map, MAP_TREE, {12.5f, 0, -7.25f});
  // The map's index 3 is followed by five digits for each coordinate, written with four decimals
  // but without point and sign: 12.5000 gives 12500, 0 gives 00000 and -7.25 gives 72500.
  EXPECT_EQ(tree.UniqueId, 3125000000072500);
  EXPECT_EQ(tree.ResourceId, 1);
  EXPECT_EQ(MapInfo::CreateUniqueId({0.0001f, 0, 0}), "000010000000000");
  // A prison gets no id of its own.
  EXPECT_EQ(Add(map, BATTLE_PRISON, {1, 1, 1}).UniqueId, 0);

  const std::int64_t shared = Add(map, MAP_DECO, {1.2345f, 0, 0}).UniqueId;
  // 1.23454 has the same four decimals as 1.2345, so both get one id. The lookup returns index 2,
  // the first of the two, and must still find it after an earlier object is removed.
  EXPECT_EQ(Add(map, MAP_DECO, {1.23454f, 0, 0}).UniqueId, shared);
  EXPECT_EQ(map.GetObjectInfoOfId(shared)->Index, 2);

  map.RemoveObjectInfo(0);
  EXPECT_FALSE(map.GetObjectInfoOfId(tree.UniqueId));
  EXPECT_EQ(map.GetObjectInfoOfId(shared)->Position.x, 1.2345f);

  // 10000 followed by fifteen digits doesn't fit into a signed 64-bit id.
  map.Index = 10000;
  EXPECT_THROW(Add(map, MAP_TREE, {1, 1, 1}), LayoutError);
}

TEST(LayoutTest, TemplatesNeedAPathAndANameFindsTheFirst) {
  MapInfo map;
  // The second entry repeats the first and the third has no path, so two of the four remain. Two
  // Pines with different paths are both kept; a search by name finds the first, a search by path
  // the right one.
  for (const TemplateInfo& info : {TemplateInfo{0, "Pine", "a"}, {0, "Pine", "a"}, {7, "Oak", ""}, {1, "Pine", "b"}})
    map.AddTemplateInfo(info);
  EXPECT_EQ(map.GetTemplates().size(), 2u);
  EXPECT_EQ(map.GetTemplateIndex("Pine"), 0);
  EXPECT_EQ(map.GetTemplateIndex("Oak"), -1);
  EXPECT_EQ(map.GetTemplateInfo("b").Index, 1);
  EXPECT_EQ(map.GetTemplateInfo("c"), TemplateInfo());
}

TEST(LayoutTest, ASavedLayoutIsReadBack) {
  const TestFolder project;
  MapInfo written = SmallMap();
  written.WorldName = "North";
  ASSERT_TRUE(SaveMapInfo(project.path, written, "Vale.txt"));
  // Opened as binary so that the line ends arrive unchanged, because the text must have \r\n and
  // an indent of one space.
  std::ifstream file(project.path / "Assets/ResourcesForBundle/World/Fields/North/Vale.txt", std::ios::binary);
  const std::string text{std::istreambuf_iterator<char>(file), {}};
  EXPECT_TRUE(text.starts_with("{\r\n \"Index\": 3,"));

  const MapInfo map = JSONToMapInfo(Json::parse(text));
  EXPECT_EQ(map.GetTemplateFolder(MAP_TREE), "World/Fields/North/Vale/Prefab/MAP_TREE/");
  const auto& objects = map.GetObjects();
  EXPECT_EQ(objects[0].MasterId, 2001);
  // The group's waypoints are collected from the spheres below its Waypoint object, in their
  // order.
  EXPECT_EQ(objects[0].Waypoints, (std::vector<Vec3>{{1, 0, 2}, {3, 0, 4}}));
  EXPECT_EQ(objects[4].ParentUniqueId, objects[0].UniqueId);
  EXPECT_EQ(objects[5].FishingPoint, Vec3(1.5f, 0, -2));
  const ObjectInfo& tree = objects[6];
  // An angle of 370 degrees is the same rotation as 10.
  EXPECT_NEAR(toEuler(tree.Rotation).y, 10, 0.001);
  EXPECT_TRUE(tree.FishingPoint == Vec3(0) && tree.MasterId == 0);
  ASSERT_EQ(tree.LightMapInfos.size(), 1u);
  EXPECT_EQ(tree.GetLightMapInfo(1)->TilingOffset, Vec4(1, 2, 3, 4));
  EXPECT_EQ(objects[7].BushObstacle->Size, Vec3(8, 4, 8));
  EXPECT_EQ(objects[7].BushObstacle->MoveThreshold, 0);
}

TEST(LayoutTest, ABrokenDocumentIsRefused) {
  // Among the faults are an id too large for 64 bits, a first object that claims index 4, a parent
  // 99 in a map of eight objects, and a waypoint without a parent. Parent 2 for object 0 closes a
  // circle, because 2 belongs to 1 and 1 belongs to 0.
  const std::pair<const char*, Json> faults[]{{"/Index", "three"},
                                              {"/Objects", 5},
                                              {"/Objects/0", nullptr},
                                              {"/Objects/0/ID", "12x"},
                                              {"/Objects/0/ID", "99999999999999999999"},
                                              {"/Objects/0/Position", "1,2"},
                                              {"/Objects/0/Position", "1,nan,2"},
                                              {"/Objects/0/TypeNo", 1ull << 40},
                                              {"/Objects/0/Index", 4},
                                              {"/Objects/0/PrefabIndex", 1},
                                              {"/Objects/0/PerentIndex", 99},
                                              {"/Objects/0/PerentIndex", 2},
                                              {"/Objects/1/PerentIndex", -1}};
  for (const auto& [place, value] : faults) {
    // Each fault gets a fresh document, so that the faults don't add up.
    Json document = MapInfoToJSON(SmallMap());
    document[Json::json_pointer(place)] = value;
    EXPECT_THROW(JSONToMapInfo(document), LayoutError) << place << " = " << value;
  }
  Json boastful = MapInfoToJSON(SmallMap());
  // The stated count isn't relied on: the eight objects present are what is read.
  boastful["ObjectCount"] = INT32_MAX;
  EXPECT_EQ(JSONToMapInfo(boastful).GetObjects().size(), 8u);
  // Exponents are accepted and a fourth number is ignored, while the two numbers of "1,2" above
  // are refused.
  EXPECT_EQ(StringToVector3("1,2e1,3,4"), Vec3(1, 20, 3));
}

}  // namespace
}  // namespace talvora::ToolJSONFileManager
