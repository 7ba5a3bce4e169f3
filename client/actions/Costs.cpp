#include "client/actions/Costs.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"

namespace talvora::Actions {
namespace {

Verdict NeedsCount(Reason reason, std::int32_t id, std::int64_t needed, std::int64_t held) {
  return Needs(held >= needed, reason, id, needed - held);
}

}  // namespace

Verdict NeedsGoods(Currency currency, std::int64_t price) {
  if (currency == Currency::None) return {};
  return NeedsCount(Reason::Goods, static_cast<std::int32_t>(currency), price, Self().GetGoods(currency));
}

Verdict NeedsItem(std::int32_t itemId, std::int64_t count) {
  return NeedsCount(Reason::Item, itemId, count, Items().GetItemCount(itemId));
}

Verdict NeedsPiggies(std::int32_t piggyId, std::int64_t count) {
  return NeedsCount(Reason::Piggy, piggyId, count, Piggies().GetPiggyCount(piggyId, true));
}

Verdict NeedsLevel(std::int64_t playerLevel) {
  return Needs(Self().Level() >= playerLevel, Reason::PlayerLevel, 0, playerLevel);
}

Verdict NeedsCamp(BuildingTables::Building::BuildingType camp, std::optional<std::int32_t> level) {
  if (!level) return {Reason::AtLimit};
  const auto* building = Buildings().GetOwnBuilding(camp);
  return Needs(building && building->Level >= *level, Reason::BuildingLevel, 0, *level);
}

Verdict NeedsRoom(InventoryType inventory, std::int64_t emptySpace, std::int64_t count) {
  return NeedsCount(Reason::Room, static_cast<std::int32_t>(inventory), count, emptySpace);
}

Verdict NeedsRoomFor(const Rewards& rewards, bool isPush) {
  const auto error = Self().CheckRewards(rewards, isPush);
  if (error == PlayerState::Player::RewardErrorCode::None) return {};
  return {Reason::Room, static_cast<std::int32_t>(ExpandMethods::ConvertInventoryType(error))};
}

Verdict NeedsRoomAround(const Rewards& rewards) {
  const CartState::Cart* cart = Game().IsVillage ? nullptr : Carts().GetCart();
  if (!cart) return NeedsRoomFor(rewards);
  std::int64_t items = 0;
  for (const Rewards::Reward& reward : rewards) items += reward.RewardType == RewardType::Item ? reward.RewardCount : 0;
  return Needs(items == 0 || cart->GetEmptySpaceForItemAndBabyPiggy() >= items, Reason::CartRoom,
               static_cast<std::int32_t>(CartCargo::LoadedType::Item));
}

Verdict NeedsToUnlock(const VillageTables::Bush& bush) {
  using UnlockResult = VillageTables::Bush::UnlockResult;
  const UnlockResult result = bush.CheckUnlock();
  if (result == UnlockResult::Level) return {Reason::PlayerLevel, 0, bush.BushUnlockLevel};
  if (result != UnlockResult::None) return {Reason::BushBefore, bush.GetUnlockBefore()};
  return AllOf({NeedsGoods(bush.BushUnlockResources, bush.BushUnlockPrice), NeedsRoomFor(bush.RewardItems)});
}

Materials MissingOf(const Materials& materials) {
  Materials missing;
  for (const auto& [itemId, count] : materials)
    if (const Verdict held = NeedsItem(itemId, count); !held) missing.push_back({itemId, held.Amount});
  return missing;
}

std::int64_t GemsForMissing(const Materials& materials) {
  std::int64_t gems = 0;
  for (const auto& [itemId, count] : MissingOf(materials))
    if (const auto item = ItemRows().GetItem(itemId)) gems += count * item->GetGem();
  return gems;
}

Verdict NeedsMaterials(const Materials& materials, Missing missing, std::int64_t gemsBesides) {
  if (missing == Missing::BuyForGems) return NeedsGoods(Currency::Gem, GemsForMissing(materials) + gemsBesides);
  const Materials lacking = MissingOf(materials);
  return lacking.empty() ? Verdict{} : Verdict{Reason::Item, lacking.front().ItemId, lacking.front().Count};
}

void TakeMaterials(const Materials& materials) {
  for (const auto& [itemId, count] : materials) Items().RemoveItem(itemId, count);
}

}  // namespace talvora::Actions
