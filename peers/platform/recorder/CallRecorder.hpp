#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/sdk/device/OutsideServices.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class LocalFacebook;

// Stands in for all marketing services and for the phone's notifications. Records all calls.
class CallRecorder : public NamedAttribution,
                     public TokenAttribution,
                     public AdNetwork,
                     public OutsideAnalytics,
                     public MakerAnalytics,
                     public LocalNotifications {
 public:
  // Connects a new recorder to the running game. The recorder also receives the game's reports to `facebook`. `country`
  // is the country of the phone's network.
  static CallRecorder& Connect(LocalFacebook& facebook, const std::string& country);
  static CallRecorder& Instance();  // call Connect first

  // All calls in order, such as "ad Install" and "social event Open".
  std::vector<std::string> Calls;
  std::map<std::int32_t, Notification> Scheduled;
  Action<const std::string&> OnToast;
  int InitializeResult = 0;

  void Init(const std::string&, const std::string&) override { Record("named init"); }
  void SetCollectsLocation(bool collects) override { Record(collects ? "named location on" : "named location off"); }
  void MeasureSession() override { Record("named session"); }
  void SetUserId(const std::string& userId) override { Record("named user " + userId); }
  void MeasureEvent(const std::string& name) override { Record("named " + name); }
  void MeasurePurchase(const std::string& name, const Purchase& purchase) override;

  void TrackEvent(const std::string& token) override { Record("token " + token); }
  void TrackRevenue(const std::string& token, double revenue, const std::string& currency) override;

  void TrackAppStart() override { Record("ad started"); }
  void TrackAction(const std::string& action) override { Record("ad " + action); }

  void StartSession(const std::string&, const std::string&) override { Record("analytics session"); }

  int initializeSdk(const std::string&, const std::string&, const std::string&, bool) override;
  int setUserId(const std::string& userId, bool) override { return Record("maker user " + userId); }
  int traceActivation() override { return Record("maker activation"); }
  int traceDeactivation() override { return Record("maker deactivation"); }
  int traceFriendCount(int friendCount) override { return Record("maker friends " + std::to_string(friendCount)); }
  int tracePurchase(const std::string& itemCode, float payment, float unitCost, const std::string& currency,
                    int level) override;
  int traceMoneyAcquisition(const std::string& usageCode, const std::string& type, double amount, int level) override;
  int traceMoneyConsumption(const std::string& usageCode, const std::string& type, double amount, int level) override;
  int traceLevelUp(int level) override { return Record("maker level " + std::to_string(level)); }

  int Schedule(const Notification& notification) override;
  void CancelNotifications() override { Scheduled.clear(); }
  void HideNotifications() override {}  // notifications are never shown
  void ShowToast(const std::string& text, int duration) override;

 private:
  int Record(std::string call);  // returns 0 for success

  Connection facebook_;
};

}  // namespace talvora
