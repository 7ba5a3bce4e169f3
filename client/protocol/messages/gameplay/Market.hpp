#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Maps.hpp"

namespace talvora {

struct MarketCreateResponse final : XDR::Message<MarketCreateResponse, 16928826> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MarketId{};
  std::int32_t MarketTime{};  // Unix seconds
  std::int32_t MarketTodayCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, MarketId, MarketTime, MarketTodayCount)
};

struct MarketCreateRequest final : XDR::Message<MarketCreateRequest, 40050266> {
  using Response = MarketCreateResponse;
  std::int32_t Time{};
  std::int32_t ItemId{};
  XDR_FIELDS(Time, ItemId)
};

struct MarketDataResponse final : XDR::Message<MarketDataResponse, 67518154> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_MarketItemInfo> MarketItemList;
  std::vector<Proto_MarketUserItemInfo> PurchaseItemList;
  std::vector<std::int32_t> UnLockItemList;
  std::int64_t MarketIncome{};
  std::int64_t TaxGold{};
  XDR_FIELDS(ResultCode, ErrorMessage, MarketItemList, PurchaseItemList, UnLockItemList, MarketIncome, TaxGold)
};

struct MarketDataRequest final : XDR::Message<MarketDataRequest, 90011658> {
  using Response = MarketDataResponse;
  std::int32_t Time{};
  XDR_FIELDS(Time)
};

struct MarketItemListResponse final : XDR::Message<MarketItemListResponse, 52436714> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_MarketItemInfo> MarketItemList;
  XDR_FIELDS(ResultCode, ErrorMessage, MarketItemList)
};

struct MarketItemListRequest final : XDR::Message<MarketItemListRequest, 262957626> {
  using Response = MarketItemListResponse;
  std::int32_t Time{};
  XDR_FIELDS(Time)
};

struct MarketPurchaseResponse final : XDR::Message<MarketPurchaseResponse, 43770362> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t ItemId{};
  std::int32_t MarketItemAmount{};
  std::int32_t PurchaseItemAmount{};
  std::int32_t Price{};
  std::int32_t UnitPrice{};
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, ItemId, MarketItemAmount, PurchaseItemAmount, Price, UnitPrice, Gold)
};

struct MarketPurchaseRequest final : XDR::Message<MarketPurchaseRequest, 244267418> {
  using Response = MarketPurchaseResponse;
  std::int32_t Time{};
  std::int32_t ItemId{};
  std::int32_t Amount{};
  std::int32_t Price{};
  XDR_FIELDS(Time, ItemId, Amount, Price)
};

struct MarketResultResponse final : XDR::Message<MarketResultResponse, 217150970> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t Gold{};
  std::int64_t MarketIncome{};
  std::int64_t TaxGold{};
  std::int32_t MarketId{};
  XDR_FIELDS(ResultCode, ErrorMessage, Gold, MarketIncome, TaxGold, MarketId)
};

struct MarketResultRequest final : XDR::Message<MarketResultRequest, 145768314> {
  using Response = MarketResultResponse;
  XDR_FIELDS()
};

struct MarketSellResponse final : XDR::Message<MarketSellResponse, 184442138> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t ItemId{};
  std::int32_t MarketItemAmount{};
  std::int32_t PurchaseItemAmount{};
  std::int32_t Price{};
  std::int64_t MarketIncome{};
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, ItemId, MarketItemAmount, PurchaseItemAmount, Price, MarketIncome, Gold)
};

struct MarketSellRequest final : XDR::Message<MarketSellRequest, 244101530> {
  using Response = MarketSellResponse;
  std::int32_t Time{};
  std::int32_t ItemId{};
  std::int32_t Amount{};
  std::int32_t Price{};
  XDR_FIELDS(Time, ItemId, Amount, Price)
};

struct MarketUnLockResponse final : XDR::Message<MarketUnLockResponse, 11049082> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t ItemId{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, ItemId, Gem)
};

struct MarketUnLockRequest final : XDR::Message<MarketUnLockRequest, 84416218> {
  using Response = MarketUnLockResponse;
  std::int32_t ItemId{};
  XDR_FIELDS(ItemId)
};

}  // namespace talvora
