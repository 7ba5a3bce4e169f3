// The kits of other firms to which the game reports, and the phone's notifications. None of them answers later.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// Finds out which advertisement brought a player. It knows events by their names.
class NamedAttribution {
 public:
  struct Purchase {
    struct Item {
      std::string Name;
      double UnitPrice = 0;
      int Quantity = 1;
      double Revenue = 0;
    };
    double Revenue = 0;
    std::string Currency, AdvertiserRefId;
    std::vector<Item> Items;
  };
  virtual ~NamedAttribution() = default;

  virtual void Init(const std::string& advertiserId, const std::string& conversionKey) = 0;
  virtual void SetCollectsLocation(bool collects) = 0;
  virtual void MeasureSession() = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void MeasureEvent(const std::string& name) = 0;
  virtual void MeasurePurchase(const std::string& name, const Purchase& purchase) = 0;
};

// A second such service, which knows events by tokens that it has issued.
class TokenAttribution {
 public:
  virtual ~TokenAttribution() = default;

  virtual void TrackEvent(const std::string& token) = 0;
  virtual void TrackRevenue(const std::string& token, double revenue, const std::string& currency) = 0;
};

class AdNetwork {
 public:
  virtual ~AdNetwork() = default;

  virtual void AppStarted() = 0;
  virtual void ActionComplete(const std::string& action) = 0;
};

// It is only told that the game runs, and counts by itself.
class OutsideAnalytics {
 public:
  virtual ~OutsideAnalytics() = default;

  virtual void StartSession(const std::string& androidKey, const std::string& iosKey) = 0;
};

// The maker's own analytics. Each call answers 0 for a success.
class MakerAnalytics {
 public:
  virtual ~MakerAnalytics() = default;

  virtual int initializeSdk(const std::string& appId, const std::string& companyId, const std::string& appVersion,
                            bool useLoggingUserId) = 0;
  virtual int setUserId(const std::string& userId, bool useCampaignOrPromotion) = 0;
  virtual int traceActivation() = 0;
  virtual int traceDeactivation() = 0;
  virtual int traceFriendCount(int friendCount) = 0;
  virtual int tracePurchase(const std::string& itemCode, float payment, float unitCost, const std::string& currency,
                            int level) = 0;
  virtual int traceMoneyAcquisition(const std::string& usageCode, const std::string& type, double amount,
                                    int level) = 0;
  virtual int traceMoneyConsumption(const std::string& usageCode, const std::string& type, double amount,
                                    int level) = 0;
  virtual int traceLevelUp(int level) = 0;
};

class LocalNotifications {
 public:
  struct Notification {
    std::int32_t Id = 0;  // replaces an earlier one with the same
    std::int32_t DelaySeconds = 0;
    std::string Title, Message, Ticker;
    bool Sound = false, Vibrate = false, Light = false;
    int SmallIcon = 0;
    Colour SmallIconColor;
    std::string LargeIcon;
  };
  virtual ~LocalNotifications() = default;

  virtual int Schedule(const Notification& notification) = 0;
  virtual void CancelAll() = 0;  // those that are still to come
  virtual void HideAll() = 0;    // those that are shown
  virtual void ShowToast(const std::string& text, int duration) = 0;
};

}  // namespace talvora
