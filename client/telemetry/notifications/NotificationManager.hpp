#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Stores which notifications the player wants. Each row of the push table has a switch in the settings. While the game
// is in the background or closed, the phone shows a notification when a timer ends.
class NotificationManager : public SceneSingleton<NotificationManager> {
 public:
  static constexpr int LengthShort = 0, LengthLong = 1;

  // Fired with the id and new value when the player changes a switch, and for each switch that changes with it.
  Signal<std::int32_t, bool> OnChangeNotificationSetting;
  std::function<bool()> IsGameStarted;  // no notifications are scheduled until this returns true

  // Loads the player's notification settings. Call after the tables are loaded.
  void Init();
  bool GetNotificationSetting(std::int32_t pushId) const;  // true if there is no switch for the id
  // Stores the value without informing the server or the platform. Returns true if the value changed.
  bool SetNotificationSetting(std::int32_t pushId, bool isEnable);
  // Call when the player turns a kind of notification on or off. Also changes the consents to advertising if necessary,
  // and informs the server and the platform.
  void ChangeNotificationSetting(std::int32_t pushId, bool isEnable);

  // In Korea, players must consent to advertising notifications, and separately to those at night. The first function
  // sets both consents, and turns all other notifications on or off.
  void ChangeNotificationSettingAdPushAgree(bool isEnable);
  void ChangeNotificationSettingAdPushAgreeNight(bool isEnable);
  void InitAdPush();
  void SetAdPushOff();
  void SetAdPushAgreement() const;

  // Tell the server whether to send its notifications: all of them, or only those with the given id.
  static void RequestSetPush(bool isEnable);
  static void RequstSetPush(std::int32_t pushId, bool isEnable);

  static void ShowToastNotification(const std::string& text, int duration);
  static void Clear();
  void ScheduleNotification() const;
  static void ScheduleLocalNotifications(std::int32_t pushId, std::int32_t seconds);
  // Returns -1 if the phone doesn't support notifications.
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
