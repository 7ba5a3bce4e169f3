#include "client/state/player/PlayerGoods.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {

using BuildingType = BuildingTables::Building::BuildingType;
using RewardErrorCode = PlayerState::Player::RewardErrorCode;
using Sort = ItemTables::Item::Sort;

std::int32_t ExpandMethods::GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain) {
  return GetCompletePrice(completePrice, timeTotal, timeRemain, Game().IsTutorialEnd || Self().IsEventStart);
}

std::uint64_t ExpandMethods::GetManufactureTime(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item ? static_cast<std::uint64_t>(item->GetManufactureSecondsTime()) : 0;
}

InventoryType ExpandMethods::ConvertInventoryType(const Rewards::Reward& reward) {
  switch (reward.RewardType) {
    case RewardType::Piggy:
    case RewardType::PiggyDropTable: {
      const auto piggy = PiggyRows().GetPiggy(reward.RewardId);
      if (!piggy) return InventoryType::Material;
      switch (piggy->PiggyType) {
        case PiggyTables::PiggyType::BABY:
          return InventoryType::BabyPiggy;
        case PiggyTables::PiggyType::COLLECT:
          return InventoryType::CollectPiggy;
        case PiggyTables::PiggyType::MAKE:
          return InventoryType::MakePiggy;
      }
      return InventoryType::Material;
    }
    case RewardType::Item: {
      const auto item = ItemRows().GetItem(reward.RewardId);
      if (!item || item->GetSort() == Sort::Material) return InventoryType::Material;
      return item->GetSort() == Sort::Product ? InventoryType::Product : InventoryType::Item;
    }
    case RewardType::Unit:
      return InventoryType::Unit;
    default:
      return InventoryType::Material;
  }
}

InventoryType ExpandMethods::ConvertInventoryType(RewardErrorCode errorCode) {
  switch (errorCode) {
    case RewardErrorCode::NotEnoughInventorySpaceBabyPiggy:
      return InventoryType::BabyPiggy;
    case RewardErrorCode::NotEnoughInventorySpaceCollectPiggy:
      return InventoryType::CollectPiggy;
    case RewardErrorCode::NotEnoughInventorySpaceMakePiggy:
      return InventoryType::MakePiggy;
    case RewardErrorCode::NotEnoughInventorySpaceProduct:
      return InventoryType::Product;
    case RewardErrorCode::NotEnoughInventorySpaceItem:
      return InventoryType::Item;
    case RewardErrorCode::NotEnoughInventorySpaceUnit:
      return InventoryType::Unit;
    default:
      return InventoryType::Material;
  }
}

std::int64_t ExpandMethods::GetInventoryEmptySpace(RewardErrorCode errorCode) {
  switch (errorCode) {
    case RewardErrorCode::NotEnoughInventorySpaceBabyPiggy:
      return Piggies().GetBabyPiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceCollectPiggy:
      return Piggies().GetCollectPiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceMakePiggy:
      return Piggies().GetMakePiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceMaterial:
      return Items().GetMaterialItemInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceProduct:
      return Items().GetProductItemInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceUnit:
      return Units().GetUnitInventoryEmptySpace();
    default:
      return 0;
  }
}

BuildingType ExpandMethods::GetInventoryTypeToBuildingType(InventoryType inventoryType) {
  switch (inventoryType) {
    case InventoryType::Material:
      return BuildingType::MaterialStorage;
    case InventoryType::Product:
      return BuildingType::ItemStorage;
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
