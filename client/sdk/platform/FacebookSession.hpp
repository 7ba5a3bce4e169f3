#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Action.hpp"

namespace talvora {

// Facebook's SDK. Its access token can be used to sign in to the platform. Callbacks run on a later frame.
class FacebookSession {
 public:
  virtual ~FacebookSession() = default;

  virtual bool IsInitialized() const = 0;
  virtual void Init(std::function<void()> onInit) = 0;
  virtual void ActivateApp() = 0;
  // Tells Facebook that the game is in use. Initializes the SDK first if necessary.
  void Activate() {
    if (IsInitialized()) return ActivateApp();
    Init([this] { ActivateApp(); });
  }

  struct Answer {
    std::string AccessToken;  // empty if the login failed
    bool IsCancelled = false;
  };
  virtual std::string GetAccessToken() const = 0;  // empty unless the player is signed in
  bool IsLoggedIn() const { return !GetAccessToken().empty(); }
  virtual void LogIn(const std::vector<std::string>& permissions, std::function<void(const Answer&)> onLogin) = 0;
  virtual void LogOut() = 0;
  // Calls back immediately if the player is signed in. Otherwise opens Facebook's login.
  void RequestAccessToken(std::function<void(const Answer&)> onAnswer) {
    if (std::string token = GetAccessToken(); !token.empty()) return onAnswer({.AccessToken = std::move(token)});
    LogIn({"public_profile", "email", "user_friends"}, std::move(onAnswer));
  }

  // Sends the query "me/friends". On success, `rawResult` is JSON: {"data": [{"id": "...", "name": "..."}]}.
  virtual void QueryFriends(Action<const std::string& /*error*/, const std::string& /*rawResult*/> onAnswer) = 0;
  // An invitation to Facebook friends. The filter "app_non_users" only offers friends who don't have the game.
  struct Invitation {
    std::string Message;
    std::vector<std::string> Filters;
  };
  virtual void InviteFriends(const Invitation& invitation) = 0;

  virtual void LogAppEvent(const std::string& name, const std::map<std::string, std::string>& parameters = {}) = 0;
  virtual void LogPurchase(float amount, const std::string& currencyIsoCode) = 0;
  // Passes the link that opened the game to `onLink`, or an empty string if there is none.
  virtual void GetAppLink(std::function<void(const std::string& url)> onLink) = 0;
};

}  // namespace talvora
