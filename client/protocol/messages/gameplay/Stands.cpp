#include "client/protocol/messages/gameplay/Stands.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayStands() {
  return Register<BuyGoodsResponse, BuyGoodsRequest, CancelGoodsResponse, CancelGoodsRequest, ExpandSlotResponse,
                  ExpandSlotRequest, GetGoodsListResponse, GetGoodsListRequest, GetSoldGoodsResponse,
                  GetSoldGoodsRequest, GetStandInfoResponse, GetStandInfoRequest, RegisterGoodsResponse,
                  RegisterGoodsRequest>();
}

}  // namespace talvora::XDR
