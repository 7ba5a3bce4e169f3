#pragma once

#include <memory>
#include <string>

#include "client/sdk/platform/FacebookSession.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class LocalPlatform;

// Stands in for Facebook. All members who have a Facebook account are friends.
class LocalFacebook : public FacebookSession {
 public:
  explicit LocalFacebook(LocalPlatform& platform) : platform_(platform) {}

  bool PlayerCancels = false;
  // Fired with each report from the game, such as "activate", "event Install" or "purchase 0.99 USD".
  Signal<const std::string&> Called;

  static std::string TokenOf(const std::string& accountName) { return "facebook " + accountName; }

  bool IsInitialized() const override { return isInitialized_; }
  void Init(std::function<void()> onInit) override;
  void ActivateApp() override { Called("activate"); }
  std::string GetAccessToken() const override;
  void LogIn(const std::vector<std::string>& permissions, std::function<void(const Answer&)> onLogin) override;
  void LogOut() override { isLoggedIn_ = false; }
  void QueryFriends(Action<const std::string&, const std::string&> onAnswer) override;
  void InviteFriends(const Invitation& invitation) override;
  void LogAppEvent(const std::string& name, const std::map<std::string, std::string>& parameters) override;
  void LogPurchase(float amount, const std::string& currencyIsoCode) override;
  void GetAppLink(std::function<void(const std::string& url)> onLink) override;

 private:
  void RunOnNextFrame(std::function<void()> answer);

  LocalPlatform& platform_;
  bool isInitialized_ = false, isLoggedIn_ = false;
  std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};

}  // namespace talvora
