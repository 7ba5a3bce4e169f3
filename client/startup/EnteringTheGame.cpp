// The launcher's states from choosing a game server to entering the game.
#include "client/actions/social/Claims.hpp"
#include "client/foundation/GameConst.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"
#include "client/ui/account/UINickname.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/account/intro/UIIntro.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/AssetRequest.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/Future.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

// How many tasks the loading screen's progress bar combines. Entering the game takes 5 tasks, and loading the first map
// takes 3.
constexpr int DownloadSources = 1, DataAndMapSources = 5 + 3;

UILoading& ShowLoading(int sources) {
  // Set the number of tasks before showing the bar, because it starts moving immediately.
  if (auto* hidden = UIManager::Instance().InstantiateUI<UILoading>(false)) hidden->Init(0, sources, false);
  UILoading& loading = UILoading::Open();
  loading.HideBgImage();
  if (UIIntro::Shown()) loading.SetProgressType(UILoading::ProgressType::Circle);
  return loading;
}

void HideLoading() { UIManager::Instance().DeactivateUI<UILoading>(); }

float ShowDownloadProgress() {
  const AssetManager& bundles = AssetManager::Instance();
  if (bundles.totalCount == 0) return 0;
  const std::string format = UIIntro::Shown() ? "{2:P}\n({0}/{1})" : TextOf("DOWNLOAD_PROGRESS");
  UILoading::Find()->SetProgresText(formatText(format, bundles.currentCount, bundles.totalCount, bundles.progress()));
  return bundles.progress();
}

// Starts the intro unless this device has already shown it. The launcher continues while the intro plays.
Routine LoadIntro() {
  if (App::current().preferences().getInteger(GameConst::KeyIsShowIntro) == 1) co_return;
  UIManager::Instance().RemoveUIObject<UIIntro>();  // left over from an interrupted start
  const auto scene = World::current().loadScene(UIIntro::SceneName, LoadMode::Additive);
  co_await *scene;
}

// Tells the player that the map has to be downloaded, and restarts the game to do so.
Routine DownloadMapBundle(std::string bundle) {
  HideLoading();
  const Future<> isRead;
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("ADDITIONAL_RESOURCE_DOWNLOAD"), isRead.resolver());
  co_await isRead;
  AssetManager::Instance().SetAdditionalResourceDownload(bundle);
  GameSystem::GameRestart();
}

// Returns false and shows an error if the answer has no valid session.
bool OpenSession(const LoginResponse& answer) {
  NetworkManager& network = NetworkManager::Instance();
  if (!network.SetGeneralSessionInfo(answer.SessionID, answer.SessionKey)) {
    network.OnError(Error::ResponseError, 0);
    return false;
  }
  network.SetVersionChecksums(answer.MasterDataVersionsChecksum, answer.MapDataVersionsChecksum,
                              answer.AssetBundlesChecksum);
  Timer::SyncWithServer(static_cast<std::uint64_t>(answer.ServerTime));
  Game().IsReviewMode = answer.IOSTest;
  return true;
}

// If the login fails, the network manager shows the error and stops the game.
Future<bool> LogIn(std::int64_t member, std::string ticket) {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  auto request = std::make_unique<LoginRequest>();
  request->MemberNo = member;
  request->Ticket = std::move(ticket);
  request->IDP = KIVOControlManager::ProviderName(platform.GetKivoOAuthProviderType());
  request->GameNo = platform.GetGameNo();

  Future<bool> isLoggedIn;
  const auto tell = isLoggedIn.resolver();
  NetworkManager::Instance().RequestLogin(
      std::move(request),
      ExpectResponse<LoginResponse>(
          {NoOwner, [tell](int code, const LoginResponse* answer) { tell(code == 0 && OpenSession(*answer)); }}),
      {NoOwner, [tell] { tell(false); }});
  return isLoggedIn;
}

}  // namespace

Routine LauncherStateManager::StateSelectServer() {
  if (GameSettings::Instance().OffersServerChoice()) {
    const Future<ServerList> server;
    UISelectServer::Open().Init(server.resolver(GameSystem::Instance().GameServer));
    GameSystem::Instance().GameServer = co_await server;
  }
  NextState();
}

// Sends requests that an earlier run of the game couldn't deliver. Must run before the login, which ends the old
// session on the server. If a request fails again, the game stops and this routine never returns.
Routine LauncherStateManager::ResendRequests() {
  while (LazyRequestFileManager::Instance().GetSendingFileCount() > 0) {
    const Future<> settled;
    NetworkManager::Instance().RequestLazySendingFile({}, settled.resolver());
    co_await settled;
  }
}

Routine LauncherStateManager::StateLogin() {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (!platform.HasKivoAuthProviderType()) co_return NextState(State::StateLoginKivo);
  const GameSettings& settings = GameSettings::Instance();
  const bool isTest = settings.UsesTestLogin();
  const std::int64_t member = isTest ? settings.TestMemberNo : platform.GetMemberNo();
  NetworkManager::Instance().Init(GameSystem::Instance().GameServerUrl(), member);

  const auto waitSign = UIManager::Instance().ShowWaitSign();
  co_await ResendRequests();
  const Future<bool> isLoggedIn = LogIn(member, isTest ? settings.TestTicket : platform.GetTicket());
  if (!co_await isLoggedIn) co_return;
  // Remove hidden screens, which still contain the previous player's input and friends.
  if (const std::int64_t last = Self().MemberId; last != 0 && last != member)
    UIManager::Instance().RemoveHiddenUIObjects();
  NextState();
}

Routine LauncherStateManager::StateResourceDownload() {
  AssetManager& assets = AssetManager::Instance();
  if (assets.BundleServer().builtInAssets) {
    co_await LoadIntro();
  } else {
    const Ref<UILoading> loading = ShowLoading(DownloadSources);
    co_await assets.LoadBundleInfo();
    if (assets.error == Error::None) {
      co_await LoadIntro();
      const Future<> downloaded;
      assets.LoadBundle(downloaded.resolver());
      loading->AddDelegate(ShowDownloadProgress);
      co_await downloaded;
    }
    if (assets.error != Error::None)
      co_return NetworkManager::Instance().OnError(assets.error, static_cast<std::int32_t>(assets.TotalSize()));
    HideLoading();
  }
  LoadResourceData();
  NextState();
}

void LauncherStateManager::SetRewardAccountMapping() {
  const bool isGuest = KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Guest;
  if (!isGuest && Actions::ClaimAccountReward(true)) EventReceiver::Instance().OnMappingAccount();
}

void LauncherStateManager::InitializeSession() {
  EventReceiver::Instance().GameLogin();
  EventReceiver::Instance().AddListener();
  SetRewardAccountMapping();
  Self().RewardLevelUp();  // in case the game ended just as the player levelled up
  LocalData::Instance().Init();
  NotificationManager::Instance().Init();
  KIVOControlManager::Instance().LoadStoreProductInfos(MarketRows().GetProductIds());
  // Keep the player's nation up to date, because the server uses it to choose the language of its messages.
  TextManager& texts = TextManager::Instance();
  if (texts.CurrentNation() != Self().Nation) texts.ChangeNation(texts.CurrentNation());
  SetAdIdRequest request;
  request.adid = App::current().device().id;  // a random id that only this game uses
  Ask(request, {.ShowAlert = false});
}

Routine LauncherStateManager::StatePlay() {
  if (Preferences& preferences = App::current().preferences(); !preferences.getText(GameConst::KeyHaveBeenPlayed))
    preferences.setTextAndSave(GameConst::KeyHaveBeenPlayed, GameConst::KeyHaveBeenPlayed);
  EventReceiver::Instance().InitFBAppLink();
  const Ref<UILoading> loading = ShowLoading(DataAndMapSources);
  loading->SetProgresText(TextOf("ENTERING_PROGRESS"));  // replaces the download's text
  const Future<> screensLoaded, soundsLoaded;
  if (const auto screens = UIManager::Instance().LoadUIsFromBundle("ui/default", screensLoaded.resolver()))
    loading->AddDelegate([screens] { return screens->progress(); });
  if (const auto sounds = SoundManager::Instance().LoadAdditive(soundsLoaded.resolver()))
    loading->AddDelegate([sounds] { return sounds->progress; });

  MasterDataManager& masterData = MasterDataManager::Instance();
  MasterData::Instance().CountryCode = KIVOControlManager::Instance().GetCountryCode();
  const Future<bool> hasMasterData;
  masterData.Init(hasMasterData.resolver());
  loading->AddDelegate([&masterData] { return masterData.TotalMasterDataCount; },
                       [&masterData] { return masterData.CurrMasterDataCount; });
  loading->AddDelegate([&masterData] { return masterData.TotalMapDataCount; },
                       [&masterData] { return masterData.CurrMapDataCount; });
  if (!co_await hasMasterData) co_return;  // the error popup restarts the game

  GameDataManager& gameData = GameDataManager::Instance();
  gameData.Init({});
  loading->AddDelegate([&gameData] { return gameData.TotalGameData(); },
                       [&gameData] { return gameData.ReceivedGameData(); });
  co_await screensLoaded;
  co_await soundsLoaded;
  while (!gameData.isReady() || GameSystem::Instance().ItemDelivery().IsWaitResponse()) co_await nextFrame();
  InitializeSession();

  const PlayerState::Player& player = Self();
  if (UIIntro::Shown() || player.Nickname.empty()) HideLoading();
  while (UIIntro::Shown()) co_await nextFrame();
  if (player.Nickname.empty()) UINickname::Open();
  while (player.Nickname.empty() || UINetworkError::Shown()) co_await nextFrame();
  SoundManager::Instance().FadeOut(SoundClip::BgmIslandAmbience, 1);
  const std::int32_t mapId = Maps().GetCurrentMapId();
  if (const std::string bundle = ITravel::Required().CheckMapResource(mapId, false); !bundle.empty())
    co_return co_await DownloadMapBundle(bundle);
  ITravel::Required().LeaveMap(mapId, false);
}

}  // namespace talvora
