#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows a network error. With `restart`, stops the game immediately and restarts it when the player closes the popup.
class UINetworkError : public Screen<UINetworkError, Layer::Loading> {
 public:
  static constexpr ScreenPolicy Policy{.StaysInReach = true};  // lets the player answer while touches are blocked

  Ref<Text> TextTitle, TextDesc, TextCode, TextRestart;
  Ref<ButtonExtension> ButtonConfirm, ButtonCancel;

  // Opens the popup. If an earlier error is about to restart the game, cancels the restart, so that the player can read
  // the new error.
  static UINetworkError& Show();

  // With an Action<bool>, shows two buttons. The callback receives true for Confirm, and false for Cancel or if the
  // popup closes in any other way.
  void Init(std::string_view title, bool restart = true, Action<> onConfirm = {});
  void Init(std::string_view title, bool restart, Action<bool> onConfirm);
  void SetDesc(std::string_view desc);
  void SetCode(int code);
  void SetRestart(bool restart);  // unlike Init, doesn't stop the game
  void SetCallback(Action<> onConfirm);
  void SetCallback(Action<bool> onConfirm) { answer_.SetCallback(std::move(onConfirm)); }

  void OnClickConfirm() { CloseWith(true); }
  void OnClickCancel() { CloseWith(false); }
  void OnClickDim() { OnClickCancel(); }

  void OnShown() override;

 private:
  void Fill(std::string_view title, bool restart, bool hasCancel);
  void CloseWith(bool confirmed);

  Answer<bool> answer_{*this, false};
  bool restarts_ = false;
  bool isReplaced_ = false;

  DESCRIBE(FIELDS(TextTitle, TextDesc, TextCode, TextRestart, ButtonConfirm, ButtonCancel),
           OPERATIONS(OnClickConfirm, OnClickCancel, OnClickDim))
};

enum class LoginError { Disconnected, UserCanceled, GooglePermission, GameCenterUserCanceled, Error };

// Show errors after which the game continues. An error code of -1 isn't shown.
void ShowUiNetworkError(std::string_view message, int errorCode, Action<> onClose);
void ShowLoginError(LoginError loginError, int errorCode, Action<> onClose);

// Makes UINetworkError show the network manager's errors, and ask the player whether to retry.
void ConnectNetworkErrorHandlers();

}  // namespace talvora
