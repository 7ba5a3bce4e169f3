#pragma once

#include "client/protocol/messages/gameplay/Shop.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// All products that the player has bought for real money, and the app store of the last purchase.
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
