#pragma once

#include <functional>
#include <string>
#include <vector>

namespace talvora {

// The social network's own sign-in. The platform accepts its token as proof of who the player is.
class FacebookSession {
 public:
  virtual ~FacebookSession() = default;

  struct Answer {
    std::string AccessToken;  // empty for a failure
    bool IsCancelled = false;
  };
  virtual std::string GetAccessToken() const = 0;  // empty unless signed in
  // Answers on a later frame.
  virtual void LogIn(const std::vector<std::string>& permissions, std::function<void(const Answer&)> onLogin) = 0;
  virtual void LogOut() = 0;

  // Asks the player only if he isn't signed in; otherwise the answer comes at once.
  void RequestAccessToken(std::function<void(const Answer&)> onAnswer) {
    if (std::string token = GetAccessToken(); !token.empty()) return onAnswer({.AccessToken = std::move(token)});
    LogIn({"public_profile", "email", "user_friends"}, std::move(onAnswer));
  }
};

}  // namespace talvora
