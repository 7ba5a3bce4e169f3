#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Which notifications the player wants, a switch for each row of the push table; and those that the phone itself shows
// when a timer runs out while the game is in the background.
class NotificationManager : public SceneSingleton<NotificationManager> {
 public:
  static constexpr int LengthShort = 0, LengthLong = 1;

  // Id and value, for each switch that a change by the player has touched.
  Signal<std::int32_t, bool> OnChangeNotificationSetting;
  std::function<bool()> IsGameStarted;  // nothing is scheduled before

  // Loads the switches, once the tables are there.
  void Init();
  bool GetNotificationSetting(std::int32_t pushId) const;  // on for an id without a switch
  // Only stores it. True if that changed anything.
  bool SetNotificationSetting(std::int32_t pushId, bool isEnable);
  // What the player does. Switches and consents follow each other; server and platform are told.
  void ChangeNotificationSetting(std::int32_t pushId, bool isEnable);

  // The consent to advertising pushes, which Korea demands and the platform keeps. That for the day covers all
  // switches.
  void ChangeNotificationSettingAdPushAgree(bool isEnable);
  void ChangeNotificationSettingAdPushAgreeNight(bool isEnable);
  void InitAdPush();
  void SetAdPushOff();
  void SetAdPushAgreement() const;

  // The two kinds that the server sends: both, or one of them.
  static void RequestSetPush(bool isEnable);
  static void RequstSetPush(std::int32_t pushId, bool isEnable);

  static void ShowToastNotification(const std::string& text, int duration);
  static void Clear();
  void ScheduleNotification() const;
  static void ScheduleLocalNotifications(std::int32_t pushId, std::int32_t seconds);
  // Answers as the phone does; -1 where it has no notifications.
  static int ScheduleLocalNotification(std::int32_t pushId, const std::string& title, const std::string& message,
                                       std::int32_t seconds);

  void onCreated() override;
  void onStart() override { Clear(); }

 private:
  void OnPause(bool isPaused) const;
  bool GiveDayConsent();

  std::map<std::int32_t, bool> notificationSettings_;
};

}  // namespace talvora
