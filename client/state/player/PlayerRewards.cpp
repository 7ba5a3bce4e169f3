/*
 * Routes each reward by its type to the state object that stores it. `Reward` credits at once,
 * using the amount that the server has added to the inventory. `Reserve` and `RewardAsync` first
 * book the reward as pending, and `Credit` turns the pending amount into owned goods later. Both
 * steps must pick the same destination, so they test `isMyVillage` and the cargo type in the same
 * way. Rewards for levels are requested from the server, and the answers take the immediate path.
 */
#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/state/Ask.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

using GroupId = ItemGroupKind;
using Player = PlayerState::Player;
using ExpandMethods::ConvertCurrency;

// False for the chests from dungeons, which stay in the cart until the player opens them.
bool GoesToInventory(std::int32_t itemId) {
  // An item without a row gives false too, so it is neither added nor reserved.
  const auto item = ItemRows().GetItem(itemId);
  return item && item->GetGroupId() != GroupId::DungeonRewardBox;
}

// Credits a reserved reward to the village or to `cart`, which may be null.
void Credit(Player& player, const Rewards::Reward& reward, bool isMyVillage, CartState::Cart* cart) {
  const std::int32_t id = reward.RewardId;
  const std::int32_t count = reward.RewardCount;
  // Ends here if nothing could be reserved, for example because there was no room.
  if (count <= 0) return;
  // A reward without a cargo type goes to the player's own stores even outside the village.
  // Without a cart, cargo is dropped, which matches RewardAsync reserving 0 in that case.
  if (const auto cargoType = isMyVillage ? std::nullopt : CargoTypeOf(reward.RewardType, id)) {
    if (cart) cart->PendingToInventory(*cargoType, id, count);
    return;
  }
  switch (reward.RewardType) {
    case RewardType::PiggyDropTable:
    case RewardType::Piggy:
      return Piggies().PendingPiggyToInventory(id, count);
    case RewardType::Item:
      return Items().PendingItemToInventory(id, count);
    case RewardType::Unit:
      return Units().PendingUnitToInventory(id, count);
    default:
      return player.PendingGoodsToInventory(ConvertCurrency(reward.RewardType), count);
  }
}

}  // namespace

void Player::Reward(const Rewards& rewards, bool actionCount) {
  for (const Rewards::Reward& reward : rewards) Reward(reward, true, actionCount);
}

void Player::Reward(const std::vector<Proto_RewardInfo>& records, bool isCheckOver) {
  // The loop keeps the temporary list alive because the range is the list itself, not something
  // returned by a call on it.
  for (const Rewards::Reward& reward : Rewards(records)) Reward(reward, isCheckOver);
}

void Player::Reward(const Rewards::Reward& reward, bool isCheckOver, bool actionCount) {
  // Comes before the early returns below, because a reward that went to the mailbox may have
  // nothing to add here.
  if (reward.IsSendedMailBox()) PlayerRecords().OnMailArrived();

  const std::int32_t id = reward.RewardId;
  const std::int32_t count = reward.InventoryAddCount;
  // Buffs and icons are handled before the check of `count`, since they don't use it and must work
  // even if it is 0.
  switch (reward.RewardType) {
    case RewardType::Buff:
      // A negative time would turn into a huge unsigned number, and the buff would practically
      // never end. It becomes 0 instead, which is already expired.
      return AddBuff(id, static_cast<std::uint64_t>(std::max<std::int64_t>(reward.RewardValue1, 0)));
    case RewardType::PlayerIcon:
      return SetIconId(id);
    default:
      break;
  }
  if (count <= 0) return;
  switch (reward.RewardType) {
    case RewardType::Gem:
    case RewardType::Gold:
    case RewardType::Exp:
    case RewardType::FriendPoint:
    case RewardType::VIPPoint:
      return IncreaseGoods(ConvertCurrency(reward.RewardType), count, isCheckOver, actionCount);
    case RewardType::PiggyDropTable:
    case RewardType::Piggy:
      return Piggies().AddPiggy(id, count, isCheckOver);
    case RewardType::Item:
      if (GoesToInventory(id)) Items().AddItem(id, count, 0, isCheckOver);
      return;
    case RewardType::Unit:
      return Units().AddUnit(id, count, isCheckOver);
    case RewardType::Deco:
      Buildings().AddDecoInvetory(static_cast<std::int32_t>(reward.RewardValue1), id, count);
      return;
    case RewardType::Cart:
      // Adds one cart, whatever the positive count is.
      Carts().AddCart(static_cast<std::int16_t>(reward.RewardValue1), static_cast<std::int16_t>(id));
      return;
    default:
      // Other types are ignored, whereas RewardAsync treats the types it doesn't list as
      // currencies.
      return;
  }
}

Reservation Player::Reserve(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver) {
  const std::int64_t taken = RewardAsync(reward, isMyVillage, isCheckOver);
  // Crediting has no effect after the player has entered the game again, because the server's new data already includes
  // the reward.
  const auto credit = [this, type = reward.RewardType, id = reward.RewardId, isMyVillage,
                       cart = Ref(Carts().GetCart())](std::int64_t count) {
    // Uses the count passed by the reservation, not RewardCount: if only 7 of 10 fit, the credit
    // is based on 7. The type, id and cart are captured now, so the credit doesn't depend on
    // `reward` still existing or on which cart is current later.
    Credit(*this, {type, id, static_cast<std::int32_t>(count)}, isMyVillage, cart.get());
  };
  return Reservation(taken, Action<std::int64_t>(*this, credit));
}

std::int64_t Player::RewardAsync(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver) {
  const std::int32_t id = reward.RewardId;
  const std::int32_t count = std::max(reward.RewardCount, 0);
  // Keep this test the same as in Credit, or a reward would be pending in one place and credited
  // in another.
  if (const auto cargoType = isMyVillage ? std::nullopt : CargoTypeOf(reward.RewardType, id)) {
    CartState::Cart* cart = Carts().GetCart();
    return cart ? cart->AddLoadedAsync(*cargoType, id, count, isCheckOver) : 0;
  }
  switch (reward.RewardType) {
    case RewardType::PiggyDropTable:
    case RewardType::Piggy:
      return Piggies().AddPiggyAsync(id, count, isCheckOver);
    case RewardType::Item:
      return GoesToInventory(id) ? Items().AddItemAsync(id, count, 0, isCheckOver) : 0;
    case RewardType::Unit:
      return Units().AddUnitAsync(id, count, isCheckOver);
    default:
      return IncreaseGoodsAsync(ConvertCurrency(reward.RewardType), count, isCheckOver);
  }
}

void Player::PendingRewardToInventory(const Rewards::Reward& reward, bool isMyVillage) {
  // Credits the full RewardCount to the cart that is current now, while Reserve remembers the
  // reserved amount and the cart.
  Credit(*this, reward, isMyVillage, Carts().GetCart());
}

// Also claims the rewards of earlier levels, in case a request has failed or there was no network.
void Player::RewardLevelUp() {
  if (!App::current().network().connected()) return;
  // After two level-ups in a row, the first level's reward is requested twice. The refusal of the second request needs
  // no message.
  const AskOptions options{.Alerts = {{NetworkResultCode::DUPLICATE_REQUEST, ""}}};
  for (const auto& row : PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::LevelUp)) {
    // Start is the level that a row belongs to. At level 12, with rows for 5, 10 and 15 and the
    // first already claimed, only the row for 10 is requested.
    if (row->Start > level_ || PlayerRecords().GetRewardData(row->Id)) continue;
    RewardAddRequest request;
    request.RewardIndex = row->Id;
    Ask(request, options, [](const RewardAddResponse& answer) {
      // The record makes the next call skip this row. The callback looks up the player again
      // instead of capturing `this`, because the player may have been replaced before the answer
      // arrives.
      PlayerRecords().AddRewardData(answer.Reward);
      Self().Reward(Rewards(answer.RewardInfos));
      PlayerRecords().OnMailArrived();
    });
  }
}

}  // namespace talvora
