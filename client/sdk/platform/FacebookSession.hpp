#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Action.hpp"

namespace talvora {

// The social network's own way into the game. The platform accepts its token as proof of who the player is. All
// answers come on a later frame.
class FacebookSession {
 public:
  virtual ~FacebookSession() = default;

  virtual bool IsInitialized() const = 0;
  virtual void Init(std::function<void()> onInit) = 0;
  virtual void ActivateApp() = 0;
  // Tells the network that the game is in use, after starting it if need be.
  void Activate() {
    if (IsInitialized()) return ActivateApp();
    Init([this] { ActivateApp(); });
  }

  struct Answer {
    std::string AccessToken;  // empty for a failure
    bool IsCancelled = false;
  };
  virtual std::string GetAccessToken() const = 0;  // empty unless signed in
  bool IsLoggedIn() const { return !GetAccessToken().empty(); }
  virtual void LogIn(const std::vector<std::string>& permissions, std::function<void(const Answer&)> onLogin) = 0;
  virtual void LogOut() = 0;
  // Asks the player only if he isn't signed in; otherwise the answer comes at once.
  void RequestAccessToken(std::function<void(const Answer&)> onAnswer) {
    if (std::string token = GetAccessToken(); !token.empty()) return onAnswer({.AccessToken = std::move(token)});
    LogIn({"public_profile", "email", "user_friends"}, std::move(onAnswer));
  }

  // The query "me/friends". Without an error the text is JSON: {"data": [{"id": "...", "name": "..."}]}.
  virtual void QueryFriends(Action<const std::string& /*error*/, const std::string& /*rawResult*/> onAnswer) = 0;
  // Lets the player invite friends, such as those of the filter "app_non_users".
  struct Invitation {
    std::string Message;
    std::vector<std::string> Filters;
  };
  virtual void AppRequest(const Invitation& invitation) = 0;

  virtual void LogAppEvent(const std::string& name, const std::map<std::string, std::string>& parameters = {}) = 0;
  virtual void LogPurchase(float amount, const std::string& currencyIsoCode) = 0;
  // By which link the game was opened; empty for none.
  virtual void GetAppLink(std::function<void(const std::string& url)> onLink) = 0;
};

}  // namespace talvora
