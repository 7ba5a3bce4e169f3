#pragma once

#include "client/actions/trade/Shop.hpp"
#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/store/KIVOItemDelivery.hpp"

namespace talvora {

struct ItemDeliveryRequest;

// Claims store purchases that the player has paid for but not received. The platform reports a purchase until the game
// confirms its delivery, and the server grants it only once. The game can therefore end at any point without losing
// goods.
class RequestItemDelivery : public SceneSingleton<RequestItemDelivery> {
 public:
  // Where a purchase stops. Developers can stop it early, to test the delivery at the next start.
  enum class PurchaseTestType : std::int32_t { Purchase, PurchaseDelivery, PurchaseDeliveryVerify };
  PurchaseTestType PurchaseTest = PurchaseTestType::PurchaseDeliveryVerify;

  // Asks the platform for undelivered purchases. If `isProcessServer` is true, claims them immediately. Otherwise,
  // stores them for SendRequestItemDelivery, and the reply contains no goods.
  Reply<Bought> KIVORequestItemDelivery(bool isProcessServer);
  bool IsWaitResponse() const { return isWaitResponse_; }
  bool HasItemDelivery() const { return held_.TransactionId != 0 && !held_.Items.empty(); }

  // Claims the purchases that KIVORequestItemDelivery has stored. The reply contains no goods for purchases that were
  // already granted.
  Reply<Bought> SendRequestItemDelivery(bool sendImmediately);
  const Rewards& RewardItems() const { return rewards_; }  // from the last accepted claim
  void Clear() { held_ = {}; }

 private:
  ItemDeliveryRequest CreateItemDeliveryRequest() const;

  KIVOItemDelivery held_;
  Rewards rewards_;
  std::uint32_t query_ = 0;  // number of the last query; answers to earlier ones are ignored
  bool isWaitResponse_ = false;
};

}  // namespace talvora
