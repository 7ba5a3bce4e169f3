// What a player can do on the maps with the cart in use. Resources and groups of monsters have unique ids.
#pragma once

#include <cstdint>

#include "client/state/rules/FunctionPrice.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// Also for dungeons.
Verdict CanEnterMap(std::int32_t mapId);

// Returns the kind of piggy that works on a resource, or 0.
std::int32_t WorkerAt(std::int64_t resourceId);
Verdict CanSendPiggy(std::int64_t resourceId);
// The work must be finished, and the cart must have room for the whole yield.
Verdict CanCollectYield(std::int64_t resourceId);

// True if the player can pay for a function in this way.
Verdict CanPay(FunctionId function, FunctionPrice price);

// False after the victory, and while the group regrows.
Verdict CanStartBattle(std::int64_t groupId);
// True if the cart has such a bird, and the cool time of its kind is over.
Verdict CanSendBird(std::int32_t unitId);
Verdict CanDeploy(std::int64_t groupId, std::int32_t unitId);
// For the driver's skill of a kind of bird, at the player's level of that skill. Using it spends birds of the kind.
Verdict CanUseDriverSkill(std::int32_t unitId);
// A dungeon must still be open. It closes with the victory.
Verdict CanWinBattle(std::int64_t groupId);
// For the spoils of a victory on a world map.
Verdict CanCollectBattle(std::int64_t groupId);

// A cleared dungeon is closed for a while. The player can pay gems to open it earlier.
std::int64_t SecondsUntilDungeonOpens(std::int32_t dungeonId);
Verdict CanEnterDungeon(std::int32_t cartId, std::int32_t dungeonId);
std::int32_t PriceToReopenDungeon(std::int32_t dungeonId);
Verdict CanReopenDungeon(std::int32_t dungeonId);

bool IsChest(std::int32_t itemId);
// No inventory may be over its capacity, because the content of a chest is unknown.
Verdict CanOpenChest(std::int32_t cartId, std::int32_t itemId);

}  // namespace talvora::Actions
