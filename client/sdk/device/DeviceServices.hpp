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

// What the phone's system knows about the game's permissions. Asking for them is the platform's part.
class AndroidUtils {
 public:
  virtual ~AndroidUtils() = default;

  virtual int GetAndroidSdkInt() const = 0;
  // True after a refusal, unless the player never wants to be asked again.
  virtual bool ShouldShowRequestPermissionRationals(const std::string& permission) const = 0;
  // The game's page in the system's settings.
  virtual void OpenApplicationDetailsSettings() = 0;
  virtual void OpenURL(const std::string& url) = 0;  // in the browser
};

// The store's service for achievements, which has a sign-in of its own.
class GamesService {
 public:
  virtual ~GamesService() = default;

  virtual bool IsAuthenticated() const = 0;
  virtual void Authenticate(std::function<void(bool success)> onComplete) = 0;  // answers on a later frame
  virtual void ShowAchievementsUI() = 0;

  struct Achievement {
    bool IsRevealed = false, IsIncremental = false, IsUnlocked = false;
    int CurrentSteps = 0;
  };
  virtual std::optional<Achievement> FindAchievement(const std::string& id) const = 0;
  // 0 reveals it, 100 unlocks it. Answers on a later frame.
  virtual void ReportProgress(const std::string& id, double percent, std::function<void(bool success)> onComplete) = 0;
};

// What logs tell about the phone, beyond the engine's DeviceFacts.
struct HardwareFacts {
  bool IsOnCarrierNetwork = false;
  std::string Carrier, NetworkCountry, IpAddress;  // empty where the phone doesn't tell
  std::string Processor = "unknown";
  unsigned ProcessorCount = 0;
  std::string GraphicsName = "unknown", GraphicsVendor = "unknown", GraphicsApi = "unknown";
  int GraphicsMegabytes = 0;
};

// Whoever starts the game brings those that the device has.
struct DeviceServices : Singleton<DeviceServices> {
  std::shared_ptr<AndroidUtils> Android;
  std::shared_ptr<GamesService> Games;
  HardwareFacts Hardware;

  // See OutsideServices.hpp.
  std::shared_ptr<NamedAttribution> Named;
  std::shared_ptr<TokenAttribution> Tokens;
  std::shared_ptr<AdNetwork> Ads;
  std::shared_ptr<OutsideAnalytics> Analytics;
  std::shared_ptr<MakerAnalytics> Maker;
  std::shared_ptr<LocalNotifications> Notifications;
};

}  // namespace talvora
