#include "client/protocol/messages/gameplay/Market.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayMarket() {
  return Register<MarketCreateResponse, MarketCreateRequest, MarketDataResponse, MarketDataRequest,
                  MarketItemListResponse, MarketItemListRequest, MarketPurchaseResponse, MarketPurchaseRequest,
                  MarketResultResponse, MarketResultRequest, MarketSellResponse, MarketSellRequest,
                  MarketUnLockResponse, MarketUnLockRequest>();
}

}  // namespace talvora::XDR
