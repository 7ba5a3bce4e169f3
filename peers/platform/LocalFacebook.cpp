/*
 * Answers the game's Facebook calls from the local platform's settings and member directory.
 * Initialization, login, friend and app link answers pass through RunOnNextFrame, so the game
 * receives them from the main queue and not inside its own call. LogIn sets isLoggedIn_, on which
 * the access token and the friend list depend. Invitations go through the platform's Ask, and
 * reports fire Called.
 */
#include "peers/platform/LocalFacebook.hpp"

#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "peers/platform/Services.hpp"

namespace talvora {

void LocalFacebook::RunOnNextFrame(std::function<void()> answer) {
  platform_.Game.mainQueue().sender().post(alive_, std::move(answer));
}

void LocalFacebook::Init(std::function<void()> onInit) {
  RunOnNextFrame([this, onInit = std::move(onInit)] {
    isInitialized_ = true;
    if (onInit) onInit();
  });
}

std::string LocalFacebook::GetAccessToken() const { return isLoggedIn_ ? TokenOf(platform_.Settings.AccountName) : ""; }

void LocalFacebook::LogIn(const std::vector<std::string>&, std::function<void(const Answer&)> onLogin) {
  RunOnNextFrame([this, onLogin = std::move(onLogin)] {
    // PlayerCancels is read when the answer runs, not when the game calls. The state is set first
    // because GetAccessToken depends on it. A cancelled login also ends an earlier one.
    isLoggedIn_ = !PlayerCancels;
    onLogin({.AccessToken = GetAccessToken(), .IsCancelled = PlayerCancels});
  });
}

void LocalFacebook::QueryFriends(Action<const std::string&, const std::string&> onAnswer) {
  RunOnNextFrame([this, onAnswer = std::move(onAnswer)] {
    if (!isLoggedIn_) return onAnswer("Not signed in", "");
    // The id doubles as the name: a friend "anna" becomes {"data":[{"id":"anna","name":"anna"}]}.
    constexpr const char* friends =
        "SELECT json_object('data', json_group_array(json_object('id', id, 'name', id))) FROM identity "
        "WHERE provider = 'FACEBOOK' AND id != ?";
    onAnswer("", platform_.Db.QueryValue(friends, {platform_.Settings.AccountName}).Text());
  });
}

void LocalFacebook::InviteFriends(const Invitation& invitation) {
  platform_.Ask({"INVITE", {invitation.Message}}, [&platform = platform_, message = invitation.Message](bool yes) {
    if (yes) platform.AddToJournal("invitation", "FACEBOOK " + message);
  });
}

void LocalFacebook::LogAppEvent(const std::string& name, const std::map<std::string, std::string>& parameters) {
  Called("event " + name + (parameters.empty() ? "" : " " + local::ToLine(parameters)));
}

void LocalFacebook::LogPurchase(float amount, const std::string& currencyIsoCode) {
  Called(formatText("purchase {0} {1}", amount, currencyIsoCode));
}

void LocalFacebook::GetAppLink(std::function<void(const std::string&)> onLink) {
  Called("app link");
  if (onLink) RunOnNextFrame([onLink = std::move(onLink)] { onLink(""); });
}

}  // namespace talvora
