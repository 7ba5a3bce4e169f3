#include "client/protocol/messages/community/Boards.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityBoards() {
  return Register<BoardEachOtherFriendSetResponse, BoardEachOtherFriendSetRequest, BoardNoticeSetResponse,
                  BoardNoticeSetRequest, DeleteBoardResponse, DeleteBoardRequest, QueryBoardLastTimeResponse,
                  QueryBoardLastTimeRequest, QueryBoardListResponse, QueryBoardListRequest, WriteBoardResponse,
                  WriteBoardRequest>();
}

}  // namespace talvora::XDR
