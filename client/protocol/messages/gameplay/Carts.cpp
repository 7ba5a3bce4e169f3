/*
 * Registers the request and response pairs for buying, selling, locking, changing, loading and
 * upgrading carts, for auto play and for FunctionUse. The entries are written by hand, so a new
 * pair in the header takes two more here.
 */
#include "client/protocol/messages/gameplay/Carts.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayCarts() {
  return Register<AutoPlayCompleteImmediatelyResponse, AutoPlayCompleteImmediatelyRequest, BuyCartResponse,
                  BuyCartRequest, CartLockResponse, CartLockRequest, ChangeCartResponse, ChangeCartRequest,
                  FunctionUseResponse, FunctionUseRequest, LoadPassengerResponse, LoadPassengerRequest,
                  SellCartResponse, SellCartRequest, StartAutoPlayResponse, StartAutoPlayRequest,
                  UpgradeCartImmediatlyResponse, UpgradeCartImmediatlyRequest, UpgradeCartResponse, UpgradeCartRequest,
                  UpgradeCompleteResponse, UpgradeCompleteRequest>();
}

}  // namespace talvora::XDR
