#pragma once

#include "client/sdk/platform/store/KIVOItemDelivery.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

// Store purchases that the player has paid for, but that the game has not delivered yet.
class RequestItemDelivery : public Component {
 public:
  // Asks the platform for them, and forgets what was held before.
  void KIVORequestItemDelivery();
  bool IsWaitResponse() const { return isWaitResponse_; }

  bool HasItemDelivery() const { return held_.TransactionId != 0 && !held_.Items.empty(); }
  const KIVOItemDelivery& Held() const { return held_; }

 private:
  KIVOItemDelivery held_;
  std::uint32_t query_ = 0;  // an answer to an earlier one is of no use to a later one
  bool isWaitResponse_ = false;
};

}  // namespace talvora
