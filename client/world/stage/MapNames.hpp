#pragma once

namespace talvora {

// Where things stand in the scene of a map, for World::find. A map may lack any but the root.
namespace MapPaths {

inline constexpr const char* Root = "Map";
inline constexpr const char* Base = "Map/MapBase";  // with the canvas; also the name of its template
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
inline constexpr const char* Monsters = "Map/Monsters";  // its children are the groups
inline constexpr const char* Characters = "Map/NPCs";
inline constexpr const char* Piggies = "Map/Piggies";  // those at work
inline constexpr const char* Units = "Map/Units";      // the birds in a fight

}  // namespace MapPaths

// What a ray or a trigger has met.
namespace MapTags {

inline constexpr const char* Terrain = "Terrain";
inline constexpr const char* TutorialTerrain = "TutorialTerrain";  // where the cart may go while a lesson holds it
inline constexpr const char* MonsterGroupRange = "MonsterGroupRange";
inline constexpr const char* Bush = "Bush";
inline constexpr const char* Cart = "Cart";

}  // namespace MapTags
}  // namespace talvora
