#include "client/startup/GameSystem.hpp"

#include "client/foundation/AssetManager.hpp"
#include "client/foundation/InstancePoolManager.hpp"
#include "client/foundation/LoadingImageManager.hpp"
#include "client/foundation/MemoryEncryptManager.hpp"
#include "client/foundation/Timer.hpp"
#include "client/foundation/UpdateEventManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/startup/GameSettings.hpp"
#include "client/ui/framework/GameControl.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* PerformanceKey = "OPTION_GAME_PERFORMANCE";
constexpr const char* NeedGPGSKey = "KeyNeedGPGSLogin";

Routine After(float seconds, std::function<void()> act) {
  if (seconds > 0)
    co_await forSeconds(seconds);
  else
    co_await nextFrame();
  act();
}

}  // namespace

void GameSystem::onCreated() {
  SceneSingleton::onCreated();
  if (object().isDestroyed()) return;
  App& app = App::current();
  const auto stored = app.preferences().getInteger(PerformanceKey);
  SetPerformanceLevel(static_cast<Performance>(stored.value_or(static_cast<int>(Performance::Mid))));
  loadingImages_ = &object().add<LoadingImageManager>();
  app.pauseChanged.Add(Action<bool>::of<&GameSystem::OnPause>(this));
  GameControl::Instance().Stopping.Add(Action<>::of<&GameSystem::GameStop>(this));
  GameControl::Instance().Restarting.Add(Action<>::of<&GameSystem::GameRestart>(this));
}

void GameSystem::onStart() {
  UpdateEventManager::Instance().Init();
  const GameSettings& settings = GameSettings::Instance();
  NetworkManager::Instance().Settings = settings.Protocol;
  const std::string& bundles = settings.BundleServerUrl;
  AssetManager::Instance().SetBundleServer({bundles, true, bundles.empty()});
  ConnectNetworkErrors();
  world().loadScene("SoundDefault", LoadMode::Additive);
  world().loadScene("Launcher");
}

void GameSystem::SetPerformanceLevel(Performance level) {
  if (level == performance_) return;
  performance_ = level;
  Preferences& preferences = App::current().preferences();
  preferences.setInteger(PerformanceKey, static_cast<int>(level));
  preferences.save();
  OnChangePerformance(level);
}

void GameSystem::OnPause(bool paused) {
  const std::uint64_t now = Timer::GetUnixTime();
  if (paused) {
    lastPausedTime_ = now;
    return;
  }
  // A clock that was set back tells nothing about the pause: better start anew.
  const bool tooLong = lastPausedTime_ != 0 && now - lastPausedTime_ > LongestPause;
  lastPausedTime_ = 0;
  if (!tooLong) return;
  GameControl::Instance().Stop();
  GameControl::Instance().Restart();
}

void GameSystem::GameStart() {
  isGameStart_ = true;
  Started();
}

void GameSystem::GameStop() {
  isGameStart_ = false;
  Stopping();
  UpdateEventManager::Instance().Free();
  NetworkManager::Instance().SetAutoLazyRequest(false);
  UIManager::Instance().InitUINetwork();
}

void GameSystem::GameRestart() {
  Restarting();
  UIManager& ui = UIManager::Instance();
  ui.HideDim();
  ui.DeactivateAll();
  InstancePoolManager::Instance().DestroyAll();
  AssetManager::Instance().UnloadAllBundle();
  world().loadScene("Launcher");
}

bool GameSystem::isGPGSNeed() { return App::current().preferences().getInteger(NeedGPGSKey).value_or(1) == 1; }

void GameSystem::InitGPGS(std::function<void(bool)> onComplete) {
  App::current().preferences().setInteger(NeedGPGSKey, 0);
  CallWaitForOneFrame([onComplete = std::move(onComplete)] {
    if (onComplete) onComplete(false);
  });
}

void GameSystem::CallWaitForOneFrame(std::function<void()> act) { start(Instance(), After(0, std::move(act))); }
void GameSystem::CallWaitForSeconds(float seconds, std::function<void()> act) {
  start(Instance(), After(seconds, std::move(act)));
}

}  // namespace talvora
