#pragma once

namespace talvora {

// Paths of objects in a map's scene, for World::find. Only the root exists in every scene.
namespace MapPaths {

inline constexpr const char* Root = "Map";
inline constexpr const char* Base = "Map/MapBase";  // contains the canvas; the template has the same path
inline constexpr const char* Terrain = "Map/Terrain";
inline constexpr const char* Size = "Map/Terrain/MapSize";
inline constexpr const char* StartingPoint = "Map/StartingPoints/StartingPoint";
inline constexpr const char* Trees = "Map/Trees";
inline constexpr const char* Minerals = "Map/Minerals";
inline constexpr const char* Fishes = "Map/Fishes";
inline constexpr const char* Sheep = "Map/Sheep";
inline constexpr const char* Parts = "Map/Parts";
inline constexpr const char* Mana = "Map/Mana";
inline constexpr const char* Decorations = "Map/Decorations";
inline constexpr const char* Obstacles = "Map/Obstacles";
inline constexpr const char* Roads = "Map/Roads";
inline constexpr const char* Effects = "Map/Effects";
inline constexpr const char* Warps = "Map/Warps";
inline constexpr const char* Bushes = "Map/Bushes";
inline constexpr const char* Monsters = "Map/Monsters";  // parent of the monster groups
inline constexpr const char* Characters = "Map/NPCs";
inline constexpr const char* Piggies = "Map/Piggies";  // piggies at work
inline constexpr const char* Units = "Map/Units";      // birds in a fight

}  // namespace MapPaths

// Tags that identify what a ray has hit, or what has entered a trigger.
namespace MapTags {

inline constexpr const char* Terrain = "Terrain";
inline constexpr const char* TutorialTerrain = "TutorialTerrain";  // where the cart may drive during the tutorial
inline constexpr const char* MonsterGroupRange = "MonsterGroupRange";
inline constexpr const char* Bush = "Bush";
inline constexpr const char* Cart = "Cart";

}  // namespace MapTags
}  // namespace talvora
