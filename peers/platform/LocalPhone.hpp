#pragma once

#include <functional>
#include <map>
#include <memory>

#include "client/sdk/device/DeviceServices.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {

class App;

// Simulates the phone and its games service. The player grants or refuses all permissions together.
class LocalPhone : public AndroidUtils, public GamesService, public std::enable_shared_from_this<LocalPhone> {
 public:
  explicit LocalPhone(App& app);

  int SdkInt = 34;
  bool PlayerDeclinesGames = false;
  // An achievement on which the game has reported progress. All others are hidden and have no steps.
  struct KnownAchievement : Achievement {
    int TotalSteps = 0;
  };
  std::map<std::string, KnownAchievement> Achievements;

  // OnPermissionView asks the player for the permission. If it isn't set, the permission is always granted.
  enum class Permission { Unasked, Granted, Refused, RefusedForGood };
  using OnChoice = std::function<void(Permission)>;
  std::function<void(OnChoice onChoice)> OnPermissionView;

  // Called with a URL or "achievements" when the game would open another app.
  Action<const std::string&> OnOtherApp;

  bool IsPermissionGranted() const { return StoredPermission() == Permission::Granted; }
  // Calls `onDone` immediately if the player has granted the permission or refused it for good.
  void RequestPermission(std::function<void()> onDone);

  int GetAndroidSdkInt() const override { return SdkInt; }
  bool ShouldShowRequestPermissionRationals(const std::string&) const override {
    return StoredPermission() == Permission::Refused;
  }
  void OpenApplicationDetailsSettings() override {
    ShowPermissionPrompt([] {});
  }
  void OpenURL(const std::string& url) override { OnOtherApp(url); }

  bool IsAuthenticated() const override { return isAuthenticated_; }
  void Authenticate(std::function<void(bool)> onComplete) override;
  void ShowAchievementsUI() override { OnOtherApp("achievements"); }
  std::optional<Achievement> FindAchievement(const std::string& id) const override;
  void ReportProgress(const std::string& id, double percent, std::function<void(bool)> onComplete) override;

 private:
  Permission StoredPermission() const;
  void ShowPermissionPrompt(std::function<void()> onDone);

  App& app_;
  Preferences settings_;
  bool isAuthenticated_ = false;
};

}  // namespace talvora
