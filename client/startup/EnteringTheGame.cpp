// The launcher's states from the game server's login to the loaded game.
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/UIPlayerOverview.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/ui/account/UINickname.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/commerce/RequestItemDelivery.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/AssetRequest.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* HaveBeenPlayedKey = "HaveBeenPlayed";
// Of the loading screen. One bar spans the player's data and the first map, unless the nickname comes between them.
constexpr int DownloadSources = 1, DataSources = 5, MapSources = 3;

UILoading* ShowLoading(int sources) {
  UILoading* loading = UIManager::Instance().InstantiateUI<UILoading>(false, UILoading::Path);
  if (!loading) return nullptr;
  loading->Init(0, sources, false);
  UIManager::Instance().ActivateUI<UILoading>();
  loading->HideBgImage();
  return loading;
}

bool IsErrorShown() { return UIManager::Instance().IsUiActive<UINetworkError>(); }

}  // namespace

Routine LauncherStateManager::StateSelectServer() {
  if (GameSettings::Instance().OffersServerChoice()) {
    const auto isChosen = std::make_shared<bool>(false);
    UIManager::Instance().InstantiateUI<UISelectServer>(false, UISelectServer::Path);
    auto* choice = UIManager::Instance().ActivateUI<UISelectServer>();
    if (choice) {
      choice->Init([isChosen](ServerList server) {
        GameSystem::Instance().GameServer = server;
        *isChosen = true;
      });
    }
    while (choice && !*isChosen) co_await nextFrame();
  }
  NextState();
}

// What an earlier run could not deliver comes first: the login's answer makes the server forget that session.
Routine LauncherStateManager::ResendRequests() {
  UIManager& ui = UIManager::Instance();
  while (LazyRequestFileManager::Instance().GetSendingFileCount() > 0) {
    ui.SetActiveUINetwork(true);
    const auto settled = std::make_shared<bool>(false);
    // Whatever stops the batch stops the game, and with it this routine.
    NetworkManager::Instance().RequestLazySendingFile({}, [settled] { *settled = true; });
    while (!*settled) co_await nextFrame();
    ui.SetActiveUINetwork(false);
  }
}

Routine LauncherStateManager::StateLogin() {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (!platform.HasKivoAuthProviderType()) {
    NextState(State::StateLoginKivo);
    co_return;
  }
  const GameSettings& settings = GameSettings::Instance();
  const bool isTest = settings.UsesTestLogin();
  const std::int64_t member = isTest ? settings.TestMemberNo : platform.GetMemberNo();
  NetworkManager& network = NetworkManager::Instance();
  network.Init(GameSystem::Instance().GameServerUrl(), member);
  co_await ResendRequests();

  auto request = std::make_unique<LoginRequest>();
  request->MemberNo = member;
  request->Ticket = isTest ? settings.TestTicket : platform.GetTicket();
  request->IDP = KIVOControlManager::ProviderName(platform.GetKivoOAuthProviderType());
  request->GameNo = platform.GetGameNo();

  const auto settled = std::make_shared<bool>(false), isLoginSuccess = std::make_shared<bool>(false);
  UIManager::Instance().SetActiveUINetwork(true);
  network.RequestLogin(std::move(request), Answered<LoginResponse>([isLoginSuccess](int code, LoginResponse* answer) {
                         if (code != 0) return;
                         NetworkManager& server = NetworkManager::Instance();
                         *isLoginSuccess = server.SetGeneralSessionInfo(answer->SessionID, answer->SessionKey);
                         if (!*isLoginSuccess) return server.OnError(Error::ResponseError, 0);
                         server.SetVersionChecksums(answer->MasterDataVersionsChecksum, answer->MapDataVersionsChecksum,
                                                    answer->AssetBundlesChecksum);
                         Timer::SyncWithServer(static_cast<std::uint64_t>(answer->ServerTime));
                         GameData::Instance().IsReviewMode = answer->IOSTest;
                       }),
                       [settled] { *settled = true; });
  while (!*settled) co_await nextFrame();
  UIManager::Instance().SetActiveUINetwork(false);
  if (*isLoginSuccess) NextState();
}

Routine LauncherStateManager::StateResourceDownload() {
  AssetManager& assets = AssetManager::Instance();
  if (!assets.BundleServer().builtInAssets) {
    const Ref<UILoading> loading = ShowLoading(DownloadSources);
    co_await assets.LoadBundleInfo();
    if (assets.error == Error::None) {
      const auto isComplete = std::make_shared<bool>(false);
      assets.LoadBundle([isComplete] { *isComplete = true; });
      if (loading) {
        loading->AddDelegate([loading] {
          const AssetManager& bundles = AssetManager::Instance();
          if (bundles.totalCount == 0) return 0.0f;
          loading->SetProgresText(formatText("Download Resources({0}/{1}, {2,6:P2})", bundles.currentCount,
                                             bundles.totalCount, bundles.progress()));
          return bundles.progress();
        });
      }
      while (!*isComplete) co_await nextFrame();
    }
    if (assets.error != Error::None) {
      NetworkManager::Instance().OnError(assets.error, 0);
      co_return;
    }
    UIManager::Instance().DeactivateUI<UILoading>();
  }
  LoadResourceData();
  NextState();
}

// Once, as a thank-you for tying the game to an account.
void LauncherStateManager::SetRewardAccountMapping() {
  if (KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Guest) return;
  const auto& rewards = MasterData::Instance().GetRewardDatas(MasterData::RewardCategory::AccountMapping);
  if (rewards.empty() || GameData::Instance().GetRewardData(rewards.front()->Id)) return;
  RewardAddRequest request;
  request.RewardIndex = rewards.front()->Id;
  NetworkManager::Instance().AppendLazyRequest(request);
}

void LauncherStateManager::FinishSession() {
  SetRewardAccountMapping();
  LocalData::Instance().Init();
  // The server writes to the player in the language of his nation.
  TextManager& texts = TextManager::Instance();
  if (texts.CurrentNation() != GameData::Instance().PlayerData().Nation) texts.ChangeNation(texts.CurrentNation());
  SetAdIdRequest request;
  request.adid = App::current().device().id;  // random, and of this game only
  NetworkManager::Instance().Request(std::move(request));
}

Routine LauncherStateManager::StatePlay() {
  Preferences& preferences = App::current().preferences();
  if (!preferences.getText(HaveBeenPlayedKey)) {
    preferences.setText(HaveBeenPlayedKey, HaveBeenPlayedKey);
    preferences.save();
  }
  UIManager& ui = UIManager::Instance();
  const Ref<UILoading> loading = ShowLoading(DataSources + MapSources);
  const auto isUiLoaded = std::make_shared<bool>(false), isSoundLoaded = std::make_shared<bool>(false);
  const AssetManagerRequestPtr screens = ui.LoadUIsFromBundle("ui/default", [isUiLoaded] { *isUiLoaded = true; });
  const auto sounds = SoundManager::Instance().LoadAdditive([isSoundLoaded] { *isSoundLoaded = true; });

  MasterDataManager& masterData = MasterDataManager::Instance();
  GameDataManager& gameData = GameDataManager::Instance();
  MasterData::Instance().CountryCode = KIVOControlManager::Instance().GetCountryCode();
  const auto isLoaded = std::make_shared<std::optional<bool>>();
  masterData.Init([isLoaded](bool success) { *isLoaded = success; });
  if (loading) {
    if (screens) loading->AddDelegate([screens] { return screens->progress(); });
    if (sounds) loading->AddDelegate([sounds] { return sounds->progress; });
    loading->AddDelegate([&masterData] { return masterData.TotalMasterDataCount; },
                         [&masterData] { return masterData.CurrMasterDataCount; });
    loading->AddDelegate([&masterData] { return masterData.TotalMapDataCount; },
                         [&masterData] { return masterData.CurrMapDataCount; });
  }
  while (!isLoaded->has_value()) co_await nextFrame();
  if (!**isLoaded) co_return;  // the player has been told, and starts anew

  gameData.Init({});
  if (loading) {
    loading->AddDelegate([&gameData] { return gameData.TotalGameData(); },
                         [&gameData] { return gameData.ReceivedGameData(); });
  }
  const RequestItemDelivery& purchases = GameSystem::Instance().ItemDelivery();
  while (!gameData.isReady() || !*isSoundLoaded || !*isUiLoaded || purchases.IsWaitResponse()) co_await nextFrame();
  FinishSession();

  if (loading && loading->DelegateCount == 0) ui.DeactivateUI<UILoading>();
  const PlayerState::Player& player = GameData::Instance().PlayerData();
  if (player.Nickname.empty()) {
    ui.DeactivateUI<UILoading>();
    ui.ActivateUI<UINickname>();
    while (player.Nickname.empty()) co_await nextFrame();
  }
  while (IsErrorShown()) co_await nextFrame();
  SoundManager::Instance().FadeOut(SoundClip::BgmIslandAmbience, 1);
  if (!ui.IsUiActive<UILoading>()) ShowLoading(MapSources);
  EnterFirstMap();
}

// There are no maps yet: the overview stands in the first one's place, and does what that does when it is ready.
void LauncherStateManager::EnterFirstMap() {
  UIManager& ui = UIManager::Instance();
  ui.DeactivateUI<UILoading>();
  ui.ActivateUI<UIPlayerOverview>();
  if (auto* title = ui.FindUI<UITitle>()) title->Hide({});
  GameSystem::Instance().GameStart();
}

}  // namespace talvora
