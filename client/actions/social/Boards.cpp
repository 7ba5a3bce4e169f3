/*
 * Turns what players do on a message board into server requests. Fetching and writing go through
 * Ask, which hands the server's answer back to the caller; the three settings and deletions go
 * through Report and return nothing. Posts aren't stored here, so the caller must keep what it
 * gets.
 */
#include "client/actions/social/Boards.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {

Reply<QueryBoardListResponse> FetchBoard(std::int64_t ownerId) {
  QueryBoardListRequest request;
  request.UserID = ownerId;
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{NetworkResultCode::OBJECT_LOCKED, "ACCOUNT_MESSAGE_WITHDRAW"}}};
  return Ask(request, options, [ownerId](const QueryBoardListResponse& answer) {
    // The time is taken when the answer arrives. Visits to other players' boards must not change
    // it, or unread posts on the player's own board would count as seen.
    if (ownerId == Self().MemberId) Self().LastConnectTime = static_cast<std::int32_t>(Timer::GetUnixTime());
    return answer;
  });
}

Reply<Proto_Board> WriteOnBoard(std::int64_t ownerId, const std::string& message) {
  // An invalid message is refused before a request is built, so the server is never asked.
  if (!IsValidPost(message)) return LogAndRefuse<Proto_Board>();
  WriteBoardRequest request;
  request.UserID = ownerId;
  request.Message = message;
  // The server may refuse, because the board's owner may have restricted the board or deleted the account since the
  // board was fetched.
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{NetworkResultCode::NOT_A_FRIEND, ""},
                                      {NetworkResultCode::OBJECT_LOCKED, "ACCOUNT_MESSAGE_WITHDRAW"}}};
  return Ask(request, options, [](const WriteBoardResponse& answer) { return answer.Board; });
}

void DeletePosts(std::vector<std::string> uids) {
  DeleteBoardRequest request;
  request.UIDs = std::move(uids);
  Report(request);
}

void LimitBoardToMutualFriends(bool isLimited) {
  BoardEachOtherFriendSetRequest request;
  request.IsEachOtherFriend = isLimited;
  Report(request);
}

void SetBoardNotices(bool wantsNotices) {
  BoardNoticeSetRequest request;
  request.IsNotice = wantsNotices;
  Report(request);
}

}  // namespace talvora::Actions
