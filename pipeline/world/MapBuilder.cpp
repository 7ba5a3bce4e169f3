/*
 * Converts a map drawn with letters into a flat list of objects and a list of the prefabs they
 * use. Objects refer to their parents and templates by index, so the order in which they are added
 * matters: first the root, then the terrain, then the features of the legend with their children.
 * The name and folder of the map must be known before that, because template paths and unique ids
 * contain them. Most mistakes are collected while building goes on; only an invalid map name or
 * cell size gives an empty layout.
 */
#include "pipeline/world/MapBuilder.hpp"

#include <algorithm>
#include <cmath>
#include <limits>
#include <set>

#include "client/masterdata/RowKinds.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Dungeons.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "engine/nav/NavObstacle.hpp"

namespace talvora {
namespace {

constexpr const char* BundleRoot = "Assets/ResourcesForBundle/";
// A full circle in radians.
constexpr float Turn = 6.2831853f;

// These kinds are valid in the legend but create no objects. Fields and roads also serve as shores
// in offsetToNearestShore.
const std::set<std::string, std::less<>> Grounds{"Water", "Field", "Road", "Rock"};

// Describes how objects of a kind are added to the layout. Their parent is an empty object named Container, where the
// client looks for them.
struct Placement {
  // Becomes the type of the objects and part of their unique ids.
  MapObjectType Kind;
  const char* Container;
  // The settings that an object in the map's legend may have, such as "turn 190". The setting "road" is always allowed.
  std::set<std::string, std::less<>> Settings{"turn", "astray"};
};

// A third value replaces the default settings instead of adding to them, so a warp can't have
// "turn". Kinds may share an object type: "farm" and "mana" do, and fillScenery tells them apart
// by the feature's kind.
const std::map<std::string, Placement, std::less<>> Placements{
    {"start", {MapObjectType::MAP_START_POINT, "StartingPoints"}},
    {"tree", {MapObjectType::MAP_TREE, "Trees"}},
    {"mineral", {MapObjectType::MAP_MINERAL, "Minerals"}},
    {"fish", {MapObjectType::MAP_FISH, "Fishes"}},
    {"sheep", {MapObjectType::MAP_SHEEP, "Sheep"}},
    {"parts", {MapObjectType::MAP_PART, "Parts"}},
    {"mana", {MapObjectType::MAP_MANA, "Mana"}},
    {"farm", {MapObjectType::MAP_MANA, "Farms"}},
    {"deco", {MapObjectType::MAP_DECO, "Decorations"}},
    {"obstacle", {MapObjectType::MAP_OBSTACLE, "Obstacles"}},
    {"paving", {MapObjectType::MAP_ROAD, "Roads"}},
    {"effect", {MapObjectType::MAP_EFFECT, "Effects"}},
    {"lesson", {MapObjectType::MAP_TERRAIN, "Terrain"}},
    {"warp", {MapObjectType::MAP_WARP, "Warps", {"pair", "asleep"}}},
    {"cloud", {MapObjectType::MAP_BUSH, "Bushes", {"radius"}}},
    {"group", {MapObjectType::BATTLE_GROUP, "Monsters", {"patrol"}}},
    {"npc", {MapObjectType::NPC_QUEST, "NPCs"}}};

// `id` is a pointer to the member that holds the row's number. Returns rows.end() if there is no
// such row.
template <class Rows, class Id>
auto findRow(const Rows& rows, Id id, int number) {
  return std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return row.*id == number; });
}

// Builds one layout. build() moves the result out, so a builder can't be used twice.
class Builder {
 public:
  Builder(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes)
      : picture_(picture), tables_(tables), mistakes_(mistakes) {}

  MapLayout build() {
    if (!initLayout()) return {};
    addTerrain();
    // Objects are grouped by letter, not by their place in the picture, because placeFeature
    // searches the whole picture for one letter.
    for (const auto& [letter, feature] : picture_.Legend) {
      const auto placement = Placements.find(feature.Kind);
      if (placement != Placements.end())
        placeFeature(letter, feature, placement->second);
      else if (!Grounds.contains(feature.Kind))
        mistakes_.add(feature.Location, "unknown kind of map object: " + feature.Kind);
    }
    // Needs the warps of the entire legend, so it can't run while they are being placed.
    checkInactiveWarps();
    // Counts direct children once the list is complete. The root has the parent -1 and is skipped.
    for (const ObjectInfo& object : layout_.Objects) {
      if (object.ParentIndex >= 0) ++layout_.Objects[static_cast<std::size_t>(object.ParentIndex)].ChildCount;
    }
    // A member isn't moved implicitly by return, so this avoids a copy of the layout.
    return std::move(layout_);
  }

 private:
  bool initLayout() {
    cell_ = picture_.setting("cell");
    const std::string& name = picture_.Name;
    std::string folder;
    // A row id of 0 means that the name wasn't found. A name that is in both tables is taken as a
    // world map.
    if (const int map = tables_.findRowId("worldmap", name)) {
      const auto& row = *findRow(tables_.rows<Master_WorldMaps>(), &Master_WorldMap::MapId, map);
      layout_.MapId = map;
      folder = row.MapWorldName + "/" + row.MapResourceName;
    } else if (const int dungeon = tables_.findRowId("dungeon", name)) {
      const auto& row = *findRow(tables_.rows<Master_Dungeons>(), &Master_Dungeon::MapId, dungeon);
      layout_.MapId = dungeon;
      folder = row.DungeonBelongto + "/" + row.MapResourceName;
    }
    if (folder.empty() || cell_ <= 0) {
      mistakes_.add(picture_.Location, "needs a valid map name and cell size");
      return false;
    }
    layout_.Name = name;
    // The brackets are needed: two plain C strings can't be joined with +.
    layout_.AssetPath = BundleRoot + ("World/Fields/" + folder);
    return true;
  }

  // Must be called first, so that the terrain gets template 0. The client would ignore scenery that uses this template.
  void addTerrain() {
    // The root must be object 0, because findOrAddContainer looks for children of 0.
    add(MapObjectType::NONE, "Map", -1);
    const int terrain = findOrAddContainer("Terrain");
    layout_.Objects[add(MapObjectType::MAP_TERRAIN, "Terrain", terrain)].TemplateIndex =
        addMapTemplate(MapObjectType::MAP_TERRAIN, "Terrain");
    // The width of the map, measured on the first row: 40 letters with a cell size of 50 give 2000
    // and a scale of 2.
    const float size = cell_ * static_cast<float>(picture_.Rows[0].size());
    layout_.Objects[add(MapObjectType::NONE, "MapSize", terrain)].Scale.x = size / 1000;
  }

  // Returns an index instead of a reference, since the next call may move the objects in memory.
  // An object's Index is its position in the list, so objects must not be removed or reordered.
  std::size_t add(MapObjectType kind, const std::string& name, int parent) {
    ObjectInfo& object = layout_.Objects.emplace_back();
    object.Index = static_cast<int>(layout_.Objects.size()) - 1;
    object.ActiveSelf = true;
    object.ResourceId = ResourceSortOf(kind);
    object.Type = kind;
    object.Name = name;
    object.ParentIndex = parent;
    return layout_.Objects.size() - 1;
  }

  // Creates a container when it is first needed. Comparing the parent as well keeps it apart from
  // objects of the same name, such as the "Terrain" inside the container "Terrain".
  int findOrAddContainer(const std::string& name) {
    const auto found = std::find_if(layout_.Objects.begin(), layout_.Objects.end(), [&](const ObjectInfo& object) {
      return object.ParentIndex == 0 && object.Name == name;
    });
    if (found != layout_.Objects.end()) return static_cast<int>(found - layout_.Objects.begin());
    return static_cast<int>(add(MapObjectType::NONE, name, 0));
  }

  int addMapTemplate(MapObjectType kind, const std::string& name) {
    return addTemplate(kind, name, layout_.AssetPath + "/Prefab/" + NameOf(kind) + "/" + name + ".prefab");
  }

  // Objects with the same path share a template. The name and kind of the first one are kept.
  int addTemplate(MapObjectType kind, const std::string& name, const std::string& path) {
    std::vector<TemplateInfo>& templates = layout_.Templates;
    const auto found =
        std::find_if(templates.begin(), templates.end(), [&](const auto& known) { return known.Path == path; });
    if (found != templates.end()) return static_cast<int>(found - templates.begin());
    templates.push_back({static_cast<int>(templates.size()), name, path, kind});
    return static_cast<int>(templates.size()) - 1;
  }

  void placeFeature(char letter, const MapFeature& feature, const Placement& placement) {
    // A setting that isn't allowed is reported, but the objects are still placed.
    for (const auto& [name, value] : feature.Settings)
      if (name != "road" && !placement.Settings.contains(name))
        mistakes_.add(feature.Location, feature.Kind + " has no " + name);
    const int parent = findOrAddContainer(placement.Container);
    for (std::size_t row = 0; row < picture_.Rows.size(); ++row) {
      for (std::size_t column = 0; column < picture_.Rows[row].size(); ++column) {
        if (picture_.Rows[row][column] != letter) continue;
        const Vec3 position = cellCentre(column, row);
        // The index is kept because fillCloud and fillGroup add children, which may invalidate
        // references to this object.
        const std::size_t index = add(placement.Kind, feature.Name, parent);
        layout_.Objects[index].Position = position;
        // Uses the centre of the cell, before fillScenery moves the object. Changing "astray"
        // therefore leaves the id as it is.
        layout_.Objects[index].UniqueId = createUniqueId(placement.Kind, position);
        layout_.Objects[index].EventActionTarget = feature.Target;
        switch (placement.Kind) {
          case MapObjectType::BATTLE_GROUP:
            fillGroup(index, feature);
            break;
          case MapObjectType::NPC_QUEST:
            fillCharacter(index, feature);
            break;
          case MapObjectType::MAP_BUSH:
            fillCloud(index, feature);
            break;
          default:
            fillScenery(index, feature, column, row);
            break;
        }
      }
    }
  }

  // A cart that finds no other route would drive to an inactive warp of a pair, and stop there.
  void checkInactiveWarps() {
    for (const auto& [letter, feature] : picture_.Legend) {
      if (feature.setting("asleep") == 0) continue;
      // The count includes the inactive warp itself, so more than one means that another warp has
      // the same pair. Drawing the inactive warp's letter twice is reported too.
      const auto isPaired = [pair = static_cast<int>(feature.setting("pair"))](const ObjectInfo& object) {
        return object.Type == MapObjectType::MAP_WARP && object.UniqueIndex == pair;
      };
      if (std::ranges::count_if(layout_.Objects, isPaired) > 1)
        mistakes_.add(feature.Location, "an inactive warp needs a \"pair\" that no other warp has");
    }
  }

  // Rows are counted from the top of the picture while z grows upwards. With three rows and a cell
  // size of 10, row 0 has its centre at z = 25 and row 2 at z = 5.
  Vec3 cellCentre(std::size_t column, std::size_t row) const {
    return {(static_cast<float>(column) + 0.5f) * cell_, 0,
            (static_cast<float>(picture_.Rows.size() - row) - 0.5f) * cell_};
  }

  // Creates an id from the map, the kind and the position. Players' progress is stored under these ids, so they must
  // not change when other objects are added. The client reads the map's id from the first digits.
  std::int64_t createUniqueId(MapObjectType kind, const Vec3& position) const {
    const auto x = static_cast<std::int64_t>(std::lround(position.x * 10));
    const auto z = static_cast<std::int64_t>(std::lround(position.z * 10));
    // The kind takes three digits, x and z six each, in tenths of a unit. Map 12, kind 7, x = 25
    // and z = 105 give 12 007 000250 001050. Coordinates must be at least 0 and below 100000 to
    // keep to their digits, and map ids above 9223 don't fit into 64 bits.
    return ((layout_.MapId * 1000LL + static_cast<int>(kind)) * 1'000'000 + x) * 1'000'000 + z;
  }

  void fillScenery(std::size_t index, const MapFeature& feature, std::size_t column, std::size_t row) {
    ObjectInfo& object = layout_.Objects[index];
    if (feature.Kind == "farm") {
      // Layouts have no object type for farms. The server recognises them by their ResourceId.
      object.ResourceId = static_cast<int>(MapResourceSort::Farm);
      object.TemplateIndex =
          addTemplate(MapObjectType::NONE, feature.Name, BundleRoot + ("Map/" + feature.Name + ".prefab"));
      return;
    }
    object.TemplateIndex = addMapTemplate(object.Type, feature.Name);
    if (object.Type == MapObjectType::MAP_WARP) {
      // checkInactiveWarps compares this number later.
      object.UniqueIndex = static_cast<int>(feature.setting("pair"));
      object.WarpActivate = feature.setting("asleep") == 0;
      object.ColliderRadius = cell_ * 0.8f;
    } else if (object.Type == MapObjectType::MAP_FISH) {
      object.FishingPoint = offsetToNearestShore(column, row);
    } else if (feature.Settings.contains("turn")) {
      // A fixed direction also keeps the object in the centre of its cell, because "astray" is
      // applied in the next branch only.
      object.Rotation = fromEuler({0, feature.setting("turn"), 0});
    } else if (object.Type != MapObjectType::MAP_START_POINT) {
      // Vary the directions and positions of the objects, or forests would look too regular.
      const auto chance = static_cast<float>((column * 73 + row * 151) % 360);
      // The angle depends only on the cell, so building the map again gives the same result.
      // Column 2 and row 3 give (146 + 453) % 360 = 239 degrees.
      object.Rotation = fromEuler({0, chance, 0});
      // Shifts the object by the distance "astray". The factor 7 separates the direction of the
      // shift from the direction the object faces.
      object.Position += fromEuler({0, chance * 7, 0}) * Forward * feature.setting("astray");
    }
  }

  // Compares the centres of the cells and returns the way from the fish to the closest field or
  // road, or zero if the map has neither.
  Vec3 offsetToNearestShore(std::size_t column, std::size_t row) const {
    const Vec3 from = cellCentre(column, row);
    Vec3 shore{0};
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t z = 0; z < picture_.Rows.size(); ++z) {
      for (std::size_t x = 0; x < picture_.Rows[z].size(); ++x) {
        const std::string& kind = picture_.Legend.at(picture_.Rows[z][x]).Kind;
        if (kind != "Field" && kind != "Road") continue;
        const Vec3 to = cellCentre(x, z);
        const float distance = std::hypot(to.x - from.x, to.z - from.z);
        // Between equally near cells the first one wins: the upper row, then the left column.
        if (distance >= nearest) continue;
        nearest = distance;
        shore = {to.x - from.x, 0, to.z - from.z};
      }
    }
    return shore;
  }

  void fillCharacter(std::size_t index, const MapFeature& feature) {
    const int id = masterIdOf("npc", feature);
    const auto& rows = tables_.rows<Master_NPCs>();
    const auto row = findRow(rows, &Master_NPC::NPCId, id);
    // masterIdOf has already reported a missing name. The object stays in the layout without a
    // template.
    if (row == rows.end()) return;
    ObjectInfo& object = layout_.Objects[index];
    object.MasterId = id;
    object.Rotation = fromEuler({0, feature.setting("turn"), 0});
    // The name from the legend is replaced by that of the model, which also gives the path of the
    // template.
    object.Name = row->NPCFileName;
    object.TemplateIndex =
        addTemplate(MapObjectType::NPC_QUEST, object.Name, BundleRoot + ("Character/NPC/" + object.Name + ".prefab"));
  }

  void fillCloud(std::size_t index, const MapFeature& feature) {
    // Holds 0 if the name is unknown; the cloud is built nevertheless.
    layout_.Objects[index].MasterId = masterIdOf("bush", feature);
    const float radius = feature.setting("radius", 50);
    const int parent = static_cast<int>(index);
    // `smoke` must be filled in completely before the next add(), which may invalidate it.
    ObjectInfo& smoke = layout_.Objects[add(MapObjectType::MAP_BUSH_PARTICLE, "Cloud", parent)];
    smoke.TemplateIndex = addTemplate(smoke.Type, "fx_cloud", BundleRoot + std::string("Effect/Map/fx_cloud.prefab"));
    // The default radius of 50 gives a scale of 5.
    smoke.Scale = {radius / 10, radius / 10, radius / 10};
    ObjectInfo& wall = layout_.Objects[add(MapObjectType::MAP_BUSH_OBSTACLE, "CloudObstacle", parent)];
    wall.TemplateIndex = addTemplate(wall.Type, "CloudObstacle", BundleRoot + std::string("Map/CloudObstacle.prefab"));
    // The square that is covered by the cloud. The client also uses it as the cloud's size.
    wall.BushObstacle = {
        static_cast<int>(NavObstacleShape::Box), Vec3(0), {radius * 2, 40, radius * 2}, true, 0.1f, 0.5f};
  }

  // Several rows can belong to one group. The templates of the monsters in all of them are added,
  // but only the row with the most monsters is placed on the map.
  void fillGroup(std::size_t index, const MapFeature& feature) {
    const int id = masterIdOf("monstergroup", feature);
    const Master_MonsterGroup* largest = nullptr;
    std::size_t count = 0;
    for (const Master_MonsterGroup& row : tables_.rows<Master_MonsterGroups>()) {
      if (row.MonsterGroupId != id) continue;
      const std::vector<int> monsters = monsterIdsOf(row);
      for (const int monster : monsters) addMonsterTemplate(monster);
      // Keeps the first of several rows of equal size and skips rows without monsters.
      if (monsters.size() <= count) continue;
      largest = &row;
      count = monsters.size();
    }
    // Without a usable row the group remains an object without children.
    if (!largest) return;
    layout_.Objects[index].MasterId = id;
    layout_.Objects[index].ColliderRadius = static_cast<float>(largest->Collider);

    const int parent = static_cast<int>(index);
    const auto range = static_cast<float>(largest->Range);
    ObjectInfo& mark = layout_.Objects[add(MapObjectType::BATTLE_RANGEMARK, "MonsterGroupRangeMark", parent)];
    mark.TemplateIndex = addTemplate(mark.Type, mark.Name, BundleRoot + ("Battle/" + mark.Name + ".prefab"));
    mark.Scale = {range * 2.5f, 1, range * 2.5f};  // because the ring in the model has a radius of 0.4
    // From here on `mark` may be invalid, since add() can move the objects.
    ObjectInfo& prison =
        layout_.Objects[add(MapObjectType::BATTLE_PRISON, "PIG_prison_" + std::to_string(largest->PrisonType), parent)];
    prison.TemplateIndex = addTemplate(prison.Type, prison.Name, BundleRoot + ("Building/" + prison.Name + ".prefab"));

    const std::vector<int> monsters = monsterIdsOf(*largest);
    for (std::size_t at = 0; at < monsters.size(); ++at) {
      // Place the monsters in a circle. The first one stands in front, where the camera can see it.
      addMonster(index, monsters[at], Turn * (0.5f + static_cast<float>(at) / static_cast<float>(count)),
                 range * 0.45f);
    }
    if (const float distance = feature.setting("patrol"); distance > 0) addPatrol(index, distance);
  }

  static std::vector<int> monsterIdsOf(const Master_MonsterGroup& group) {
    std::vector<int> monsters;
    // The ids are separated by semicolons. A part that can't be read becomes 0 and still takes up
    // a place in the circle.
    for (const std::string& part : split(group.MonsterId, ';')) {
      monsters.push_back(static_cast<int>(readNumber(part).value_or(0)));
    }
    return monsters;
  }

  // Returns -1 if the table has no such monster. Callers must check this before they use it as an
  // index.
  int addMonsterTemplate(int monster) {
    const auto& rows = tables_.rows<Master_Monsters>();
    const auto row = findRow(rows, &Master_Monster::MonsterId, monster);
    if (row == rows.end()) return -1;
    const std::string& name = row->MonsterFileName;
    return addTemplate(MapObjectType::BATTLE_MONSTER, name,
                       BundleRoot + ("Character/Monster/" + name + "/" + name + ".prefab"));
  }

  void addMonster(std::size_t group, int monster, float angle, float distance) {
    const int model = addMonsterTemplate(monster);
    // An unknown monster is left out, and its place in the circle stays empty.
    if (model < 0) return;
    const std::size_t index = add(MapObjectType::BATTLE_MONSTER,
                                  layout_.Templates[static_cast<std::size_t>(model)].Name, static_cast<int>(group));
    // Both references are taken after add(), which could have invalidated them.
    ObjectInfo& object = layout_.Objects[index];
    const ObjectInfo& owner = layout_.Objects[group];
    object.TemplateIndex = model;
    object.MasterId = monster;
    object.ParentUniqueId = owner.UniqueId;
    // Relative to the group, while the unique id below uses the sum of both positions. Otherwise
    // equal groups on one map would give their monsters the same ids.
    object.Position = {distance * std::sin(angle), 0, distance * std::cos(angle)};
    // Converts radians to degrees, so the monster's direction follows its place in the circle.
    object.Rotation = fromEuler({0, angle * 360 / Turn, 0});
    object.UniqueId =
        createUniqueId(object.Type, {owner.Position.x + object.Position.x, 0, owner.Position.z + object.Position.z});
  }

  // Adds the points of a group's patrol, in world coordinates. The client expects them to be grandchildren of the
  // group.
  void addPatrol(std::size_t group, float distance) {
    // A copy, because the calls of add() below may move the group in memory.
    const Vec3 centre = layout_.Objects[group].Position;
    const int waypoint = static_cast<int>(add(MapObjectType::BATTLE_WAYPOINT, "Waypoint", static_cast<int>(group)));
    for (int corner = 0; corner < 4; ++corner) {
      // The points are a quarter turn apart: a distance of 20 gives the offsets (0, 20), (20, 0),
      // (0, -20) and (-20, 0) in x and z.
      const float angle = Turn * static_cast<float>(corner) / 4;
      layout_.Objects[add(MapObjectType::BATTLE_WAYPOINT, "Sphere", waypoint)].Position = {
          centre.x + distance * std::sin(angle), 0, centre.z + distance * std::cos(angle)};
    }
  }

  // Returns 0 for an unknown name after reporting it, so callers must cope with an id that has no
  // row.
  int masterIdOf(std::string_view table, const MapFeature& feature) {
    const int number = tables_.findRowId(table, feature.Name);
    if (number == 0) mistakes_.add(feature.Location, "there is no " + feature.Name + " in " + std::string(table));
    return number;
  }

  const MapPicture& picture_;
  const WorldTables& tables_;
  Mistakes& mistakes_;
  MapLayout layout_;
  // The side of a cell in world units. initLayout sets it and rejects values that aren't positive.
  float cell_ = 0;
};

}  // namespace

// The tables and the picture are only read. Callers should look at `mistakes` before they use the
// layout, because it may be empty or incomplete.
MapLayout buildMapLayout(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes) {
  return Builder(picture, tables, mistakes).build();
}

}  // namespace talvora
