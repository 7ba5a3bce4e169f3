#pragma once

#include <cstdint>

namespace talvora {

// The kinds of goods that a player can own.
enum class Currency : std::int32_t {
  None = 0,
  Gem = 1,
  Gold = 2,
  Exp = 4,
  BottleExp = 5,
  FriendPoint = 7,
  VipPoint = 8,
  Max = 9,
  Min = 1,
};

// The kind of a reward. The reward's id selects the item, piggy, unit and so on.
enum class RewardType : std::int32_t {
  None = 0,
  Gem = 1,
  Gold = 2,
  RandomBoxDropTable = 4,
  PiggyDropTable = 5,
  Item = 6,
  Buff = 7,
  BottleExp = 8,
  Unit = 10,
  Exp = 11,
  FriendPoint = 13,
  Piggy = 14,
  VIPPoint = 15,
  BushItemBox = 17,
  PlayerIcon = 18,
  RandomGold = 19,
  Deco = 20,
  Cart = 21,
  Max = 22,
  Min = 0,
};

}  // namespace talvora
