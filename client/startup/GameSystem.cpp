#include "client/startup/GameSystem.hpp"

#include <array>

#include "client/foundation/AssetManager.hpp"
#include "client/foundation/InstancePoolManager.hpp"
#include "client/foundation/LoadingFeedback.hpp"
#include "client/foundation/LoadingImageManager.hpp"
#include "client/foundation/Timer.hpp"
#include "client/foundation/UpdateEventManager.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/startup/GameSettings.hpp"
#include "client/startup/UILoading.hpp"
#include "client/state/LocalData.hpp"
#include "client/ui/commerce/RequestItemDelivery.hpp"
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

void ConnectLoadingFeedback() {
  LoadingFeedback& feedback = LoadingFeedback::Instance();
  feedback.OnNetworkWait.Add([](bool waits) { UIManager::Instance().SetActiveUINetwork(waits); });
  feedback.OnAddProgress.Add([](std::function<float()> source) {
    if (auto* loading = UIManager::Instance().FindUI<UILoading>()) loading->AddDelegate(std::move(source));
  });
}

}  // namespace

void GameSystem::onCreated() {
  SceneSingleton::onCreated();
  if (object().isDestroyed()) return;
  App& app = App::current();
  const auto stored = app.preferences().getInteger(PerformanceKey);
  SetPerformanceLevel(static_cast<Performance>(stored.value_or(static_cast<int>(Performance::Mid))));
  loadingImages_ = &object().add<LoadingImageManager>();
  itemDelivery_ = &object().add<RequestItemDelivery>();
  app.pauseChanged.Add(Action<bool>::of<&GameSystem::OnPause>(this));
  app.quitting.Add([] { LocalData::Instance().Save(); });
  GameControl::Instance().Stopping.Add(Action<>::of<&GameSystem::OnStop>(this));
  GameControl::Instance().Restarting.Add(Action<>::of<&GameSystem::OnRestart>(this));
  KIVOControlManager::Instance().BeforeLogout = [this] { return DeliverRequests(); };
}

void GameSystem::onStart() {
  UpdateEventManager::Instance().Init();
  const GameSettings& settings = GameSettings::Instance();
  NetworkManager::Instance().Settings = settings.Protocol;
  const std::string& bundles = settings.BundleServerUrl;
  AssetManager::Instance().SetBundleServer({bundles, true, bundles.empty()});
  ConnectNetworkErrors();
  ConnectLoadingFeedback();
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

std::string_view GameSystem::NameOf(ServerList server) {
  static constexpr std::array<std::string_view, 14> names{
      "DEV",   "QA",    "TEST",         "TEST_BALANCE", "TEST_FEATURED", "MORVALE", "DEV_1",
      "DEV_2", "LOCAL", "BUILDMACHINE", "MANUAL",       "DESIGN",        "TEST417", "KIVO"};
  static_assert(names.size() == static_cast<std::size_t>(ServerList::Max));
  return names.at(static_cast<std::size_t>(server));
}

std::string GameSystem::GameServerUrl() const {
  const GameSettings& settings = GameSettings::Instance();
  if (GameServer == ServerList::MANUAL) return settings.GameServerUrl;
  if (GameServer == ServerList::KIVO) return KIVOControlManager::Instance().GetServerAddress();
  const auto& servers = settings.TeamServers;
  const auto found = servers.find(NameOf(GameServer));
  const auto row = found == servers.end() ? servers.find(NameOf(ServerList::DEV)) : found;
  return row == servers.end() ? "" : row->second;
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
  GameStop();
  GameRestart();
}

// What doesn't get through stays on the disk with its session, and goes out before the next login.
Routine GameSystem::DeliverRequests() const {
  if (!isGameStart_) co_return;
  NetworkManager& network = NetworkManager::Instance();
  network.RequestLazy(false);
  network.SendRequest();
  while (isGameStart_ && !network.IsIdle()) co_await nextFrame();
}

void GameSystem::GameStart() {
  isGameStart_ = true;
  Started();
}

void GameSystem::GameStop() { GameControl::Instance().Stop(); }
void GameSystem::GameRestart() { GameControl::Instance().Restart(); }

void GameSystem::OnStop() {
  isGameStart_ = false;
  KivoOAuthProviderType = KIVOOAuthProviderType::Guest;
  Stopping();
  UpdateEventManager::Instance().Free();
  MasterDataManager::Instance().Clear();  // its failure would stop the next start
  NetworkManager::Instance().SetAutoLazyRequest(false);
  UIManager::Instance().InitUINetwork();
}

void GameSystem::OnRestart() {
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
  GamesService* games = DeviceServices::Instance().Games.get();
  if (games && games->IsAuthenticated()) return onComplete ? onComplete(true) : void();
  const auto finish = [onComplete = std::move(onComplete)](bool success) {
    Preferences& preferences = App::current().preferences();
    preferences.setInteger(NeedGPGSKey, success);
    preferences.save();
    if (onComplete) onComplete(success);
  };
  if (!games) return finish(false);
  games->Authenticate(finish);
}

void GameSystem::CallWaitForOneFrame(std::function<void()> act) { start(Instance(), After(0, std::move(act))); }
void GameSystem::CallWaitForSeconds(float seconds, std::function<void()> act) {
  start(Instance(), After(seconds, std::move(act)));
}

}  // namespace talvora
