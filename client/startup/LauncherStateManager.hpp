#pragma once

#include <functional>
#include <string>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class UILoading;

// Brings the player from the splash screen into the game, one state after another. Each start or restart has a fresh
// one, so that nothing of an earlier attempt can reach the present one.
class LauncherStateManager : public Component {
 public:
  enum class State {
    StateSplash,
    StatePermissionsCheck,
    StateGPGS,
    StateTermsView,
    StateSelectPlatform,
    StateLoginKivo,
    StateSelectServer,
    StateServerCheck,
    StateLogin,
    StateResourceDownload,
    StatePlay,
    Max,
    None,  // for NextState: the one after the present
  };

  State CurrentState() const { return currentState_; }
  void NextState(State nextState = State::None);
  void PrevState();

  void onStart() override;

 private:
  using OnClose = std::function<void()>;
  enum class LoginError { Disconnected, UserCanceled, GooglePermission, GameCenterUserCanceled, Error };

  static void InitLanguage();
  static void ShowUiPopupMessage(std::string_view messageKey, std::string_view okKey, std::string_view cancelKey,
                                 std::function<void(bool)> onClose);
  static void ShowUiNetworkError(std::string_view messageKey, int errorCode, OnClose onClose);
  static void LoadResourceData();

  // An entry into a state stays valid until the next one: routines and answers of an earlier entry ask it and end.
  using Entry = std::uint32_t;
  bool IsLeft(Entry entry) const { return entry != entry_; }

  void StateSplash();
  Routine StatePermissionsCheck();
  Routine StateGPGS();
  Routine StateTermsView();

  void StateSelectPlatform();
  void OnSelectPlatform(Entry entry, KIVOOAuthProviderType provider);
  Routine StateLoginKivo(Entry entry);
  void OnLoginKivo(Entry entry, bool isSuccess);
  static void ProcessKIVOFail(int errorCode, OnClose onClose);
  static void ShowLoginError(LoginError loginError, int errorCode, OnClose onClose);

  Routine StateSelectServer();
  Routine StateLogin();
  Routine ResendRequests();
  Routine StateResourceDownload();
  Routine StatePlay();

  State currentState_ = State::None;
  Entry entry_ = 0;
  RoutineHandle routine_;  // of the present state
  KIVOOAuthProviderType provider_ = KIVOOAuthProviderType::Guest;
  bool isAttemptOver_ = false;  // of the platform sign-in
};

}  // namespace talvora
