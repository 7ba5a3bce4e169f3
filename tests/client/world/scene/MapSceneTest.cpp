/*
 * Travels to maps as a prepared player and checks what the arrival builds from the layout and the
 * server's answers, and how the finished map reacts to fingers, the wheel and prompts. A test
 * first calls EnterAs, then installs its hooks or handlers on the game server, and only then calls
 * Travel, because the journey sends the requests they are meant for. Handlers share their results
 * with the test through shared pointers, as they stay in the server after the test's own variables
 * are gone.
 */
#include <glm/geometric.hpp>

#include "apps/playthrough/runner/Entering.hpp"
#include "client/actions/map/Clouds.hpp"
#include "client/battle/fighters/Monster.hpp"
#include "client/carts/Cart.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/map/UncalledCartFunctions.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/scene/MapBushes.hpp"
#include "client/world/scene/MapManager.hpp"
#include "client/world/scene/MapPrefetch.hpp"
#include "client/world/scene/building/MapObjectManager.hpp"
#include "client/world/scene/input/CloudPrompt.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/nav/NavMesh.hpp"
#include "engine/visual/renderers/Renderer.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

class MapSceneTest : public GameFixture {
 protected:
  using GroupState = BattlefieldState::MapObjectMonsterGroup::State;
  static constexpr std::int32_t NutThieves = 2001, HedgePatrol = 2002, CampRaiders = 2003, LampLighters = 2004;
  static constexpr std::int32_t SunnyVale = 5;

  void EnterAs(const std::string& lines) {
    // The test's lines come first, and the last line is added for all players of this class.
    Servers().PrepareNextPlayer(lines + "\nneighbours quiet\n");
    Enter();
  }
  void Travel(const std::string& map) {
    playthrough::TravelTo(simulation, map);
    Wait(3);  // until the cart has risen
  }

  static RowPtr<MapObjectComposition> Hollow() { return MapRows().GetMapObjectComposition(sample::MossyHollow); }
  // Returns the unique id of the map's first group with this row.
  static std::int64_t GroupOf(std::int32_t id) {
    for (const auto& [uniqueId, groupId] : Hollow()->GetMonsterGroupDictionary())
      if (groupId == id) return uniqueId;
    // No group of the map has this row.
    return 0;
  }
  static std::vector<Monster*> MonstersOf(std::int64_t group) {
    // The component is null for a group that isn't on the map, such as the patrol below, so this
    // may only be asked about groups that were built.
    return MapObjectManager::Instance().GetMonsterGroupComponent(group)->GetGroupObject().getAllInChildren<Monster>();
  }
};

TEST_F(MapSceneTest, TheArrivalIsOneBatchAndTheMapHasItsGround) {
  EnterAs("like settled");
  Wait(11);
  const auto posts = std::make_shared<std::vector<std::string>>();
  Servers().Game().SetBatchHook([posts](std::int64_t, const std::vector<MessagePtr>& requests) {
    // Collects the words in the order of the requests within one batch. A batch with none of the
    // three leaves no entry, so other traffic doesn't disturb the comparison.
    std::string post;
    for (const MessagePtr& request : requests) {
      if (XDR::As<QueryMapInformationRequest>(*request)) post += "piggies ";
      if (XDR::As<QueryMapResourceDataRequest>(*request)) post += "resources ";
      if (XDR::As<QueryBattleStatusDataRequest>(*request)) post += "battles ";
    }
    if (!post.empty()) posts->push_back(post);
  });
  Travel("Mossy_Hollow");
  EXPECT_EQ(IWorldMap::Required().GetMapSize(), 600);
  EXPECT_LT(glm::distance(Cart::Instance()->GetPosition(), Vec3(125, 0, 125)), 1);
  EXPECT_EQ(MapResources::Instance().All().size(), Resources().GetMapObjectResourceDictionary().Size());
  EXPECT_EQ(IWorldMap::Required().GetMonsterGroups().size(), Hollow()->GetMonsterGroupDictionary().Size());

  const NavMesh& mesh = World::current().service<NavMesh>();
  const Vec3 road{205, 0, 130}, lake{245, 0, 285}, island{340, 0, 280};
  EXPECT_TRUE(mesh.findNearest(road, 4, MapAreas::Road));
  // There is no walkable ground within 10 units of this point in the lake.
  EXPECT_FALSE(mesh.findNearest(lake, 10));
  NavPath path;
  mesh.findPath(road, island, MapAreas::Ground, path);
  // The path ends at the water, because the island isn't connected to the road.
  EXPECT_EQ(path.status, NavPathStatus::Partial);

  Travel("Mossy_Hollow");
  // Each arrival is a single entry, so its requests went out together. The second journey doesn't
  // ask for the piggies again.
  EXPECT_EQ(*posts, (std::vector<std::string>{"piggies resources battles ", "resources battles "}));
}

TEST_F(MapSceneTest, TheServersMonsterGroupsReplaceTheLocalOnes) {
  EnterAs("like settled\nlevel 10");
  const std::int64_t thieves = GroupOf(NutThieves), patrol = GroupOf(HedgePatrol);
  const std::int64_t raiders = GroupOf(CampRaiders), lighters = GroupOf(LampLighters);
  const std::int64_t tree = *Hollow()->GetResourceUniqudIdHashSet(MapResourceSort::Wood).begin();
  GameServer& server = Servers().Game();
  // Captures copies, including the server's present time, since the handler runs later, during the
  // journey.
  server.Handle<QueryMapResourceDataRequest>([=, now = server.Now()](Session&, const auto&, auto& answer) {
    const auto tell = [&](std::int64_t id, std::int32_t status, std::int32_t level) {
      Proto_MapResourceInfo& info = answer.MapResources[id];
      info.ID = id, info.Status = status, info.Level = level, info.StartTime = now;
    };
    // The thieves test the server's level, and the patrol's level of 999 makes its group
    // disappear. Status 77 has no meaning for the client, which is expected to fall back to Idle
    // for a group and Ready for a tree.
    tell(thieves, 0, 9);
    tell(patrol, 0, 999);
    tell(raiders, 1, 10);
    tell(lighters, 77, 10);
    tell(tree, 77, 0);
  });
  server.Handle<QueryBattleStatusDataRequest>([=](Session&, const auto&, auto& answer) {
    answer.BattleFields[raiders].Monsters.resize(3);  // the right number, but unknown ids
  });
  // Starts at 0, so the last check can only succeed if the request really arrives with the
  // raiders' id.
  const auto removed = std::make_shared<std::int64_t>();
  server.Handle<RemoveBattleRequest>([=](Session&, const auto& request, auto&) { *removed = request.battlefield; });
  Travel("Mossy_Hollow");

  EXPECT_EQ(MonstersOf(thieves).size(), 1u);  // there are three at the player's own level
  EXPECT_FALSE(MapObjectManager::Instance().GetMonsterGroupComponent(patrol));
  // Only the patrol is missing.
  EXPECT_EQ(World::current().find("Map/Monsters")->children().size(), Hollow()->GetMonsterGroupDictionary().Size() - 1);
  // The battle with unknown monsters isn't resumed. The group goes back to Idle, and the server is
  // told to remove the battle.
  EXPECT_EQ(Battlefield().GetMapObjectMonsterGroup(raiders)->GetState(), GroupState::Idle);
  EXPECT_EQ(Battlefield().GetMapObjectMonsterGroup(lighters)->GetState(), GroupState::Idle);
  EXPECT_EQ(Resources().GetMapObjectResource(tree)->GetState(), ResourceState::MapObjectResource::State::Ready);
  Travel("Home");
  EXPECT_EQ(*removed, raiders);
}

TEST_F(MapSceneTest, ASceneWithItsOwnObjectsMatchesTheServersList) {
  EnterAs("like settled");
  Travel("Sunny_Vale");
  const auto& records = Resources().GetMapObjectResourceDictionary();
  // Without any records the loop below would check nothing and still pass.
  ASSERT_GT(records.Size(), 0u);
  for (const auto& [id, record] : records) {
    const MapObjectResource* farm = MapResources::Instance().Find(id);
    ASSERT_TRUE(farm);
    EXPECT_EQ(farm->GetSort(), MapResourceSort::Farm);
  }
  ASSERT_EQ(Battlefield().GetMapObjectMonsterGroupDictionary().size(), 1u);
  EXPECT_EQ(MonstersOf(Battlefield().GetMapObjectMonsterGroupDictionary().begin()->first).size(), 1u);
  EXPECT_TRUE(Cart::Instance()->IsReachablePosition({155, 0, 125}));
}

TEST_F(MapSceneTest, AScenesGroupHasTheMonstersOfTheServersLevel) {
  EnterAs("like settled\nlevel 10");
  const auto vale = MapRows().GetMapObjectComposition(SunnyVale);
  const auto [thieves, row] = *vale->GetMonsterGroupDictionary().begin();
  // The id is copied into the handler. Only the id and the level are filled in, so the other
  // fields keep their defaults.
  Servers().Game().Handle<QueryMapResourceDataRequest>([id = thieves](Session&, const auto&, auto& answer) {
    answer.MapResources[id].ID = id;
    answer.MapResources[id].Level = 9;
  });
  Travel("Sunny_Vale");
  EXPECT_EQ(MonstersOf(thieves).size(), 1u);  // there are three at the player's own level
}

TEST_F(MapSceneTest, BuildingContinuesInTheNextFrameAfterItsTimeLimit) {
  // Creating each object takes a millisecond.
  struct Clock : WallClock {
    // Time depends only on the number of loaded objects, which makes the result independent of the
    // computer's speed.
    std::chrono::nanoseconds elapsed() const override { return std::chrono::milliseconds(builder.GetMapLoadCount()); }
    ToolObjectManager builder;
  } clock;
  EnterAs("like settled");
  Travel("Mossy_Hollow");
  Object& root = World::current().create("Second map");
  MapBase& owner = root.add<MapBase>();
  // The first part of the building runs within this call, as the count is checked before another
  // frame.
  start(owner, clock.builder.ImportIngameLoad("World/Fields/South/SouthForest", root, clock));
  // The limit is 100 ms. The 101st object is the first to exceed it, and the next frame gets a new
  // span and adds another 101.
  EXPECT_EQ(clock.builder.GetMapLoadCount(), 101);
  simulation.Frame();
  EXPECT_EQ(clock.builder.GetMapLoadCount(), 202);
  // The building may still be under way and uses the local clock and builder, so it has to stop
  // before they are destroyed.
  stopRoutines(owner);
}

TEST_F(MapSceneTest, ABrokenLayoutOffersARestart) {
  EnterAs("like settled");
  ExpectError("isn't a JSON object");
  simulation.GetErrorChecker().AllowStop();
  World::current().sceneLoaded.Add([](const std::string&) {
    // An empty array is valid JSON but not an object. It replaces the layout once a scene has
    // loaded, before the map is built from it.
    AssetManager::Instance().AddToDictionary("World/Fields/South/SouthForest", std::make_shared<TextAsset>("[]"));
  });
  ITravel::Required().LeaveMap(sample::MossyHollow, true);
  Until("UINetworkError");
  Player().waitForTapPoint("UINetworkError/ButtonConfirm");  // neither the loading screen nor its dim covers the button
}

TEST_F(MapSceneTest, FingersMoveTheViewUnlessLockedAndTheTutorialRestrictsTheCart) {
  EnterAs("like settled");
  Travel("Mossy_Hollow");
  MapCameraControlManager& camera = MapCameraControlManager::Instance();
  const Cart& cart = *Cart::Instance();
  // The whole gesture happens at once, and the wait gives the camera time to follow.
  const auto drag = [&](Vec2 from, Vec2 way) {
    Player().press(from);
    Player().move(from + way);
    Player().release();
    Wait(0.5);
  };
  const Vec3 before = camera.GetTargetPosition();
  camera.Lock();
  drag({640, 300}, {-100, 0});
  camera.Unlock();
  // The lock is off again, so here it is only the button under the finger that keeps the view
  // still.
  drag(Player().waitForTapPoint("ButtonMinimap"), {-300, 200});
  EXPECT_EQ(camera.GetTargetPosition(), before);
  // The same gesture as under the lock. Pulling the ground to the left moves the view to the
  // right.
  drag({640, 300}, {-100, 0});
  EXPECT_GT(camera.GetTargetPosition().x, before.x + 10);

  const float distance = camera.GetZoomDistance();
  const Vec2 ground = *Player().screenReader().toScreen({160, 0, 133});
  Player().press(ground);
  // The second finger goes from 100 to 200 pixels away from the first, which rests. Spreading them
  // zooms in, so the distance falls.
  Player().press(ground + Vec2(100, 0), 2);
  Player().move(ground + Vec2(200, 0), 2);
  Player().release(2);
  Player().release();
  Wait(0.2);
  EXPECT_LT(camera.GetZoomDistance(), distance);
  EXPECT_FALSE(cart.GetDestination());  // the end of a pinch isn't a tap

  Maps().SetCartMoveOnlyTutorialAreaOn();
  // The place is converted again, because the pinch has changed where it appears on the screen. It
  // lies outside the tutorial's area, the next one inside.
  Player().tap(*Player().screenReader().toScreen({160, 0, 133}));
  Wait(0.5);
  EXPECT_FALSE(cart.GetDestination());
  Player().tap(*Player().screenReader().toScreen({105, 0, 115}));
  Wait(0.2);
  EXPECT_TRUE(cart.GetDestination());
}

TEST_F(MapSceneTest, TheWheelZoomsTheMapUnlessAScreenIsOpen) {
  EnterAs("like settled");
  Travel("Mossy_Hollow");
  const MapCameraControlManager& camera = MapCameraControlManager::Instance();
  const float before = camera.GetZoomDistance();
  Player().wheel({640, 360}, 1);
  const float near = camera.GetZoomDistance();
  EXPECT_LT(near, before);
  Tap("UIMain/UnitPiggy/Button");
  Until("UICartInventory/Sheet");
  Player().wheel({640, 360}, 1);
  // The wheel turns at the same point as before, but the open inventory keeps it from the map.
  EXPECT_EQ(camera.GetZoomDistance(), near);
}

TEST_F(MapSceneTest, ClearingACloudNeedsItsLevelAndGold) {
  constexpr std::int32_t Creek = 2002;
  EnterAs("level 3\ntutorial over\ngold 199");
  Travel("Mossy_Hollow");
  for (const char* lacking : {"gold", "level"}) {
    SCOPED_TRACE(lacking);
    // The first pass has the level but not the gold. In the second, the level drops while the
    // window is already open, so the button itself has to check it.
    World::current().findFirst<CloudPrompt>()->OnClickBush(Creek);
    Until("UIUnlockBush");
    // Converted to a string, as comparing two literals would compare their addresses.
    if (lacking == std::string("level")) Self().SetLevel(2);
    Tap("UIUnlockBush/ButtonUnlock");
    Until("UICommonPopup");
    // A refused attempt mustn't leave any cloud tinted.
    for (const WorldBush* cloud : MapBushes::All())
      EXPECT_EQ(cloud->object().getInChildren<Renderer>(true)->tint(), Colour{});
    EXPECT_FALSE(Actions::IsCloudOpen(Creek));
    // Closes the popup, so that the next pass starts from the plain map.
    Player().key(Key::Escape);
    Wait(1);
  }
}

TEST_F(MapSceneTest, PoolsAreFilledUpToALimitedNumberOfBirds) {
  EnterAs("like grown");
  // The list depends on the current cart and its load, so a cart is chosen before the journey.
  Carts().SetCart(Carts().GetCartArray().front()->Id);
  AddLoadedUnits(*Carts().GetCart(), sample::Goose, 4);
  const auto geese = [] {
    // Takes the first path with this prefix and returns 0 if no geese are to be loaded.
    for (const auto& [path, count] : MapPrefetch::GetResourcesForCurrentMap())
      if (path.starts_with("Character/Unit/Goose/Goose_")) return count;
    return 0;
  };
  EXPECT_EQ(geese(), 5);
  Travel("Mossy_Hollow");
  // After the arrival the pools are filled and the list asks for no more geese.
  EXPECT_EQ(geese(), 0);
}

}  // namespace
}  // namespace talvora
