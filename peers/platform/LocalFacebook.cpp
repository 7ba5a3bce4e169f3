#include "peers/platform/LocalFacebook.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void LocalFacebook::LogIn(const std::vector<std::string>&, std::function<void(const Answer&)> onLogin) {
  app_.mainQueue().sender().post(alive_, [this, onLogin = std::move(onLogin)] {
    isLoggedIn_ = !PlayerCancels;
    onLogin({.AccessToken = GetAccessToken(), .IsCancelled = PlayerCancels});
  });
}

}  // namespace talvora
