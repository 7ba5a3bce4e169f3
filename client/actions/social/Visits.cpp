/*
 * Handles visits to other players' villages: going there, leaving a gem, catching the piggy, and
 * also collecting the gems from the player's own nest. The sending and catching functions take the
 * host's id and their permission flags from VisitedTown. The player may have moved on before a
 * reply arrives, so their handlers keep the host's id and compare it before they change the
 * visited village's data. Apart from Visit, each action first runs its own check and refuses
 * without a request if that fails.
 */
#include "client/actions/social/Visits.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "client/state/social/FriendState.hpp"

namespace talvora::Actions {
namespace {

FriendState::FriendTownDeco& VisitedTown() { return Friends().FriendTownDecoData(); }

// Creates a request with the id of the visited village's owner.
template <class Request>
Request MakeRequestForHost() {
  Request request;
  request.UserID = VisitedTown().UserId;
  return request;
}

}  // namespace

Reply<> Visit(std::int64_t userId, bool showAlert) {
  return GameDataManager::Instance().RequestFriendTownDecoData(userId, showAlert).map([](const Outcome<>& arrived) {
    // Counts only visits that succeeded. The outcome is passed on unchanged, so the caller still
    // sees a failure.
    if (arrived) Count(ActionTypes::VillageVisitCount_OtherUser);
    return arrived;
  });
}

Verdict CanCollectGems() { return Check(Friends().FriendReceiveGem().GetReceiveCount() > 0, Reason::WrongState); }

Reply<Gains> CollectGems() {
  if (const Verdict verdict = CanCollectGems(); !verdict) return LogAndRefuse<Gains>(verdict);
  GameDataManager::Instance().RequestTownRecvGemList(false);  // sent first, so that the list is up to date
  // The server refuses with this code if the gems have already been collected, possibly by a request whose response was
  // lost.
  constexpr auto NothingLeft = NetworkResultCode::MIN_REQUIREMENT_NOT_MET;
  return Ask(TownRecvGemRequest(), {.ShowWaiting = true, .Alerts = {{NothingLeft, ""}}})
      .map([](const Outcome<TownRecvGemResponse>& answer) {
        // NothingLeft is treated like a success here, because in both cases no gems are left to
        // collect on the server. Only a real success grants gems below, so after NothingLeft the
        // caller gets that code with empty gains.
        if (answer || answer.Is(NothingLeft)) Friends().FriendReceiveGem().Receive();
        Outcome<Gains> outcome{answer.Code};
        if (answer) Grant(outcome.Value, {RewardType::Gem, 0, answer->Gem});
        return outcome;
      });
}

Verdict CanSendGem() { return Check(!Game().IsMyVillage() && VisitedTown().IsReceive, Reason::WrongState); }

Reply<> SendGem() {
  if (const Verdict verdict = CanSendGem(); !verdict) return LogAndRefuse(verdict);
  const auto request = MakeRequestForHost<TownSendGemRequest>();
  const AskOptions options{.ShowWaiting = true,
                           .Alerts = {{NetworkResultCode::DUPLICATE_REQUEST, "SOCIAL_FRIEND_ERROR_SEND_GEM_ALREADY"},
                                      {NetworkResultCode::NOT_A_FRIEND, "SOCIAL_FRIEND_ERROR_SEND_GEM_ONLY_FRIEND"},
                                      {NetworkResultCode::MAX_REACHED, "SOCIAL_FRIEND_ERROR_SEND_GEM_EXCEED"},
                                      {NetworkResultCode::TOO_MANY_REQUEST, ""}}};
  return Ask(request, options, [host = request.UserID](const TownSendGemResponse&) {
    Friends().FriendReceiveGem().IncreaseSendCount();
    Count(ActionTypes::GemSendCount);
    // The host needn't be in the friend list, so the result can be null.
    if (const auto receiver = Friends().GetFriend(host)) receiver->IsCanSendGem = false;  // shown in friend lists
    // If the gem went to village 7 and the reply arrives in village 8, friend 7 is still marked
    // above, but the count of village 8 stays as it is.
    if (VisitedTown().UserId == host) VisitedTown().IncreaseReceiveCount();
    PlayerRecords().OnMailArrived();  // a thank-you from the friend
  });
}

Verdict CanCatchPiggy() { return Check(!Game().IsMyVillage() && VisitedTown().IsPiggyCapture, Reason::WrongState); }

Reply<CaughtPiggy> CatchPiggy() {
  if (const Verdict verdict = CanCatchPiggy(); !verdict) return LogAndRefuse<CaughtPiggy>(verdict);
  const auto request = MakeRequestForHost<TownPiggyCaptureRequest>();
  const AskOptions::Alert gone{NetworkResultCode::REQUEST_OUT_OF_SEQUENCE,
                               "SOCIAL_FRIEND_POPUP_MESSAGE_CATCH_PIGGY_OUT_OF_SEQUENCE"};
  return Ask(request, {.ShowWaiting = true, .Alerts = {gone}},
             [host = request.UserID](const TownPiggyCaptureResponse& answer) {
               Count(ActionTypes::PiggyCaptureCount);
               // Makes CanCatchPiggy refuse a second catch during the same visit.
               if (VisitedTown().UserId == host) VisitedTown().IsPiggyCapture = false;
               const Rewards reward(answer.Reward);
               return CaughtPiggy{reward, Grant(reward), answer.TodayCaptureCount};
             });
}

}  // namespace talvora::Actions
