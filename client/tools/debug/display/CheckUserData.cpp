/*
 * While the component is enabled, a routine requests the player's data from the server and hands
 * the answer to Check. Check passes the level and each currency to Compare, together with a
 * counter of its own, so a mismatch in one value doesn't affect the count of another.
 */
#include "client/tools/debug/display/CheckUserData.hpp"

#include "client/startup/GameSystem.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/tools/debug/display/UIFPSDisplay.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

// Deactivating the object ends the routine, so it must be started again here.
void CheckUserData::onEnabled() { start(*this, CompareRepeatedly()); }

Routine CheckUserData::CompareRepeatedly() {
  while (true) {
    while (!GameSystem::Instance().IsGameStart()) co_await forSeconds(1);
    Ask(GetUserDataRequest(), {.IsOnErrorRestart = true}).then(*this, [this](const auto& outcome) {
      // A failed request is skipped and leaves the counters as they are.
      if (outcome) Check(*outcome);
    });
    // The wait starts when the request is sent, not when its answer arrives.
    co_await forSeconds(Interval);
  }
}

void CheckUserData::SetLog(std::string_view log) {
  // Without a UIFPSDisplay in the world the text is dropped.
  if (auto* display = World::current().findFirst<UIFPSDisplay>())
    display->SetLog(formatText("<color=#ff0000ff>{0}</color>", std::string(log)));
}

void CheckUserData::Check(const GetUserDataResponse& answer) {
  // The display holds one line, so if several values differ, the last one compared stays: with Gem
  // and Gold both wrong, Gold is shown.
  SetLog("");
  CheckLevel(answer.Level);
  CheckExp(answer.Exp);
  CheckFriendPoint(answer.FriendPoint);
  CheckGem(answer.Gem);
  CheckGold(answer.Gold);
  CheckBottleExp(answer.BottleExp);
}

void CheckUserData::CheckLevel(std::int32_t server) { Compare(levelErrorCount_, "Level", Self().Level(), server); }
void CheckUserData::CheckExp(std::int32_t server) {
  Compare(expErrorCount_, "Exp", ExpandMethods::GetTotal(Currency::Exp), server);
}
void CheckUserData::CheckFriendPoint(std::int32_t server) {
  Compare(friendPointErrorCount_, "FriendPoint", ExpandMethods::GetTotal(Currency::FriendPoint), server);
}
void CheckUserData::CheckGem(std::int32_t server) {
  Compare(gemErrorCount_, "Gem", ExpandMethods::GetTotal(Currency::Gem), server);
}
void CheckUserData::CheckGold(std::int64_t server) {
  Compare(goldErrorCount_, "Gold", ExpandMethods::GetTotal(Currency::Gold), server);
}
void CheckUserData::CheckBottleExp(std::int32_t server) {
  Compare(bottleExpErrorCount_, "BottleExp", ExpandMethods::GetTotal(Currency::BottleExp), server);
}

void CheckUserData::Compare(int& errorCount, std::string_view name, std::int64_t local, std::int64_t server) {
  // One match resets the count. With LogErrorCount at 2, the first and second mismatch in a row
  // stay silent and the third is shown, about 60 seconds after the first.
  errorCount = local == server ? 0 : errorCount + 1;
  if (errorCount > LogErrorCount)
    SetLog(formatText("{0} is different local : {1} Server : {2}", std::string(name), local, server));
}

}  // namespace talvora
