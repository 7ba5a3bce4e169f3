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

// The game's root component. Creates the global components, and starts, stops and restarts the player's session.
class GameSystem : public SceneSingleton<GameSystem>, public IOutside {
 public:
  static constexpr std::uint64_t LongestPause = 300;  // seconds; after a longer pause the game restarts

  Debug::LogLevel MinimumLogLevel = Debug::LogLevel::Debug;
  ServerList GameServer = ServerList::KIVO;
  // Uses the URL of the DEV server if the chosen server has none.
  std::string GameServerUrl() const;
  BundleServerList BundleServer = BundleServerList::CDN_REAL;  // changes apply at the next restart
  // Resets the game server and the bundle server to their defaults, and turns the tutorial on.
  void SetDefine();

  // True from when the first map or village is ready until the game stops.
  bool IsGameStart() const { return isGameStart_; }
  void GameStart();
  static void GameStop();
  static void GameRestart();
  // True during a restart, when calls from the old scene must be ignored.
  bool IsRestarting() const { return isRestarting_; }

  static KIVOOAuthProviderType KivoOAuthProviderType();  // account type of the current sign-in

  // True if the launcher should sign the player in to the phone's games service. False if the last sign-in failed or
  // was declined.
  static bool isGPGSNeed();
  static void InitGPGS(std::function<void(bool)> onComplete);

  static void ActivateAnalystics();  // call after signing in to the platform

  FileLogger* FileLog() const;  // null after the first frame, because only the game's start is logged to the file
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
  Routine Restart();
  Routine FlushRequests() const;

  RequestItemDelivery* itemDelivery_ = nullptr;
  std::uint64_t lastPausedTime_ = 0;  // 0 if not paused
  bool isGameStart_ = false, isRestarting_ = false;
  bool isAnalyticsInitialized_ = false;
};

}  // namespace talvora
