/*
 * Runs the village scene from start-up to a change of village: it sends the opening requests,
 * fills the pools, creates the objects and aims the camera. Initialize() does this once as a
 * routine, and Rebuild() later repeats only the clearing, creating and aiming for another village.
 * Buildings come first in both cases, and then the MapParts add their objects to the finished
 * grid. The remaining methods mostly serve callers that know only IVillage, and pass the work to
 * the camera, the grid or a building found by its unique id.
 */
#include "client/village/map/Map.hpp"

#include "client/events/GameEventRunner.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/IStartPopup.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/input/MyVillageInput.hpp"
#include "client/village/map/Overlays.hpp"
#include "client/village/placing/Construct.hpp"
#include "engine/visual/Light.hpp"

namespace talvora::Village {
namespace {

constexpr float VisitLoadingSeconds = 0.6f;

// Callers use this after Rebuild() has finished, so the loading screen stays 0.6 seconds longer
// than the rebuilding itself.
void HideLoadingScreenAfterDelay(const Map& map) {
  Scheduler::CallWaitForSeconds(VisitLoadingSeconds, {map, [] { UIManager::Instance().DeactivateUI<UILoading>(); }});
}

}  // namespace

// The pointer cast gives null if the current village is of another class, while the reference cast
// in Instance() throws std::bad_cast.
Map* Map::FindInstance() { return dynamic_cast<Map*>(IVillage::Current()); }
Map& Map::Instance() { return dynamic_cast<Map&>(IVillage::Required()); }

void Map::onCreated() {
  IVillage::SetProvider(*this);
  Game().IsVillage = true;
  // Must come before any use of Grid(), which throws while the optional is empty. onStart()
  // already needs it.
  ground_.emplace(*VillageRows().MyVillageData());
  InstancePoolManager::Instance().DestroyAll();
}

void Map::onStart() {
  GamePerformance& performance = GamePerformance::Instance();
  performance.OnChangePerformance.Add({this, &Map::OnChangePerformance});
  // The event only reports later changes, so the current level is applied here by hand.
  OnChangePerformance(performance.PerformanceLevel());
  // The heights must be known before Initialize() creates objects that stand on the terrain.
  Grid().InitMapHeight();
  const RoutineHandle starting = start(*this, Initialize());
  // Ends Initialize() even if it is still waiting for replies. The captured handle is const inside
  // the lambda, so stop() is called on a copy.
  GameControl::Instance().Stopping.Add({this, [starting]() { RoutineHandle(starting).stop(); }});
}

void Map::onDisabled() {
  // If the whole world is going down, the shared state and the tutorial events are left alone.
  if (world().isBeingDestroyed()) return;
  Game().IsVillage = false;
  if (auto* events = GameEventRunner::FindInstance()) events->DeActivate(GameEventRunner::EventTypes::Tutorial);
}

void Map::OnChangePerformance(Performance performance) {
  // Max changes nothing, so the light keeps the shadows of the level before it.
  if (performance != Performance::Max) DirLight->get<Light>()->shadows = performance == Performance::High;
}

Routine Map::Initialize() {
  GameDataManager& requests = GameDataManager::Instance();
  const std::int16_t cartId = Maps().GetCurrentCartId();
  std::optional<Reply<>> cartAtHome;
  // Stays empty in a friend's village or if the cart isn't found. Initialize() then neither waits
  // for this reply nor resets the current cart.
  if (Game().IsMyVillage() && Carts().GetCart(cartId)) cartAtHome = requests.RequestCartAtHome(cartId, false);
  const Ref<IStartPopup> popups = IStartPopup::AddTo(object());
  popups->AppendRequest();
  if (Maps().IsMapPiggyResourceInfoOld()) requests.RequestMapPiggyResourceData(false);
  // Sent before the slow loading below, so that the replies can arrive while the objects are being
  // created.
  NetworkManager::Instance().SendRequest();

  UIManager::Instance().RemoveUIObjectFromBundle("ui/common");
  UIManager::Instance().RemoveUIObjectFromBundle("ui/world");
  // CreateObjects() takes its models from the pools, so it has to wait until they are filled.
  co_await InitObjectPools();
  for (MapPart* part : Parts()) part->InitObjects();
  CreateObjects();
  FocusCamera();

  while ((cartAtHome && cartAtHome->running()) || popups->isWaitResponse()) co_await nextFrame();
  // Don't reset the current cart earlier, because the parking lots need its id to show the cart that has just returned.
  if (cartAtHome) Maps().SetCurrentCartId(0);
  ShowVillage();
  // Set before StartState(), so that it isn't missed if the popups finish at once.
  popups->OnFinish = [] { GameControl::Instance().Starting(); };
  popups->StartState();
}

// Paths are the keys, so three buildings with the same model give one entry. SpawnFromPool()
// instantiates further copies when they are needed. The conditions match those in
// CreateBuildings(), which skips the same records.
Routine Map::InitObjectPools() {
  std::map<std::string, int> resources;
  for (const auto& building : talvora::Buildings().BuildingDatas())
    if (building->Status != Building::State::Inventory && building->MasterDataBuilding())
      resources[building->GetResourceFullPath()] = 1;
  resources[Overlays::ExclamationPath] = resources[Overlays::GuideMiniPath] = 1;
  co_await InstancePoolManager::Instance().InstantiateAndPushFromResourcesAsync(std::move(resources), true);
}

void Map::ShowVillage() {
  // The main display waits for the title's callback, but the music and the back button don't.
  UITitle::FadeOutOverMap({this, [] { Overlays::OpenMainDisplay(); }});
  const std::int32_t mapId = Maps().GetCurrentMapId();
  SoundManager::Instance().PlayLoopFadeIn(SoundManager::GetMapThema(mapId), 1, 1);
  BackButtonManager::Instance().SetActivate(true);
}

void Map::CreateObjects() {
  CreateBuildings();
  // Roads and walls are refreshed only now because the grid is complete. One that was created
  // early in CreateBuildings() couldn't yet see the neighbours that came after it.
  RefreshBuildings(BuildingType::Deco_Road);
  RefreshBuildings(BuildingType::Deco_Wall);
  for (MapPart* part : Parts()) part->CreateObjects();
}

void Map::ClearObjects() {
  using enum VillageObject::Type;
  // Placing is cancelled first, while the buildings and their cells still exist.
  Contruct->Cancel();
  // The selected object is about to go back to the pool, where it may be reused for another
  // building.
  SelectBuilding = nullptr;
  for (const VillageObject::Type type : {Building, BushItemBox, DecoRoad, DecoWall}) ClearVillageObject(type);
  Grid().ResetCells();
  for (MapPart* part : Parts()) part->ClearObjects();
}

// The pools aren't filled again and InitObjects() isn't repeated. Models that the pools lack are
// instantiated on demand.
void Map::Rebuild() {
  ClearObjects();
  CreateObjects();
  Overlays::OpenMainDisplay();
  FocusCamera();
}

void Map::LoadFriendVillage() {
  UIManager::Instance().DeactivateUiForFriendVillage();
  Rebuild();
  // The exchange also resets the flag, so one request for the loading screen leads to one hiding.
  if (std::exchange(Maps().IsShowLoadingMoveFriendVillage, false)) HideLoadingScreenAfterDelay(*this);
}

void Map::ReturnHome() {
  Rebuild();
  HideLoadingScreenAfterDelay(*this);
}

// In a friend's village, looks at the first jewel nest, or at the default point if there is none.
// At home, the current cart's parking lot has priority over the saved camera position. During
// start-up this works because Initialize() resets the cart id only later.
void Map::FocusCamera() const {
  MapCamera->SetFocusTarget(nullptr);
  if (!Game().IsMyVillage()) {
    const VillageBuilding* nest = GetVillageBuilding(BuildingType::JewelNest);
    MapCamera->SetLookAtPosition(nest ? nest->object().position() : MapCamera->DefaultCameraLookAt, false);
    MapCamera->SetDefaultDistance();
  } else if (const VillageBuilding* lot = GetBuildingParkingLot(Maps().GetCurrentCartId())) {
    MapCamera->SetLookAtPosition(lot->object().position(), false);
  } else {
    MapCamera->LoadCameraPosition();
  }
}

std::vector<MapPart*> Map::Parts() const {
  std::vector<MapPart*> parts;
  for (const auto& component : object().components())
    if (auto* part = dynamic_cast<MapPart*>(component.get())) parts.push_back(part);
  return parts;
}

void Map::Deselect() const {
  for (MapPart* part : Parts()) part->Deselect();
}

void Map::HidePrompts() const {
  for (MapPart* part : Parts()) part->HidePrompts();
}

IVillage::Zoom Map::GetZoom() const { return {MapCamera->Distance, MapCamera->MinDistance, MapCamera->MaxDistance}; }

// If the player goes from one building to another, ReturnFocus() still restores the view from before the first
// building.
void Map::SetFocusTarget(Object& target) {
  bool& keepsView = MapCamera->IsCameraPositionSaveLock;
  // With the main display shown and no lock, the flag stays false and the current view can be
  // saved. If another building's UI is open instead, the flag is true during the call below, so
  // the saved view survives. The old value is put back afterwards.
  const bool kept = std::exchange(keepsView, keepsView || !Overlays::IsMainDisplayShown());
  MapCamera->SetFocusTarget(&target);
  keepsView = kept;
}

void Map::ReturnFocus(Action<> onComplete) { MapCamera->ReturnFocus(std::move(onComplete)); }

void Map::SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete) {
  MapCamera->SetLookAtPosition(position, isSmooth, std::move(onComplete));
}

Object* Map::GetBuildingObject(std::int32_t buildingId) const {
  const VillageBuilding* building = GetPlacedBuilding(buildingId);
  return building ? &building->object() : nullptr;
}

bool Map::IsBuildingBuild(int x, int z, int width, int height, std::int32_t buildingId) const {
  return Grid().IsBuildingBuild({x, z, width, height}, buildingId);
}

void Map::StartConstruct(std::int32_t masterId) { Contruct->StartConstruct(masterId); }

void Map::UnlockBuilding(std::int32_t buildingId) {
  if (VillageBuilding* building = GetPlacedBuilding(buildingId)) building->OnClickUnlock();
}

void Map::RefreshBuilding(std::int32_t buildingId) {
  VillageBuilding* building = GetPlacedBuilding(buildingId);
  if (!building) return;
  building->Refresh();
  // The build time is shown only while the building has a construction site.
  if (GetBuildingConstruction(buildingId)) Overlays::ShowUiBuildTime(*building);
}

void Map::MoveDownParkingLot(std::int32_t buildingId, bool isAutoPlay, Action<> onComplete) {
  auto* lot = dynamic_cast<IParkingLot*>(GetPlacedBuilding(buildingId));
  // The cast gives null both for an unknown id and for a building that isn't a parking lot.
  // onComplete then runs at once, so the caller's sequence still continues.
  lot ? lot->MoveDown(isAutoPlay, std::move(onComplete)) : onComplete();
}

void Map::CreateText(std::string_view message, Object& follow, Vec3 offset) {
  Overlays::CreateText(message, follow, offset);
}

}  // namespace talvora::Village
