/*
 * Takes the player to the village, a map or a dungeon. LeaveMap looks up the destination, clears
 * away the music, screens and map state of the place being left, and starts Load as a routine.
 * Load waits for the UI bundle of the destination before it loads the scene, while the loading
 * screen covers both. A later call to LeaveMap stops the routine of the earlier one, so the newest
 * destination wins.
 */
#include "client/startup/MapLoader.hpp"

#include "client/events/GameEventRunner.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/GameData.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/flow/Future.hpp"

namespace talvora {
namespace {

using TipPlace = ScreenTables::RollingTip::Goto;

constexpr std::int32_t SourcesOfProgress = 3;  // tasks on the progress bar: screens, scene and pools

struct Destination {
  TipPlace Place;
  std::string Scene;
};

// Searches one table only, so the caller has to know which kind of id it has. An unknown id gives
// an empty result. A map that is not of the sort Town counts as World.
std::optional<Destination> FindDestination(std::int32_t mapId, bool isDungeon) {
  if (isDungeon) {
    const auto dungeon = DungeonRows().GetDungeon(mapId);
    return dungeon ? std::optional(Destination{TipPlace::Dungeon, dungeon->GetWorldName()}) : std::nullopt;
  }
  const auto map = MapRows().GetMap(mapId);
  if (!map) return std::nullopt;
  const bool isTown = map->GetSort() == MapRow::Sort::Town;
  return Destination{isTown ? TipPlace::MyVillage : TipPlace::World, map->GetResourceName()};
}

// A fresh start sets up the bar and a random tip before the screen opens. Without a reset, Init is
// skipped, so the bar gets no new setup, and the background image is hidden once the screen is
// open.
void ShowLoadingFor(TipPlace place, bool resetProgress) {
  UILoading* loading = UIManager::Instance().InstantiateUI<UILoading>(false);
  if (resetProgress) loading->Init(ScreenRows().GetRandomGotoRollingTip(place), SourcesOfProgress, false);
  UILoading::Open();
  if (!resetProgress) loading->HideBgImage();
}

}  // namespace

void MapLoader::onCreated() {
  ITravel::SetProvider(*this);
  GameControl::Instance().Stopping.Add({this, [this] { stopRoutines(*this); }});
}

std::string MapLoader::CheckMapResource(std::int32_t mapId, bool isDungeon) const {
  const auto destination = FindDestination(mapId, isDungeon);
  // An empty result means that there is nothing to fetch. It also covers an unknown id and the
  // village, whose bundle is not checked. For a scene named "Forest01", the bundle would be
  // "world/forest01", returned only if CheckBundle fails.
  if (!destination || destination->Place == TipPlace::MyVillage) return "";
  const std::string bundle = AssetPath::toLower("world/" + destination->Scene);
  return AssetManager::Instance().CheckBundle(bundle) ? "" : bundle;
}

void MapLoader::LeaveMap(std::int32_t mapId, bool resetProgress) {
  // A cart that is leaving the map can still call this after the game has stopped.
  if (GameControl::Instance().IsStopped() || GameSystem::Instance().IsRestarting()) return;
  // This lookup comes before the first change, so a bad id leaves mapId_ and the current map as
  // they were.
  const auto destination = FindDestination(mapId, DungeonRows().IsDungeon(mapId));
  if (!destination) throw std::invalid_argument("there is no map " + std::to_string(mapId));
  mapId_ = mapId;
  SoundManager::Instance().FadeOutAllBgm(1);
  OnLeaveMap();
  BackButtonManager::Instance().SetActivate(false);
  UIManager::Instance().DeactivateUIsForMyVillage();
  UIManager::Instance().DeactivateUIsForMap();
  ShowLoadingFor(destination->Place, resetProgress);

  GameData::Instance().InitMapObject();
  Maps().SetCurrentMapId(mapId);
  FriendState::FriendCart& visitor = Friends().GetFriendCart();
  // A trip to a dungeon leaves the friend's cart as it is. On the way to any other place, a cart
  // that has been created is marked as gone.
  if (destination->Place != TipPlace::Dungeon && visitor.CartId != 0 && visitor.IsCreated) visitor.IsDisappeared = true;
  GameEventRunner::Instance().SetEnabled(false);
  // Must come before start(), or it would stop the new routine as well.
  stopRoutines(*this);
  // Dungeons share the "ui/world" screens with ordinary maps.
  start(*this, Load(destination->Place == TipPlace::MyVillage ? "ui/village" : "ui/world", destination->Scene));
}

void MapLoader::MoveToMyVillage() { LeaveMap(MapRows().GetMapMyVillageId(), true); }

const std::string& MapLoader::GetCurrentSceneName() const { return world().activeScene(); }

Routine MapLoader::Load(std::string screens, std::string scene) {
  const Future<> hasScreens;
  const auto request = UIManager::Instance().LoadUIsFromBundle(std::move(screens), hasScreens.resolver());
  // Without a request there is nothing to measure, so this part of the bar counts as full instead
  // of holding it back.
  UILoading::Find()->AddDelegate([request] { return request ? request->progress() : 1.0f; });
  co_await hasScreens;
  while (UINetworkError::Shown()) co_await nextFrame();  // if the popup restarts the game, this routine ends
  const Action<> tellFailure{NoOwner, [] { UINetworkError::Show().Init(TextOf("NETWORK_ERROR_RESOURCE_DOWNLOAD")); }};
  co_await AssetManager::Instance().LoadSceneRoutine(std::move(scene), true, tellFailure);
}

}  // namespace talvora
