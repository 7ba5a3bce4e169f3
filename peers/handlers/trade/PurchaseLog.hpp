#pragma once

#include "client/protocol/messages/gameplay/Shop.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// For the partner's records: every product that a player has paid for, and where he bought the last one.
struct PurchaseLog final : StoredMessage<MorvalePurchaseLog> {
  static constexpr const char* Name = "purchase log";
  static constexpr bool OutlivesVillage = true;

  // Without the claim's `userToken`, which opens his account in the partner's cloud.
  void Add(const MorvalePurchaseLog& claimed, const ProductInfo& product) {
    Data.clientBundleId = claimed.clientBundleId;
    Data.appEnv = claimed.appEnv;
    Data.provider = claimed.provider;
    Data.infos.push_back(product);
  }
};

}  // namespace talvora
