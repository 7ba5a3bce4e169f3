#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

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
};

// Whoever starts the game brings those that the device has.
struct DeviceServices : Singleton<DeviceServices> {
  std::shared_ptr<AndroidUtils> Android;
  std::shared_ptr<GamesService> Games;
};

}  // namespace talvora
