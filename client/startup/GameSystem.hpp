#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

class LoadingImageManager;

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

  // From the first map on until the next stop.
  bool IsGameStart() const { return isGameStart_; }
  void GameStart();
  void GameStop();
  void GameRestart();

  bool IsReviewMode = false;  // the server hides what is still being reviewed
  bool IsActiveTutorial = true;
  // What other parts do at these moments.
  Signal<> Started, Stopping, Restarting;

  // Signing in to the games service, which this device doesn't have, fails and isn't tried again.
  static bool isGPGSNeed();
  static void InitGPGS(std::function<void(bool)> onComplete);

  static void CallWaitForOneFrame(std::function<void()> act);
  static void CallWaitForSeconds(float seconds, std::function<void()> act);

  LoadingImageManager* LoadingImages() const { return loadingImages_; }

  void onCreated() override;
  void onStart() override;

 private:
  void OnPause(bool paused);

  Performance performance_{};
  LoadingImageManager* loadingImages_ = nullptr;
  std::uint64_t lastPausedTime_ = 0;  // 0 when none is pending
  bool isGameStart_ = false;
};

}  // namespace talvora
