/*
 * Declares the messages that act on buildings. Apart from ShootStarResponse, every response
 * returns a whole Proto_Building, so the client can take over that record and need not work out
 * the change itself. Requests about an existing building name it by UID, while a purchase names a
 * BuildingId. Setting up and upgrading take two steps, one request to begin and another to
 * complete, and the completing responses carry a list of rewards.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct BuildingEnableResponse final : XDR::Message<BuildingEnableResponse, 178605978> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  // Gold is 64-bit and Gem 32-bit throughout these messages. Passing gold through a 32-bit
  // variable would fail above 2147483647.
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gold)
};

struct BuildingEnableRequest final : XDR::Message<BuildingEnableRequest, 21006394> {
  using Response = BuildingEnableResponse;
  std::uint16_t UID{};
  XDR_FIELDS(UID)
};

struct BuildingMoveResponse final : XDR::Message<BuildingMoveResponse, 87037546> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  XDR_FIELDS(ResultCode, ErrorMessage, Building)
};

struct BuildingMoveRequest final : XDR::Message<BuildingMoveRequest, 153521722> {
  using Response = BuildingMoveResponse;
  std::uint16_t UID{};
  // Sent with every move, so a building that only changes place still needs its present rotation
  // here; left out, it goes as 0.
  std::uint8_t Rotate{};
  // X and Y are signed 8-bit values from -128 to 127. Check the range before converting from int,
  // since 130 would turn into -126.
  std::int8_t X{};
  std::int8_t Y{};
  XDR_FIELDS(UID, Rotate, X, Y)
};

struct BuildingPurchaseResponse final : XDR::Message<BuildingPurchaseResponse, 136226810> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  std::int64_t Gold{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gold, Gem)
};

struct BuildingPurchaseRequest final : XDR::Message<BuildingPurchaseRequest, 13458714> {
  using Response = BuildingPurchaseResponse;
  // Not a UID, although both are 16-bit numbers, so the compiler doesn't notice when one is passed
  // for the other.
  std::uint16_t BuildingId{};
  std::uint8_t Rotate{};
  std::int8_t X{};
  std::int8_t Y{};
  std::int32_t StartTime{};
  XDR_FIELDS(BuildingId, Rotate, X, Y, StartTime)
};

struct BuildingRemoveResponse final : XDR::Message<BuildingRemoveResponse, 122149658> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  XDR_FIELDS(ResultCode, ErrorMessage, Building)
};

struct BuildingRemoveRequest final : XDR::Message<BuildingRemoveRequest, 211477754> {
  using Response = BuildingRemoveResponse;
  std::uint16_t UID{};
  XDR_FIELDS(UID)
};

struct BuildingSetUpCompleteResponse final : XDR::Message<BuildingSetUpCompleteResponse, 186937722> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  std::int32_t Gem{};
  // A list, so a completion can bring no reward, one or several.
  std::vector<Proto_RewardInfo> Rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gem, Rewards)
};

struct BuildingSetUpCompleteRequest final : XDR::Message<BuildingSetUpCompleteRequest, 54762650> {
  using Response = BuildingSetUpCompleteResponse;
  std::uint16_t UID{};
  // 32 bits wide, unlike the 64-bit CompleteTime in the cart messages.
  std::int32_t CompleteTime{};
  std::int32_t Gem{};
  XDR_FIELDS(UID, CompleteTime, Gem)
};

struct BuildingSetUpResponse final : XDR::Message<BuildingSetUpResponse, 232021338> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  XDR_FIELDS(ResultCode, ErrorMessage, Building)
};

// Has the fields of BuildingMoveRequest with the same types and order. Only the message type tells
// setting up from moving, so picking the wrong struct still compiles.
struct BuildingSetUpRequest final : XDR::Message<BuildingSetUpRequest, 123806698> {
  using Response = BuildingSetUpResponse;
  std::uint16_t UID{};
  std::uint8_t Rotate{};
  std::int8_t X{};
  std::int8_t Y{};
  XDR_FIELDS(UID, Rotate, X, Y)
};

struct BuildingSlotAddResponse final : XDR::Message<BuildingSlotAddResponse, 95897146> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gem)
};

// Carries no position and no time, just the building and a gem amount.
struct BuildingSlotAddRequest final : XDR::Message<BuildingSlotAddRequest, 38501450> {
  using Response = BuildingSlotAddResponse;
  std::uint16_t UID{};
  std::int32_t Gem{};
  XDR_FIELDS(UID, Gem)
};

struct BuildingUpgradeCompleteResponse final : XDR::Message<BuildingUpgradeCompleteResponse, 81828410> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  std::int32_t Gem{};
  std::vector<Proto_RewardInfo> Rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gem, Rewards)
};

// Matches BuildingSetUpCompleteRequest field for field, and so do the two responses, so both
// completions can share their handling.
struct BuildingUpgradeCompleteRequest final : XDR::Message<BuildingUpgradeCompleteRequest, 40649706> {
  using Response = BuildingUpgradeCompleteResponse;
  std::uint16_t UID{};
  std::int32_t CompleteTime{};
  std::int32_t Gem{};
  XDR_FIELDS(UID, CompleteTime, Gem)
};

// Same layout as BuildingPurchaseResponse, with the building and both currencies.
struct BuildingUpgradeResponse final : XDR::Message<BuildingUpgradeResponse, 133224746> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Building Building;
  std::int64_t Gold{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, Building, Gold, Gem)
};

struct BuildingUpgradeRequest final : XDR::Message<BuildingUpgradeRequest, 91001434> {
  using Response = BuildingUpgradeResponse;
  std::uint16_t UID{};
  std::int32_t StartTime{};
  std::int32_t Gem{};
  XDR_FIELDS(UID, StartTime, Gem)
};

// Returns no Proto_Building but a bare BuildingLevel and BottleExp, so code that takes over the
// building from a response can't be used for it.
struct ShootStarResponse final : XDR::Message<ShootStarResponse, 149328378> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t BuildingLevel{};
  std::int32_t BottleExp{};
  std::vector<Proto_RewardInfo> RewardInfos;
  XDR_FIELDS(ResultCode, ErrorMessage, BuildingLevel, BottleExp, RewardInfos)
};

struct ShootStarRequest final : XDR::Message<ShootStarRequest, 257071306> {
  using Response = ShootStarResponse;
  std::int32_t Star{};
  XDR_FIELDS(Star)
};

}  // namespace talvora
