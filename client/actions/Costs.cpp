#include "client/actions/Costs.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/state/player/PlayerGoods.hpp"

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
  return NeedsCount(Reason::Item, itemId, count, Data().GetItemManager().GetItemCount(itemId));
}

Verdict NeedsPiggies(std::int32_t piggyId, std::int64_t count) {
  return NeedsCount(Reason::Piggy, piggyId, count, Data().GetPiggyManager().GetPiggyCount(piggyId, true));
}

Verdict NeedsLevel(std::int64_t playerLevel) {
  return Needs(Self().Level() >= playerLevel, Reason::PlayerLevel, 0, playerLevel);
}

Verdict NeedsCamp(BuildingType camp, std::optional<std::int32_t> level) {
  if (!level) return {Reason::AtLimit};
  const auto* building = Data().GetOwnBuilding(camp);
  return Needs(building && building->Level >= *level, Reason::BuildingLevel, 0, *level);
}

Verdict NeedsRoom(InventoryType inventory, std::int64_t emptySpace, std::int64_t count) {
  return NeedsCount(Reason::Room, static_cast<std::int32_t>(inventory), count, emptySpace);
}

Verdict NeedsRoomFor(const Rewards& rewards, bool isPush) {
  const auto error = Self().CheckRewards(rewards, isPush);
  if (error == GameData::Player::RewardErrorCode::None) return {};
  return {Reason::Room, static_cast<std::int32_t>(ExpandMethods::ConvertInventoryType(error))};
}

Verdict NeedsRoomAround(const Rewards& rewards) {
  const GameData::Cart* cart = Data().IsVillage ? nullptr : Data().GetCart();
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
    if (const auto item = Tables().GetItem(itemId)) gems += count * item->GetGem();
  return gems;
}

Verdict NeedsMaterials(const Materials& materials, Missing missing, std::int64_t gemsBesides) {
  if (missing == Missing::BuyForGems) return NeedsGoods(Currency::Gem, GemsForMissing(materials) + gemsBesides);
  const Materials lacking = MissingOf(materials);
  return lacking.empty() ? Verdict{} : Verdict{Reason::Item, lacking.front().ItemId, lacking.front().Count};
}

void TakeMaterials(const Materials& materials) {
  for (const auto& [itemId, count] : materials) Data().GetItemManager().RemoveItem(itemId, count);
}

}  // namespace talvora::Actions
