// What actions ask of the player. What is still flying to him doesn't count as his, but takes up room.
#pragma once

#include <optional>
#include <vector>

#include "client/actions/Verdict.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"

namespace talvora::Actions {

struct Material {
  std::int32_t ItemId = 0;
  std::int64_t Count = 0;
  bool operator==(const Material&) const = default;
};
using Materials = std::vector<Material>;

// What an upgrade does about materials that the player hasn't got.
enum class Missing { Refuse, BuyForGems };

Verdict NeedsGoods(Currency currency, std::int64_t price);
Verdict NeedsItem(std::int32_t itemId, std::int64_t count);
Verdict NeedsPiggies(std::int32_t piggyId, std::int64_t count);
Verdict NeedsLevel(std::int64_t playerLevel);
// `level` is what a CampLevelFor function says (rules/Requirements.hpp).
Verdict NeedsCamp(BuildingTables::Building::BuildingType camp, std::optional<std::int32_t> level);
Verdict NeedsRoom(InventoryType inventory, std::int64_t emptySpace, std::int64_t count);
// `isPush` as for Player::CheckRewards.
Verdict NeedsRoomFor(const Rewards& rewards, bool isPush = false);
// Where he is now: on a map the items go aboard his cart.
Verdict NeedsRoomAround(const Rewards& rewards);
// Of a thicket or a cloud: his level, the one before it, its price, and room for its rewards.
Verdict NeedsToUnlock(const VillageTables::Bush& bush);

// The part of them that he hasn't got, and its price in gems.
Materials MissingOf(const Materials& materials);
std::int64_t GemsForMissing(const Materials& materials);
// `gemsBesides` is what the same action costs in gems anyway.
Verdict NeedsMaterials(const Materials& materials, Missing missing, std::int64_t gemsBesides = 0);
// Takes as many of each as he has.
void TakeMaterials(const Materials& materials);

}  // namespace talvora::Actions
