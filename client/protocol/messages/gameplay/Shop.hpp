#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct ProductInfo final : XDR::Message<ProductInfo, 55959818> {
  std::string providerProductId;
  float referencePrice{};
  XDR_FIELDS(providerProductId, referencePrice)
};

struct MorvalePurchaseLog final : XDR::Message<MorvalePurchaseLog, 189764858> {
  std::string clientBundleId;
  std::string appEnv;
  std::string userToken;
  std::string provider;
  std::vector<ProductInfo> infos;
  XDR_FIELDS(clientBundleId, appEnv, userToken, provider, infos)
};

struct ItemDeliveryResponse final : XDR::Message<ItemDeliveryResponse, 60954874> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<std::int32_t> shopids;
  std::vector<std::int64_t> itemDeliverySequences;
  std::int64_t transactionId{};
  std::vector<Proto_RewardInfo> RewardInfos;
  XDR_FIELDS(ResultCode, ErrorMessage, shopids, itemDeliverySequences, transactionId, RewardInfos)
};

struct ItemDeliveryRequest final : XDR::Message<ItemDeliveryRequest, 176220538> {
  using Response = ItemDeliveryResponse;
  std::int64_t transactionId{};  // from the publisher's SDK, never 0
  std::vector<std::int64_t> itemDeliverySequences;
  std::string deliveryReceipt;
  MorvalePurchaseLog log;
  XDR_FIELDS(transactionId, itemDeliverySequences, deliveryReceipt, log)
};

struct ItemEventDeliveryResponse final : XDR::Message<ItemEventDeliveryResponse, 87400730> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_RewardInfo RewardInfo;
  XDR_FIELDS(ResultCode, ErrorMessage, RewardInfo)
};

struct ItemEventDeliveryRequest final : XDR::Message<ItemEventDeliveryRequest, 225570746> {
  using Response = ItemEventDeliveryResponse;
  std::int32_t PeriodEventId{};
  std::int32_t ItemId{};
  std::int32_t count{};
  XDR_FIELDS(PeriodEventId, ItemId, count)
};

struct ShopPurchaseResponse final : XDR::Message<ShopPurchaseResponse, 1282090> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t Id{};
  std::vector<Proto_RewardInfo> RewardInfos;
  XDR_FIELDS(ResultCode, ErrorMessage, Id, RewardInfos)
};

struct ShopPurchaseRequest final : XDR::Message<ShopPurchaseRequest, 92501898> {
  using Response = ShopPurchaseResponse;
  std::int32_t Id{};
  XDR_FIELDS(Id)
};

}  // namespace talvora
