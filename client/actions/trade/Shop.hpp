// What the shop sells for the game's own goods. In-app products are bought through the platform.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/masterdata/Rewards.hpp"

namespace talvora::Actions {

// Also for in-app products, whose price it leaves out.
Verdict CanBuyInShop(std::int32_t shopItemId);
// What he got is his on the reply.
Reply<Rewards> BuyInShop(std::int32_t shopItemId);

}  // namespace talvora::Actions
