// Interfaces to the marketing and analytics services that the game reports to, and to the phone's notifications.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// An attribution service: finds out which advertisement led to an installation. Identifies events by name.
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

// A service that finds out which advertisement led to an installation. Each kind of event is reported with a token that
// the service has issued.
class TokenAttribution {
 public:
  virtual ~TokenAttribution() = default;

  virtual void TrackEvent(const std::string& token) = 0;
  virtual void TrackRevenue(const std::string& token, double revenue, const std::string& currency) = 0;
};

class AdNetwork {
 public:
  virtual ~AdNetwork() = default;

  virtual void TrackAppStart() = 0;
  virtual void TrackAction(const std::string& action) = 0;
};

// An analytics service that collects its data automatically after the session has started.
class OutsideAnalytics {
 public:
  virtual ~OutsideAnalytics() = default;

  virtual void StartSession(const std::string& androidKey, const std::string& iosKey) = 0;
};

// Our own analytics service. All functions return 0 on success.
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
    std::int32_t Id = 0;  // replaces an earlier notification with the same id
    std::int32_t DelaySeconds = 0;
    std::string Title, Message, Ticker;
    bool Sound = false, Vibrate = false, Light = false;
    int SmallIcon = 0;
    Colour SmallIconColor;
    std::string LargeIcon;
  };
  virtual ~LocalNotifications() = default;

  virtual int Schedule(const Notification& notification) = 0;
  virtual void CancelNotifications() = 0;  // cancels notifications that aren't shown yet
  virtual void HideNotifications() = 0;    // removes notifications that are shown
  virtual void ShowToast(const std::string& text, int duration) = 0;
};

}  // namespace talvora
