#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct BoardEachOtherFriendSetResponse final : XDR::Message<BoardEachOtherFriendSetResponse, 87202122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  bool IsEachOtherFriend{};
  XDR_FIELDS(ResultCode, ErrorMessage, IsEachOtherFriend)
};

struct BoardEachOtherFriendSetRequest final : XDR::Message<BoardEachOtherFriendSetRequest, 138492522> {
  using Response = BoardEachOtherFriendSetResponse;
  bool IsEachOtherFriend{};
  XDR_FIELDS(IsEachOtherFriend)
};

struct BoardNoticeSetResponse final : XDR::Message<BoardNoticeSetResponse, 111334362> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  bool IsNotice{};
  XDR_FIELDS(ResultCode, ErrorMessage, IsNotice)
};

struct BoardNoticeSetRequest final : XDR::Message<BoardNoticeSetRequest, 163589658> {
  using Response = BoardNoticeSetResponse;
  bool IsNotice{};
  XDR_FIELDS(IsNotice)
};

struct DeleteBoardResponse final : XDR::Message<DeleteBoardResponse, 236880570> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<std::string> UIDs;
  XDR_FIELDS(ResultCode, ErrorMessage, UIDs)
};

struct DeleteBoardRequest final : XDR::Message<DeleteBoardRequest, 140650570> {
  using Response = DeleteBoardResponse;
  std::vector<std::string> UIDs;
  XDR_FIELDS(UIDs)
};

struct QueryBoardLastTimeResponse final : XDR::Message<QueryBoardLastTimeResponse, 101327370> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t BoardLastTime{};  // Unix seconds
  XDR_FIELDS(ResultCode, ErrorMessage, BoardLastTime)
};

struct QueryBoardLastTimeRequest final : XDR::Message<QueryBoardLastTimeRequest, 107284154> {
  using Response = QueryBoardLastTimeResponse;
  XDR_FIELDS()
};

struct QueryBoardListResponse final : XDR::Message<QueryBoardListResponse, 237692410> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Board> BoardList;
  bool IsEachOtherFriend{};
  bool IsNotice{};
  XDR_FIELDS(ResultCode, ErrorMessage, BoardList, IsEachOtherFriend, IsNotice)
};

struct QueryBoardListRequest final : XDR::Message<QueryBoardListRequest, 200215994> {
  using Response = QueryBoardListResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct WriteBoardResponse final : XDR::Message<WriteBoardResponse, 184242842> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Board Board;
  XDR_FIELDS(ResultCode, ErrorMessage, Board)
};

struct WriteBoardRequest final : XDR::Message<WriteBoardRequest, 221726554> {
  using Response = WriteBoardResponse;
  std::int64_t UserID{};
  std::string Message;
  XDR_FIELDS(UserID, Message)
};

}  // namespace talvora
