// The enumerations that tables use, for code that doesn't need the tables themselves.
#pragma once

#include <cstdint>

namespace talvora {

// Table rows hold these numbers, so don't renumber a kind. Each Max is one past the last kind of
// its range: Farm, 1006, is below MaterialMax, 1007. ManufactureMaterial, 3000, lies in none of
// the three ranges. Min names repeat a value, so a switch can't list both Wood and MaterialMin.
enum class ItemGroupKind : std::int32_t {
  None = 0,
  Wood = 1000,
  Mineral = 1001,
  Fish = 1002,
  Sheep = 1003,
  Parts = 1004,
  Mana = 1005,
  Farm = 1006,
  MaterialMin = 1000,
  MaterialMax = 1007,
  WoodWork = 2000,
  Jewelry = 2001,
  Food = 2002,
  Wool = 2003,
  Tool = 2004,
  Chemicals = 2005,
  Paper = 2006,
  tutorial = 2998,
  ProductMin = 2000,
  ProductMax = 2999,
  ManufactureMaterial = 3000,
  Ticket = 3001,
  DriverExpPotion = 3002,
  OneDayItem = 3003,
  DungeonRewardBox = 3004,
  DisposableMin = 3001,
  DisposableMax = 3005,
};

enum class ItemSort : std::int32_t { Material = 1, Product = 2, Disposable = 3, Max = 4, Min = 1 };

// The decorations start at 100, apart from the other buildings.
enum class BuildingType : std::int32_t {
  None = 0,
  BirdCamp = 1,
  PiggyCamp = 2,
  Factory = 3,
  Market = 4,
  Parkinglot = 5,
  CartLab = 6,
  Board = 7,
  MailBox = 8,
  StarBottle = 9,
  MaterialStorage = 10,
  ItemStorage = 11,
  LightningTree = 12,
  ItemStand_Register = 13,
  ItemStand_Buy = 14,
  Dungeon = 15,
  JewelNest = 16,
  Deco_Road = 100,
  Deco_Wall = 101,
  Deco_Building = 102,
  Deco_Tree = 103,
};

// Counts quarter turns: 3 times 90 gives Rotate270.
enum class BuildingRotation : std::int32_t { Rotate0 = 0, Rotate90 = 1, Rotate180 = 2, Rotate270 = 3, Max = 4 };

enum class CartType : std::int32_t { None = 0, Standard = 1, Collect = 2, Battle = 3, Max = 4 };

// There is no 2, so don't loop over the range or use the value as a dense index.
enum class PiggyType : std::int32_t { BABY = 1, COLLECT = 3, MAKE = 4 };

enum class FighterRole : std::int32_t {
  Tanker = 1,
  ShortDistanceDealer = 2,
  LongDistanceDealer = 3,
  WideRangeDealer = 4,
  Healer = 5,
  Obstacle = 6,
  Max = 7,
  Min = 1,
};

// Zero is a real tier here, not a missing value.
enum class FighterTier : std::int32_t {
  Unit = 0,
  NormalMonster = 1,
  BossMonster = 2,
  DungeonBossMonster = 3,
  SingleMonster = 4,
  Max = 5,
  Min = 0,
};

// Most numbers from Min up to Max have no name, as 3 to 99 are unused.
enum class BuffType : std::int32_t {
  PlayerExp = 1,
  CartSpeed = 2,
  PiggyGatherSpeed = 100,
  UnitAtk = 101,
  UnitAbility = 102,
  Max = 103,
  Min = 1,
};

// Same order as the materials in ItemGroupKind, 999 lower: Mana is 6 here and 1005 there.
enum class MapResourceSort : std::int32_t {
  None = 0,
  Wood = 1,
  Mineral = 2,
  Fish = 3,
  Sheep = 4,
  Parts = 5,
  Mana = 6,
  Farm = 7,
  Max = 8,
  Min = 1,
};

enum class AchievementType : std::int32_t {
  Daily = 1,
  Weekly = 2,
  Monthly = 3,
  Permanently = 4,
  Beginer = 5,
  Max = 6,
};

enum class AchievementSubType : std::int32_t {
  None = 0,
  Make_Collect = 1,
  Quest = 2,
  Build = 3,
  Bird = 4,
  Piggy = 5,
  Explore = 6,
  Battle = 7,
  Cart = 8,
  Gold = 9,
  Social = 10,
  Strong = 11,
  Max = 12,
};

// The notifications that the player can turn off.
enum class PushId : std::int32_t {
  Manufacture = 1,
  GrowPiggy = 2,
  SummonBird = 3,
  SellStand = 4,
  AllCartAutoPlayComplete = 5,
  MarketEnd = 6,
  FriendPresent = 7,
  Dungeon = 8,
  AllResourceRegenComplete = 9,
  // This value and the next stand far outside the run from 1 to 9, so don't size an array by the
  // largest id.
  Agreed = 888,
  AgreedNight = 999,
};

}  // namespace talvora
