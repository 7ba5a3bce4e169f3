/*
 * Adds and removes friends and exchanges friend points, keeping the local friend list and daily
 * counters in step with the server's answers. Adding and removing are checked locally first and
 * change the state only on success. Both kinds of exchange leave the decision to the server and
 * pass its answer, even a refusal, to StoreExchange, which updates the friend, the cart and the
 * daily count.
 */
#include "client/actions/social/Friends.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "client/state/social/FriendState.hpp"

namespace talvora::Actions {
namespace {

template <class Request>
Request MakeRequestForFriend(std::int64_t userId) {
  Request request;
  request.UserID = userId;
  return request;
}

// Gives the amount for the friend, not for the player. Mutual friends get the amount from a
// separate column, and without a table row the result is 0.
std::int32_t PointsForFriend(std::int64_t userId) {
  const auto action = PlayerRows().GetSocialActionData(PlayerTables::SocialAction::ActionType::FriendPoint);
  if (!action) return 0;
  return Friends().IsFriendEachOther(userId) ? action->RewardOtherCountBF : action->RewardOtherCountF;
}

// Records the outcome of either kind of exchange. Two refusals also mark the friend as done for
// today, so that the button is disabled just as after a success. The server's code is passed on
// unchanged, so the caller can still tell a refusal from a success.
Outcome<std::int32_t> StoreExchange(std::int64_t userId, const Outcome<>& answer) {
  using enum NetworkResultCode;
  const bool isOverForToday = answer || answer.Is(TOO_MANY_REQUEST) || answer.Is(METHOD_NOT_ALLOWED);
  if (isOverForToday) {
    // The same player may be in the friend list and at the cart, so both records are updated
    // independently.
    if (const auto other = Friends().GetFriend(userId)) other->OnReceiveFriendPoint();
    if (auto& cart = Friends().GetFriendCart(); cart.UserId == userId) cart.IsFriendPointReceived = true;
  }
  // TodayFPCount holds the exchanges left today: a success turns 3 into 2. MAX_REACHED shows that
  // the local count was too high, so it becomes 0, and CanExchangeFriendPoint then reports
  // AtLimit.
  if (answer) --Friends().TodayFPCount;
  if (answer.Is(MAX_REACHED)) Friends().TodayFPCount = 0;
  return {answer.Code, answer ? PointsForFriend(userId) : 0};
}

}  // namespace

Reply<> AddFriend(std::int64_t userId) {
  if (const Verdict verdict = CanAddFriend(); !verdict) return LogAndRefuse(verdict);
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{NetworkResultCode::DUPLICATE_REQUEST, "SOCIAL_FRIEND_POPUP_MESSAGE_ALREADY_ADD"},
                                      {NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_MAX"},
                                      {NetworkResultCode::OBJECT_LOCKED, "ACCOUNT_MESSAGE_WITHDRAW"}}};
  return Ask(MakeRequestForFriend<AddFriendRequest>(userId), options, [](const AddFriendResponse& answer) {
    Friends().AddFriend(answer.Friend);
    Count(ActionTypes::FriendCount_All);
    // A game server may let its characters give gems to new friends. The local one doesn't.
    if (DungeonRows().IsNpcFriend(answer.Friend.UserID)) GameDataManager::Instance().RequestTownRecvGemList();
  });
}

// The counter holds the removals left today, so 1 still allows one and 0 allows none.
Verdict CanRemoveFriend() { return Check(Friends().TodayDelFriendCount >= 1, Reason::AtLimit); }

Reply<> RemoveFriend(std::int64_t userId) {
  if (const Verdict verdict = CanRemoveFriend(); !verdict) return LogAndRefuse(verdict);
  const AskOptions::Alert tooMany{NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_POPUP_ERRORMESSAGE_DELETE_MAX"};
  return Ask(MakeRequestForFriend<RemoveFriendRequest>(userId), {.ShowWaiting = true, .Alerts = {tooMany}},
             [userId](const RemoveFriendResponse&) {
               --Friends().TodayDelFriendCount;
               Friends().RemoveFriend(userId);
             });
}

Verdict CanExchangeFriendPoint(std::int64_t userId) {
  // A player who isn't in the friend list must be ruled out before `other` is dereferenced below.
  const auto other = Friends().GetFriend(userId);
  if (!other) return {Reason::Unknown};
  return AllOf({Check(other->IsCanReceive(), Reason::WrongState), Check(Friends().TodayFPCount != 0, Reason::AtLimit)});
}

Reply<std::int32_t> ExchangeFriendPoint(std::int64_t userId) {
  // `map` is used instead of a callback for Ask because it also receives refusals, which
  // StoreExchange must see.
  return Ask(MakeRequestForFriend<GetFriendPointRequest>(userId), {.ShowWaiting = true, .ShowAlert = false})
      .map([userId](const Outcome<GetFriendPointResponse>& answer) {
        if (answer) PlayerRecords().OnMailArrived();  // the mail contains the player's own points
        return StoreExchange(userId, {answer.Code});
      });
}

Reply<std::int32_t> ExchangeFriendPointAtCart() {
  // The id is remembered now, because another friend's cart may have come by the time the answer
  // arrives. StoreExchange compares it with the current cart before marking it.
  const std::int64_t userId = Friends().GetFriendCart().UserId;
  return Ask(MakeRequestForFriend<RandomFriendGetFriendPointRequest>(userId), {.ShowWaiting = true, .ShowAlert = false})
      .map([userId](const Outcome<RandomFriendGetFriendPointResponse>& answer) {
        // The server's figure replaces the stored amount and isn't added to it.
        if (answer) Self().SetGoods(Currency::FriendPoint, answer->FriendPoint);
        return StoreExchange(userId, {answer.Code});
      });
}

}  // namespace talvora::Actions
