#pragma once

#include <cstdint>

namespace talvora {

// The types of objects on a map. Layouts contain the numbers, so don't change them. Each type's templates are in a
// folder with the type's name, such as "MAP_TREE".
enum class MapObjectType : std::int32_t {
  NONE = 0,
  MAP_TERRAIN = 1,
  MAP_TREE = 2,
  MAP_MINERAL = 3,
  MAP_FISH = 4,
  MAP_SHEEP = 5,
  MAP_PART = 6,
  MAP_MANA = 7,
  MAP_DECO = 8,
  MAP_OBSTACLE = 9,
  MAP_ROAD = 10,
  MAP_START_POINT = 11,
  MAP_WARP = 12,
  MAP_EFFECT = 13,
  MAP_BUSH = 14,
  MAP_BUSH_PARTICLE = 15,
  MAP_BUSH_OBSTACLE = 16,
  MAP_ETC = 17,
  BATTLE_MONSTER = 100,
  BATTLE_WAYPOINT = 101,
  BATTLE_GROUP = 102,
  BATTLE_RANGEMARK = 103,
  BATTLE_PRISON = 104,
  BATTLE_ETC = 105,
  NPC_QUEST = 200,
};

const char* NameOf(MapObjectType type);  // "NONE" for an unknown type

constexpr bool IsResource(MapObjectType type) {
  return type >= MapObjectType::MAP_TREE && type <= MapObjectType::MAP_MANA;
}
// Returns the MapResourceSort that belongs to the type, or 0 if the type isn't a resource.
constexpr std::int32_t ResourceSortOf(MapObjectType type) {
  return IsResource(type) ? static_cast<std::int32_t>(type) - 1 : 0;
}

}  // namespace talvora
