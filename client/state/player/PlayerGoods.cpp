/*
 * Looks up finishing prices, production times and storage buildings, using the item table and the
 * rules for the acting player.
 */
#include "client/state/player/PlayerGoods.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/rules/PlayerView.hpp"

namespace talvora {

std::int32_t ExpandMethods::GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain) {
  // Work::Other selects the general tutorial rule instead of the separate ones for birds and
  // piggies.
  return GetCompletePrice(completePrice, timeTotal, timeRemain, Acting().FinishingCostsGems(PlayerView::Work::Other));
}

std::uint64_t ExpandMethods::GetManufactureTime(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  // An unknown item also gives 0, so callers can't tell it from one that takes no time.
  return item ? static_cast<std::uint64_t>(item->GetManufactureSecondsTime()) : 0;
}

BuildingType ExpandMethods::GetInventoryTypeToBuildingType(InventoryType inventoryType) {
  switch (inventoryType) {
    case InventoryType::Material:
      return BuildingType::MaterialStorage;
    case InventoryType::Product:
      return BuildingType::ItemStorage;
    // The three piggy inventories share one building.
    case InventoryType::BabyPiggy:
    case InventoryType::CollectPiggy:
    case InventoryType::MakePiggy:
      return BuildingType::PiggyCamp;
    case InventoryType::Unit:
      return BuildingType::BirdCamp;
    case InventoryType::CartLab:
      return BuildingType::CartLab;
    default:
      return BuildingType::None;
  }
}

}  // namespace talvora
