/*
 * Keeps the player's permission choice in a preferences file and the games service's state in
 * memory. Permission requests end in a stored choice before the game continues, while sign-in and
 * achievement reports are answered later through the main queue. The object must be owned by a
 * shared_ptr, because pending answers refer to it through shared_from_this or weak_from_this.
 */
#include "peers/platform/LocalPhone.hpp"

#include <cmath>

#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr const char* PermissionKey = "permission";

}  // namespace

LocalPhone::LocalPhone(App& app) : app_(app), settings_(app.files(), app.folders().data / "phone-settings") {}

LocalPhone::Permission LocalPhone::StoredPermission() const {
  // The choice is stored as its number, so reordering the enum would change the meaning of saved
  // files. Without a stored value, 0 stands for Unasked.
  return static_cast<Permission>(settings_.getInteger(PermissionKey).value_or(0));
}

void LocalPhone::RequestPermission(std::function<void()> onDone) {
  if (IsPermissionGranted() || StoredPermission() == Permission::RefusedForGood) return onDone();
  ShowPermissionPrompt(std::move(onDone));
}

void LocalPhone::ShowPermissionPrompt(std::function<void()> onDone) {
  const auto choose = [self = weak_from_this(), onDone = std::move(onDone)](Permission choice) {
    const auto phone = self.lock();
    if (!phone) return;
    // The choice is saved before onDone runs, so that onDone already sees the new permission.
    phone->settings_.setInteger(PermissionKey, static_cast<int>(choice));
    phone->settings_.save();
    onDone();
  };
  if (OnPermissionView) return OnPermissionView(choose);
  choose(Permission::Granted);
}

void LocalPhone::Authenticate(std::function<void(bool)> onComplete) {
  app_.mainQueue().sender().post(shared_from_this(), [this, onComplete = std::move(onComplete)] {
    isAuthenticated_ = !PlayerDeclinesGames;
    onComplete(isAuthenticated_);
  });
}

std::optional<GamesService::Achievement> LocalPhone::FindAchievement(const std::string& id) const {
  const auto found = Achievements.find(id);
  return found == Achievements.end() ? KnownAchievement() : found->second;
}

void LocalPhone::ReportProgress(const std::string& id, double percent, std::function<void(bool)> onComplete) {
  app_.mainQueue().sender().post(shared_from_this(), [this, id, percent, onComplete = std::move(onComplete)] {
    KnownAchievement& achievement = Achievements[id];
    achievement.IsRevealed = true;
    achievement.IsUnlocked |= percent >= 100;
    // Rounds to the nearest step: 25 percent of 10 steps is 2.5, which becomes 3. Unlike
    // IsUnlocked, the steps can fall again.
    achievement.CurrentSteps = static_cast<int>(std::lround(achievement.TotalSteps * percent / 100));
    onComplete(true);
  });
}

}  // namespace talvora
