// What a player may buy in the shop, stake in the game of sun and moon, and offer at his item stand.
#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// Also for in-app products, whose price it leaves out.
Verdict CanBuyInShop(std::int32_t shopItemId);

// In gold, at the player's level. He must have the most that he can lose.
std::int64_t GambleStake();
inline std::int64_t MostLostInGamble() { return 2 * GambleStake(); }
inline Verdict NeedsGambleStake() { return NeedsGoods(Currency::Gold, MostLostInGamble()); }
// A game that he pays for instead of using a try.
Verdict CanBuyGamble();

Verdict CanAddStandSlot();
struct StandOffer {
  std::int32_t SlotId = 0, ItemId = 0, Amount = 0;
  std::int32_t Price = 0;  // in gold, for all
  bool IsAdvertised = false;
};
Verdict CanOffer(const StandOffer& offer);
// Takes the goods back, for a fee in gems.
Verdict CanWithdrawOffer(std::int32_t slotId);
// The gold of a sold slot.
Verdict CanCollectSale(std::int32_t slotId);
// Another's offer. `price` is what this player pays.
Verdict CanTakeOffer(std::int32_t itemId, std::int32_t amount, std::int64_t price);

}  // namespace talvora::Actions
