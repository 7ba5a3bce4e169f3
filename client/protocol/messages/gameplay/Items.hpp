#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct ItemCompleteAddResponse final : XDR::Message<ItemCompleteAddResponse, 131248890> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_ItemComplete ItemComplete;
  XDR_FIELDS(ResultCode, ErrorMessage, ItemComplete)
};

struct ItemCompleteAddRequest final : XDR::Message<ItemCompleteAddRequest, 8857786> {
  using Response = ItemCompleteAddResponse;
  std::uint16_t BuildingUID{};
  std::int32_t CompleteTime{};
  std::int32_t StartTime{};
  XDR_FIELDS(BuildingUID, CompleteTime, StartTime)
};

struct ItemCompleteRemoveResponse final : XDR::Message<ItemCompleteRemoveResponse, 168224218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_ItemComplete> ItemCompletes;
  XDR_FIELDS(ResultCode, ErrorMessage, ItemCompletes)
};

struct ItemCompleteRemoveRequest final : XDR::Message<ItemCompleteRemoveRequest, 94329626> {
  using Response = ItemCompleteRemoveResponse;
  std::uint16_t BuildingUID{};
  XDR_FIELDS(BuildingUID)
};

struct ItemMakeCompleteGemResponse final : XDR::Message<ItemMakeCompleteGemResponse, 233840890> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_ItemMake ItemMake;
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, ItemMake, Gem)
};

struct ItemMakeCompleteGemRequest final : XDR::Message<ItemMakeCompleteGemRequest, 20864202> {
  using Response = ItemMakeCompleteGemResponse;
  std::uint16_t BuildingUID{};
  std::int32_t CompleteTime{};
  std::int32_t Gem{};
  std::int32_t StartTime{};
  XDR_FIELDS(BuildingUID, CompleteTime, Gem, StartTime)
};

struct ItemMakeResponse final : XDR::Message<ItemMakeResponse, 58895194> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_ItemMake ItemMake;
  XDR_FIELDS(ResultCode, ErrorMessage, ItemMake)
};

struct ItemMakeRequest final : XDR::Message<ItemMakeRequest, 238591882> {
  using Response = ItemMakeResponse;
  std::uint8_t SlotNo{};
  std::uint16_t BuildingUID{};
  std::uint8_t PiggyLevel{};
  std::int32_t ItemId{};
  std::int32_t Amount{};
  // When the work on the item starts: immediately in slot 0, otherwise when the previous slot is finished.
  std::int32_t StartTime{};
  XDR_FIELDS(SlotNo, BuildingUID, PiggyLevel, ItemId, Amount, StartTime)
};

struct MoveItemToStorageResponse final : XDR::Message<MoveItemToStorageResponse, 209042922> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct MoveItemToStorageRequest final : XDR::Message<MoveItemToStorageRequest, 135373850> {
  using Response = MoveItemToStorageResponse;
  std::int16_t Cart_Gid{};
  std::vector<Proto_MoveItem> loadeds;
  XDR_FIELDS(Cart_Gid, loadeds)
};

}  // namespace talvora
