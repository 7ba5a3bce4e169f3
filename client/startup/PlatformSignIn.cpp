// The launcher's states from choosing an account to signing in to the platform.
#include "client/foundation/assets/LoadingImageManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/account/UIPopupGuestLogin.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Future.hpp"

namespace talvora {
namespace {

constexpr float SecondsBetweenAttempts = 0.3f;
// ProcessKIVOFail shows the disconnected message for the first two codes. The third ends the
// attempt without a message.
constexpr int NoInternet = -1009, NoConnection = 4110, AttemptOutdated = 61442;

bool Contains(const std::string& text, const char* part) { return text.find(part) != std::string::npos; }

}  // namespace

// A stored account type skips the selection screen, so a returning player goes straight on to the
// login.
void LauncherStateManager::StateSelectPlatform() {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (platform.HasKivoAuthProviderType()) {
    provider_ = platform.GetKivoOAuthProviderType();
    return NextState();
  }
  // The token is taken when the screen opens, so a choice made after the launcher has moved on is
  // ignored.
  UISelectPlatform::Open().Show({this, [this, entry = GetStateToken()](KIVOOAuthProviderType provider) {
                                   if (!entry.IsOutdated()) OnSelectPlatform(entry, provider);
                                 }});
}

void LauncherStateManager::OnSelectPlatform(const StateToken& entry, KIVOOAuthProviderType provider) {
  // Checks the token again, because the guest popup may be answered much later than the selection.
  // provider_ has to be set before NextState, since the login state reads it.
  const auto take = [entry, provider] {
    if (entry.IsOutdated()) return;
    entry.launcher->provider_ = provider;
    entry.launcher->NextState();
  };
  // Only guests have to get through a popup first. The other account types are taken at once.
  if (provider != KIVOOAuthProviderType::Guest) return take();
  UIPopupGuestLogin::Open().Init({this, take});
}

// The token is checked when the callback runs, not when it is made. A popup closed late therefore
// cannot end an attempt that belongs to another state.
LauncherStateManager::OnClose LauncherStateManager::MakeAttemptEndCallback(const StateToken& entry) {
  return {entry.launcher, [entry] {
            if (!entry.IsOutdated()) entry.launcher->isAttemptOver_ = true;
          }};
}

// Each pass of the loop is one attempt. A failed attempt ends through isAttemptOver_, a successful
// one through NextState, which makes the token outdated and so ends both loops.
Routine LauncherStateManager::StateLoginKivo(StateToken entry) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  UIManager& ui = UIManager::Instance();
  if (GameSettings::Instance().UsesTestLogin()) {
    ui.DeactivateUI<UISelectPlatform>();
    // The test login stores the chosen account type and moves on without calling the platform's
    // login.
    platform.SetKIVOAuthProviderType(provider_);
    NextState();
    co_return;
  }
  while (!entry.IsOutdated()) {
    // Must be cleared before the attempt starts, because some failures call the end callback at
    // once. Clearing it afterwards would lose that signal, and the loop below would keep waiting.
    isAttemptOver_ = false;
    if (!App::current().network().connected()) {
      ShowLoginError(LoginError::Disconnected, -1, MakeAttemptEndCallback(entry));
    } else {
      waitSign_ = ui.ShowWaitSign();
      // If the last platform call timed out, Resume has to finish before another login is sent.
      if (platform.LastErrorCode == KIVO_RESULT_CODE_TIMEOUT) {
        const Future<> resumed;
        platform.Resume(resumed.resolver());
        co_await resumed;
      }
      SignIn(entry);
    }
    while (!isAttemptOver_ && !entry.IsOutdated()) co_await nextFrame();
    // Some failures end an attempt without a popup. The pause keeps them from starting a new login
    // on every frame.
    co_await forSeconds(SecondsBetweenAttempts);
  }
}

// Picks one of three ways to log in, and all of them end in OnLoginKivo unless Facebook gives no
// token. If the platform is already logged in, provider_ is not used. Facebook without a session
// object takes the general login.
void LauncherStateManager::SignIn(const StateToken& entry) {
  const auto onLogin = [entry](bool isSuccess) { OnLoginKivo(entry, isSuccess); };
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (platform.IsLoggedIn())
    platform.Login(onLogin);
  else if (provider_ == KIVOOAuthProviderType::Facebook && platform.Facebook())
    LoginFacebook(entry);
  else
    platform.Login(provider_, onLogin);
}

void LauncherStateManager::LoginFacebook(const StateToken& entry) {
  // If the platform refuses the login, also log out of Facebook, so that the player can choose another account.
  const auto onLogin = [entry](bool isSuccess) {
    // Runs before OnLoginKivo, which then finds no stored account type and returns to the previous
    // state.
    if (!isSuccess && !entry.IsOutdated()) {
      KIVOControlManager::Instance().DeleteKIVOOAuthProviderType();
      KIVOControlManager::Instance().Facebook()->LogOut();
    }
    OnLoginKivo(entry, isSuccess);
  };
  KIVOControlManager::Instance().Facebook()->RequestAccessToken(
      [entry, onLogin](const FacebookSession::Answer& answer) {
        if (entry.IsOutdated()) return;
        KIVOControlManager& platform = KIVOControlManager::Instance();
        if (!answer.AccessToken.empty()) return platform.LoginFacebook(answer.AccessToken, onLogin);
        // Without a token the platform is not asked at all, so OnLoginKivo never runs and its
        // cleanup is done here.
        entry.launcher->waitSign_.reset();
        // A player with a stored account type stays in this state and gets another attempt when
        // the popup closes. Otherwise PrevState makes the token outdated, and closing the popup
        // has no further effect.
        if (!platform.HasKivoAuthProviderType()) entry.launcher->PrevState();
        ShowLoginError(answer.IsCancelled ? LoginError::UserCanceled : LoginError::Error, -1,
                       MakeAttemptEndCallback(entry));
      });
}

// Receives the platform's result for every kind of login. Success sets up the services that need
// the member number and enters the next state. Failure leads to a message or a silent retry.
void LauncherStateManager::OnLoginKivo(const StateToken& entry, bool isSuccess) {
  if (entry.IsOutdated()) return;
  entry.launcher->waitSign_.reset();
  UIManager::Instance().DeactivateUI<UISelectPlatform>();
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (isSuccess) {
    const KIVOOAuthProviderType provider = entry.launcher->provider_;
    const std::string memberNo = std::to_string(platform.GetMemberNo());
    // Keep the stored account type if there is one. It is newer than `provider` if the player has connected another
    // account just before a restart.
    if (!platform.HasKivoAuthProviderType()) platform.SetKIVOAuthProviderType(provider);
    platform.LoadMyProfile();
    GameSystem::ActivateAnalystics();
    Skelda::SetUserID(memberNo);
    GameSystem& game = GameSystem::Instance();
    auto& pictures = *game.object().get<LoadingImageManager>();
    // The address has to be set before the download starts. With an empty PortalUrl nothing is
    // downloaded.
    pictures.ListUrl = Urls::GetUrl(Urls::UrlType::LoadingImages);
    if (!GameSettings::Instance().PortalUrl.empty()) pictures.StartDownload();
    game.ItemDelivery().KIVORequestItemDelivery(false);
    entry.launcher->NextState();
    return EventReceiver::Instance().Login(memberNo, provider);
  }
  ProcessKIVOFail(platform.LastErrorCode, MakeAttemptEndCallback(entry));
  // Comes after ProcessKIVOFail because an internal error deletes the stored account type there.
  // The player then returns to the selection instead of repeating the same login.
  if (!platform.HasKivoAuthProviderType()) entry.launcher->PrevState();
}

// Maintenance, blocked devices and unknown errors all show the general error. The player can then try again.
void LauncherStateManager::ProcessKIVOFail(int errorCode, OnClose onClose) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  const std::string& message = platform.LastErrorMessage;
  // Cases with a message hand onClose to the popup, so the next attempt waits for the player. The
  // others call it directly, and the next attempt follows after the short pause.
  switch (errorCode) {
    case NoInternet:
    case NoConnection:
      return ShowLoginError(LoginError::Disconnected, -1, std::move(onClose));
    case KIVO_RESULT_CODE_TIMEOUT:
    case KIVO_RESULT_CODE_WAITING_LOGIN:
    case KIVO_RESULT_CODE_ALREADY_LOGIN:
    case AttemptOutdated:
      return onClose();
    case KIVO_RESULT_CODE_INTERNAL_ERROR:
      // Logout needs the stored account type, so it has to come before the deletion.
      platform.Logout(platform.GetKivoOAuthProviderType());
      platform.DeleteKIVOOAuthProviderType();
      return onClose();
    case KIVO_RESULT_CODE_LOGIN_FAIL:
      // Only the message text tells a cancelled login from a real failure. Without that text the
      // general error is shown.
      if (!Contains(message, "User canceled log in")) break;
      return ShowLoginError(LoginError::UserCanceled, -1, std::move(onClose));
    case KIVO_RESULT_CODE_USER_CANCELED:
      if (!Contains(message, "ERROR_CODE_GOOGLE_PERMISSION"))
        return ShowLoginError(LoginError::UserCanceled, -1, std::move(onClose));
      return ShowLoginError(LoginError::GooglePermission, -1, std::move(onClose));
    default:
      break;
  }
  // The general error passes on the real code, while the specific messages above pass -1.
  ShowLoginError(LoginError::Error, errorCode, std::move(onClose));
}

}  // namespace talvora
