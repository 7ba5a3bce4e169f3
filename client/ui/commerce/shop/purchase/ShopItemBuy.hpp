#pragma once

#include <optional>

#include "client/actions/trade/Shop.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

// Carries out a purchase in the shop, from the first check to the server's answer. Runs on an object of its own, so
// that closing a screen doesn't interrupt it.
class ShopItemBuy : public Component {
 public:
  using Result = std::optional<Bought>;

  // Returns an empty result if the purchase fails, after telling the player why. Only one purchase can run at a time.
  static Future<Result> BuyItem(const RowPtr<MarketTables::ShopItem>& item);

 private:
  Routine Buy(RowPtr<MarketTables::ShopItem> item, Resolver<Result> onResult);
  Routine BuyWithCurrency(RowPtr<MarketTables::ShopItem> item);
  Routine BuyInAppStore(RowPtr<MarketTables::ShopItem> item);

  Result result_;
};

}  // namespace talvora
