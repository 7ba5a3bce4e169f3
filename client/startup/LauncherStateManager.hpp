#pragma once

#include <memory>
#include <string>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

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
  using OnClose = Action<>;

  void OnGameStop();
  static bool StartPlatform();
  static void InitLanguage();
  static void LoadResourceData();

  // Goes with all that waits for an answer: once the state was left, or the launcher is gone, a late answer changes
  // nothing.
  struct Entry {
    Ref<LauncherStateManager> launcher;
    std::uint32_t number;
    bool IsLeft() const { return !launcher || launcher->entry_ != number; }
  };
  Entry ThisEntry() { return {*this, entry_}; }

  Routine Guarded(Routine state);
  Routine StateSplash();
  Routine StatePermissionsCheck();
  Routine RequestPermission();
  Routine StateGPGS();
  Routine StateTermsView();

  void StateSelectPlatform();
  void OnSelectPlatform(const Entry& entry, KIVOOAuthProviderType provider);
  Routine StateLoginKivo(Entry entry);
  void SignIn(const Entry& entry);
  static void LoginFacebook(const Entry& entry);
  static void OnLoginKivo(const Entry& entry, bool isSuccess);
  // Ends the present attempt; the next one follows unless the state was left.
  static OnClose FinishAttempt(const Entry& entry);
  static void ProcessKIVOFail(int errorCode, OnClose onClose);

  Routine StateSelectServer();
  Routine StateLogin();
  Routine ResendRequests();
  Routine StateResourceDownload();
  Routine StatePlay();
  static void FinishSession();
  static void SetRewardAccountMapping();

  State currentState_ = State::None;
  std::uint32_t entry_ = 0;  // how many states were entered
  KIVOOAuthProviderType provider_ = KIVOOAuthProviderType::Guest;
  bool isAttemptOver_ = false;      // of the platform sign-in
  std::shared_ptr<void> waitSign_;  // during it

  DESCRIBE()
};

}  // namespace talvora
