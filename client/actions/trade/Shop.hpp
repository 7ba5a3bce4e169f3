// Purchases in the shop for gold, gems and items. In-app products are bought through the platform.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora {

// What the player has bought. The goods are credited when `Token` is committed or its last copy is destroyed, so a
// screen can keep a copy until its animation has ended.
struct Bought {
  Bought() = default;
  explicit Bought(const Rewards& goods);
  static bool IsPending();  // true if the last purchase isn't credited yet
  // Returns the gold from the last purchase if the server has already credited it, but the client hasn't.
  static std::int64_t PendingGold();

  Rewards Goods;
  Reservation Token;
};

namespace Actions {

// Pays the price when the server accepts the purchase.
Reply<Bought> BuyInShop(std::int32_t shopItemId);

}  // namespace Actions
}  // namespace talvora
