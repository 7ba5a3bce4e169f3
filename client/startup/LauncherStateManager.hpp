#pragma once

#include <memory>
#include <string>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Runs the states from the splash screen to the game, one after another. Each restart creates a new launcher, so that
// late responses to the old one are ignored.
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
    None,  // tells NextState to enter the following state
  };

  State CurrentState() const { return currentState_; }
  void NextState(State nextState = State::None);
  void PrevState();

  void onStart() override;

 private:
  using OnClose = Action<>;

  void OnGameStop();
  static bool StartPlatform();
  static void InitLanguage();
  static void LoadResourceData();

  // Lets callbacks detect that they are late: IsOutdated() is true if the launcher has been destroyed or has entered
  // another state in the meantime.
  struct StateToken {
    Ref<LauncherStateManager> launcher;
    std::uint32_t number;
    bool IsOutdated() const { return !launcher || launcher->entry_ != number; }
  };
  StateToken GetStateToken() { return {*this, entry_}; }

  Routine CatchErrors(Routine state);
  Routine StateSplash();
  Routine StatePermissionsCheck();
  Routine RequestPermission();
  Routine StateGPGS();
  Routine StateTermsView();

  void StateSelectPlatform();
  void OnSelectPlatform(const StateToken& entry, KIVOOAuthProviderType provider);
  Routine StateLoginKivo(StateToken entry);
  void SignIn(const StateToken& entry);
  static void LoginFacebook(const StateToken& entry);
  static void OnLoginKivo(const StateToken& entry, bool isSuccess);
  // Returns a callback that ends the current sign-in attempt. Another attempt follows unless the state has changed.
  static OnClose MakeAttemptEndCallback(const StateToken& entry);
  static void ProcessKIVOFail(int errorCode, OnClose onClose);

  Routine StateSelectServer();
  Routine StateLogin();
  Routine ResendRequests();
  Routine StateResourceDownload();
  Routine StatePlay();
  static void InitializeSession();
  static void SetRewardAccountMapping();

  State currentState_ = State::None;
  std::uint32_t entry_ = 0;  // number of states entered so far
  KIVOOAuthProviderType provider_ = KIVOOAuthProviderType::Guest;
  bool isAttemptOver_ = false;
  std::shared_ptr<void> waitSign_;  // shown during a sign-in attempt

  DESCRIBE()
};

}  // namespace talvora
