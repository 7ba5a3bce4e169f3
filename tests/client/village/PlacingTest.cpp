/*
 * Plays building placement in the village with a simulated finger, and checks the camera, the
 * ground's cell arithmetic and the choice of road tiles. A placing test calls EnterAs, begins a
 * carry with Take or Lift, steers it with CarryTo and lets go with Drop; buttons or a tap beside
 * the building then decide what becomes of it. The expected results are read from the building
 * records, the grid and the scene objects, which have to tell the same story. The last two tests
 * need no running game.
 */
#include "client/actions/village/Buildings.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/foundation/GameLayers.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/home/overlays/UIBuildTime.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/objects/BuildingConstruction.hpp"
#include "client/village/objects/LinkedDecorations.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora::Village {
namespace {

using Building = BuildingState::Building;

constexpr std::int32_t Lumbermill = 1000, BirdCamp = 1600, CartLab = 2000, PebblePath = 10001, AppleTree = 13001;

// The accessors fetch the map, the camera and the selected building anew on each call, so they are
// usable only after EnterAs. Carried() and CarryTo() also need a building in hand, from Take or
// Lift.
class PlacingTest : public GameFixture {
 protected:
  void EnterAs(const std::string& lines) {
    Servers().PrepareNextPlayer("like new\nname Mia\ntutorial over\nneighbours quiet\n" + lines);
    Enter();
    // A fixed view makes the screen points of the cells the same in each test. The wait lets the
    // camera settle before PointOf converts a cell to a screen point.
    View().DefaultCameraLookAt = {-135, 0, -62};
    View().SetDefaultLookAtPosition();
    Wait(1);
  }
  static Map& Village() { return Map::Instance(); }
  static CameraController& View() { return *Village().MapCamera; }
  static Construct& Placing() { return *Village().Contruct; }
  static Building& Own(std::int32_t id, std::size_t index = 0) { return *Buildings().GetOwnBuildings(id).at(index); }
  // A building's Y is the second grid coordinate, which GridPoint calls Z. That is why the tests
  // compare Y with home.Z.
  static GridPoint CornerOf(const Building& building) { return {building.X, building.Y}; }
  static std::int64_t Gold() { return Self().GetGoods(Currency::Gold); }

  Vec2 PointOf(GridPoint cell) {
    return Player().screenReader().toScreen(Village().Grid().GetCellPosition(cell)).value();
  }
  // Drags the building with the finger that is down, until its corner is at `corner`.
  void CarryTo(GridPoint corner) {
    // Each try moves the finger by the screen distance between the target cell and the cell the
    // corner is on now, so the next try corrects what the last one missed. The first try is made
    // even if the corner is already there. Vec2(tries, 1) keeps the move from being zero and
    // changes it from try to try.
    for (int tries = 0; tries < 5 && (tries == 0 || CornerOf(Carried()) != corner); ++tries) {
      Player().move(Player().pointOfFinger(1) + PointOf(corner) - PointOf(CornerOf(Carried())) + Vec2(tries, 1));
      Wait(0.1);
    }
    // A failed ASSERT leaves this helper but not the test that called it.
    ASSERT_EQ(CornerOf(Carried()), corner);
  }
  static Building& Carried() { return *Placing().SelectBuilding()->GameDataBuilding; }
  // Takes a new building from the store, with a finger that the camera doesn't know.
  void Take(std::int32_t id) {
    // The lock covers just the moment when the finger goes down. StartConstruct comes after the
    // press, so the new building has a finger to follow, and that finger is still down when Take
    // returns.
    View().IsLock = true;
    Player().press({640, 200});
    Wait(0.1);
    View().IsLock = false;
    Player().move({640, 260});
    Village().StartConstruct(id);
  }
  void Lift(const Building& building) {
    Player().press(PointOf(CornerOf(building)));
    // A lift is a long press, so the state changes only after the finger has rested for a while.
    // The finger stays down afterwards, and the caller has to end the carry with Drop.
    Until([] { return Placing().CurrentState() == Construct::State::Move; });
    Wait(2);
  }
  void Drop() {
    Player().releaseAtRest();
    Wait(0.1);
  }
};

TEST_F(PlacingTest, ALongPressLiftsABuildingAndATapBesideItPlacesIt) {
  EnterAs("");
  Building& lab = Own(CartLab);
  const GridPoint home = CornerOf(lab);

  // The progress bar shows that the long press has begun. Letting go now must cancel it, and the
  // second of waiting would reveal a lift that comes late.
  Player().press(PointOf(home));
  Until("UIBuildProgressBar");
  Drop();
  Wait(1);
  EXPECT_EQ(Placing().CurrentState(), Construct::State::Idle) << "released too early";

  Lift(lab);
  Player().move(Player().pointOfFinger(1) + Vec2(1, 0));
  Wait(0.1);
  EXPECT_LE(std::abs(lab.X - home.X) + std::abs(lab.Y - home.Z), 1) << "the building doesn't jump on the first move";
  CarryTo({-34, -10});  // onto the parking lot
  // Colour{} is the untinted look. Over an occupied place the carried building has to be tinted,
  // and after the drop there is no OK button.
  EXPECT_NE(Placing().SelectBuilding()->object().getInChildren<MeshRenderer>(true)->tint(), Colour{});
  Drop();
  EXPECT_FALSE(IsShown("UIBuildButtons/ButtonOK"));
  // A tap beside a building that can't stay where it is sends it home, in its record as well as in
  // the grid.
  Player().tap(PointOf({-18, -18}));
  EXPECT_EQ(CornerOf(lab), home);
  EXPECT_EQ(Village().Grid().GetCellBuildingId(home.X, home.Z), CartLab);

  Lift(lab);
  CarryTo({-34, -20});
  Drop();
  // The lab can't be put into the inventory, unlike the decoration in
  // AStoredDecorationIsFreeAndLooksNew.
  EXPECT_FALSE(IsShown("UIBuildButtons/ButtonInventory"));
  Tap("UIBuildButtons/ButtonRotate");
  EXPECT_NEAR(toEuler(Placing().SelectBuilding()->object().rotation()).y, -90, 0.1f);
  Tap("UIBuildButtons/ButtonOK");
  // From the corner (-34, -20), three cells of width cover x from -34 to -32 and four of length
  // cover z from -20 to -17. So (-32, -17) is the last cell of the lab and (-31, -20) the first
  // one beside it. The old place must be free again.
  EXPECT_EQ(Village().Grid().GetCellBuildingId(home.X, home.Z), 0);
  EXPECT_EQ(Village().Grid().GetCellBuildingId(-32, -17), CartLab)
      << "the rotated building is three cells wide and four long";
  EXPECT_EQ(Village().Grid().GetCellBuildingId(-31, -20), 0);
  Agree();
  EXPECT_EQ(CornerOf(Own(CartLab)), (GridPoint{-34, -20}));
}

TEST_F(PlacingTest, ARoadContinuesInItsDirectionTurnsAtObstaclesAndEndsWithTheGold) {
  EnterAs("gold 50");
  Take(PebblePath);
  CarryTo({-25, -8});  // the quest board is at -23
  Drop();
  Tap("UIBuildButtons/ButtonOK");
  for (int piece = 0; piece < 3; ++piece) Tap("UIBuildButtons/ButtonOK");
  // The drop and the four OK taps add up to five pieces. The road starts along x; at x = -24 the
  // board blocks the next cell, so it turns and goes on along z from -8 to -5. The 50 gold is used
  // up by then, which ends the placing without another tap.
  const GridPoint laid[]{{-25, -8}, {-24, -8}, {-24, -7}, {-24, -6}, {-24, -5}};
  for (std::size_t index = 0; index < std::size(laid); ++index)
    EXPECT_EQ(CornerOf(Own(PebblePath, index)), laid[index]);
  EXPECT_EQ(Gold(), 0);
  EXPECT_EQ(Placing().CurrentState(), Construct::State::Idle);
  // Piece 1 lies at (-24, -8), where the road bends, so it has to show its corner model.
  EXPECT_TRUE(Village().GetBuildingObject(Own(PebblePath, 1).UniqueId)->descendant("Corner")->isActive());
  Agree();
}

TEST_F(PlacingTest, NothingIsBuiltWithoutGoldOrAfterACancellingTap) {
  EnterAs("gold 150");
  Take(Lumbermill);
  CarryTo({-26, -10});  // partly on the star bottle
  Drop();
  // While the place is taken, a tap on the carried building itself cancels too.
  Player().tap(PointOf(CornerOf(Carried())));
  Wait(0.2);
  EXPECT_EQ(Placing().CurrentState(), Construct::State::Idle);

  Take(Lumbermill);
  CarryTo({-26, -10});
  Drop();
  Tap("Starbottle");
  EXPECT_EQ(Placing().CurrentState(), Construct::State::Idle);
  EXPECT_EQ(Village().SelectBuilding.get(), Village().GetVillageBuilding(BuildingType::StarBottle))
      << "the tap that cancels also selects the building";

  Take(Lumbermill);
  CarryTo({-18, -10});  // overlaps the market until it is rotated
  Drop();
  Tap("UIBuildButtons/ButtonRotate");
  ASSERT_TRUE(IsShown("UIBuildButtons/ButtonOK"));
  // The gold is taken away after the OK button has appeared, so the check has to happen at the
  // tap. 150 - 51 = 99 is too little for the mill, and the refused tap must leave those 99
  // untouched, build nothing and hide the grid.
  Self().DecreaseGoods(Currency::Gold, 51);
  Tap("UIBuildButtons/ButtonOK");
  EXPECT_TRUE(Buildings().GetOwnBuildings(Lumbermill).empty());
  EXPECT_EQ(Gold(), 99);
  EXPECT_FALSE(Placing().Grid->GridShown());
}

TEST_F(PlacingTest, AStoredDecorationIsFreeAndLooksNew) {
  EnterAs("building Apple_Tree at -24 -14");
  const std::int64_t gold = Gold();
  const std::int32_t uniqueId = Own(AppleTree).UniqueId;
  Lift(Own(AppleTree));
  CarryTo({-23, -8});
  Drop();
  Tap("UIBuildButtons/ButtonInventory");
  EXPECT_EQ(Own(AppleTree).Status, Building::State::Inventory);
  // The tree was carried to (-23, -8) before it was stored, yet its first cell has to be free as
  // well.
  EXPECT_TRUE(Village().Grid().IsBuild(-24, -14));

  Take(AppleTree);
  CarryTo({-22, -13});
  Drop();
  // Looking up the object by the id of the stored tree shows that the same record was placed
  // again, not a new one. The tint and the layer must not keep anything from the carrying, and the
  // gold stays as it was.
  const Object* tree = Village().GetBuildingObject(uniqueId);
  ASSERT_TRUE(tree);
  EXPECT_EQ(tree->getInChildren<MeshRenderer>()->tint(), Colour{});
  EXPECT_NE(tree->layer, GameLayers::Fx);
  EXPECT_EQ(Gold(), gold);
  Agree();
}

TEST_F(PlacingTest, ADecorationPlacedMeanwhileTakesTheIdButNotTheScaffoldOrItems) {
  constexpr std::int32_t WoodenSpoon = 20001;
  EnterAs("item Timber 20");
  Take(Lumbermill);
  // The decoration is given the id that the carried mill has at this moment, so the mill has to go
  // on under a different one.
  ASSERT_TRUE(Buildings().AddDecoInvetory(Carried().UniqueId, AppleTree, 1));
  CarryTo({-34, -20});
  Drop();
  // No OK tap is needed here: a new building dropped on a free place is built, and its time is
  // shown right away.
  Tap("UIBuildTime/ButtonComplete");
  Wait(3);
  EXPECT_FALSE(World::current().findFirst<BuildingConstruction>());
  ASSERT_TRUE(Actions::Make(Own(Lumbermill), WoodenSpoon));
  // The finished item has to appear above the mill. This fails if the shared id mixed up the
  // objects of the mill and the tree.
  const auto* goods = Village().GetVillageBuilding(Lumbermill)->object().getInChildren<UIMapItemBase>();
  Until([&] { return goods->GetItemCount() == 1; });
}

TEST_F(PlacingTest, TheViewScrollsWhileABuildingIsAtTheEdge) {
  EnterAs("");
  Take(Lumbermill);
  const Vec3 before = View().LookAt;
  // The screen is 1280 wide, so the finger is ten pixels from its right edge. The view should move
  // about 75 units to its right in half a second, which is 150 per second, and stand still once
  // the finger is up.
  Player().move({1270, 300});
  Wait(0.5);
  EXPECT_NEAR(glm::dot(View().LookAt - before, View().object().right()), 75, 10);
  Drop();
  const Vec3 after = View().LookAt;
  Wait(0.5);
  EXPECT_EQ(View().LookAt, after);
}

TEST_F(PlacingTest, AnUpgradeToAnotherModelReplacesTheObjectAndLeavesNoScaffold) {
  EnterAs("level 30\ngold 90000\ngems 9000\nbuilding Bird_Camp level 3");
  Building& camp = Own(BirdCamp);
  const Object* old = Village().GetBuildingObject(camp.UniqueId);
  ASSERT_TRUE(Placing().UpgradeBuilding(camp.UniqueId, Actions::Missing::BuyForGems));
  EXPECT_FALSE(old->child("Model")->isActive());
  Wait(1);
  // The overlay lives in UI space, so the building's world position is converted before the two
  // are compared.
  const Vec3 site = UIManager::Instance().CameraViewportToWorldPoint(*Camera::main(World::current()), old->position());
  EXPECT_LT(glm::distance(UIBuildTime::Find()->object().position(), site), 100)
      << "the time is shown above a different building";
  Tap("UIBuildTime/ButtonComplete");
  EXPECT_EQ(camp.Level, 4) << "the record changes before the animation ends";
  Wait(8);
  const VillageBuilding* grown = Village().GetPlacedBuilding(camp.UniqueId);
  // Levels 4 to 6 share one model, so going from 3 to 4 needs a new object. Within that model the
  // part for level 5 must stay hidden at level 4.
  EXPECT_EQ(grown->object().name, "BirdCamp_04_05_06(Clone)");
  EXPECT_TRUE(grown->object().child("Model")->isActive());
  EXPECT_FALSE(grown->object().descendant("BirdCamp_05")->isActive());
  EXPECT_FALSE(World::current().findFirst<BuildingConstruction>());
  EXPECT_FALSE(old->getInChildren<BuildingConstruction>(true));
  Agree();
}

TEST_F(PlacingTest, TheGroundFollowsTheFingerAndAFlickStopsWithinTheBounds) {
  EnterAs("");
  const GridPoint grabbed{-24, -15};
  Player().press(PointOf(grabbed));
  // Ten steps of (20, 10) move the finger by (200, 100) in all. One step is about 22 pixels long,
  // so the limit of 30 allows the ground to lag by one step but not by two.
  for (int step = 1; step <= 10; ++step) {
    Player().move(Player().pointOfFinger(1) + Vec2(20, 10));
    Wait(0.05);
  }
  EXPECT_LT(glm::distance(PointOf(grabbed), Player().pointOfFinger(1)), 30)
      << "the ground follows the finger after the first step";
  // The finger rests before it is lifted, so this release must not count as a flick.
  Wait(1);
  Drop();
  EXPECT_EQ(View().CurrentState(), CameraController::State::None);

  // Flicking to the right moves the view to smaller x. Six flicks are more than enough to reach
  // the bound, and the view must stop exactly on it.
  for (int flick = 0; flick < 6; ++flick) {
    Player().flick({400, 300}, {400, 0});
    if (flick == 0) EXPECT_EQ(View().CurrentState(), CameraController::State::Flick);
    Until([] { return View().CurrentState() == CameraController::State::None; });
  }
  EXPECT_EQ(View().LookAt.x, View().MinBounds.x);
}

TEST_F(PlacingTest, TheViewReturnsAfterAFocusAndIgnoresInvalidStoredValues) {
  EnterAs("");
  const Vec3 home = View().LookAt;
  Object& lab = *Village().GetBuildingObject(Own(CartLab).UniqueId);
  Village().SetFocusTarget(lab);
  View().IsCameraPositionSaveLock = true;
  View().SetDistance(300, false);
  Wait(3);
  // (640, 360) is the middle of the screen, so the focused lab has to be centred.
  EXPECT_LT(glm::distance(Player().screenReader().toScreen(lab.position()).value(), Vec2(640, 360)), 2);
  int arrivals = 0;
  Village().ReturnFocus([&] { ++arrivals; });
  Wait(3);
  EXPECT_EQ(arrivals, 1);
  EXPECT_EQ(View().LookAt, home);
  EXPECT_EQ(View().Distance, View().DefaultCameraDistance);

  // The saved position differs from the default, and the view is put back to the default before
  // FocusCamera. Only the stored value can therefore bring it to (-100, 0, -60).
  View().SetLookAtPosition({-100, 0, -60}, false);
  View().SaveCameraPosition();
  View().SetDefaultLookAtPosition();
  Village().FocusCamera();
  EXPECT_EQ(View().LookAt, Vec3(-100, 0, -60));
  // The stored text is too short and holds a value that isn't a number, so FocusCamera has to fall
  // back to the default.
  App::current().preferences().setText(LocalData::KeyMyVillageCameraLookAt, "1 nan");
  Village().FocusCamera();
  EXPECT_EQ(View().LookAt, home);
}

TEST(Ground, PlacesAndCells) {
  // Cells are 5 units wide. Below zero the quotient is cut towards zero and lowered by one: -4.9
  // gives 0 - 1 = -1, and -5.0 gives -1 - 1 = -2, so the border itself belongs to the lower cell.
  for (const auto [x, cell] :
       {std::pair{0.0f, 0}, {4.99f, 0}, {5.0f, 1}, {-0.5f, -1}, {-4.9f, -1}, {-5.0f, -2}, {-5.5f, -2}})
    EXPECT_EQ(Ground::TerrainToGridPoint({x, 0, 0}).X, cell) << x;

  Master_MyVillage layout;
  layout.startY = 11;
  layout.width = layout.height = 12;
  for (int cell = 0; cell < 144; ++cell) layout.data.insert(layout.data.end(), {1, 0, 0});
  Ground ground{MyVillageRow(layout)};
  // The middle of cell 1 is at 5 * 1 + 2 = 7. Each further cell adds 2.5, rounded up to whole
  // units: 2.5 becomes 3, and 7.5 becomes 8.
  for (const auto [size, offset] : {std::pair{1, 0.0f}, {2, 3.0f}, {3, 5.0f}, {4, 8.0f}})
    EXPECT_EQ(ground.GetBuildingCenterPosition({1, 0, size, 1}), Vec3(7 + offset, 0, 2));
  EXPECT_EQ(ground.GetTerrainHeight({0, 0, 0, 1}), -1000);
  EXPECT_EQ(ground.GetBuildAreaCount({0, 0}), 9);

  Random random;
  // With the whole ground taken there is no place left, and the answer is the zero vector.
  ground.MarkBuilding({0, 0, 12, 12}, 1, 1);
  EXPECT_EQ(ground.GetLargeBuildPoint(random), Vec3(0));
  // The strip is only two cells deep, too narrow for a large building, so the 3 x 3 gap at (5, 6)
  // is the one choice whatever the random numbers are. Its middle is 5 * 5 + 2 + 5 = 32 and 5 * 6
  // + 2 + 5 = 37.
  ground.ClearGridBuilding({0, 0, 12, 2});
  ground.ClearGridBuilding({5, 6, 3, 3});
  EXPECT_EQ(ground.GetLargeBuildPoint(random), Vec3(32, 0, 37));
}

TEST(BuildingDecoRoad, ConnectsToItsNeighbours) {
  using Tile = BuildingDecoRoad::Tile;
  // The letters name the sides with a road: left, right, up and down. The first number is the
  // shape: 0 for a single piece, an end or a straight, 1 for a bend, 2 for three neighbours, 3 for
  // a crossing. The second is the angle the shape is turned by.
  const std::pair<std::string_view, Tile> cases[]{
      {"", {0, {}}},   {"l", {0, 90}},    {"lr", {0, 90}},   {"d", {0, 0}},    {"ud", {0, 0}},
      {"lu", {1, 0}},  {"ld", {1, 270}},  {"ru", {1, 90}},   {"rd", {1, 180}}, {"lru", {2, 90}},
      {"lud", {2, 0}}, {"lrd", {2, 270}}, {"rud", {2, 180}}, {"lrud", {3, 0}}};
  for (const auto& [sides, tile] : cases) {
    const auto has = [&](char side) { return sides.find(side) != std::string_view::npos; };
    EXPECT_EQ(BuildingDecoRoad::TileFor({has('l'), has('r'), has('u'), has('d')}), tile) << sides;
  }
}

}  // namespace
}  // namespace talvora::Village
