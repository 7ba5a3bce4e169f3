/*
 * Collects the message types for village objects, item production, the inventory and sale slots
 * into one list through Register.
 */
#include "client/protocol/messages/records/Village.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordVillage() {
  return Register<Proto_Building, Proto_BushItemBox, Proto_Flowerpot, Proto_FunctionPriceValue, Proto_FunctionValue,
                  Proto_ItemComplete, Proto_ItemMake, Proto_MoveItem, Proto_Slot, Proto_UserInventoryItem>();
}

}  // namespace talvora::XDR
