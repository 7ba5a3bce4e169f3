#include "client/actions/social/Boards.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "client/state/social/FriendState.hpp"

namespace talvora::Actions {

Verdict CanWriteOnBoard(std::int64_t ownerId, bool isForMutualFriends) {
  const auto owner = Friends().GetFriend(ownerId);
  const bool isMutual = owner && owner->EachOther == FriendState::Friend::EachOtherStatus::EachOtherFriend;
  return Needs(!isForMutualFriends || ownerId == Self().MemberId || isMutual, Reason::WrongState);
}

Reply<Proto_Board> WriteOnBoard(std::int64_t ownerId, const std::string& message) {
  if (message.empty() || message.size() > LongestPost) return NotAllowed<Proto_Board>();
  WriteBoardRequest request;
  request.UserID = ownerId;
  request.Message = message;
  // The owner may have closed his board, or left the game, since it was read.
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
