// The launcher's states from the choice of an account to the platform's yes.
#include "client/foundation/LoadingImageManager.hpp"
#include "client/startup/GameSettings.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/UIPopupGuestLogin.hpp"
#include "client/startup/UISelectPlatform.hpp"
#include "client/startup/Urls.hpp"
#include "client/ui/commerce/RequestItemDelivery.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetworkError.hpp"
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
  auto* choice = UIManager::Instance().InstantiateUI<UISelectPlatform>(true, UISelectPlatform::Path);
  if (!choice) return;
  choice->Show([entry = ThisEntry()](KIVOOAuthProviderType provider) {
    if (!entry.IsLeft()) entry.launcher->OnSelectPlatform(entry, provider);
  });
}

void LauncherStateManager::OnSelectPlatform(const Entry& entry, KIVOOAuthProviderType provider) {
  const auto take = [entry, provider] {
    if (entry.IsLeft()) return;
    entry.launcher->provider_ = provider;
    entry.launcher->NextState();
  };
  if (provider != KIVOOAuthProviderType::Guest) return take();
  auto* popup =
      UIManager::Instance().ActivateUI<UIPopupGuestLogin>({.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2});
  if (popup) popup->Init(take);
}

LauncherStateManager::OnClose LauncherStateManager::FinishAttempt(const Entry& entry) {
  return [entry] {
    if (!entry.IsLeft()) entry.launcher->isAttemptOver_ = true;
  };
}

Routine LauncherStateManager::StateLoginKivo(Entry entry) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  UIManager& ui = UIManager::Instance();
  if (GameSettings::Instance().TestMemberNo != 0) {
    ui.DeactivateUI<UISelectPlatform>();
    platform.SetKIVOAuthProviderType(provider_);
    NextState();
    co_return;
  }
  while (!entry.IsLeft()) {
    isAttemptOver_ = false;
    if (!App::current().network().connected()) {
      ShowLoginError(LoginError::Disconnected, -1, FinishAttempt(entry));
    } else {
      ui.SetActiveUINetwork(true);
      if (platform.LastErrorCode == KIVOResult::Timeout) {
        const auto resumed = std::make_shared<bool>(false);
        platform.Resume([resumed](const KIVOResult&, bool) { *resumed = true; });
        while (!*resumed) co_await nextFrame();
      }
      SignIn(entry);
    }
    while (!isAttemptOver_ && !entry.IsLeft()) co_await nextFrame();
    co_await forSeconds(SecondsBetweenAttempts);
  }
}

void LauncherStateManager::SignIn(const Entry& entry) {
  const auto onLogin = [entry](bool isSuccess) {
    if (entry.IsLeft()) return;
    UIManager::Instance().SetActiveUINetwork(false);
    entry.launcher->OnLoginKivo(entry, isSuccess);
  };
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (platform.IsLoggedIn())
    platform.Login(onLogin);
  else if (provider_ == KIVOOAuthProviderType::Facebook && platform.Facebook())
    LoginFacebook(entry, onLogin);
  else
    platform.Login(provider_, onLogin);
}

void LauncherStateManager::LoginFacebook(const Entry& entry, KIVOControlManager::OnLogin onLogin) {
  FacebookSession& facebook = *KIVOControlManager::Instance().Facebook();
  const std::string token = facebook.GetAccessToken();
  if (!token.empty()) return KIVOControlManager::Instance().LoginFacebook(token, std::move(onLogin));
  facebook.LogIn({"public_profile", "email", "user_friends"}, [entry, onLogin = std::move(onLogin)](
                                                                  const FacebookSession::Answer& answer) {
    if (entry.IsLeft()) return;
    KIVOControlManager& platform = KIVOControlManager::Instance();
    if (!answer.AccessToken.empty()) return platform.LoginFacebook(answer.AccessToken, onLogin);
    UIManager::Instance().SetActiveUINetwork(false);
    if (!platform.HasKivoAuthProviderType()) entry.launcher->PrevState();
    ShowLoginError(answer.IsCancelled ? LoginError::UserCanceled : LoginError::Error, -1, FinishAttempt(entry));
  });
}

void LauncherStateManager::OnLoginKivo(const Entry& entry, bool isSuccess) {
  UIManager::Instance().DeactivateUI<UISelectPlatform>();
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (isSuccess) {
    platform.SetKIVOAuthProviderType(provider_);
    platform.LoadMyProfile();
    GameSystem& game = GameSystem::Instance();
    game.LoadingImages()->ListUrl = Urls::GetUrl(Urls::UrlType::LoadingImages);
    game.LoadingImages()->StartDownload();
    game.ItemDelivery().KIVORequestItemDelivery();
    return NextState();
  }
  ProcessKIVOFail(platform.LastErrorCode, FinishAttempt(entry));
  if (!platform.HasKivoAuthProviderType()) PrevState();
}

void LauncherStateManager::ProcessKIVOFail(int errorCode, OnClose onClose) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  const std::string& message = platform.LastErrorMessage;
  // Maintenance, a blocked device and the like: the player is told, and may try again.
  if (errorCode >= KIVOResult::GameInfoFail && errorCode <= KIVOResult::InspectionClose) {
    return ShowLoginError(LoginError::Error, errorCode, std::move(onClose));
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

}  // namespace talvora
