// What a player can do in the shop, in the "sun and moon" game, at item stands and at the market.
#pragma once

#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

// In-app products are bought with real money, so their price isn't checked.
Verdict CanBuyInShop(std::int32_t shopItemId);

// The stake in gold depends on the player's level. The player must be able to pay the highest possible loss.
std::int64_t GambleStake();
inline std::int64_t MaxGambleLoss() { return 2 * GambleStake(); }
inline Verdict HasGambleStake() { return HasGoods(Currency::Gold, MaxGambleLoss()); }
// Returns AtLimit if the player has enough gold, but no gambles left.
Verdict CanStartGamble();
// Requires the price of another gamble, and the gold that the player may lose in it.
Verdict CanPlayGambleForGems();

Verdict CanAddStandSlot();
struct StandOffer {
  std::int32_t SlotId = 0, ItemId = 0, Amount = 0;
  std::int32_t Price = 0;  // in gold, for the whole amount
  bool IsAdvertised = false;
};
Verdict CanOffer(const StandOffer& offer);
// Withdrawing costs gems, and requires room for the items.
Verdict CanWithdrawOffer(std::int32_t slotId);
// True if the offer has been sold, so that the player can collect its gold.
Verdict CanCollectSale(std::int32_t slotId);
// `price` is what the player pays for another player's offer.
Verdict CanBuyOffer(std::int32_t itemId, std::int32_t amount, std::int64_t price);

// If `ticketId` is 0, the player must have a free opening left today.
Verdict CanOpenMarket(std::int32_t ticketId);
// An item for sale at the market that the player has opened. On the client, the price may be slightly out of date.
struct MarketGood {
  bool IsLocked = false;
  std::int64_t Price = 0;  // in gold, per item
  std::int64_t UnlockPrice = 0;
  std::int64_t OnOffer = 0, Held = 0;
};
Verdict CanBuyAtMarket(const MarketGood& good, std::int64_t count);
Verdict CanSellAtMarket(const MarketGood& good, std::int64_t count);
// The player can unlock a good with gems. It stays unlocked until the market closes.
Verdict CanUnlockAtMarket(const MarketGood& good);

}  // namespace talvora::Actions
