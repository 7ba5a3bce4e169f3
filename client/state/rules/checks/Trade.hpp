// What a player may buy in the shop, stake in the game of sun and moon, offer at his item stand, and trade at the
// market.
#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// Also for in-app products, whose price it leaves out.
Verdict CanBuyInShop(std::int32_t shopItemId);

// In gold, at the player's level. He must have the most that he can lose.
std::int64_t GambleStake();
inline std::int64_t MostLostInGamble() { return 2 * GambleStake(); }
inline Verdict NeedsGambleStake() { return NeedsGoods(Currency::Gold, MostLostInGamble()); }
// Uses one of his tries. AtLimit where he has the gold, but no try.
Verdict CanStartGamble();
// A game that he pays for instead.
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

// Without a ticket (0) it is one of the day's free openings.
Verdict CanOpenMarket(std::int32_t ticketId);
// A good of the open market. The prices are the server's: in the game they may be a moment old.
struct MarketGood {
  bool IsLocked = false;
  std::int64_t Price = 0;  // in gold, for one piece
  std::int64_t UnlockPrice = 0;
  std::int64_t OnOffer = 0, Held = 0;
};
Verdict CanBuyAtMarket(const MarketGood& good, std::int64_t count);
Verdict CanSellAtMarket(const MarketGood& good, std::int64_t count);
// For gems, until the market closes.
Verdict CanUnlockAtMarket(const MarketGood& good);

}  // namespace talvora::Actions
