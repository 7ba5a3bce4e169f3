#pragma once

#include <optional>

#include "client/actions/trade/Shop.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

// One purchase of an entry of the shop, from its checks to the server's yes. It lives on an object of its own, and so
// goes on whatever becomes of the screens.
class ShopItemBuy : public Component {
 public:
  using Result = std::optional<Bought>;

  // None where it has failed, and the player was told why. There is one at a time.
  static Future<Result> BuyItem(const Record<MarketTables::ShopItem>& item);

 private:
  Routine Buy(Record<MarketTables::ShopItem> item, Resolver<Result> onResult);
  Routine BuyForGoods(Record<MarketTables::ShopItem> item);
  Routine BuyInStore(Record<MarketTables::ShopItem> item);

  Result result_;
};

}  // namespace talvora
