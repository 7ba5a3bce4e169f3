#include "client/protocol/messages/gameplay/Shop.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayShop() {
  return Register<ProductInfo, MorvalePurchaseLog, ItemDeliveryResponse, ItemDeliveryRequest, ItemEventDeliveryResponse,
                  ItemEventDeliveryRequest, ShopPurchaseResponse, ShopPurchaseRequest>();
}

}  // namespace talvora::XDR
