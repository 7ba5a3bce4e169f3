#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora {

// Paid purchases that the game hasn't delivered yet.
struct KIVOItemDelivery {
  struct KIVOItemInfo {
    std::string ItemId;             // the store's product id
    std::int64_t ItemSequence = 0;  // unique for each purchased item
    std::int32_t Quantity = 0;
    std::string StoreId;
    std::int64_t SentMemberNo = 0;  // the member who paid
    KIVO_FIELDS(ItemId, ItemSequence, Quantity, StoreId, SentMemberNo)
  };
  std::int64_t TransactionId = 0;  // 0 if there is no delivery
  std::vector<KIVOItemInfo> Items;
  std::string Receipt;
  KIVO_FIELDS(TransactionId, Items, Receipt)
};

}  // namespace talvora
