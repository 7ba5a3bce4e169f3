#include "peers/platform/LocalPhone.hpp"

#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr const char* PermissionKey = "permission";

}  // namespace

LocalPhone::LocalPhone(App& app) : app_(app), settings_(app.files(), app.folders().data / "phone-settings") {}

LocalPhone::Permission LocalPhone::Stored() const {
  return static_cast<Permission>(settings_.getInteger(PermissionKey).value_or(0));
}

void LocalPhone::RequestPermission(std::function<void()> onDone) {
  if (IsGranted() || Stored() == Permission::RefusedForGood) return onDone();
  Ask(std::move(onDone));
}

void LocalPhone::Ask(std::function<void()> onDone) {
  const auto choose = [self = weak_from_this(), onDone = std::move(onDone)](Permission choice) {
    const auto phone = self.lock();
    if (!phone) return;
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

}  // namespace talvora
