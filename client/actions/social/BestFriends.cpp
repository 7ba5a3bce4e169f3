/*
 * Sends the four best-friend requests and updates the friend list when the server accepts them.
 * All go through SendBestFriendRequest, which also handles races, where the other player has acted
 * first and the request no longer applies. In that case the caller gets an OutdatedRequest with a
 * message and a function that brings the list up to date. That function isn't run here, so the
 * list stays stale until the caller runs it.
 */
#include "client/actions/social/BestFriends.hpp"

#include "client/protocol/messages/community/Friends.hpp"
#include "client/state/Ask.hpp"
#include "client/state/social/FriendState.hpp"

namespace talvora::Actions {
namespace {

using EachOther = FriendState::Friend::EachOtherStatus;
using Races = std::vector<std::pair<NetworkResultCode, OutdatedRequest>>;

constexpr const char* AlreadyWithdrawn = "SOCIAL_FRIEND_EACHOTHER_MESSAGE_ALREADY_CANCEL";

// Returns a function that sets the friend's status. The function finds the friend by id, because a new friend list may
// have replaced the record.
std::function<void()> MakeStatusSetter(std::int64_t userId, EachOther status) {
  // Copies the id and the status, so the function can run long after this call. It does nothing if
  // the friend is no longer listed.
  return [=] {
    if (const auto other = Friends().GetFriend(userId)) other->EachOther = status;
  };
}

OutdatedRequest DescribeWithdrawnRequest(std::int64_t userId) {
  return {AlreadyWithdrawn, [userId] { Friends().RemoveWaitFriend(userId); }};
}

template <class Request, class Apply>
BestFriendReply SendBestFriendRequest(std::int64_t userId, std::vector<AskOptions::Alert> alerts, Races races,
                                      Apply apply) {
  Request request;
  request.UserID = userId;
  // Race codes are registered with Ask as well, while their messages travel in the
  // OutdatedRequest.
  for (const auto& race : races) alerts.push_back({race.first, ""});
  // Runs for failures too. Success applies the change, a race code fills in the value, and any
  // other failure leaves the value empty. The server's code is passed on in each case.
  return Ask(request, {.ShowWaiting = true, .Alerts = std::move(alerts)}).map([races, apply](const auto& answer) {
    Outcome<std::optional<OutdatedRequest>> outcome{answer.Code};
    if (answer) apply(*answer);
    for (const auto& race : races)
      if (answer.Is(race.first)) outcome.Value = race.second;
    return outcome;
  });
}

}  // namespace

BestFriendReply AskToBeBestFriends(std::int64_t userId) {
  return SendBestFriendRequest<EachOtherFriendRequest>(
      userId,
      {{NetworkResultCode::DUPLICATE_REQUEST, "SOCIAL_FRIEND_EACHOTHER_MESSAGE_ALREADY_PROCESS"},
       {NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_MAX"}},
      {}, [userId](const auto&) { MakeStatusSetter(userId, EachOther::FriendRequest)(); });
}

BestFriendReply WithdrawBestFriendRequest(std::int64_t userId) {
  // Serves both success and the race in which the request was already withdrawn, because the
  // friend ends up with the same status.
  const auto withdraw = MakeStatusSetter(userId, EachOther::NotEachOther);
  const OutdatedRequest accepted{"SOCIAL_FRIEND_EACHOTHER_MESSAGE_ALREADY_DONE",
                                 MakeStatusSetter(userId, EachOther::EachOtherFriend)};
  return SendBestFriendRequest<EachOtherFriendCancelRequest>(
      userId, {},
      {{NetworkResultCode::INVALID_PARAMETER, accepted},
       {NetworkResultCode::INVALID_OBJECT_STATE, {AlreadyWithdrawn, withdraw}}},
      [withdraw](const auto&) { withdraw(); });
}

BestFriendReply AcceptBestFriend(std::int64_t userId) {
  // INVALID_PARAMETER here means that the other player has withdrawn, whereas for
  // WithdrawBestFriendRequest it means that they have accepted. The codes have to be read per
  // request.
  return SendBestFriendRequest<EachOtherFriendAcceptRequest>(
      userId, {{NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_MAX_ACCEPT"}},
      {{NetworkResultCode::INVALID_PARAMETER, DescribeWithdrawnRequest(userId)}},
      [userId](const EachOtherFriendAcceptResponse& answer) {
        Friends().RemoveWaitFriend(userId);
        Friends().AddFriend(answer.Friend);
      });
}

BestFriendReply DeclineBestFriend(std::int64_t userId) {
  // A withdrawn request is signalled by INVALID_OBJECT_STATE here, not by INVALID_PARAMETER as
  // when accepting.
  return SendBestFriendRequest<EachOtherFriendDenyRequest>(
      userId, {}, {{NetworkResultCode::INVALID_OBJECT_STATE, DescribeWithdrawnRequest(userId)}},
      [userId](const EachOtherFriendDenyResponse& answer) {
        Friends().RemoveWaitFriend(userId);
        Friends().AddWaitFriend(answer.Friend);  // the next request in the queue
      });
}

}  // namespace talvora::Actions
