/*
 * Asks the store platform for undelivered purchases and keeps only the answer to the latest
 * request.
 */
#include "client/ui/commerce/RequestItemDelivery.hpp"

#include "client/sdk/platform/KIVOControlManager.hpp"

namespace talvora {

void RequestItemDelivery::KIVORequestItemDelivery() {
  held_ = {};
  isWaitResponse_ = true;
  KIVOControlManager::Instance().RequestItemDelivery(
      {this, [this, query = ++query_](const KIVOResult& result, const KIVOItemDelivery& delivery) {
         // After requests 1 and 2, the answer to 1 is dropped and the wait goes on.
         if (query != query_) return;
         isWaitResponse_ = false;
         // After a failure, held_ stays empty.
         if (result.IsSuccess()) held_ = delivery;
       }});
}

}  // namespace talvora
