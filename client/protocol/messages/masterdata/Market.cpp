#include "client/protocol/messages/masterdata/Market.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterMarket() {
  return Register<Master_MarketItem, Master_MarketItems, MarketItemMasterDataResponse, MarketItemMasterDataRequest,
                  Master_MarketOpen, Master_MarketOpens, MarketOpenMasterDataResponse, MarketOpenMasterDataRequest,
                  Master_Shop, Master_Shops, ShopMasterDataResponse, ShopMasterDataRequest>();
}

}  // namespace talvora::XDR
