#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace talvora {

struct Master_Map;

struct LayoutPoint {
  float X = 0;
  float Y = 0;
  float Z = 0;
};

// The kinds of placed objects, by the numbers and names that layouts use.
enum class LayoutKind {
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
  MAP_START_POINT = 11,
  MAP_WARP = 12,
  MAP_BUSH = 14,
  MAP_BUSH_PARTICLE = 15,
  MAP_BUSH_OBSTACLE = 16,
  BATTLE_MONSTER = 100,
  BATTLE_WAYPOINT = 101,
  BATTLE_GROUP = 102,
  BATTLE_RANGEMARK = 103,
  BATTLE_PRISON = 104,
  NPC_QUEST = 200,
};

inline bool isResource(LayoutKind kind) { return kind >= LayoutKind::MAP_TREE && kind <= LayoutKind::MAP_MANA; }

const char* nameOf(LayoutKind kind);

struct LayoutTemplate {
  std::string Name;
  LayoutKind Kind = LayoutKind::NONE;
  std::string Path;
};

struct LayoutObject {
  std::int64_t Id = 0;
  std::string Name;
  LayoutKind Kind = LayoutKind::NONE;
  int Template = -1;
  int Parent = -1;
  LayoutPoint Position;  // relative to the parent
  LayoutPoint Rotation;  // degrees
  LayoutPoint Scale{1, 1, 1};
  LayoutPoint FishingPoint;
  int ChildCount = 0;
  float ColliderRadius = 0;
  int MasterId = 0;
  std::int64_t ParentId = 0;            // of a monster: its group
  int WarpPair = 0;                     // two warps with the same number lead to each other
  std::optional<LayoutPoint> Obstacle;  // size of the box that a cloud keeps closed
};

// A map as both ends know it: the server sends it as a record, the client has it as a document, and merges the two by
// position and id.
struct MapLayout {
  int MapId = 0;
  std::string Name;
  std::string AssetPath;
  std::vector<LayoutTemplate> Templates;
  std::vector<LayoutObject> Objects;

  Master_Map record() const;
  std::string document() const;
};

}  // namespace talvora
