// Checks prices, levels and free space for the other checks. Pending rewards can't be spent yet, but take up room.
#pragma once

#include <optional>
#include <vector>

#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

using Reason = Verdict::Reason;

struct Material {
  std::int32_t ItemId = 0;
  std::int64_t Count = 0;
  bool operator==(const Material&) const = default;
};
using Materials = std::vector<Material>;

// What an upgrade does if the player lacks materials.
enum class Missing { Refuse, BuyForGems };

Verdict HasGoods(Currency currency, std::int64_t price);
Verdict HasItems(std::int32_t itemId, std::int64_t count);
Verdict HasPiggies(std::int32_t piggyId, std::int64_t count);
Verdict HasPlayerLevel(std::int64_t playerLevel);
// `level` is the camp level that is needed, as returned by CampLevelForPiggy, CampLevelForBird or
// CampLevelForDriverSkill. If it is empty, refuses with AtLimit.
Verdict HasCampLevel(BuildingType camp, std::optional<std::int32_t> level);
Verdict HasRoom(InventoryType inventory, std::int64_t count);

// Return the materials that the player lacks, and their price in gems.
Materials FindMissingMaterials(const Materials& materials);
std::int64_t GemsForMissing(const Materials& materials);
// With Missing::BuyForGems, the player needs enough gems for the missing materials and `gemsBesides`, the action's own
// price in gems.
Verdict HasMaterials(const Materials& materials, Missing missing, std::int64_t gemsBesides = 0);

}  // namespace talvora::Actions
