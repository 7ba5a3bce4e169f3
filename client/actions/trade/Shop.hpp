// Purchases in the shop for gold, gems and items. In-app products are bought through the platform.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora {

// What the player has bought. Credited when the token is committed or its last copy is destroyed, so a screen can keep
// the token until its animation has ended.
struct Bought {
  Bought() = default;
  explicit Bought(const Rewards& goods);
  static bool IsPending();  // true if the last purchase isn't credited yet
  // Gold from the last purchase that the server has credited, but the client hasn't yet.
  static std::int64_t PendingGold();

  Rewards Goods;
  Reservation Token;
};

namespace Actions {

// The price has been paid when the reply completes.
Reply<Bought> BuyInShop(std::int32_t shopItemId);

}  // namespace Actions
}  // namespace talvora
