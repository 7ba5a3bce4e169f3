#pragma once

#include "client/protocol/messages/gameplay/Shop.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// Every product that the player has paid for, and the store of the last purchase. Kept for the partner's records.
struct PurchaseLog final : StoredMessage<MorvalePurchaseLog> {
  static constexpr const char* Name = "purchase log";
  static constexpr bool OutlivesVillage = true;

  // Doesn't store the claim's `userToken`, which gives access to the player's account in the partner's cloud.
  void Add(const MorvalePurchaseLog& claimed, const ProductInfo& product) {
    Data.clientBundleId = claimed.clientBundleId;
    Data.appEnv = claimed.appEnv;
    Data.provider = claimed.provider;
    Data.infos.push_back(product);
  }
};

}  // namespace talvora
