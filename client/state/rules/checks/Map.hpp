// What a player may do on the maps with the cart that he drives. Places and groups of monsters go by their unique ids.
#pragma once

#include <cstdint>

#include "client/state/rules/FunctionPrice.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// Also a dungeon.
Verdict CanEnterMap(std::int32_t mapId);

// The kind of piggy that works at a place; 0 for none.
std::int32_t WorkerAt(std::int64_t placeId);
Verdict CanSendPiggy(std::int64_t placeId);
// Once its work is done, as far as the cart has room.
Verdict CanTakeYield(std::int64_t placeId);

// What a use of a paid function costs in one of its three ways.
Verdict CanPay(FunctionId function, FunctionPrice price);

// Neither where there is nobody to fight yet, nor after the victory.
Verdict CanStartBattle(std::int64_t groupId);
// Whether the cart has such a bird, and its kind has rested.
Verdict CanSendBird(std::int32_t unitId);
Verdict CanDeploy(std::int64_t groupId, std::int32_t unitId);
// What a kind of bird does from the driver's seat, at the player's level of that skill. It uses up birds of the kind.
Verdict CanUseDriverSkill(std::int32_t unitId);
// In a dungeon only while it is open: it closes with the victory.
Verdict CanWinBattle(std::int64_t groupId);
// The spoils of a victory on a world map.
Verdict CanCollectBattle(std::int64_t groupId);

// A dungeon that was cleared stays closed for a while, unless he pays gems for the time that is left.
std::int64_t SecondsUntilDungeonOpens(std::int32_t dungeonId);
Verdict CanEnterDungeon(std::int32_t cartId, std::int32_t dungeonId);
std::int32_t PriceToReopenDungeon(std::int32_t dungeonId);
Verdict CanReopenDungeon(std::int32_t dungeonId);

bool IsChest(std::int32_t itemId);
// Nobody knows what is in it, so no inventory may be over its size.
Verdict CanOpenChest(std::int32_t cartId, std::int32_t itemId);

}  // namespace talvora::Actions
