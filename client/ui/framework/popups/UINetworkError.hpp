#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Tells the player that something went wrong on the way to the server. With `restart` it stops the game at once, and
// starts it anew when it is closed.
class UINetworkError : public Component {
 public:
  Ref<Text> TextTitle, TextDesc, TextCode, TextRestart;
  Ref<ButtonExtension> ButtonConfirm, ButtonCancel;

  // One button, or two: true is then for confirm, false for cancel and for being closed in any other way.
  void Init(std::string_view title, bool restart = true, std::function<void()> onConfirm = {});
  void Init(std::string_view title, bool restart, std::function<void(bool)> onConfirm);
  void SetDesc(std::string_view desc);
  void SetCode(int code);
  void SetRestart(bool restart);  // doesn't stop the game
  void SetCallback(std::function<void()> onConfirm);
  void SetCallback(std::function<void(bool)> onConfirm) { answer_ = std::move(onConfirm); }

  void OnClickConfirm();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<UINetworkError>& type);

 private:
  void Open(std::string_view title, bool restart, bool hasCancel);
  void Close(bool confirmed);
  void OnClosed();
  void Answer();

  std::function<void(bool)> answer_;
  bool restarts_ = false;
  std::optional<bool> pressed_;  // while it closes: whether it was confirmed
};

enum class LoginError { Disconnected, UserCanceled, GooglePermission, GameCenterUserCanceled, Error };

// Errors after which the game goes on when the player has read them. The code -1 is not shown.
void ShowUiNetworkError(std::string_view message, int errorCode, std::function<void()> onClose);
void ShowLoginError(LoginError loginError, int errorCode, std::function<void()> onClose);

// Shows the transport's failures, and asks the player whether to try again.
void ConnectNetworkErrors();

}  // namespace talvora
