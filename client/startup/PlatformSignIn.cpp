// The launcher's states from the choice of an account to the platform's yes.
#include "client/foundation/LoadingImageManager.hpp"
#include "client/startup/GameSettings.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/UIPopupGuestLogin.hpp"
#include "client/startup/UISelectPlatform.hpp"
#include "client/startup/Urls.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr float SecondsBetweenAttempts = 0.3f;
constexpr int NoInternet = -1009, NoConnection = 4110, AttemptOutdated = 61442;

bool Contains(const std::string& text, const char* part) { return text.find(part) != std::string::npos; }

}  // namespace

void LauncherStateManager::StateSelectPlatform() {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (platform.HasKivoAuthProviderType()) {
    provider_ = platform.GetKivoOAuthProviderType();
    return NextState();
  }
  const Entry entry = entry_;
  auto* choice = UIManager::Instance().InstantiateUI<UISelectPlatform>(true, UISelectPlatform::Path);
  if (choice) choice->Show([this, entry](KIVOOAuthProviderType provider) { OnSelectPlatform(entry, provider); });
}

void LauncherStateManager::OnSelectPlatform(Entry entry, KIVOOAuthProviderType provider) {
  const auto take = [this, entry, provider] {
    if (IsLeft(entry)) return;
    provider_ = provider;
    NextState();
  };
  if (provider != KIVOOAuthProviderType::Guest) return take();
  auto* popup =
      UIManager::Instance().ActivateUI<UIPopupGuestLogin>({.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2});
  if (popup) popup->Init(take);
}

Routine LauncherStateManager::StateLoginKivo(Entry entry) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  UIManager& ui = UIManager::Instance();
  while (!IsLeft(entry)) {
    if (GameSettings::Instance().TestMemberNo != 0) {
      ui.DeactivateUI<UISelectPlatform>();
      platform.SetKIVOAuthProviderType(provider_);
      NextState();
      co_return;
    }
    ui.SetActiveUINetwork(true);
    isAttemptOver_ = false;
    const auto finish = [this, entry] { isAttemptOver_ |= !IsLeft(entry); };
    if (!App::current().network().connected()) {
      ui.SetActiveUINetwork(false);
      ShowUiNetworkError("NETWORK_ERROR_DISCONNECTED", -1, finish);
    } else {
      if (platform.LastErrorCode == KIVOResult::Timeout) {
        const auto resumed = std::make_shared<bool>(false);
        platform.Resume([resumed](const KIVOResult&, bool) { *resumed = true; });
        while (!*resumed) co_await nextFrame();
      }
      const auto onLogin = [this, entry](bool isSuccess) {
        UIManager::Instance().SetActiveUINetwork(false);
        if (!IsLeft(entry)) OnLoginKivo(entry, isSuccess);
      };
      if (platform.IsLoggedIn())
        platform.Login(onLogin);
      else
        platform.Login(provider_, onLogin);
    }
    while (!isAttemptOver_ && !IsLeft(entry)) co_await nextFrame();
    co_await forSeconds(SecondsBetweenAttempts);
  }
}

void LauncherStateManager::OnLoginKivo(Entry entry, bool isSuccess) {
  UIManager::Instance().DeactivateUI<UISelectPlatform>();
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (isSuccess) {
    platform.SetKIVOAuthProviderType(provider_);
    platform.LoadMyProfile();
    if (LoadingImageManager* pictures = GameSystem::Instance().LoadingImages()) {
      pictures->ListUrl = Urls::GetUrl(Urls::UrlType::LoadingImages);
      pictures->StartDownload();
    }
    return NextState();
  }
  ProcessKIVOFail(platform.LastErrorCode, [this, entry] { isAttemptOver_ |= !IsLeft(entry); });
  if (!platform.HasKivoAuthProviderType()) PrevState();
}

void LauncherStateManager::ProcessKIVOFail(int errorCode, OnClose onClose) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  const std::string& message = platform.LastErrorMessage;
  // Maintenance, a blocked device and the like: the player is told, and may try again.
  if (errorCode >= KIVOResult::GameInfoFail && errorCode <= KIVOResult::InspectionClose) {
    return ShowUiNetworkError("LOGIN_MESSAGE_ERROR", errorCode, std::move(onClose));
  }
  switch (errorCode) {
    case NoInternet:
    case NoConnection:
      return ShowLoginError(LoginError::Disconnected, -1, std::move(onClose));
    case KIVOResult::Timeout:
    case KIVOResult::WaitingLogin:
    case KIVOResult::AlreadyLogin:
    case AttemptOutdated:
      return onClose();
    case KIVOResult::InternalError:
      platform.Logout(platform.GetKivoOAuthProviderType());
      platform.DeleteKIVOOAuthProviderType();
      return onClose();
    case KIVOResult::LoginFail:
      if (!Contains(message, "User canceled log in")) break;
      return ShowLoginError(LoginError::UserCanceled, -1, std::move(onClose));
    case KIVOResult::UserCanceled: {
      const bool google = Contains(message, "ERROR_CODE_GOOGLE_PERMISSION");
      return ShowLoginError(google ? LoginError::GooglePermission : LoginError::UserCanceled, -1, std::move(onClose));
    }
    default:
      break;
  }
  ShowLoginError(LoginError::Error, errorCode, std::move(onClose));
}

void LauncherStateManager::ShowLoginError(LoginError loginError, int errorCode, OnClose onClose) {
  const char* key = loginError == LoginError::Disconnected             ? "NETWORK_ERROR_DISCONNECTED"
                    : loginError == LoginError::UserCanceled           ? "LOGIN_USER_CANCELED"
                    : loginError == LoginError::GooglePermission       ? "LOGIN_ERROR_GOOGLE_PERMISSION"
                    : loginError == LoginError::GameCenterUserCanceled ? "LOGIN_GAMECENTER_USER_CANCEL"
                                                                       : "LOGIN_MESSAGE_ERROR";
  ShowUiNetworkError(key, loginError == LoginError::Error ? errorCode : -1, std::move(onClose));
}

}  // namespace talvora
