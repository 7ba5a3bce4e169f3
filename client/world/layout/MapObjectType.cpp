/*
 * Looks up the name of a type by its number, in one table for the numbers from 0 and another for
 * those from 100, with a separate check for the single type outside both.
 */
#include "client/world/layout/MapObjectType.hpp"

#include <iterator>

namespace talvora {

const char* NameOf(MapObjectType type) {
  static constexpr const char* OfMap[]{
      "NONE",     "MAP_TERRAIN", "MAP_TREE", "MAP_MINERAL",       "MAP_FISH",          "MAP_SHEEP",
      "MAP_PART", "MAP_MANA",    "MAP_DECO", "MAP_OBSTACLE",      "MAP_ROAD",          "MAP_START_POINT",
      "MAP_WARP", "MAP_EFFECT",  "MAP_BUSH", "MAP_BUSH_PARTICLE", "MAP_BUSH_OBSTACLE", "MAP_ETC"};
  static constexpr const char* OfBattle[]{"BATTLE_MONSTER",   "BATTLE_WAYPOINT", "BATTLE_GROUP",
                                          "BATTLE_RANGEMARK", "BATTLE_PRISON",   "BATTLE_ETC"};
  const auto number = static_cast<std::size_t>(type);
  // A number below 100 wraps around to a huge unsigned value, which fails the size check below.
  // For example, 103 gives 3, the entry "BATTLE_RANGEMARK".
  const std::size_t inBattle = number - static_cast<std::size_t>(MapObjectType::BATTLE_MONSTER);
  if (number < std::size(OfMap)) return OfMap[number];
  if (inBattle < std::size(OfBattle)) return OfBattle[inBattle];
  return type == MapObjectType::NPC_QUEST ? "NPC_QUEST" : "NONE";
}

}  // namespace talvora
