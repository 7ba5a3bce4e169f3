#include "client/state/player/PlayerGoods.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/MasterData.hpp"

namespace talvora {

using BuildingType = BuildingTables::Building::BuildingType;
using RewardErrorCode = GameData::Player::RewardErrorCode;
using Sort = ItemTables::Item::Sort;

std::int32_t ExpandMethods::GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain) {
  const GameData& data = GameData::Instance();
  return GetCompletePrice(completePrice, timeTotal, timeRemain, data.IsTutorialEnd || data.PlayerData().IsEventStart);
}

std::uint64_t ExpandMethods::GetManufactureTime(std::int32_t itemId) {
  const auto item = MasterData::Instance().GetItem(itemId);
  return item ? static_cast<std::uint64_t>(item->GetManufactureSecondsTime()) : 0;
}

InventoryType ExpandMethods::ConvertInventoryType(const Rewards::Reward& reward) {
  const MasterData& tables = MasterData::Instance();
  switch (reward.RewardType) {
    case RewardType::Piggy:
    case RewardType::PiggyDropTable: {
      const auto piggy = tables.GetPiggy(reward.RewardId);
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
      const auto item = tables.GetItem(reward.RewardId);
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
  const GameData& data = GameData::Instance();
  switch (errorCode) {
    case RewardErrorCode::NotEnoughInventorySpaceBabyPiggy:
      return data.GetPiggyManager().GetBabyPiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceCollectPiggy:
      return data.GetPiggyManager().GetCollectPiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceMakePiggy:
      return data.GetPiggyManager().GetMakePiggyInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceMaterial:
      return data.GetItemManager().GetMaterialItemInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceProduct:
      return data.GetItemManager().GetProductItemInventoryEmptySpace();
    case RewardErrorCode::NotEnoughInventorySpaceUnit:
      return data.GetUnitManager().GetUnitInventoryEmptySpace();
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
