/*
 * Translates milestones such as logins, levels, tutorials and purchases into events for several
 * analytics, advertising and social services. Small helpers wrap the optional services and do
 * nothing if one is absent, so few handlers need to check for themselves. AddListener connects the
 * handlers for level and first purchase to the player, while the other methods wait to be called.
 * What has been sent before is remembered in just two cases, Install and the first bush unlock,
 * through keys in the preferences.
 */
#include "client/telemetry/milestones/EventReceiver.hpp"

#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/TelemetrySettings.hpp"
#include "client/telemetry/milestones/GameAnalytics.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

FacebookSession* Facebook() { return KIVOControlManager::Instance().Facebook(); }
std::int32_t LevelOfPlayer() { return Self().Level(); }

void SendAnalyticsEvent(const std::string& name) {
  if (const auto& named = DeviceServices::Instance().Named) named->MeasureEvent(name);
}
// The two services may know the same milestone by different names, so the ad action is passed
// separately.
void SendAnalyticsAndAdEvent(const std::string& name, const std::string& action) {
  SendAnalyticsEvent(name);
  if (const auto& ads = DeviceServices::Instance().Ads) ads->TrackAction(action);
}
void SendAnalyticsAndAdEvent(const std::string& name) { SendAnalyticsAndAdEvent(name, name); }
void SendTokenEvent(const std::string& role) {
  if (const auto& tokens = DeviceServices::Instance().Tokens) tokens->TrackEvent(TelemetrySettings::EventToken(role));
}
void SendFacebookEvent(const std::string& name, const std::map<std::string, std::string>& parameters = {}) {
  if (FacebookSession* facebook = Facebook()) facebook->LogAppEvent(name, parameters);
}
void SendGameLog(const std::string& type) {
  KIVOBip::ReportGameLogData(type, {{"level", std::to_string(LevelOfPlayer())}});
}

// Waits frame by frame until the session is initialized. The session is looked up again each time,
// and if there is none, the wait ends and the event is dropped.
Routine SendFacebookEventWhenReady(std::string name) {
  while (Facebook() && !Facebook()->IsInitialized()) co_await nextFrame();
  SendFacebookEvent(name);
}

// Records the key in the preferences. Returns true only the first time.
bool MarkFirstTime(const char* key, int value) {
  Preferences& preferences = App::current().preferences();
  // Whether the key exists decides, not its value. That is why BushUnlock can store 0 and still
  // count as done.
  if (preferences.has(key)) return false;
  preferences.setInteger(key, value);
  return true;
}

}  // namespace

void EventReceiver::AddListener() {
  // Repeated calls return here, since a second subscription would report each change twice.
  if (std::exchange(isInit_, true)) return;
  PlayerState::Player& player = Self();
  player.OnChangeLevel.Add(Action<std::int32_t>::of<&EventReceiver::OnChangeLevel>(this));
  player.OnChangeIsFirstIAP.Add(Action<bool>::of<&EventReceiver::OnChangeIsFirstIAP>(this));
}

void EventReceiver::RemoveListener() {
  if (!std::exchange(isInit_, false)) return;
  PlayerState::Player& player = Self();
  player.OnChangeLevel.Remove(Action<std::int32_t>::of<&EventReceiver::OnChangeLevel>(this));
  player.OnChangeIsFirstIAP.Remove(Action<bool>::of<&EventReceiver::OnChangeIsFirstIAP>(this));
}

void EventReceiver::Install() {
  // The key is set before anything is sent, so an event that gets lost isn't sent again on the
  // next start.
  if (!MarkFirstTime("Install", 1)) return;
  start(*this, SendFacebookEventWhenReady("Install"));
  SendAnalyticsAndAdEvent("1st_login", "Install");
}

void EventReceiver::Open() { start(*this, SendFacebookEventWhenReady("Open")); }

void EventReceiver::Login(const std::string& userId, KIVOOAuthProviderType providerType) {
  if (const auto& named = DeviceServices::Instance().Named) named->SetUserId(userId);
  SendAnalyticsAndAdEvent("login");
  switch (providerType) {
    case KIVOOAuthProviderType::Facebook:
      return SendAnalyticsEvent("fb_login");
    case KIVOOAuthProviderType::Google:
      return SendAnalyticsEvent("google_login");
    case KIVOOAuthProviderType::Guest:
      return SendAnalyticsEvent("guest_login");
    case KIVOOAuthProviderType::Vendro:
      return SendAnalyticsEvent("vendro_login");
    default:
      return;
  }
}

void EventReceiver::GameLogin() { SendGameLog("login"); }

void EventReceiver::InitFBAppLink() {
  if (FacebookSession* facebook = Facebook()) facebook->GetAppLink([](const std::string&) {});
}

void EventReceiver::OnMappingAccount() {
  SendTokenEvent("mapped");
  SDKTest::LogEvent("Login");
}

void EventReceiver::OnSubmitNickname() {
  SendFacebookEvent("fb_mobile_complete_registration", {{"fb_registration_method", "Completed Registration"}});
  SendAnalyticsAndAdEvent("id_clear");
}

// The event names are spelled inconsistently, but the services already use them.
void EventReceiver::OnChangeLevel(std::int32_t level) {
  // Looks at the new level alone, so a change from 2 straight to 4 sends nothing for 3. Level 3
  // goes to Facebook as "3LV" but to analytics and ads as "03LV", because the common name below
  // has two digits.
  if (level == 3) SendFacebookEvent("3LV");
  if (level == 7) SendFacebookEvent("07LV");
  // True for 10, 20, 30, 40 and 50. Level 20, for example, uses the token role "level2" and the
  // event names "Level_20" and "Achieved Level_20".
  const bool isRound = level >= 10 && level <= 50 && level % 10 == 0;
  if (isRound) {
    SendTokenEvent("level" + std::to_string(level / 10));
    SDKTest::LogEvent("Level_" + std::to_string(level));
    SendFacebookEvent("Achieved Level_" + std::to_string(level));
  }
  GameAnalytics::traceLevelUp(level);
  const std::string name = formatText("{0:00}LV", level);
  // Levels 3 to 30 go to analytics and ads, and 40 and 50 to analytics only. Level 35 or 60 goes
  // to neither, though traceLevelUp has already run.
  if (level >= 3 && level <= 30)
    SendAnalyticsAndAdEvent(name);
  else if (isRound)
    SendAnalyticsEvent(name);
}

void EventReceiver::OnChangeIsFirstIAP(bool isFirstIAP) {
  if (!isFirstIAP) return;
  SendFacebookEvent("first_purchase");
  SendAnalyticsEvent("1st_purchase");
}

void EventReceiver::CompleteTutorial() {
  SendTokenEvent("taught");
  SDKTest::LogEvent("Tutorial_End");
  SendFacebookEvent("Completed Tutorial");
  SendAnalyticsAndAdEvent("1st_tutorial_clear");
}

// Apart from OnCompleteFirstBushUnlock, the short milestone methods from here on keep no record,
// so a repeated call sends the event again.
void EventReceiver::OnWithdraw() { SendAnalyticsAndAdEvent("withdraw"); }
void EventReceiver::OnAdsReceiveReward() { SendAnalyticsEvent("ads_re_clear"); }
void EventReceiver::OnSecondParkinglotBuild() { SendAnalyticsAndAdEvent("upgrade_01"); }
void EventReceiver::OnCompleteBattleTutorial() { SendAnalyticsAndAdEvent("battle_tutorial_clear"); }
void EventReceiver::OnCompleteFirstGemSend() { SendAnalyticsAndAdEvent("mission_01"); }
void EventReceiver::OnCompleteFirstBushUnlock() {
  if (MarkFirstTime("BushUnlock", 0)) SendAnalyticsAndAdEvent("mission_02");
}
void EventReceiver::OnCompleteNewbieQuest() { SendAnalyticsAndAdEvent("mission_06"); }
void EventReceiver::OnCompleteUnlockStarBottle() { SendAnalyticsAndAdEvent("mission_07"); }
void EventReceiver::OnCompleteMarketTutorial() { SendAnalyticsAndAdEvent("mission_08"); }

void EventReceiver::OnPurchase(bool isSuccess, const std::string& productId) {
  // Each failure is reported as a cancel, whatever its cause.
  if (!isSuccess) return SendFacebookEvent("purchase_cancel");
  const InAppItems::InAppItem* item = InAppItems::Instance().GetItem(productId);
  // Without the item there is no price or currency, so an unknown product sends nothing at all.
  if (!item) return;
  if (const auto& tokens = DeviceServices::Instance().Tokens)
    tokens->TrackRevenue(TelemetrySettings::EventToken("bought"), item->PriceF, item->CurrencyIsoCode);
  if (FacebookSession* facebook = Facebook()) facebook->LogPurchase(item->PriceF, item->CurrencyIsoCode);
  SDKTest::LogEvent("Sale");
  GameAnalytics::tracePurchase(productId, item->PriceF, item->PriceF, item->CurrencyIsoCode, LevelOfPlayer());
  SendGameLog("payment");
}

// Collects one purchase from several store items: prices of 1.5 and 2 give a revenue of 3.5, and
// an id that occurs twice counts twice. Unknown ids are skipped. The currency is that of the last
// known item, so the sum needs items in a single currency.
void EventReceiver::OnPurchase(const std::vector<std::string>& storeIds, const std::string& receipt) {
  NamedAttribution::Purchase purchase{.AdvertiserRefId = receipt};
  for (const std::string& id : storeIds) {
    const InAppItems::InAppItem* item = InAppItems::Instance().GetItem(id);
    if (!item) continue;
    purchase.Items.push_back({.Name = id, .UnitPrice = item->PriceF, .Quantity = 1, .Revenue = item->PriceF});
    purchase.Revenue += item->PriceF;
    purchase.Currency = item->CurrencyIsoCode;
  }
  if (const auto& named = DeviceServices::Instance().Named) named->MeasurePurchase("purchase", purchase);
}

}  // namespace talvora
