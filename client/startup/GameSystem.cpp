/*
 * Connects the global components to the app's events and moves the session between started,
 * stopped and restarting. onCreated adds the components and subscribes to pausing, quitting,
 * starting, stopping and restarting; onStart then sets up the network, the analytics and the
 * loading feedback, and loads the launcher scene. GameStop and GameRestart only tell GameControl,
 * whose events lead back to OnStop and OnRestart here. The flag isGameStart_ decides whether
 * queued requests may be sent, so nothing is flushed before GameStart or after OnStop.
 */
#include "client/startup/GameSystem.hpp"

#include "client/events/GameEventRunner.hpp"
#include "client/foundation/GamePerformance.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/LoadingFeedback.hpp"
#include "client/foundation/assets/LoadingImageManager.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/MapLoader.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/telemetry/ConnectTelemetry.hpp"
#include "client/telemetry/TelemetrySettings.hpp"
#include "client/telemetry/logs/FileLogger.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/telemetry/milestones/GameAnalytics.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/carts/CartManager.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/commerce/stand/StandManager.hpp"
#include "client/ui/community/chat/UIInGameNotice.hpp"
#include "client/ui/community/mail/UIMailBox.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

// A stored 1 or a missing value means that the launcher should sign in; 0 means that the last
// attempt failed.
constexpr const char* NeedGPGSKey = "KeyNeedGPGSLogin";

// A progress source that arrives while there is no loading screen is dropped, so assets can also
// load without one.
void ConnectLoadingFeedback() {
  LoadingFeedback& feedback = LoadingFeedback::Instance();
  feedback.OnNetworkWait.Add([](bool waits) { UIManager::Instance().SetActiveUINetwork(waits); });
  feedback.OnAddProgress.Add([](std::function<float()> source) {
    if (auto* loading = UIManager::Instance().FindUI<UILoading>()) loading->AddDelegate(std::move(source));
  });
}

// The bundle host wins over the bundle URL. With both set, the result is CDN_REAL; with only the
// URL, it is MANUAL; with neither, the game uses its built-in assets.
BundleServerList GetDefaultBundleServer() {
  const GameSettings& settings = GameSettings::Instance();
  if (!settings.BundleHost.empty()) return BundleServerList::CDN_REAL;
  return settings.BundleServerUrl.empty() ? BundleServerList::LOCAL_RESOURCES : BundleServerList::MANUAL;
}

}  // namespace

void GameSystem::onCreated() {
  SceneSingleton::onCreated();
  // The base call can leave this object destroyed. Stop before it becomes the provider for
  // IOutside or adds components and handlers.
  if (object().isDestroyed()) return;
  IOutside::SetProvider(*this);
  App& app = App::current();
  GamePerformance::Instance();  // loads the performance level, and stores the default on the first start
  Debug::SetLogLevel(MinimumLogLevel);
  object().add<FileLogger>();
  object().add<EventReceiver>();
  object().add<LoadingImageManager>();
  object().add<MapLoader>();
  object().add<CartManager>();
  // ItemDelivery() dereferences this pointer, so it can be called only from here on.
  itemDelivery_ = &object().add<RequestItemDelivery>();
  app.pauseChanged.Add({this, &GameSystem::OnPause});
  app.quitting.Add({this, &GameSystem::SendWaitingRequests});
  app.quitting.Add([] { LocalData::Instance().Save(); });
  GameControl::Instance().Starting.Add({this, &GameSystem::GameStart});
  GameControl::Instance().Stopping.Add({this, &GameSystem::OnStop});
  GameControl::Instance().Restarting.Add({this, &GameSystem::OnRestart});
  // Runs the flush while the session that the queued requests belong to is still the current one.
  KIVOControlManager::Instance().BeforeLogout = [this] { return FlushRequests(); };
  PlayerRecords().OnMailArrived.Add([] {
    if (auto* mailBox = UIMailBox::Find()) mailBox->RequestMailCount(true);
  });
  // Collects the numbers first, so that a single LoadProfile call covers the whole list.
  Friends().OnProfilesNeeded.Add([](const FriendState::FriendList& friends) {
    std::vector<std::int64_t> memberNos;
    for (const auto& one : friends) memberNos.push_back(one->UserId);
    KIVOControlManager::Instance().LoadProfile(memberNos);
  });
}

void GameSystem::onStart() {
  UpdateEventManager::Instance().Init();
  const GameSettings& settings = GameSettings::Instance();
  // The network settings must be in place before LoadLauncher, because the launcher's states use
  // the network manager to log in.
  NetworkManager::Instance().Settings = settings.Protocol;
  NetworkManager::Instance().DisableNetworkTimeout = settings.DisableNetworkTimeout;
  if (settings.LowestLogLevel) Log::setLevel(*settings.LowestLogLevel);
  BundleServer = GetDefaultBundleServer();
  // The callback holds a Ref and tests it first, so it answers false when the Ref is empty instead
  // of reading the object.
  ConnectTelemetry([game = Ref<GameSystem>(*this)] { return game && game->IsGameStart(); });
  // A result of 0 counts as success. OnPause checks this flag before it traces anything.
  isAnalyticsInitialized_ =
      GameAnalytics::initializeSdk(TelemetrySettings::AnalyticsAppId(), TelemetrySettings::AnalyticsCompanyId(),
                                   Utils::GetVersion(), true) == 0;
  ConnectNetworkErrorHandlers();
  ConnectLoadingFeedback();
  world().loadScene("SoundDefault", LoadMode::Additive);
  LoadLauncher();
}

// Sets the bundle server before loading the scene, because the launcher's download state reads it.
// LOCAL_BUNDLE is the one server without a version folder, and LOCAL_RESOURCES the one that makes
// the launcher skip the download. Restart waits for the returned load; onStart doesn't need it.
std::shared_ptr<const SceneLoad> GameSystem::LoadLauncher() {
  AssetManager::Instance().SetBundleServer({.address = UrlOf(BundleServer),
                                            .versionFolder = BundleServer != BundleServerList::LOCAL_BUNDLE,
                                            .builtInAssets = BundleServer == BundleServerList::LOCAL_RESOURCES});
  return world().loadScene("Launcher");
}

FileLogger* GameSystem::FileLog() const { return object().get<FileLogger>(); }

void GameSystem::SetDefine() {
  Game().IsActiveTutorial = true;
  GameServer = ServerList::KIVO;
  BundleServer = GetDefaultBundleServer();
}

// MANUAL takes the address from the settings, and KIVO asks the platform. Any other server is
// looked up by name among the team servers; if neither that name nor DEV is listed, the result is
// empty.
std::string GameSystem::GameServerUrl() const {
  const GameSettings& settings = GameSettings::Instance();
  if (GameServer == ServerList::MANUAL) return settings.GameServerUrl;
  if (GameServer == ServerList::KIVO) return KIVOControlManager::Instance().GetServerAddress();
  const auto& servers = settings.TeamServers;
  const auto found = servers.find(NameOf(GameServer));
  const auto row = found == servers.end() ? servers.find(NameOf(ServerList::DEV)) : found;
  return row == servers.end() ? "" : row->second;
}

// Sends queued requests immediately, because the player may close the game or continue on another device. Requests that
// remain unanswered are sent again before the next login.
void GameSystem::SendWaitingRequests() {
  if (!isGameStart_) return;
  NetworkManager& network = NetworkManager::Instance();
  // Runs with or without a connection, so that offline the requests are at least deferred. Only
  // the sending needs the network.
  network.DeferUnsentRequests();
  if (App::current().network().connected()) network.RequestLazy();
}

void GameSystem::OnPause(bool paused) {
  const std::uint64_t now = Timer::GetUnixTime();
  if (paused) {
    SendWaitingRequests();
    lastPausedTime_ = now;
    if (isAnalyticsInitialized_) GameAnalytics::traceDeactivation();
    return;
  }
  // A pause of exactly 300 seconds is still accepted: paused at 1000, the game continues at 1300
  // but restarts at 1301. The test for 0 covers a resume without an earlier pause, where the
  // difference would be the whole Unix time.
  const bool tooLong = lastPausedTime_ != 0 && now - lastPausedTime_ > LongestPause;
  lastPausedTime_ = 0;
  if (tooLong) GameRestart();
  if (isAnalyticsInitialized_) GameAnalytics::traceActivation();
}

void GameSystem::ActivateAnalystics() {
  // The member number is set first, so that it is already known when the activation is traced.
  GameAnalytics::setUserId(std::to_string(KIVOControlManager::Instance().GetMemberNo()), false);
  GameAnalytics::traceActivation();
}

// Sends all queued requests and waits for the answers. Requests that fail are stored with their session, and sent again
// before the next login.
Routine GameSystem::FlushRequests() const {
  if (!isGameStart_) co_return;
  NetworkManager& network = NetworkManager::Instance();
  network.RequestLazy(false);
  // The wait below also ends when OnStop clears isGameStart_, so a stopped game can't keep the
  // caller waiting for an idle network.
  network.SendRequest();
  while (isGameStart_ && !network.IsIdle()) co_await nextFrame();
}

void GameSystem::GameStart() {
  isGameStart_ = true;
  // Replaces the low count that the launcher sets for its own requests.
  NetworkManager::Instance().RetryCount = NetworkManager::UsualRetryCount;
  UIInGameNotice::Open();
  GameEventRunner& events = GameEventRunner::Instance();
  using EventTypes = GameEventRunner::EventTypes;
  events.SetEnabled(true);
  // The place where the session starts chooses the tutorial: the village has its own, and
  // elsewhere the world tutorial runs.
  if (Game().IsActiveTutorial) events.Activate(Game().IsVillage ? EventTypes::Tutorial : EventTypes::WorldTutorial);
}

// Once the game has stopped, the player counts as a guest, whatever the platform still reports.
KIVOOAuthProviderType GameSystem::KivoOAuthProviderType() {
  const KIVOControlManager& platform = KIVOControlManager::Instance();
  return GameControl::Instance().IsStopped() ? KIVOOAuthProviderType::Guest : platform.GetKivoOAuthProviderType();
}

void GameSystem::GameStop() { GameControl::Instance().Stop(); }
void GameSystem::GameRestart() { GameControl::Instance().Restart(); }

void GameSystem::OnStop() {
  // Cleared first, so that a waiting FlushRequests can end and SendWaitingRequests sends nothing
  // more.
  isGameStart_ = false;
  GameEventRunner::Instance().SetEnabled(false);
  GameEventRunner::Instance().ClearPendingNetworkResponses();
  if (StandManager* stands = StandManager::FindInstance()) stands->StopRefresh();
  // The counterpart of AddListener in InitializeSession, which adds the listener again after the
  // next login.
  EventReceiver::Instance().RemoveListener();
  UpdateEventManager::Instance().Free();
  MasterDataManager::Instance().Clear();  // stops loading, or a failure would also stop the next start
  NetworkManager::Instance().SetAutoLazyRequest(false);
  UIManager::Instance().InitUINetwork();
}

// Restart takes several frames, so it runs as a routine of this object, and the caller doesn't
// wait for it.
void GameSystem::OnRestart() { start(*this, Restart()); }

// Waits for the end of the frame first, because the old scene can still open screens in this frame.
Routine GameSystem::Restart() {
  // Set before the first wait, because the old scene can still make calls until the launcher has
  // replaced it.
  isRestarting_ = true;
  co_await endOfFrame();
  Game().IsTutorialEnd = false;  // another player may sign in
  EventReceiver::Instance().RemoveListener();
  UIManager& ui = UIManager::Instance();
  ui.HideDim();
  ui.DeactivateAll();
  // Screens and pooled instances go before the bundles, because they may still use assets from
  // them.
  InstancePoolManager::Instance().DestroyAll();
  AssetManager::Instance().UnloadAllBundle();
  UITitleBackground::Open();  // or the screen would flash black until the launcher has loaded
  const auto launcher = LoadLauncher();
  // isRestarting_ must stay true until the launcher scene has loaded, so wait for the load before
  // clearing it.
  co_await *launcher;
  isRestarting_ = false;
}

// Does nothing on a device without the Android services.
void GameSystem::OpenBrowser(const std::string& url) {
  if (const auto& phone = DeviceServices::Instance().Android) phone->OpenURL(url);
}

void GameSystem::OpenAchievements() {
  InitGPGS([](bool isSignedIn) {
    // InitGPGS reports true only if there is a games service, so Games isn't null here.
    if (isSignedIn) DeviceServices::Instance().Games->ShowAchievementsUI();
  });
}

bool GameSystem::isGPGSNeed() { return App::current().preferences().getInteger(NeedGPGSKey).value_or(1) == 1; }

// Answers at once if the player is already signed in, and leaves the stored flag alone. Otherwise,
// the result is stored before it is passed on, so after a failure isGPGSNeed() is false at the
// next start. A later success, for example through OpenAchievements, turns it on again. An empty
// onComplete is allowed.
void GameSystem::InitGPGS(std::function<void(bool)> onComplete) {
  GamesService* games = DeviceServices::Instance().Games.get();
  if (games && games->IsAuthenticated()) return onComplete ? onComplete(true) : void();
  // Takes over onComplete, so the code below must call finish instead.
  const auto finish = [onComplete = std::move(onComplete)](bool success) {
    App::current().preferences().setIntegerAndSave(NeedGPGSKey, success);
    if (onComplete) onComplete(success);
  };
  // A missing games service counts as a failed sign-in, which also keeps the launcher from trying
  // again at the next start.
  if (!games) return finish(false);
  games->Authenticate(finish);
}

}  // namespace talvora
