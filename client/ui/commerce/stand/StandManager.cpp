/*
 * Runs one polling routine for one player's stand: it sends a request, stores the answer, raises
 * the signal and then checks every second whether the next request is due. `lastUpdatedTime_`
 * decides that, so setting it to now postpones the request.
 */
#include "client/ui/commerce/stand/StandManager.hpp"

#include "client/actions/trade/Stand.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/Ask.hpp"
#include "engine/app/App.hpp"

namespace talvora {

void StandManager::StartRefresh(std::int64_t userId) {
  StopRefresh();
  userId_ = userId;
  watch_ = start(*this, RefreshStandInfo());
}

void StandManager::StopRefresh() {
  watch_.stop();
  // A routine stopped while waiting for its reply never gets to clear this.
  isPending_ = false;
}

void StandManager::ResetRefresh(std::int64_t userId) {
  if (userId == userId_ && !isPending_) lastUpdatedTime_ = Timer::Now();
}

std::int64_t StandManager::RemainUpdateTime() const { return lastUpdatedTime_ + RefreshSeconds - Timer::Now(); }

Routine StandManager::RefreshStandInfo() {
  while (true) {
    GetStandInfoRequest request;
    request.userId = userId_;
    lastUpdatedTime_ = Timer::Now();
    isPending_ = true;
    const auto reply = Ask(request, {.ShowAlert = false});
    const auto answer = co_await reply;
    isPending_ = false;
    // Store first, so that listeners to the signal already read the new stand.
    if (answer) Actions::StoreStand(request.userId, *answer);
    OnComplete(answer.Code);
    if (!answer) co_return;
    // Wait until there is a connection, because a failed request would ask the player whether to retry.
    do co_await forSeconds(1);
    while (RemainUpdateTime() > 0 || !App::current().network().connected());
  }
}

}  // namespace talvora
