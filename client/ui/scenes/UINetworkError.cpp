/*
 * Turns network and login errors into a popup, and decides whether the game restarts when it
 * closes. ShowError stops the game at once, whereas AskRetry, ShowUiNetworkError and
 * ShowLoginError let it continue and pass the player's reaction to a callback. Each of them calls
 * Show, then Init, and only then SetDesc or SetCode, because Init hides the description and the
 * code. CloseWith delivers the answer and starts the closing animation, after which the restart
 * takes place unless a newer error has cancelled it.
 */
#include "client/ui/scenes/UINetworkError.hpp"

#include <string>
#include <utility>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/protocol/transport/ServerStatus.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr std::int64_t Megabyte = 1024 * 1024;

// ShowError also uses the default title to recognize errors for which it has no description.
const char* TitleKey(Error error) {
  switch (error) {
    case Error::NotEnoughDiskSpace:
      return "NETWORK_ERROR_NOT_ENOUGH_SPACE";
    case Error::DownloadAssetBundleFail:
      return "NETWORK_ERROR_RESOURCE_DOWNLOAD";
    case Error::ConnectionTimedOut:
    case Error::RequestTimeOut:
    case Error::NoResponse:
      return "NETWORK_ERROR_NORESPONSE";
    case Error::NetworkDisconnected:
      return "NETWORK_ERROR_DISCONNECTED";
    case Error::ResponseError:
      return "NETWORK_ERROR_RESPONSE";
    default:
      return "NETWORK_ERROR_UNKNOWN";
  }
}

const char* ResponseKey(std::int32_t errorCode) {
  switch (errorCode) {
    case ServerStatus::UpgradeRequired:
      return "NETWORK_ERROR_DESCRIPTION_UPDATE_DATA";
    case ServerStatus::LoggedInElsewhere:
      return "NETWORK_ERROR_DESCRIPTION_DUPLICATED_LOGIN";
    case ServerStatus::Kicked:
      return "NETWORK_ERROR_DESCRIPTION_KICKED";
    case ServerStatus::Maintenance:
      return "NETWORK_ERROR_DESCRIPTION_SERVER_CHEK";
    default:
      return "NETWORK_ERROR_DESCRIPTION_DEFAULT";
  }
}

// The statistics expect the misspelt parameter name "eroorCode".
void LogNetworkError(int code, const std::string& description) {
  std::map<std::string, std::string> parameters{{"eroorCode", std::to_string(code)}};
  if (!description.empty()) parameters["description"] = description;
  SDKTest::LogEvent("networkError", parameters);
}

// Says how much disk space is missing. If there is enough, says that the game can't write its files.
void DescribeDiskError(UINetworkError& popup) {
  // If the free space can't be read, it counts as 0, which normally leads to the message about
  // missing space.
  const auto bytes = App::current().files().freeSpace(App::current().folders().data).value_or(0);
  const std::int64_t free = static_cast<std::int64_t>(bytes / Megabyte);
  const std::int64_t needed = AssetManager::Instance().TotalSize() / Megabyte;
  // Both sizes are rounded down to whole megabytes. With 149.9 free and 150.2 needed, 149 < 150
  // reports missing space. With 150.1 free, both are 150, so the popup says that writing failed.
  if (free < needed)
    return popup.SetDesc(formatText(TextOf("NETWORK_ERROR_DESCRIPTION_NOT_ENOUGH_SPACE"), free, needed));
  popup.TextTitle->setText(TextOf("NETWORK_ERROR_CANNOT_WRITE"));
  popup.SetDesc(TextOf("NETWORK_ERROR_DESCRIPTION_CANNOT_WRITE"));
}

void ShowError(Error error, std::int32_t errorCode) {
  UINetworkError& popup = UINetworkError::Show();
  // Uses the default restart = true, so the game stops here, before the description is filled in.
  popup.Init(TextOf(TitleKey(error)));
  std::string descriptionKey = "NETWORK_ERROR_DESCRIPTION_NETWORK_CONNECTION";
  if (error == Error::NotEnoughDiskSpace) {
    DescribeDiskError(popup);
  } else if (error == Error::ResponseError) {
    descriptionKey = ResponseKey(errorCode);
    popup.SetDesc(TextOf(descriptionKey));
    popup.SetCode(errorCode);
  } else if (TitleKey(error) == std::string_view("NETWORK_ERROR_UNKNOWN")) {
    // Shows the number of the error itself instead of a description. The empty key also keeps the
    // description out of the logged event.
    descriptionKey.clear();
    popup.SetCode(static_cast<int>(error));
  } else {
    popup.SetDesc(TextOf(descriptionKey));
  }
  // Logs the text key rather than the translated text, so that the value doesn't depend on the
  // player's language.
  LogNetworkError(errorCode, descriptionKey);
}

void AskRetry(Error error, RetryQuestion question) {
  UINetworkError& popup = UINetworkError::Show();
  const bool offline = error == Error::NetworkDisconnected;
  const std::string title = TextOf(offline ? "NETWORK_ERROR_DISCONNECTED" : "NETWORK_ERROR_NORESPONSE");
  // The explicit Action<bool> selects the Init with two buttons. The question is copied into the
  // callback, because the answer comes after this function has returned.
  popup.Init(title, false, Action<bool>(NoOwner, [question](bool retry) { question.Answer(retry); }));
  popup.SetDesc(TextOf("NETWORK_ERROR_CONFIRM_RESTART"));
  LogNetworkError(static_cast<int>(error), title);
}

}  // namespace

void ShowUiNetworkError(std::string_view message, int errorCode, Action<> onClose) {
  UINetworkError& popup = UINetworkError::Show();
  popup.Init(message, false, std::move(onClose));
  if (errorCode != -1) popup.SetCode(errorCode);
}

void ShowLoginError(LoginError loginError, int errorCode, Action<> onClose) {
  if (loginError == LoginError::GooglePermission) {
    if (KIVOControlManager::Instance().LastErrorMessage.find("ERROR_CODE_GOOGLE_PERMISSION") == std::string::npos)
      return;
    NotificationManager::ShowToastNotification(TextOf("LOGIN_ERROR_GOOGLE_PERMISSION"),
                                               NotificationManager::LengthShort);
    // A toast has no button to wait for, so the callback runs immediately.
    return onClose();
  }
  const char* key = loginError == LoginError::Disconnected             ? "NETWORK_ERROR_DISCONNECTED"
                    : loginError == LoginError::UserCanceled           ? "LOGIN_USER_CANCELED"
                    : loginError == LoginError::GameCenterUserCanceled ? "LOGIN_GAMECENTER_USER_CANCEL"
                                                                       : "LOGIN_MESSAGE_ERROR";
  // Only LoginError::Error shows its code. A cancelled login with code 7 passes -1, which hides
  // the number.
  ShowUiNetworkError(TextOf(key), loginError == LoginError::Error ? errorCode : -1, std::move(onClose));
  if (loginError == LoginError::Disconnected)
    UINetworkError::Shown()->SetDesc(TextOf("NETWORK_ERROR_DESCRIPTION_NETWORK_CONNECTION"));
}

void ConnectNetworkErrorHandlers() {
  NetworkManager& network = NetworkManager::Instance();
  // AskRetry holds one handler and is replaced, but ErrorRaised collects handlers, so a second
  // call would add ShowError again.
  network.AskRetry = AskRetry;
  network.ErrorRaised.Add([](Error error, std::int32_t errorCode) { ShowError(error, errorCode); });
}

UINetworkError& UINetworkError::Show() {
  // Only a popup that is already closing has a restart pending. This must be recorded before Open
  // shows the popup again.
  if (UINetworkError* shown = Shown()) shown->isReplaced_ = shown->IsClosing();
  return Open(UIShow::AsPopup(SoundClip::EffectUiAlertPopupOpen));
}

void UINetworkError::Init(std::string_view title, bool restart, Action<> onConfirm) {
  SetCallback(std::move(onConfirm));
  Fill(title, restart, false);
}

void UINetworkError::Init(std::string_view title, bool restart, Action<bool> onConfirm) {
  SetCallback(std::move(onConfirm));
  Fill(title, restart, true);
}

void UINetworkError::SetCallback(Action<> onConfirm) {
  // Ignores the answer, so the callback runs in the same way for Confirm, Cancel and other ways of
  // closing.
  answer_.SetCallback({NoOwner, [onConfirm = std::move(onConfirm)](bool) { onConfirm(); }});
}

void UINetworkError::Fill(std::string_view title, bool restart, bool hasCancel) {
  TextTitle->setText(title);
  SetRestart(restart);
  if (restart) GameControl::Instance().Stop();
  // Exactly one button reacts to the back key: Cancel if it is visible, otherwise Confirm.
  ButtonConfirm->SetBackButton(!hasCancel);
  ButtonCancel->SetBackButton(hasCancel);
  ButtonCancel->object().setActive(hasCancel);
  TextDesc->object().setActive(false);
  TextCode->object().setActive(false);
}

void UINetworkError::SetDesc(std::string_view desc) {
  TextDesc->setText(desc);
  TextDesc->object().setActive(true);
}

void UINetworkError::SetCode(int code) {
  TextCode->setText(formatText(TextOf("NETWORK_ERROR_CODE"), code));
  TextCode->object().setActive(true);
}

void UINetworkError::SetRestart(bool restart) {
  restarts_ = restart;
  // Also announces the restart if an earlier error has stopped the game, because CloseWith will
  // then restart it even without restarts_.
  TextRestart->object().setActive(restart || GameControl::Instance().IsStopped());
}

// Doesn't restart the game if the callback shows another error, because the player must be able to read that first.
void UINetworkError::CloseWith(bool confirmed) {
  if (!answer_.Set(confirmed)) return;
  // Copies restarts_, so that an Init for a newer error can't change what this closing does.
  const auto restartIfDue = [this, restarts = restarts_] {
    // Clears the mark as well, so that it cancels one restart and not the next.
    if (std::exchange(isReplaced_, false)) return;
    GameControl& game = GameControl::Instance();
    // Suppose an error with restart is replaced by one without. The first restart is skipped, but
    // the game is still stopped, so closing the second popup restarts it.
    if (restarts || (game.IsStopped() && !IsShown())) game.Restart();
  };
  Close({.anim = UIAnimationType::PopScale2, .onComplete = {this, restartIfDue}});
}

void UINetworkError::OnShown() { HideNewsfeedContents(); }

}  // namespace talvora
