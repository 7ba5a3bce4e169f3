// What a player can do on the maps with the current cart. Resources and groups of monsters have unique ids.
#pragma once

#include <cstdint>

#include "client/state/rules/FunctionPrice.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// `mapId` can also be the id of a dungeon.
Verdict CanEnterMap(std::int32_t mapId);

// Returns the kind of piggy that works on a resource, or 0.
std::int32_t WorkerIdAt(std::int64_t resourceId);
Verdict CanSendPiggy(std::int64_t resourceId);
// The work must be finished, and the cart must have room for the whole yield.
Verdict CanCollectYield(std::int64_t resourceId);

// True if the player can pay this price for a function, such as sending all piggies at once.
Verdict CanPay(FunctionId function, FunctionPrice price);

// False after a victory, until the monsters have returned.
Verdict CanStartBattle(std::int64_t groupId);
// True if a bird of this kind is aboard the cart, and the kind's cool time is over.
Verdict CanSendBird(std::int32_t unitId);
Verdict CanDeploy(std::int64_t groupId, std::int32_t unitId);
// Each kind of bird has a driver skill. Using it spends some birds of that kind.
Verdict CanUseDriverSkill(std::int32_t unitId);
// If the battle is in a dungeon, the dungeon must still be open.
Verdict CanWinBattle(std::int64_t groupId);
// Always refused in a dungeon, because its reward is granted immediately after the victory.
Verdict CanCollectSpoils(std::int64_t groupId);

// A cleared dungeon is closed for a while. The player can pay gems to open it earlier.
std::int64_t SecondsUntilDungeonOpens(std::int32_t dungeonId);
Verdict CanEnterDungeon(std::int32_t cartId, std::int32_t dungeonId);
std::int32_t PriceToReopenDungeon(std::int32_t dungeonId);
Verdict CanReopenDungeon(std::int32_t dungeonId);

bool IsChest(std::int32_t itemId);
// False if any inventory is over its capacity, because the chest can contain anything.
Verdict CanOpenChest(std::int32_t cartId, std::int32_t itemId);

}  // namespace talvora::Actions
