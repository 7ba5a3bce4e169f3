/*
 * Collects the message types of the map, the market and shop purchases into one list through
 * Register.
 */
#include "client/protocol/messages/records/Maps.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordMaps() {
  return Register<Proto_Map, Proto_MapResourceInfo, Proto_MapResourceInfoEx, Proto_Maps, Proto_MarketItemInfo,
                  Proto_MarketUserItemInfo, Proto_ShopPurchaseInfo>();
}

}  // namespace talvora::XDR
