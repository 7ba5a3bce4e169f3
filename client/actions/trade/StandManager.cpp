/*
 * Polls one user's stand in a coroutine and stores each successful answer as the player's own
 * slots or a friend's, depending on the owner. The code of every answer goes to OnComplete, and a
 * failed one ends the loop until StartRefresh is called again.
 */
#include "client/actions/trade/StandManager.hpp"

#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameData.hpp"

namespace talvora {
namespace {

void StoreStand(std::int64_t owner, const GetStandInfoResponse& answer) {
  using enum GameData::StandSlot::SlotStatus;
  GameData& data = GameData::Instance();
  const bool isOwn = owner == data.PlayerData().MemberId;
  isOwn ? data.SetStandSlots(answer.Slots) : data.SetFriendStandSlots(answer.Slots);

  auto* stand = data.GetBuildingDataWithBuildingType(GameData::BuildingType::ItemStand_Register);
  // A friend's answer leaves the count alone while the player is in their own village, and the
  // reverse.
  if (!stand || isOwn != data.IsMyVillage()) return;
  std::int32_t count = 0;
  for (const auto& [id, slot] : isOwn ? data.GetStandSlots() : data.GetFriendStandSlots())
    count += slot.Status == (isOwn ? Sold : Register);
  stand->SetProcessCompleteCount(count);
}

}  // namespace

void StandManager::StartRefresh(std::int64_t userId) {
  StopRefresh();
  userId_ = userId;
  watch_ = start(*this, RefreshStandInfo());
}

void StandManager::ResetRefresh(std::int64_t userId) {
  if (userId == userId_) lastUpdatedTime_ = Timer::Now();
}

Routine StandManager::RefreshStandInfo() {
  while (true) {
    GetStandInfoRequest request;
    request.userId = userId_;
    lastUpdatedTime_ = Timer::Now();
    const auto reply = Ask(request, {.ShowAlert = false});
    const auto answer = co_await reply;
    if (answer) StoreStand(request.userId, *answer);
    OnComplete(answer.Code);
    if (!answer) co_return;
    // ResetRefresh moves lastUpdatedTime_ forward during this wait, which puts off the next
    // request by a full RefreshSeconds.
    do co_await forSeconds(1);
    while (Timer::Now() < lastUpdatedTime_ + RefreshSeconds);
  }
}

}  // namespace talvora
