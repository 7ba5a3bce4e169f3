#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora {

// What the player has bought in the store and the game has yet to hand over.
struct KIVOItemDelivery {
  struct KIVOItemInfo {
    std::string ItemId;             // the store's product id
    std::int64_t ItemSequence = 0;  // tells it from all others
    std::int32_t Quantity = 0;
    std::string StoreId;
    std::int64_t SentMemberNo = 0;  // who paid for it
    KIVO_FIELDS(ItemId, ItemSequence, Quantity, StoreId, SentMemberNo)
  };
  std::int64_t TransactionId = 0;  // 0 for none
  std::vector<KIVOItemInfo> Items;
  std::string Receipt;
  KIVO_FIELDS(TransactionId, Items, Receipt)
};

}  // namespace talvora
