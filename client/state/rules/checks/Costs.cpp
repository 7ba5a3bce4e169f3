/*
 * Compares what the player holds with what an action needs. Goods, items, piggies and room go
 * through HasEnough, whose refusal carries the shortfall, while the level checks report the level
 * that is needed. For materials, FindMissingMaterials collects the shortfalls, GemsForMissing
 * prices them, and HasMaterials picks between refusing and charging gems.
 */
#include "client/state/rules/checks/Costs.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/rules/PlayerView.hpp"

namespace talvora::Actions {
namespace {

// With 10 needed and 4 held, the verdict carries 6.
Verdict HasEnough(Reason reason, std::int32_t id, std::int64_t needed, std::int64_t held) {
  return Check(held >= needed, reason, id, needed - held);
}

}  // namespace

Verdict HasGoods(Currency currency, std::int64_t price) {
  // Something without a currency is free, whatever its price says.
  if (currency == Currency::None) return {};
  return HasEnough(Reason::Goods, static_cast<std::int32_t>(currency), price, Acting().GetGoods(currency));
}

Verdict HasItems(std::int32_t itemId, std::int64_t count) {
  return HasEnough(Reason::Item, itemId, count, Acting().GetItemCount(itemId));
}

Verdict HasPiggies(std::int32_t piggyId, std::int64_t count) {
  return HasEnough(Reason::Piggy, piggyId, count, Acting().GetPiggyCount(piggyId));
}

Verdict HasPlayerLevel(std::int64_t playerLevel) {
  return Check(std::int64_t{Acting().Level()} >= playerLevel, Reason::PlayerLevel, 0, playerLevel);
}

Verdict HasCampLevel(BuildingType camp, std::optional<std::int32_t> level) {
  if (!level) return {Reason::AtLimit};
  // A camp that the player doesn't have counts as level 0.
  return Check(Acting().GetBuildingLevel(camp).value_or(0) >= *level, Reason::BuildingLevel, 0, *level);
}

Verdict HasRoom(InventoryType inventory, std::int64_t count) {
  return HasEnough(Reason::Room, static_cast<std::int32_t>(inventory), count, Acting().GetEmptySpace(inventory));
}

Materials FindMissingMaterials(const Materials& materials) {
  Materials missing;
  // Each entry is compared with the full stock on its own, so a list should name an item once.
  for (const auto& [itemId, count] : materials)
    if (const Verdict held = HasItems(itemId, count); !held) missing.push_back({itemId, held.Amount});
  return missing;
}

std::int64_t GemsForMissing(const Materials& materials) {
  std::int64_t gems = 0;
  // If 3 pieces of an item are missing and it costs 2 gems, this adds 6. Items without a row add
  // nothing.
  for (const auto& [itemId, count] : FindMissingMaterials(materials))
    if (const auto item = ItemRows().GetItem(itemId)) gems += count * item->GetGem();
  return gems;
}

Verdict HasMaterials(const Materials& materials, Missing missing, std::int64_t gemsBesides) {
  if (missing == Missing::BuyForGems) return HasGoods(Currency::Gem, GemsForMissing(materials) + gemsBesides);
  const Materials lacking = FindMissingMaterials(materials);
  // A refusal names the first missing material, not all of them.
  return lacking.empty() ? Verdict{} : Verdict{Reason::Item, lacking.front().ItemId, lacking.front().Count};
}

}  // namespace talvora::Actions
