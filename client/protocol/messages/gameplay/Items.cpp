#include "client/protocol/messages/gameplay/Items.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayItems() {
  return Register<ItemCompleteAddResponse, ItemCompleteAddRequest, ItemCompleteRemoveResponse,
                  ItemCompleteRemoveRequest, ItemMakeCompleteGemResponse, ItemMakeCompleteGemRequest, ItemMakeResponse,
                  ItemMakeRequest, MoveItemToStorageResponse, MoveItemToStorageRequest>();
}

}  // namespace talvora::XDR
