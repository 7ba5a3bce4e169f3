// What the shop sells for the game's own goods. In-app products are bought through the platform.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora {

// What the server has handed over for a purchase. It is the player's once the token is committed or its last copy is
// gone, so a screen may show the surprise first.
struct Bought {
  Bought() = default;
  explicit Bought(const Rewards& goods);
  static bool IsOnItsWay();  // a screen still holds the last purchase's token
  // What the server counts as his gold already, and the game not yet.
  static std::int64_t GoldOnItsWay();

  Rewards Goods;
  Reservation Token;
};

namespace Actions {

// He has paid on the reply.
Reply<Bought> BuyInShop(std::int32_t shopItemId);

}  // namespace Actions
}  // namespace talvora
