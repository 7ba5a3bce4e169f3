#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct CheatCommandResponse final : XDR::Message<CheatCommandResponse, 113692650> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t Result{};
  XDR_FIELDS(ResultCode, ErrorMessage, Result)
};

struct CheatCommandRequest final : XDR::Message<CheatCommandRequest, 215271530> {
  using Response = CheatCommandResponse;
  std::int64_t MemberNo{};
  std::string CheatCommand;  // such as "cart 3"
  XDR_FIELDS(MemberNo, CheatCommand)
};

struct GetUserDataResponse final : XDR::Message<GetUserDataResponse, 214817306> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t MemberNo{};
  std::int32_t Level{};
  std::int32_t Exp{};
  std::int64_t Gold{};
  std::int32_t Gem{};
  std::int32_t BottleExp{};
  std::int32_t FriendPoint{};
  std::string Nickname;
  XDR_FIELDS(ResultCode, ErrorMessage, MemberNo, Level, Exp, Gold, Gem, BottleExp, FriendPoint, Nickname)
};

struct GetUserDataRequest final : XDR::Message<GetUserDataRequest, 132818250> {
  using Response = GetUserDataResponse;
  XDR_FIELDS()
};

struct ItemAddResponse final : XDR::Message<ItemAddResponse, 52237354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t ItemId{};
  std::int32_t ItemCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, ItemId, ItemCount)
};

struct ItemAddRequest final : XDR::Message<ItemAddRequest, 259411978> {
  using Response = ItemAddResponse;
  std::int32_t ItemId{};
  std::int32_t ItemCount{};
  XDR_FIELDS(ItemId, ItemCount)
};

struct PiggyAddResponse final : XDR::Message<PiggyAddResponse, 464570> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t PiggyId{};
  std::int16_t Amount{};
  XDR_FIELDS(ResultCode, ErrorMessage, PiggyId, Amount)
};

struct PiggyAddRequest final : XDR::Message<PiggyAddRequest, 74856682> {
  using Response = PiggyAddResponse;
  std::int32_t PiggyId{};
  std::int16_t Amount{};
  XDR_FIELDS(PiggyId, Amount)
};

struct UnitAddResponse final : XDR::Message<UnitAddResponse, 98130106> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t UnitId{};
  std::int32_t Amount{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitId, Amount)
};

struct UnitAddRequest final : XDR::Message<UnitAddRequest, 52682314> {
  using Response = UnitAddResponse;
  std::int32_t UnitId{};
  std::int32_t Amount{};
  XDR_FIELDS(UnitId, Amount)
};

}  // namespace talvora
