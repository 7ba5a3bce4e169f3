#include "client/state/rules/checks/Room.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora {
namespace {

using Sort = ItemSort;

InventoryType HomeOf(PiggyType type) {
  switch (type) {
    case PiggyType::BABY:
      return InventoryType::BabyPiggy;
    case PiggyType::COLLECT:
      return InventoryType::CollectPiggy;
    case PiggyType::MAKE:
      return InventoryType::MakePiggy;
  }
  return InventoryType::Material;
}

RewardErrorCode FullFor(InventoryType inventory) {
  switch (inventory) {
    case InventoryType::BabyPiggy:
      return RewardErrorCode::NotEnoughInventorySpaceBabyPiggy;
    case InventoryType::CollectPiggy:
      return RewardErrorCode::NotEnoughInventorySpaceCollectPiggy;
    case InventoryType::MakePiggy:
      return RewardErrorCode::NotEnoughInventorySpaceMakePiggy;
    case InventoryType::Product:
      return RewardErrorCode::NotEnoughInventorySpaceProduct;
    case InventoryType::Item:
      return RewardErrorCode::NotEnoughInventorySpaceItem;
    case InventoryType::Unit:
      return RewardErrorCode::NotEnoughInventorySpaceUnit;
    default:
      return RewardErrorCode::NotEnoughInventorySpaceMaterial;
  }
}

std::int64_t MostOf(Currency currency) {
  const auto bottle = Acting().GetBuilding(BuildingType::StarBottle);
  const auto row = bottle ? BuildingRows().GetBuildingUpgrade(bottle->BuildingId, bottle->Level) : nullptr;
  return MostGoods(currency, row ? std::optional<std::int64_t>(row->UpgradePrice) : std::nullopt);
}

bool MayStore(std::int32_t decorationId, std::int64_t count) {
  const auto row = BuildingRows().GetBuildingData(decorationId);
  const std::int64_t wanted =
      count + Acting().GetBuildingMapCount(decorationId) + Acting().GetBuildingInventoryCount(decorationId);
  return row && wanted <= row->MaxCount && wanted <= BuildingRows().GetUnlockLimitCount(decorationId, Acting().Level());
}

}  // namespace

RewardErrorCode CheckReward(const Rewards::Reward& reward, bool isPush) {
  const std::int32_t id = reward.RewardId;
  const auto fits = [&](InventoryType inventory, std::int64_t emptySpace) {
    return emptySpace >= (isPush ? 0 : reward.RewardCount) ? RewardErrorCode::None : FullFor(inventory);
  };
  switch (reward.RewardType) {
    case RewardType::Gem:
    case RewardType::Gold:
    case RewardType::BottleExp:
    case RewardType::Exp:
    case RewardType::FriendPoint: {
      const Currency currency = ExpandMethods::ConvertCurrency(reward.RewardType);
      return Acting().GetGoods(currency) + reward.RewardCount > MostOf(currency) ? RewardErrorCode::CurrenyMax
                                                                                 : RewardErrorCode::None;
    }
    case RewardType::PiggyDropTable:  // any piggy may come of it
      for (const PiggyType type : {PiggyType::BABY, PiggyType::COLLECT, PiggyType::MAKE})
        if (Acting().GetEmptySpace(HomeOf(type)) < (isPush ? 0 : 1)) return FullFor(HomeOf(type));
      return RewardErrorCode::None;
    case RewardType::Piggy:
      if (!PiggyRows().GetPiggy(id)) return RewardErrorCode::None;
      return fits(InventoryFor(reward), Acting().GetEmptySpace(InventoryFor(reward)));
    case RewardType::Item:
      return ItemRows().GetItem(id) ? fits(InventoryFor(reward), Acting().GetEmptySpaceForItem(id))
                                    : RewardErrorCode::None;
    case RewardType::Unit:
      return fits(InventoryType::Unit, Acting().GetEmptySpace(InventoryType::Unit));
    case RewardType::Deco:
      return MayStore(id, reward.RewardCount) ? RewardErrorCode::None : RewardErrorCode::NonEnoughInventoryDeco;
    case RewardType::Cart:
      return Acting().GetEmptySpace(InventoryType::CartLab) > 0 ? RewardErrorCode::None
                                                                : RewardErrorCode::NonEnoughInventoryCart;
    case RewardType::Buff: {
      constexpr std::int64_t Longest = 30 * 24 * 60 * 60;
      return Acting().GetBuffEnd(id) - Acting().Now() >= Longest ? RewardErrorCode::BuffOverTime
                                                                 : RewardErrorCode::None;
    }
    default:
      return RewardErrorCode::None;
  }
}

RewardErrorCode CheckRewards(const Rewards& rewards, bool isPush) {
  for (const Rewards::Reward& reward : rewards)
    if (const auto code = CheckReward(reward, isPush); code != RewardErrorCode::None) return code;
  return RewardErrorCode::None;
}

InventoryType InventoryFor(const Rewards::Reward& reward) {
  switch (reward.RewardType) {
    case RewardType::Piggy:
    case RewardType::PiggyDropTable: {
      const auto piggy = PiggyRows().GetPiggy(reward.RewardId);
      return piggy ? HomeOf(piggy->PiggyType) : InventoryType::Material;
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

InventoryType InventoryFor(RewardErrorCode code) {
  for (const InventoryType inventory : {InventoryType::BabyPiggy, InventoryType::CollectPiggy, InventoryType::MakePiggy,
                                        InventoryType::Product, InventoryType::Item, InventoryType::Unit})
    if (FullFor(inventory) == code) return inventory;
  return InventoryType::Material;
}

namespace Actions {

Verdict NeedsRoomFor(const Rewards::Reward& reward, bool isPush) {
  const RewardErrorCode code = CheckReward(reward, isPush);
  return Needs(code == RewardErrorCode::None, Verdict::Reason::Room, static_cast<std::int32_t>(InventoryFor(code)));
}

Verdict NeedsRoomFor(const Rewards& rewards, bool isPush) {
  for (const Rewards::Reward& reward : rewards)
    if (const Verdict verdict = NeedsRoomFor(reward, isPush); !verdict) return verdict;
  return {};
}

Verdict NeedsRoomForItem(std::int32_t itemId, std::int64_t count) {
  const std::int64_t missing = count - Acting().GetEmptySpaceForItem(itemId);
  return Needs(missing <= 0, Verdict::Reason::Room,
               static_cast<std::int32_t>(InventoryFor({RewardType::Item, itemId, 1})), missing);
}

}  // namespace Actions
}  // namespace talvora
