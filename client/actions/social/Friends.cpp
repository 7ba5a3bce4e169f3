#include "client/actions/social/Friends.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/state/GameDataManager.hpp"

namespace talvora::Actions {
namespace {

template <class Request>
Request AboutFriend(std::int64_t userId) {
  Request request;
  request.UserID = userId;
  return request;
}

std::int32_t PointsForFriend(std::int64_t userId) {
  const auto action = Tables().GetSocialActionData(MasterData::SocialAction::ActionType::FriendPoint);
  if (!action) return 0;
  return Data().IsFriendEachOther(userId) ? action->RewardOtherCountBF : action->RewardOtherCountF;
}

Outcome<std::int32_t> NoteExchange(std::int64_t userId, const Outcome<>& answer) {
  using enum NetworkResultCode;
  const bool isOverForToday = answer || answer.Is(TOO_MANY_REQUEST) || answer.Is(METHOD_NOT_ALLOWED);
  if (isOverForToday) {
    if (const auto other = Data().GetFriend(userId)) other->OnReceiveFriendPoint();
    if (auto& cart = Data().GetFriendCart(); cart.UserId == userId) cart.IsFriendPointReceived = true;
  }
  if (answer) --Data().TodayFPCount;
  if (answer.Is(MAX_REACHED)) Data().TodayFPCount = 0;
  return {answer.Code, answer ? PointsForFriend(userId) : 0};
}

}  // namespace

Verdict CanAddFriend() { return Needs(std::ssize(Data().Friends()) < Self().GetFriendMaxCount(), Reason::AtLimit); }

Reply<> AddFriend(std::int64_t userId) {
  if (!CanAddFriend()) return NotAllowed();
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{NetworkResultCode::DUPLICATE_REQUEST, "SOCIAL_FRIEND_POPUP_MESSAGE_ALREADY_ADD"},
                                      {NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_MAX"},
                                      {NetworkResultCode::OBJECT_LOCKED, "ACCOUNT_MESSAGE_WITHDRAW"}}};
  return Ask(AboutFriend<AddFriendRequest>(userId), options, [](const AddFriendResponse& answer) {
    Data().AddFriend(answer.Friend);
    Count(ActionTypes::FriendCount_All);
    // The game's own characters greet with a gem.
    if (Tables().IsNpcFriend(answer.Friend.UserID)) GameDataManager::Instance().RequestTownRecvGemList();
  });
}

Verdict CanRemoveFriend() { return Needs(Data().TodayDelFriendCount >= 1, Reason::AtLimit); }

Reply<> RemoveFriend(std::int64_t userId) {
  if (!CanRemoveFriend()) return NotAllowed();
  const AskOptions::Alert tooMany{NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_DELETE_MAX"};
  return Ask(AboutFriend<RemoveFriendRequest>(userId), {.ShowWaiting = true, .Alerts = {tooMany}},
             [userId](const RemoveFriendResponse&) {
               --Data().TodayDelFriendCount;
               Data().RemoveFriend(userId);
             });
}

Verdict CanExchangeFriendPoint(std::int64_t userId) {
  const auto other = Data().GetFriend(userId);
  if (!other) return {Reason::Unknown};
  return AllOf({Needs(other->IsCanReceive(), Reason::WrongState), Needs(Data().TodayFPCount != 0, Reason::AtLimit)});
}

Reply<std::int32_t> ExchangeFriendPoint(std::int64_t userId) {
  return Ask(AboutFriend<GetFriendPointRequest>(userId), {.ShowWaiting = true, .ShowAlert = false})
      .map([userId](const Outcome<GetFriendPointResponse>& answer) {
        if (answer) Data().OnMailArrived();  // with his own points
        return NoteExchange(userId, {answer.Code});
      });
}

Reply<std::int32_t> ExchangeFriendPointAtCart() {
  const std::int64_t userId = Data().GetFriendCart().UserId;
  return Ask(AboutFriend<RandomFriendGetFriendPointRequest>(userId), {.ShowWaiting = true, .ShowAlert = false})
      .map([userId](const Outcome<RandomFriendGetFriendPointResponse>& answer) {
        if (answer) Self().SetGoods(Currency::FriendPoint, answer->FriendPoint);
        return NoteExchange(userId, {answer.Code});
      });
}

}  // namespace talvora::Actions
