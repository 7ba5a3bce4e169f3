#include "client/ui/commerce/RequestItemDelivery.hpp"

#include "client/sdk/platform/KIVOControlManager.hpp"

namespace talvora {

void RequestItemDelivery::KIVORequestItemDelivery() {
  held_ = {};
  isWaitResponse_ = true;
  KIVOControlManager::Instance().RequestItemDelivery(
      [self = Ref(this), query = ++query_](const KIVOResult& result, const KIVOItemDelivery& delivery) {
        if (!self || query != self->query_) return;
        self->isWaitResponse_ = false;
        if (result.IsSuccess()) self->held_ = delivery;
      });
}

}  // namespace talvora
