/*
 * Declares the messages for looking at another user's village, capturing its piggy, and sending
 * and receiving gems. They come in pairs, with each response above its request because the request
 * names it in its Response alias. Every response begins with ResultCode and ErrorMessage, followed
 * by the fields of that call. Numbers and flags have {} so that a freshly built message holds 0 or
 * false and not stray memory.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct FriendTownDecoDataResponse final : XDR::Message<FriendTownDecoDataResponse, 146031498> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  std::string Nickname;
  std::int32_t Level{};
  bool IsReceive{};
  std::int32_t TodayRecvCount{};
  std::int32_t StandCount{};
  std::int32_t PlayerIcon{};
  std::int32_t BottleExp{};
  bool IsPiggyCapture{};
  bool IsEachOtherFriend{};
  std::vector<Proto_FriendCart> Carts;
  // Bare 16-bit values from 0 to 65535, where the lists on either side hold records.
  std::vector<std::uint16_t> Bushes;
  std::vector<Proto_FriendBuilding> BuildingList;
  // Repeats the members in declaration order. A new member that is missing here stays unknown to
  // whatever walks the field list.
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, Nickname, Level, IsReceive, TodayRecvCount, StandCount, PlayerIcon,
             BottleExp, IsPiggyCapture, IsEachOtherFriend, Carts, Bushes, BuildingList)
};

struct FriendTownDecoDataRequest final : XDR::Message<FriendTownDecoDataRequest, 238562362> {
  using Response = FriendTownDecoDataResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct QueryTownRecvGemListResponse final : XDR::Message<QueryTownRecvGemListResponse, 124349082> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t TodaySendCount{};
  std::int32_t TodayRecvCount{};
  std::vector<Proto_Flowerpot> Users;
  XDR_FIELDS(ResultCode, ErrorMessage, TodaySendCount, TodayRecvCount, Users)
};

struct QueryTownRecvGemListRequest final : XDR::Message<QueryTownRecvGemListRequest, 233908634> {
  using Response = QueryTownRecvGemListResponse;
  // Nothing to fill in: the type alone is the whole question.
  XDR_FIELDS()
};

struct TownPiggyCaptureResponse final : XDR::Message<TownPiggyCaptureResponse, 44069018> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  std::int32_t TodayCaptureCount{};
  // One reward by value and not a list, so a response without a reward still contains a
  // default-constructed record.
  Proto_RewardInfo Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, TodayCaptureCount, Reward)
};

struct TownPiggyCaptureRequest final : XDR::Message<TownPiggyCaptureRequest, 256890330> {
  using Response = TownPiggyCaptureResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct TownRecvGemResponse final : XDR::Message<TownRecvGemResponse, 172064122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, Gem)
};

struct TownRecvGemRequest final : XDR::Message<TownRecvGemRequest, 222842922> {
  using Response = TownRecvGemResponse;
  // Names no user, so unlike TownSendGemRequest it can't be limited to one person.
  XDR_FIELDS()
};

struct TownSendGemResponse final : XDR::Message<TownSendGemResponse, 25580138> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, Gem)
};

struct TownSendGemRequest final : XDR::Message<TownSendGemRequest, 98357098> {
  using Response = TownSendGemResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

}  // namespace talvora
