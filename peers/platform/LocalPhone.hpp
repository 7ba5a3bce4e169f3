#pragma once

#include <functional>
#include <map>
#include <memory>

#include "client/sdk/device/DeviceServices.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {

class App;

// This machine as a phone with a games service. It knows one permission, and remembers the player's answer to it.
class LocalPhone : public AndroidUtils, public GamesService, public std::enable_shared_from_this<LocalPhone> {
 public:
  explicit LocalPhone(App& app);

  int SdkInt = 34;
  bool PlayerDeclinesGames = false;
  // The games service knows every id. One that isn't here is hidden, and has no steps.
  struct KnownAchievement : Achievement {
    int TotalSteps = 0;
  };
  std::map<std::string, KnownAchievement> Achievements;

  // Asks for the permission, and serves as the page in the settings. Without it the player always allows.
  enum class Permission { Unasked, Granted, Refused, RefusedForGood };
  using OnChoice = std::function<void(Permission)>;
  std::function<void(OnChoice onChoice)> OnPermissionView;

  // It has no other apps: this hears what one would show.
  Action<const std::string&> OnOtherApp;

  bool IsGranted() const { return Stored() == Permission::Granted; }
  // Runs `onDone` at once where the player has settled the matter before.
  void RequestPermission(std::function<void()> onDone);

  int GetAndroidSdkInt() const override { return SdkInt; }
  bool ShouldShowRequestPermissionRationals(const std::string&) const override {
    return Stored() == Permission::Refused;
  }
  void OpenApplicationDetailsSettings() override {
    Ask([] {});
  }
  void OpenURL(const std::string& url) override { OnOtherApp(url); }

  bool IsAuthenticated() const override { return isAuthenticated_; }
  void Authenticate(std::function<void(bool)> onComplete) override;
  void ShowAchievementsUI() override { OnOtherApp("achievements"); }
  std::optional<Achievement> FindAchievement(const std::string& id) const override;
  void ReportProgress(const std::string& id, double percent, std::function<void(bool)> onComplete) override;

 private:
  Permission Stored() const;
  void Ask(std::function<void()> onDone);

  App& app_;
  Preferences settings_;
  bool isAuthenticated_ = false;
};

}  // namespace talvora
