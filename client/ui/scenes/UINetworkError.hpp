#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Tells the player that something went wrong on the way to the server. With `restart` it stops the game at once, and
// starts it anew when it is closed.
class UINetworkError : public Screen<UINetworkError, Layer::Loading> {
 public:
  static constexpr Manners Manner{.StaysInReach = true};  // or nobody could answer it

  Ref<Text> TextTitle, TextDesc, TextCode, TextRestart;
  Ref<ButtonExtension> ButtonConfirm, ButtonCancel;

  // An error that is closing gives way to it, and restarts nothing.
  static UINetworkError& Show();

  // One button, or two: true is then for confirm, false for cancel and for being closed in any other way.
  void Init(std::string_view title, bool restart = true, Action<> onConfirm = {});
  void Init(std::string_view title, bool restart, Action<bool> onConfirm);
  void SetDesc(std::string_view desc);
  void SetCode(int code);
  void SetRestart(bool restart);  // doesn't stop the game
  void SetCallback(Action<> onConfirm);
  void SetCallback(Action<bool> onConfirm) { answer_.OweTo(std::move(onConfirm)); }

  void OnClickConfirm() { Leave(true); }
  void OnClickCancel() { Leave(false); }
  void OnClickDim() { OnClickCancel(); }

  void OnShown() override;

 private:
  void Fill(std::string_view title, bool restart, bool hasCancel);
  void Leave(bool confirmed);

  Answer<bool> answer_{*this, false};
  bool restarts_ = false;
  bool givesWay_ = false;

  DESCRIBE(FIELDS(TextTitle, TextDesc, TextCode, TextRestart, ButtonConfirm, ButtonCancel),
           OPERATIONS(OnClickConfirm, OnClickCancel, OnClickDim))
};

enum class LoginError { Disconnected, UserCanceled, GooglePermission, GameCenterUserCanceled, Error };

// Errors after which the game goes on when the player has read them. The code -1 is not shown.
void ShowUiNetworkError(std::string_view message, int errorCode, Action<> onClose);
void ShowLoginError(LoginError loginError, int errorCode, Action<> onClose);

// Shows the transport's failures, and asks the player whether to try again.
void ConnectNetworkErrors();

}  // namespace talvora
