#pragma once

#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct BuyGoodsResponse final : XDR::Message<BuyGoodsResponse, 210182234> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Slot slot;
  XDR_FIELDS(ResultCode, ErrorMessage, slot)
};

struct BuyGoodsRequest final : XDR::Message<BuyGoodsRequest, 237150474> {
  using Response = BuyGoodsResponse;
  std::int64_t userId{};
  std::int8_t slotId{};
  std::int16_t ItemId{};
  XDR_FIELDS(userId, slotId, ItemId)
};

struct CancelGoodsResponse final : XDR::Message<CancelGoodsResponse, 104368330> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct CancelGoodsRequest final : XDR::Message<CancelGoodsRequest, 199909562> {
  using Response = CancelGoodsResponse;
  std::int8_t SlotId{};
  XDR_FIELDS(SlotId)
};

struct ExpandSlotResponse final : XDR::Message<ExpandSlotResponse, 241134986> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int8_t slotCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, slotCount)
};

struct ExpandSlotRequest final : XDR::Message<ExpandSlotRequest, 151885882> {
  using Response = ExpandSlotResponse;
  std::int8_t SlotId{};
  XDR_FIELDS(SlotId)
};

struct GetGoodsListResponse final : XDR::Message<GetGoodsListResponse, 234687322> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UpdateTime{};  // Unix seconds
  XDR::Map<std::int64_t, Proto_Slot> Slots;
  XDR_FIELDS(ResultCode, ErrorMessage, UpdateTime, Slots)
};

struct GetGoodsListRequest final : XDR::Message<GetGoodsListRequest, 3474090> {
  using Response = GetGoodsListResponse;
  XDR_FIELDS()
};

struct GetSoldGoodsResponse final : XDR::Message<GetSoldGoodsResponse, 955914> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct GetSoldGoodsRequest final : XDR::Message<GetSoldGoodsRequest, 153917946> {
  using Response = GetSoldGoodsResponse;
  std::int8_t slotId{};
  XDR_FIELDS(slotId)
};

struct GetStandInfoResponse final : XDR::Message<GetStandInfoResponse, 235241338> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR::Map<std::int8_t, Proto_Slot> Slots;
  XDR_FIELDS(ResultCode, ErrorMessage, Slots)
};

struct GetStandInfoRequest final : XDR::Message<GetStandInfoRequest, 169761946> {
  using Response = GetStandInfoResponse;
  std::int64_t userId{};
  XDR_FIELDS(userId)
};

struct RegisterGoodsResponse final : XDR::Message<RegisterGoodsResponse, 194896394> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Slot slot;
  XDR_FIELDS(ResultCode, ErrorMessage, slot)
};

struct RegisterGoodsRequest final : XDR::Message<RegisterGoodsRequest, 179854234> {
  using Response = RegisterGoodsResponse;
  std::int64_t RequestUserId{};
  std::int8_t SlotId{};
  std::int16_t ItemId{};
  std::int16_t Amount{};
  std::int32_t Price{};
  std::int8_t IsAdvertise{};  // 1 if advertised
  XDR_FIELDS(RequestUserId, SlotId, ItemId, Amount, Price, IsAdvertise)
};

}  // namespace talvora
