#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/device/BundleServerList.hpp"
#include "client/sdk/device/ServerList.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/telemetry/logs/Debug.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

class FileLogger;
class RequestItemDelivery;

// The root of the game. It brings up what every other part needs, and starts, stops and restarts the player's session.
class GameSystem : public SceneSingleton<GameSystem>, public IOutside {
 public:
  static constexpr std::uint64_t LongestPause = 300;  // seconds; after a longer one the session starts anew

  Debug::LogLevel MinimumLogLevel = Debug::LogLevel::Debug;
  ServerList GameServer = ServerList::KIVO;
  std::string GameServerUrl() const;                           // that of DEV for an entry without an address
  BundleServerList BundleServer = BundleServerList::CDN_REAL;  // a change counts from the next restart on
  // Back to the players' servers, and to the tutorial.
  void SetDefine();

  // From the first map on until the next stop.
  bool IsGameStart() const { return isGameStart_; }
  void GameStart();
  static void GameStop();
  static void GameRestart();
  // Until the old scene is gone: what that still sets off must lead nowhere.
  bool IsStartingAnew() const { return isStartingAnew_; }

  static KIVOOAuthProviderType KivoOAuthProviderType();  // of the present sign-in

  // A player who declines the games service isn't asked at the start again, until he has signed in there by himself.
  static bool isGPGSNeed();
  static void InitGPGS(std::function<void(bool)> onComplete);

  static void ActivateAnalystics();  // after a sign-in at the platform

  FileLogger* FileLog() const;  // none after the first frame
  RequestItemDelivery& ItemDelivery() const { return *itemDelivery_; }

  void OpenBrowser(const std::string& url) override;
  void OpenAchievements() override;

  void onCreated() override;
  void onStart() override;

 private:
  std::shared_ptr<const SceneLoad> LoadLauncher();
  void SendWaitingRequests();
  void OnPause(bool paused);
  void OnStop();
  void OnRestart();
  Routine StartAnew();
  Routine DeliverRequests() const;

  RequestItemDelivery* itemDelivery_ = nullptr;
  std::uint64_t lastPausedTime_ = 0;  // 0 when none is pending
  bool isGameStart_ = false, isStartingAnew_ = false;
  bool isAnalyticsInitialized_ = false;
};

}  // namespace talvora
