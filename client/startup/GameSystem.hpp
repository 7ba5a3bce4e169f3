#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"

namespace talvora {

class LoadingImageManager;
class RequestItemDelivery;

// The root of the game. It brings up what every other part needs, and starts, stops and restarts the player's session.
class GameSystem : public SceneSingleton<GameSystem> {
 public:
  enum class Performance : std::int32_t { Low = 1, Mid, High, Max };
  static constexpr int FrameRate30 = 30, FrameRate60 = 60;
  static constexpr std::uint64_t LongestPause = 300;  // seconds; after a longer one the session starts anew

  // The option that the player has chosen; it is stored.
  Performance PerformanceLevel() const { return performance_; }
  void SetPerformanceLevel(Performance level);
  int FrameRate() const { return performance_ == Performance::Low ? FrameRate30 : FrameRate60; }
  Signal<Performance> OnChangePerformance;

  // The game servers. Players use that of the platform; the others are for development.
  enum class ServerList : std::int32_t {
    DEV,
    QA,
    TEST,
    TEST_BALANCE,
    TEST_FEATURED,
    MORVALE,
    DEV_1,
    DEV_2,
    LOCAL,
    BUILDMACHINE,
    MANUAL,
    DESIGN,
    TEST417,
    KIVO,
    Max,
  };
  static std::string_view NameOf(ServerList server);
  ServerList GameServer = ServerList::KIVO;
  std::string GameServerUrl() const;  // that of DEV for an entry without an address

  // From the first map on until the next stop.
  bool IsGameStart() const { return isGameStart_; }
  void GameStart();
  static void GameStop();
  static void GameRestart();  // after a stop

  bool IsReviewMode = false;  // the server hides what is still being reviewed
  bool IsActiveTutorial = true;
  bool ShownNewsfeedPopup = false, ShownNoticePopup = false;  // in this run
  bool TutorialCompleted_10202 = true, TutorialCompleted_10013 = true, TutorialCompleted_10018 = true;
  KIVOOAuthProviderType KivoOAuthProviderType = KIVOOAuthProviderType::Guest;  // of the present sign-in
  // What other parts do at these moments.
  Signal<> Started, Stopping, Restarting;

  // A player who declines the games service isn't asked at the start again, until he has signed in there by himself.
  static bool isGPGSNeed();
  static void InitGPGS(std::function<void(bool)> onComplete);

  static void CallWaitForOneFrame(std::function<void()> act);
  static void CallWaitForSeconds(float seconds, std::function<void()> act);

  LoadingImageManager* LoadingImages() const { return loadingImages_; }
  RequestItemDelivery& ItemDelivery() const { return *itemDelivery_; }

  void onCreated() override;
  void onStart() override;

 private:
  void OnPause(bool paused);
  void OnStop();
  void OnRestart();
  Routine DeliverRequests() const;

  Performance performance_{};
  LoadingImageManager* loadingImages_ = nullptr;
  RequestItemDelivery* itemDelivery_ = nullptr;
  std::uint64_t lastPausedTime_ = 0;  // 0 when none is pending
  bool isGameStart_ = false;
};

}  // namespace talvora
