#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct RandomFriendCreateResponse final : XDR::Message<RandomFriendCreateResponse, 223564666> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t RegenTime{};  // Unix seconds
  std::int64_t UserID{};     // 0 if there is no friend cart now
  std::string Name;
  std::int32_t Level{};
  std::int32_t FriendShipExp{};
  std::int32_t CartId{};
  std::string PortraitURL;
  bool IsCanReceive{};
  bool IsFriend{};
  std::string GuildName;
  std::int32_t DriverId{};
  std::int32_t DriverLevel{};
  XDR_FIELDS(ResultCode, ErrorMessage, RegenTime, UserID, Name, Level, FriendShipExp, CartId, PortraitURL, IsCanReceive,
             IsFriend, GuildName, DriverId, DriverLevel)
};

struct RandomFriendCreateRequest final : XDR::Message<RandomFriendCreateRequest, 75648058> {
  using Response = RandomFriendCreateResponse;
  XDR_FIELDS()
};

struct RandomFriendGetFriendPointResponse final : XDR::Message<RandomFriendGetFriendPointResponse, 219632986> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  std::int32_t FriendPoint{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, FriendPoint)
};

struct RandomFriendGetFriendPointRequest final : XDR::Message<RandomFriendGetFriendPointRequest, 222148298> {
  using Response = RandomFriendGetFriendPointResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

}  // namespace talvora
