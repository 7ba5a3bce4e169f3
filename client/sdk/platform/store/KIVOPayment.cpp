/*
 * Logs how many items a delivery holds; RequestItemDelivery names this function in its answer
 * description.
 */
#include "client/sdk/platform/store/KIVOPayment.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void KIVOPayment::LogItemDelivery(const KIVOItemDelivery& delivery) {
  KIVOLog::Debug(formatText("ItemInfos count : {0}", delivery.Items.size()));
}

}  // namespace talvora
