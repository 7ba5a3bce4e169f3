#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

class AdNetwork;
class LocalNotifications;
class MakerAnalytics;
class NamedAttribution;
class OutsideAnalytics;
class TokenAttribution;

// Android's functions for permissions, settings and the browser. To request a permission, call
// KIVOControlManager::RequestPermissions.
class AndroidUtils {
 public:
  virtual ~AndroidUtils() = default;

  virtual int GetAndroidSdkInt() const = 0;
  // True if the player refused the permission, but may be asked again.
  virtual bool ShouldShowRequestPermissionRationals(const std::string& permission) const = 0;
  // Opens the game's page in Android's settings.
  virtual void OpenApplicationDetailsSettings() = 0;
  virtual void OpenURL(const std::string& url) = 0;  // in the browser
};

// The app store's achievements service. Players sign in to it separately.
class GamesService {
 public:
  virtual ~GamesService() = default;

  virtual bool IsAuthenticated() const = 0;
  virtual void Authenticate(std::function<void(bool success)> onComplete) = 0;  // calls back on a later frame
  virtual void ShowAchievementsUI() = 0;

  struct Achievement {
    bool IsRevealed = false, IsIncremental = false, IsUnlocked = false;
    int CurrentSteps = 0;
  };
  virtual std::optional<Achievement> FindAchievement(const std::string& id) const = 0;
  // 0 percent reveals the achievement, and 100 percent unlocks it. Calls back on a later frame.
  virtual void ReportProgress(const std::string& id, double percent, std::function<void(bool success)> onComplete) = 0;
};

// Information about the phone for log records, in addition to the engine's DeviceFacts.
struct HardwareFacts {
  bool IsOnCarrierNetwork = false;
  std::string Carrier, NetworkCountry, IpAddress;  // empty if unknown
  std::string Processor = "unknown";
  unsigned ProcessorCount = 0;
  std::string GraphicsName = "unknown", GraphicsVendor = "unknown", GraphicsApi = "unknown";
  int GraphicsMegabytes = 0;
};

// The device's services, set at startup by the program that runs the game. A service is null if the device lacks it.
struct DeviceServices : Singleton<DeviceServices> {
  std::shared_ptr<AndroidUtils> Android;
  std::shared_ptr<GamesService> Games;
  HardwareFacts Hardware;

  // Declared in OutsideServices.hpp.
  std::shared_ptr<NamedAttribution> Named;
  std::shared_ptr<TokenAttribution> Tokens;
  std::shared_ptr<AdNetwork> Ads;
  std::shared_ptr<OutsideAnalytics> Analytics;
  std::shared_ptr<MakerAnalytics> Maker;
  std::shared_ptr<LocalNotifications> Notifications;
};

}  // namespace talvora
