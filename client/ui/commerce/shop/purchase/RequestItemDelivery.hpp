#pragma once

#include "client/actions/trade/Shop.hpp"
#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/store/KIVOItemDelivery.hpp"

namespace talvora {

struct ItemDeliveryRequest;

// Store purchases that the player has paid for, but that the game has not delivered yet. The platform offers each
// until it is told that the server has granted it, and the server grants each once: so the game may end at any moment.
class RequestItemDelivery : public SceneSingleton<RequestItemDelivery> {
 public:
  // How far a payment is followed up. Developers stop early, to try the delivery at the next start.
  enum class PurchaseTestType : std::int32_t { Purchase, PurchaseDelivery, PurchaseDeliveryVerify };
  PurchaseTestType PurchaseTest = PurchaseTestType::PurchaseDeliveryVerify;

  // Asks the platform for them, and forgets what was held before. With `isProcessServer` it goes on to claim them;
  // else they are held for SendRequestItemDelivery, and the reply brings no goods.
  Reply<Bought> KIVORequestItemDelivery(bool isProcessServer);
  bool IsWaitResponse() const { return isWaitResponse_; }
  bool HasItemDelivery() const { return held_.TransactionId != 0 && !held_.Items.empty(); }

  // Claims what is held from the game server, and holds it no longer. What was granted before brings no goods again.
  Reply<Bought> SendRequestItemDelivery(bool sendImmediately);
  const Rewards& RewardItems() const { return rewards_; }  // of the last claim that the server accepted
  void Clear() { held_ = {}; }

 private:
  ItemDeliveryRequest CreateItemDeliveryRequest() const;

  KIVOItemDelivery held_;
  Rewards rewards_;
  std::uint32_t query_ = 0;  // an answer to an earlier one is of no use to a later one
  bool isWaitResponse_ = false;
};

}  // namespace talvora
