/*
 * Routes game events to the telemetry services by registering handlers on the events of the
 * player, friend, achievement, store and tutorial code. The function itself reports nothing; data
 * flows later, when an event is raised and its handler passes the values on. Most handlers fetch
 * their service at that moment, while the tutorial events are bound to one receiver that is looked
 * up here.
 */
#include "client/telemetry/ConnectTelemetry.hpp"

#include "client/events/GameEventRunner.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/telemetry/milestones/AchievementMirror.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/telemetry/milestones/GameAnalytics.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"

namespace talvora {

void ConnectTelemetry(std::function<bool()> isGameStarted) {
  NotificationManager::Instance().IsGameStarted = std::move(isGameStarted);

  PlayerRecords().OnPushSetting.Add([](PushId id, bool isOn) {
    NotificationManager::Instance().SetNotificationSetting(static_cast<std::int32_t>(id), isOn);
  });
  Friends().OnFriendCount.Add([](std::int32_t count) { GameAnalytics::traceFriendCount(count); });
  Achievements().OnReportProgress.Add([](const AchievementState::Achievement& achievement) {
    // Achievements without this id are skipped, since the id is what identifies the achievement in
    // the mirrored report.
    if (const std::string id = achievement.GoogleID(); !id.empty())
      AchievementMirror::Instance().ReportProgress(
          {id, achievement.CurrentAmount(), achievement.Progress(), achievement.isCompleted()});
  });
  InAppItems::Instance().OnUnreadablePrice.Add([](const std::string& line) { Skelda::SendInfo(line); });

  GameEventRunner& events = GameEventRunner::Instance();
  EventReceiver* receiver = &EventReceiver::Instance();
  events.OnCompleteTutorial.Add({receiver, &EventReceiver::CompleteTutorial});
  events.OnCompleteBattleTutorial.Add({receiver, &EventReceiver::OnCompleteBattleTutorial});
  events.OnCompleteMarketTutorial.Add({receiver, &EventReceiver::OnCompleteMarketTutorial});
}

}  // namespace talvora
