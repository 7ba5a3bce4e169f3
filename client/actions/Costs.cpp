#include "client/actions/Costs.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
Verdict NeedsRoomAround(const Rewards& rewards) {
  const CartState::Cart* cart = Game().IsVillage ? nullptr : Carts().GetCart();
  if (!cart) return NeedsRoomFor(rewards);
  std::int64_t items = 0;
  for (const Rewards::Reward& reward : rewards) items += reward.RewardType == RewardType::Item ? reward.RewardCount : 0;
  return Needs(items == 0 || cart->GetEmptySpaceForItemAndBabyPiggy() >= items, Reason::CartRoom,
               static_cast<std::int32_t>(CartCargo::LoadedType::Item));
}

void TakeMaterials(const Materials& materials) {
  for (const auto& [itemId, count] : materials) Items().RemoveItem(itemId, count);
}

}  // namespace talvora::Actions
