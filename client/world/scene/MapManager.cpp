// Loads and leaves a map.
#include "client/world/scene/MapManager.hpp"

#include <glm/geometric.hpp>

#include "client/battle/groups/BattleManager.hpp"
#include "client/carts/Cart.hpp"
#include "client/events/GameEventRunner.hpp"
#include "client/foundation/helpers/UniqueId.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/community/chat/UIInGameNotice.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/IStartPopup.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "client/world/objects/CartCrew.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/scene/FriendCartVisits.hpp"
#include "client/world/scene/MapPrefetch.hpp"
#include "client/world/scene/MapRecords.hpp"
#include "client/world/scene/building/MapObjectManager.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr float SettlingSeconds = 0.2f;  // time for the scene to settle behind the loading screen
constexpr float UnitsOfSizeMarker = 1000;
constexpr float HighestHover = 2;  // maximum height of the cart above the terrain

// Returns an empty path if the tables don't contain the map.
std::string LayoutPathOf(std::int32_t mapId, const std::string& scene) {
  // The two kinds of map nest differently. A world map lies in the folder of its world, under the
  // scene's name. A dungeon lies in a folder named after the scene, under its own resource name.
  if (MapRows().GetMap(mapId)) return "World/Fields/" + MapRows().GetWorldName(scene) + "/" + scene;
  const auto dungeon = DungeonRows().GetDungeon(mapId);
  return dungeon ? "World/Fields/" + scene + "/" + dungeon->GetResourceName() : "";
}

IMapGroup* FindDungeonGroup() {
  const Object* holder = World::current().find(MapPaths::Monsters);
  return holder ? holder->getInChildren<IMapGroup>() : nullptr;
}

// Returns the cart's last position, or the starting point on the first visit. In a dungeon, returns the position of the
// monsters.
Vec3 InitialCartPosition() {
  // This is a reference to the stored record, so the position chosen below is also saved. Later
  // calls on a world map then return the saved position.
  MapState::MapInfo& map = Maps().GetMapInfo(Maps().GetCurrentMapId());
  const Vec3 last = map.GetCartPosition();
  if (Maps().IsCurrentMapDungeon()) {
    // A stored position at the origin counts as a first visit. In a dungeon, the stored position
    // is replaced each time, whatever it was.
    if (const IMapGroup* group = FindDungeonGroup()) map.SetCartPosition(group->GetGroupObject().position());
  } else if (const Object* start = World::current().find(MapPaths::StartingPoint); start && glm::length(last) < 1e-5f) {
    map.SetCartPosition(start->position());
  }
  return map.GetCartPosition();
}

void PlayMusic(SoundManager::Clip music) { SoundManager::Instance().PlayLoopFadeIn(music, 1, 1); }

// The reason completes a sentence that begins with the map. For map 12, the log reads: the map 12
// has no monsters for this level.
void ShowLoadError(std::string_view why) {
  Log::error("the map " + std::to_string(Maps().GetCurrentMapId()) + " " + std::string(why));
  UINetworkError::Show().Init(TextOf("NETWORK_ERROR_RESOURCE_DOWNLOAD"));
}

}  // namespace

// The cast also gives null if the current provider is of another type.
MapManager* MapManager::Instance() { return dynamic_cast<MapManager*>(IWorldMap::Current()); }

void MapManager::onCreated() {
  IWorldMap::SetProvider(*this);
  IMapModes::SetProvider(*this);
  // The cart is freed before the map's own managers. When the game stops, only the map's part
  // runs.
  ITravel::Required().OnLeaveMap.Add({this, [this] {
                                        if (Cart* cart = Cart::Instance()) cart->Free();
                                        Free();
                                      }});
  GameControl::Instance().Stopping.Add({this, &MapManager::Free});
  visits_ = object().add<FriendCartVisits>();
  MapStage::Instance().Mode = Mode::Normal;
  MapStage::Instance().Size = 0;

  UIManager& ui = UIManager::Instance();
  ui.RemoveUIObjectFromBundle("ui/common");
  ui.RemoveUIObjectFromBundle("ui/village");
  // Empty the pool before Initialize starts, because that routine fills it with the models of the
  // new map.
  InstancePoolManager::Instance().DestroyAll();
  MapRecords::InitMapObject();
  start(*this, Initialize());
}

void MapManager::onDisabled() {
  if (world().isBeingDestroyed()) return;
  if (auto* events = GameEventRunner::FindInstance()) events->DeActivate(GameEventRunner::EventTypes::WorldTutorial);
}

void MapManager::Free() {
  // Stop the routines first, or a loading step could resume and use what is released below. Since
  // loading may be cut short at any wait, the popups may not exist yet.
  stopRoutines(*this);
  visits_->Free();
  MapObjectManager& objects = MapObjectManager::Instance();
  // The groups are paused while the manager still lists them, before it is freed.
  for (IMapGroup* group : objects.GetMonsterGroups()) group->SetPause(true);
  objects.Free();
  BattleManager::Instance().FreeUnitSpawnEffect();
  MapCameraManager::Instance().Free();
  MapCameraControlManager::Instance().Free();
  if (MapStage::Instance().Mode != Mode::Normal) UIInGameNotice::Open();  // the notices are hidden during fights
  if (popups_) popups_->destroy();
}

Routine MapManager::Initialize() {
  // This local lives as long as the routine, so touches stay blocked through all the waits below,
  // and also until the early return after a load error.
  const auto blocked = UIManager::Instance().BlockTouches(Layer::Tutorial);
  co_await nextFrame();
  MapObjectManager::Instance().Init();
  for (const char* holder : {"Piggies", "Units"}) world().create(holder, &object());
  try {
    if (world().find(MapPaths::Base))
      SetUpSceneObjects();
    else
      co_await BuildScene();
  } catch (const LayoutError& error) {
    ShowLoadError(error.what());
    co_return;
  }
  // A marker with an x scale of 0.5 gives a size of 500. Without a marker, the size stays at the 0
  // set in onCreated.
  if (const Object* marker = world().find(MapPaths::Size))
    MapStage::Instance().Size = marker->localScale().x * UnitsOfSizeMarker;

  const bool isDungeon = Maps().IsCurrentMapDungeon();
  // The requests are sent before the models are loaded, so the server can answer in the meantime.
  // A dungeon sends none here and sets up its groups at once from the state that is already
  // present.
  std::vector<Reply<>> answers;
  if (isDungeon)
    SetUpSceneGroups();
  else
    answers = SendArrivalRequests();
  // The cart's model is taken from this pool, so finish filling it before SpawnCart.
  co_await InstancePoolManager::Instance().InstantiateAndPushFromResourcesAsync(
      MapPrefetch::GetResourcesForCurrentMap(), true);
  SpawnCart();
  BattleManager::Instance().LoadUnitSpawnEffect();
  if (isDungeon)
    OpenDungeon();
  else
    co_await OpenWorldMap(std::move(answers));
}

void MapManager::SetUpSceneObjects() {
  BuildMapNavigation(object());
  for (MapObjectResource* resource : object().getAllInChildren<MapObjectResource>(true)) {
    const auto* id = resource->object().get<UniqueId>();
    if (!id) continue;
    // Set the id before Init. ApplyServerState later uses the same id to find the resource's
    // record.
    resource->UniqueId = id->uniqueId;
    resource->Init();
  }
  const auto dungeon = DungeonRows().GetDungeon(Maps().GetCurrentMapId());
  for (IMapGroup* group : object().getAllInChildren<IMapGroup>(true)) {
    // A dungeon's scene may hold several groups, of which only those with the dungeon's group id
    // are kept. On a world map, `dungeon` is empty and all groups stay.
    if (dungeon && group->GetMasterId() != dungeon->GetMonsterGroupId()) {
      MapObjectManager::Discard(group->GetGroupObject());
      continue;
    }
    group->GetGroupObject().setActive(false);
    groupsOfScene_.emplace_back(group->GetGroupObject());
  }
}

// Call this after the server has sent the levels of the monster groups, because the number of monsters depends on them.
void MapManager::SetUpSceneGroups() {
  // The list is emptied as it is taken, so another call won't set up the same groups twice. If the
  // map was built from its layout, the list is empty and nothing happens here.
  for (const Ref<Object>& holder : std::exchange(groupsOfScene_, {})) {
    IMapGroup& group = *holder->get<IMapGroup>();
    // A group that the battlefield state doesn't know is removed from the scene instead of being
    // shown.
    if (!Battlefield().GetMapObjectMonsterGroup(group.GetUniqueId())) {
      MapObjectManager::Discard(*holder);
      continue;
    }
    holder->setActive(true);
    group.InitFromScene();
    MapObjectManager::Instance().AddMonsterGroupComponent(group);
  }
}

Routine MapManager::BuildScene() {
  Object* base = AssetManager::Instance().Instantiate(MapPaths::Base, false);
  // Initialize catches this, shows the error screen and ends the loading there.
  if (!base) throw LayoutError("has no template MapBase");
  base->name = "MapBase";
  base->setParent(&object());
  // Set up the camera first, because icons and gauges need its angle.
  MapCameraManager::Instance().Init(Maps().IsCurrentMapDungeon());
  const std::string path = LayoutPathOf(Maps().GetCurrentMapId(), world().activeScene());
  if (!path.empty()) co_await builder_.ImportIngameLoad(path, object(), App::current().clock());
}

// Sends all requests in one batch. Don't call RequestMapResourceData anywhere else, because the server counts each call
// as a visit to the map.
std::vector<Reply<>> MapManager::SendArrivalRequests() {
  const std::int32_t mapId = Maps().GetCurrentMapId();
  GameDataManager& requests = GameDataManager::Instance();
  // The cart's request is not among the returned answers, so the map opens without waiting for it.
  if (const CartState::Cart* cart = Carts().GetCart())
    requests.RequestCartAtWorld(mapId, cart->Id, InitialCartPosition(), false);
  std::vector<Reply<>> answers;
  if (Maps().IsMapPiggyResourceInfoOld()) answers.push_back(requests.RequestMapPiggyResourceData(false));
  answers.push_back(MapRecords::RequestMapResourceData(mapId));
  answers.push_back(MapRecords::RequestBattleStatusData());
  // Passing false leaves the visitor's request to the batch that is sent below.
  visits_->ReserveSpawnFriendCart(false);
  popups_ = IStartPopup::AddTo(object());
  // The popups add their request before the batch is sent. Their answer is not in the list either,
  // so OpenWorldMap asks them separately whether they are still waiting.
  popups_->AppendRequest();
  NetworkManager::Instance().SendRequest();
  return answers;
}

// The cart stays hidden until SetNormalMode() is called.
void MapManager::SpawnCart() const {
  const CartState::Cart* record = Carts().GetCart();
  if (!record) return;
  const std::string path = MapPrefetch::CartPath(record->CartMasterId);
  Object* model = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, false);
  if (!model) return;
  model->setParent(&object());
  model->name = "Cart";
  // The stored position may be under a cloud.
  model->setPosition(WorldBush::MoveInFrontOfClouds(InitialCartPosition()));
  model->setRotation(fromEuler(Vec3(0)));
  // A model from the pool may already have its components, so they are added only if absent.
  Cart& cart = model->getOrAdd<Cart>();
  cart.Init(record->CartMasterId, Cart::Location::World);
  model->getOrAdd<CartCrew>();
  cart.SetPositionOnTerrain(false);
  cart.RideDriver(MapPrefetch::DriverModelName());

  // Corrects a cart that is too far from the ground below it. At height 8 over terrain at height
  // 5, the difference of 3 exceeds the limit and the cart moves to the hit point. At height 6.5 it
  // stays. Hits on anything but terrain are ignored.
  const auto hit = RaycastDown(cart.GetPosition());
  if (hit && hit->collider->object().tag == MapTags::Terrain &&
      std::abs(hit->point.y - cart.GetPosition().y) > HighestHover)
    cart.SetPosition(hit->point);
}

// The answers are taken by value because the routine still reads them after its first wait, when
// the caller's variable may no longer hold them.
Routine MapManager::OpenWorldMap(std::vector<Reply<>> answers) {
  while (std::ranges::any_of(answers, &Reply<>::running) || popups_->isWaitResponse()) co_await nextFrame();
  ApplyServerState();
  MapCameraManager& camera = MapCameraManager::Instance();
  camera.Init(false);
  camera.Start();
  BackButtonManager::Instance().SetActivate(true);
  // This needs the spawned cart, whose position becomes the camera's focus. Without a cart, the
  // focus is the middle of the map.
  SetNormalMode();
  if (Cart* cart = Cart::Instance()) {
    // The cart turns towards the camera, so the camera must have been started by now. It then
    // stays below ground until the title is gone.
    cart->LookAt(camera.GetPosition());
    cart->HideBelowGround();
  }
  co_await forSeconds(SettlingSeconds);

  HideTitle();
  // From here on, waiting visitors may appear. One that was reserved earlier has been held back
  // until now.
  visits_->Open();
  // Set the callback before StartState, so that it is in place however soon the popups finish. The
  // music and the game's start wait for them.
  popups_->OnFinish = [] {
    PlayMusic(SoundManager::GetMapThema(Maps().GetCurrentMapId()));
    GameControl::Instance().Starting();
  };
  popups_->StartState();
}

// Updates the monster groups and resources after the server has answered.
void MapManager::ApplyServerState() {
  builder_.RebuildChangedGroups();
  // This loop runs before SetUpSceneGroups adds the groups of the scene, so it reaches only groups
  // that were registered earlier. Groups that are idle or have no record need no refresh.
  for (IMapGroup* group : MapObjectManager::Instance().GetMonsterGroups()) {
    const auto* record = Battlefield().GetMapObjectMonsterGroup(group->GetUniqueId());
    if (record && record->GetState() != BattlefieldState::MapObjectMonsterGroup::State::Idle) group->Refresh();
  }
  SetUpSceneGroups();
  for (MapObjectResource* resource : MapResources::Instance().All()) {
    const auto* record = Resources().GetMapObjectResource(resource->UniqueId);
    // Resources that are ready or unknown to the server keep the look they were loaded with. The
    // others get their working piggy and their current model.
    if (!record || record->GetState() == ResourceState::MapObjectResource::State::Ready) continue;
    resource->RefreshWorkingPiggy();
    resource->Show();
  }
}

void MapManager::OpenDungeon() {
  IMapGroup* group = FindDungeonGroup();
  // Leaves the title up and shows the error, because the camera and the fight both need a group.
  if (!group) return ShowLoadError("has no monsters for this level");
  MapCameraManager::Instance().Init(true);
  HideTitle();
  SetDungeonBattleMode(*group);
  PlayMusic(SoundManager::GetMapThema(DungeonRows().GetDungeon(Maps().GetCurrentMapId())->GetWorldName()));
}

void MapManager::HideTitle() { UITitle::FadeOutOverMap({this, &MapManager::OnCompleteHideTitle}); }

void MapManager::OnCompleteHideTitle() {
  // The title's fade ends here for both kinds of map, but only a world map shows the cart. Waiting
  // until now keeps its appearance from being hidden by the title.
  if (Cart* cart = Cart::Instance(); cart && !Maps().IsCurrentMapDungeon()) cart->Appear();
  UIManager::Instance().ActivateUIsForMap();
}

}  // namespace talvora
