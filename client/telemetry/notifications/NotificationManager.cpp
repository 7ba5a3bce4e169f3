/*
 * Holds the notification switches in a map that Init fills from the preferences, and passes
 * changes on to the server and the platform. Ordinary switches are also saved in the preferences,
 * while the functions for the two advertising consents change only the map and send both values to
 * the platform. Separately, pausing or quitting the app turns the current RunningTimers into phone
 * notifications, filtered by the same map. Init has to run before the map says anything about the
 * player, because a missing entry reads as on.
 */
#include "client/telemetry/notifications/NotificationManager.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/OutsideServices.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/state/Ask.hpp"
#include "client/telemetry/notifications/RunningTimers.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

using Push = PlayerTables::Push;

constexpr std::int32_t IdOf(PushId id) { return static_cast<std::int32_t>(id); }
constexpr std::int32_t DayConsent = IdOf(PushId::Agreed), NightConsent = IdOf(PushId::AgreedNight);
constexpr std::int32_t StandSale = IdOf(PushId::SellStand), GemGift = IdOf(PushId::FriendPresent);
constexpr int BirdIcon = 0;

// The bool becomes 0 or 1 in value_or, so a key that was never saved gives `otherwise`. A saved
// number other than 1 counts as off.
bool IsEnabledInPreferences(const Push& push, bool otherwise) {
  return App::current().preferences().getInteger(push.PreferenceKey()).value_or(otherwise) == 1;
}

void SendPushSettings(bool stand, bool gem) {
  SetPushRequest request;
  request.SetStandPush = stand;
  request.SetGemPush = gem;
  Report(request);
}

}  // namespace

void NotificationManager::onCreated() {
  SceneSingleton::onCreated();
  App::current().pauseChanged.Add({this, &NotificationManager::OnPause});
  // Quitting takes the same path as pausing, so the timers are also scheduled when the game
  // closes.
  App::current().quitting.Add({this, [this] { OnPause(true); }});
}

void NotificationManager::Init() {
  // The emplace below keeps existing entries, so without this a second Init would retain the old
  // values.
  notificationSettings_.clear();
  // Without a saved value, SummonBird starts off and the other rows start on.
  for (const auto& push : PlayerRows().Pushs())
    notificationSettings_.emplace(push->Id, IsEnabledInPreferences(*push, push->Id != IdOf(PushId::SummonBird)));
  // This must follow the loop, because the platform's answer is stored only for consents that are
  // already in the map.
  if (KIVOControlManager::Instance().GetCountryCode() == "KR") InitAdPush();
}

bool NotificationManager::GetNotificationSetting(std::int32_t pushId) const {
  const auto found = notificationSettings_.find(pushId);
  return found == notificationSettings_.end() || found->second;
}

bool NotificationManager::SetNotificationSetting(std::int32_t pushId, bool isEnable) {
  const auto push = PlayerRows().GetPushData(pushId);
  // The contains check matters because GetNotificationSetting returns true for a missing entry.
  // Without it, switching such an entry on would look like no change and would not be saved.
  if (!push || (notificationSettings_.contains(pushId) && GetNotificationSetting(pushId) == isEnable)) return false;
  notificationSettings_[pushId] = isEnable;
  App::current().preferences().setIntegerAndSave(push->PreferenceKey(), isEnable);
  return true;
}

void NotificationManager::ChangeNotificationSetting(std::int32_t pushId, bool isEnable) {
  const auto push = PlayerRows().GetPushData(pushId);
  if (!push) return;
  if (pushId == DayConsent) {
    ChangeNotificationSettingAdPushAgree(isEnable);
  } else if (pushId == NightConsent) {
    ChangeNotificationSettingAdPushAgreeNight(isEnable);
  } else {
    // The server hears of a switch only if the value really changed and the row is of the Server
    // type.
    if (SetNotificationSetting(pushId, isEnable) && push->PushType == Push::Type::Server)
      RequstSetPush(pushId, isEnable);
    // Turning on another switch implies the day consent. For example, if GrowPiggy is turned on
    // while that consent is off, the signal fires first for DayConsent and then for GrowPiggy, and
    // the platform is informed once.
    if (isEnable && GiveDayConsent()) SetAdPushAgreement();
  }
  OnChangeNotificationSetting(pushId, GetNotificationSetting(pushId));
}

void NotificationManager::ChangeNotificationSettingAdPushAgree(bool isEnable) {
  // Set both consents before the loop. GiveDayConsent then returns false in the nested calls, so
  // the platform is informed once at the end instead of during the loop.
  notificationSettings_[DayConsent] = notificationSettings_[NightConsent] = isEnable;
  // Only the night consent is signalled here. ChangeNotificationSetting signals the day consent
  // after this function returns.
  OnChangeNotificationSetting(NightConsent, isEnable);
  for (const auto& push : PlayerRows().Pushs()) {
    if (push->PushType != Push::Type::KIVO) ChangeNotificationSetting(push->Id, isEnable);
  }
  SetAdPushAgreement();
}

void NotificationManager::ChangeNotificationSettingAdPushAgreeNight(bool isEnable) {
  notificationSettings_[NightConsent] = isEnable;
  // Consent for the night includes the day, so both are sent as given. Withdrawing the night
  // consent leaves the day consent as it was.
  if (isEnable) GiveDayConsent();
  SetAdPushAgreement();
}

// Records the player's consent to receive advertising during the day. Returns false if the player had already given it.
bool NotificationManager::GiveDayConsent() {
  if (GetNotificationSetting(DayConsent)) return false;
  notificationSettings_[DayConsent] = true;
  OnChangeNotificationSetting(DayConsent, true);
  return true;
}

void NotificationManager::InitAdPush() {
  const auto take = [this](const KIVOResult& result, bool agreedAd, bool agreedNight) {
    // After a failed request the values loaded from the preferences stay in force.
    if (!result.IsSuccess()) return;
    if (notificationSettings_.contains(DayConsent)) {
      notificationSettings_[DayConsent] = agreedAd;
      // Without the day consent no other switch may stay on, so a refusal stored by the platform
      // overrides what this device had saved.
      if (!agreedAd) SetAdPushOff();
    }
    if (notificationSettings_.contains(NightConsent)) notificationSettings_[NightConsent] = agreedNight;
  };
  KIVOMessage::GetAdPushAgreement(Action<const KIVOResult&, bool, bool>(this, take));
}

void NotificationManager::SetAdPushOff() {
  bool concernsServer = false;
  for (const auto& push : PlayerRows().Pushs()) {
    // SetNotificationSetting returns true only for a real change, so the server gets a single
    // request for all rows, and none if its switches were already off. OnChangeNotificationSetting
    // isn't fired on this path.
    if (push->PushType != Push::Type::KIVO && SetNotificationSetting(push->Id, false))
      concernsServer |= push->PushType == Push::Type::Server;
  }
  if (concernsServer) RequestSetPush(false);
}

// Sends both consents as they stand in the map, so callers must update the map first.
void NotificationManager::SetAdPushAgreement() const {
  KIVOMessage::SetAdPushAgreement(GetNotificationSetting(DayConsent), GetNotificationSetting(NightConsent), true,
                                  [](const KIVOResult&, bool, bool) {});
}

void NotificationManager::RequestSetPush(bool isEnable) { SendPushSettings(isEnable, isEnable); }

void NotificationManager::RequstSetPush(std::int32_t pushId, bool isEnable) {
  if (pushId != StandSale && pushId != GemGift) return;  // the request has no field for other kinds
  const bool isStand = pushId == StandSale;
  const auto other = PlayerRows().GetPushData(isStand ? GemGift : StandSale);
  if (!other) return;
  const bool isOtherOn = IsEnabledInPreferences(*other, false);
  // The request always carries both values, so the other switch's saved value is sent along. If
  // GemGift is saved as 1 and StandSale is turned off, stand is false and gem is true.
  SendPushSettings(isStand ? isEnable : isOtherOn, isStand ? isOtherOn : isEnable);
}

void NotificationManager::ShowToastNotification(const std::string& text, int duration) {
  if (const auto& phone = DeviceServices::Instance().Notifications) phone->ShowToast(text, duration);
}

void NotificationManager::OnPause(bool isPaused) const {
  // Clearing first means that a quit after a pause replaces the earlier schedule instead of adding
  // to it. On resume, clearing is all that happens.
  Clear();
  if (isPaused) ScheduleNotification();
}

void NotificationManager::Clear() {
  const auto& phone = DeviceServices::Instance().Notifications;
  if (!phone) return;
  phone->CancelNotifications();
  phone->HideNotifications();
}

void NotificationManager::ScheduleNotification() const {
  // An empty std::function throws when called, so test that it is set before calling it.
  if (!IsGameStarted || !IsGameStarted()) return;
  for (const auto& [id, seconds] : RunningTimers()) {
    if (GetNotificationSetting(IdOf(id))) ScheduleLocalNotifications(IdOf(id), seconds);
  }
}

void NotificationManager::ScheduleLocalNotifications(std::int32_t pushId, std::int32_t seconds) {
  const auto push = PlayerRows().GetPushData(pushId);
  // A row whose title has no text is skipped, so the phone never shows a notification for it.
  if (push && TextManager::Instance().IsTextExist(push->Title))
    ScheduleLocalNotification(pushId, TextOf(push->Title), TextOf(push->Text), seconds);
}

int NotificationManager::ScheduleLocalNotification(std::int32_t pushId, const std::string& title,
                                                   const std::string& message, std::int32_t seconds) {
  const auto& phone = DeviceServices::Instance().Notifications;
  if (!phone) return -1;
  return phone->Schedule({.Id = pushId,
                          .DelaySeconds = seconds,
                          .Title = title,
                          .Message = message,
                          .Ticker = message,
                          .Sound = true,
                          .Vibrate = true,
                          .Light = true,
                          .SmallIcon = BirdIcon,
                          .SmallIconColor = {0, 0.6f, 1, 1},
                          .LargeIcon = "app_icon"});
}

}  // namespace talvora
