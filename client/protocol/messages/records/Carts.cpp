/*
 * Lists the cart, piggy and unit records of Carts.hpp for registration, each as its own type.
 */
#include "client/protocol/messages/records/Carts.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordCarts() {
  return Register<Proto_Cart, Proto_CartLoaded, Proto_Piggy, Proto_PiggyGrowUp, Proto_PiggySellInfo, Proto_Unit,
                  Proto_UnitComplete, Proto_UnitMake, Proto_WorkPiggy>();
}

}  // namespace talvora::XDR
