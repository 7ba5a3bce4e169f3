#pragma once

#include <memory>
#include <string>

#include "client/sdk/platform/FacebookSession.hpp"

namespace talvora {

class App;

// The social network on this machine, where one person is known.
class LocalFacebook : public FacebookSession {
 public:
  LocalFacebook(App& app, std::string accountName) : app_(app), accountName_(std::move(accountName)) {}

  bool PlayerCancels = false;

  static std::string TokenOf(const std::string& accountName) { return "facebook " + accountName; }
  std::string GetAccessToken() const override { return isLoggedIn_ ? TokenOf(accountName_) : ""; }
  void LogIn(const std::vector<std::string>& permissions, std::function<void(const Answer&)> onLogin) override;
  void LogOut() override { isLoggedIn_ = false; }

 private:
  App& app_;
  std::string accountName_;
  bool isLoggedIn_ = false;
  std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};

}  // namespace talvora
