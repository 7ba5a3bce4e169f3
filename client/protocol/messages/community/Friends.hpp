#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Players.hpp"

namespace talvora {

struct AddFriendResponse final : XDR::Message<AddFriendResponse, 93353482> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Friend Friend;
  XDR_FIELDS(ResultCode, ErrorMessage, Friend)
};

struct AddFriendRequest final : XDR::Message<AddFriendRequest, 138058442> {
  using Response = AddFriendResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct EachOtherFriendAcceptResponse final : XDR::Message<EachOtherFriendAcceptResponse, 201652170> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Friend Friend;
  XDR_FIELDS(ResultCode, ErrorMessage, Friend)
};

struct EachOtherFriendAcceptRequest final : XDR::Message<EachOtherFriendAcceptRequest, 19166570> {
  using Response = EachOtherFriendAcceptResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct EachOtherFriendCancelResponse final : XDR::Message<EachOtherFriendCancelResponse, 159466730> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID)
};

struct EachOtherFriendCancelRequest final : XDR::Message<EachOtherFriendCancelRequest, 25079866> {
  using Response = EachOtherFriendCancelResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct EachOtherFriendDenyResponse final : XDR::Message<EachOtherFriendDenyResponse, 948874> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  Proto_Friend Friend;
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, Friend)
};

struct EachOtherFriendDenyRequest final : XDR::Message<EachOtherFriendDenyRequest, 238830394> {
  using Response = EachOtherFriendDenyResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct EachOtherFriendResponse final : XDR::Message<EachOtherFriendResponse, 257411402> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID)
};

struct EachOtherFriendRequest final : XDR::Message<EachOtherFriendRequest, 61076650> {
  using Response = EachOtherFriendResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct GetFriendPointResponse final : XDR::Message<GetFriendPointResponse, 110417498> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  std::int32_t FriendPoint{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID, FriendPoint)
};

struct GetFriendPointRequest final : XDR::Message<GetFriendPointRequest, 187095114> {
  using Response = GetFriendPointResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct QueryFriendListResponse final : XDR::Message<QueryFriendListResponse, 169728890> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Friend> Friends;
  std::vector<Proto_Friend> WaitFriends;
  std::int32_t TodayGemCount{};
  std::int32_t TodayPiggyCount{};
  std::int32_t TodayFPCount{};
  std::int32_t TodayDelFriendCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, Friends, WaitFriends, TodayGemCount, TodayPiggyCount, TodayFPCount,
             TodayDelFriendCount)
};

struct QueryFriendListRequest final : XDR::Message<QueryFriendListRequest, 138050074> {
  using Response = QueryFriendListResponse;
  std::int64_t UserID{};  // 0 for the player's own lists
  XDR_FIELDS(UserID)
};

struct RemoveFriendResponse final : XDR::Message<RemoveFriendResponse, 228116122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID)
};

struct RemoveFriendRequest final : XDR::Message<RemoveFriendRequest, 41048762> {
  using Response = RemoveFriendResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

}  // namespace talvora
