/*
 * Drives the player's cart over the four islands of its fixture and checks the routes it picks,
 * where it stops and what the screen shows. Warps placed by the tests link the islands. Move
 * searches for a route over ground and warps, simulated time carries the cart along it, and the
 * tests then compare its place, state and messages. The last test checks the arrow's geometry
 * alone and needs no game.
 */
#include "client/carts/UICartDirection.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "engine/physics/Body.hpp"
#include "engine/visual/Camera.hpp"
#include "tests/client/carts/Islands.hpp"

namespace talvora {
namespace {

using CartTest = Islands;
using Route = std::vector<Vec3>;

TEST_F(CartTest, ChoosesTheRouteWithTheLowestCost) {
  AddWarp(99, On(0, 22, 20));  // this warp has no pair
  Join(On(0, 20, 60), On(0, 180, 20));
  // The cost is the sum of the squared distances. First route: 100² is more than 40² + 60² through the warp, although
  // both ways are equally long. Second route: 60² is less than 40² + 100².
  EXPECT_EQ(cart->FindRoute(On(0, 120, 20)), (Route{On(0, 20, 60), On(0, 120, 20)}));
  EXPECT_EQ(cart->FindRoute(On(0, 80, 20)), Route{On(0, 80, 20)});

  // A ring of warps over three islands. The search must not circle in the ring or visit the fourth island.
  Join(On(0, 60, 20), On(1, 20, 20));
  Join(On(1, 60, 20), On(2, 20, 20));
  Join(On(2, 180, 180), On(0, 20, 180));
  // A route lists the entrance of each warp and then the goal. This one costs 40² + 40² + 40² =
  // 4800, while the ring's other way costs 160² + (120² + 160²) = 65600.
  EXPECT_EQ(cart->FindRoute(On(2, 60, 20)), (Route{On(0, 60, 20), On(1, 60, 20), On(2, 60, 20)}));
  EXPECT_EQ(cart->FindRoute(On(3, 20, 20)), Route{});
}

TEST_F(CartTest, DrivesThroughAChainOfWarpsAndReportsWhereItStops) {
  Join(On(0, 60, 20), On(1, 20, 20));
  Join(On(1, 100, 20), On(2, 20, 20));
  Join(On(1, 60, 20), On(3, 20, 20));  // the cart touches this warp, but its route doesn't use it
  int arrivals = 0;
  cart->SetStopCallback([&] { ++arrivals; });
  ASSERT_TRUE(cart->Move(On(2, 100, 20)));
  Until([&] { return arrivals > 0; });
  EXPECT_TRUE(IsAt(*cart, On(2, 100, 20)));
  EXPECT_LT(glm::distance(MapCameraControlManager::Instance().GetTargetPosition(), cart->GetPosition()), 5);
  EXPECT_EQ(cart->GetDestination(), std::nullopt);

  // The way back starts inside a warp.
  cart->Move(On(2, 20, 20));
  UntilItStands();
  cart->Move(On(1, 140, 20));
  Wait(5);
  EXPECT_TRUE(IsAt(*cart, On(1, 140, 20)));
  // The first stop uses the callback up, so the two later drives don't raise the count.
  EXPECT_EQ(arrivals, 1);

  const Vec3 place = cart->GetPosition();
  simulation.CurrentDevice().Quit();
  simulation.CurrentDevice().Start(Servers());
  Enter();
  EXPECT_EQ(Maps().GetMapInfo(sample::MossyHollow).GetCartPosition(), place);
}

TEST_F(CartTest, StopsWithAMessageIfThereIsNoRoute) {
  for (const Vec3 target : {On(1, 20, 20), On(0, -120, 20)}) {
    // The cart is already on its way when the impossible order comes, so the refusal must also end
    // the old drive and store the place where it stopped. The second target lies beside the
    // island, off the mesh.
    cart->Move(On(0, 180, 180));
    Wait(0.5);
    EXPECT_FALSE(cart->Move(target));
    EXPECT_EQ(cart->GetState(), Cart::State::Idle);
    EXPECT_EQ(Maps().GetMapInfo(sample::MossyHollow).GetCartPosition(), cart->GetPosition());
    Until("The cart can't get there.");
  }
}

TEST_F(CartTest, FindsAnotherRouteWhenBlockedAndStopsIfThereIsNone) {
  const auto wall = [](float x) {
    Mesh().carve({.placement = glm::translate(Mat4(1), On(0, x, 100)), .size = {6, 20, 220}});
  };
  cart->Move(On(0, 180, 20));
  // At speed 50 the cart covers at most 15 in this time, so it is still on the near side when the
  // wall appears at 100.
  Wait(0.3);
  wall(100);
  Join(On(0, 60, 100), On(0, 140, 100));
  Until([&] { return IsAt(*cart, On(0, 180, 20)); });
  UntilItStands();

  cart->Move(On(0, 140, 30));
  // The wall stands between the cart at 180 and the goal at 140. Both warps are beyond it too, so
  // they don't help.
  wall(160);
  Until("The cart can't get there.");
  EXPECT_EQ(cart->GetState(), Cart::State::Idle);
}

TEST_F(CartTest, StopsBesideAnObjectOnItsGoal) {
  Object& monster = World::current().create("Monster");
  monster.setPosition(On(0, 120, 60));
  monster.add<NavAgent>().radius = 2;
  cart->Move(On(0, 120, 60));
  UntilItStands();
  EXPECT_LT(glm::distance(cart->GetPosition(), On(0, 120, 60)), 10);
}

TEST_F(CartTest, MoveBesideKeepsADistance) {
  cart->MoveBeside(On(0, 120, 60));
  UntilItStands();
  EXPECT_NEAR(glm::distance(cart->GetPosition(), On(0, 120, 60)), 12, 1.5);
}

TEST_F(CartTest, PassesThroughOthersThatSurroundIt) {
  // Neighbours on this ring of radius 7 are about 3.6 apart, less than the 4 that two agents of
  // radius 2 take up, so the ring has no gap.
  for (int bird = 0; bird < 12; ++bird) {
    Object& waiting = World::current().create("Bird");
    waiting.setPosition(cart->GetPosition() + fromEuler({0, 30.0f * static_cast<float>(bird), 0}) * Forward * 7.0f);
    waiting.add<NavAgent>().radius = 2;
  }
  cart->Move(On(0, 120, 60));
  Until([&] { return IsAt(*cart, On(0, 120, 60)); });
}

TEST_F(CartTest, AWarpShowsAnIconThatCarriesTheCart) {
  const auto icons = [] { return World::current().findAll<UIMapIcon>(); };
  Join(On(0, 60, 20), On(1, 20, 20));
  cart->Move(On(0, 60, 20));
  UntilItStands();
  ASSERT_EQ(icons().size(), 1u);
  EXPECT_FLOAT_EQ(icons()[0]->object().position().y, cart->GetHeight() + 10);

  cart->SetBattleMode();
  Wait(0.2);
  EXPECT_TRUE(icons().empty());
  cart->SetNormalMode();
  // The first click carries the cart to the far warp, the second one back. The place is checked
  // without a wait, so the jump has to happen within the click.
  for (const Vec3 exit : {On(1, 20, 20), On(0, 60, 20)}) {
    Wait(0.2);
    ASSERT_EQ(icons().size(), 1u);
    icons()[0]->OnClick();
    EXPECT_TRUE(IsAt(*cart, exit));
  }
  cart->Move(On(0, 60, 80));
  UntilItStands();
  EXPECT_TRUE(icons().empty());
}

TEST_F(CartTest, ARouteEndsAtAnInactiveWarp) {
  Join(On(0, 60, 20), On(1, 20, 20)).IsActivate = false;
  // A log that flies to the cart causes no message.
  Object& log = World::current().create("Log");
  log.add<Collider>();
  log.add<Body>().isKinematic = true;
  log.setPosition(On(0, 60, 20));
  Wait(0.1);
  EXPECT_FALSE(IsShown("This arch is still asleep."));
  log.destroy();
  // Nor does a cart that stands in the warp from the start.
  cart->SetPosition(On(0, 60, 20));
  Wait(0.1);
  EXPECT_FALSE(IsShown("This arch is still asleep."));
  cart->SetPosition(On(0, 20, 20));

  ASSERT_TRUE(cart->Move(On(1, 100, 20)));
  UntilItStands();
  EXPECT_TRUE(IsAt(*cart, On(0, 60, 20)));
  EXPECT_TRUE(IsShown("This arch is still asleep."));
  EXPECT_TRUE(World::current().findAll<UIMapIcon>().empty());
}

TEST_F(CartTest, ARouteAvoidsAnInactiveShortCut) {
  Warp& gate = Join(On(0, 40, 20), On(0, 170, 170));
  // Through the gate the cost is 20² + 20² = 800, against 170² + 150² = 51400 for the direct way.
  // Once inactive, the gate drops out and the goal alone remains.
  EXPECT_EQ(cart->FindRoute(On(0, 190, 170)).size(), 2u);
  gate.IsActivate = false;
  EXPECT_EQ(cart->FindRoute(On(0, 190, 170)).size(), 1u);
}

TEST_F(CartTest, DoesNotMoveWhileRisingOrSinking) {
  const Object& model = *cart->object().child("Model");
  cart->Appear();
  EXPECT_FALSE(cart->Move(On(0, 100, 20)));
  EXPECT_LT(model.position().y, -49);
  Wait(1);

  int leavings = 0;
  cart->Disappear([&] { ++leavings; });
  Wait(1.5);  // longer than the rise would take
  EXPECT_FALSE(cart->Move(On(0, 100, 20)));
  EXPECT_TRUE(UIManager::Instance().IsUIDimActive(""));
  Wait(1);
  EXPECT_EQ(leavings, 1);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
  EXPECT_FALSE(UIMain::Find()->IsShow());

  cart->Appear();
  UntilItStands();
  EXPECT_EQ(model.localPosition(), Vec3(0));
}

TEST_F(CartTest, TheBoostBeginsAndEndsWithItsBuff) {
  constexpr std::int32_t TailWind = 2;  // speeds the cart up to 150 percent
  Self().AddBuff(TailWind, Timer::GetUnixTime() + 3);
  Wait(0.1);
  // The base speed is 50, and 150 percent of it is 75. The buff lasts 3 seconds, so the wait of 5
  // below outlasts it.
  EXPECT_FLOAT_EQ(cart->GetAgent().speed, 75);
  const std::size_t withEffect = cart->object().children().size();
  Wait(5);
  EXPECT_EQ(cart->object().children().size(), withEffect - 1);
  EXPECT_FALSE(cart->IsBoostOn());
  EXPECT_FLOAT_EQ(cart->GetAgent().speed, 50);
}

TEST_F(CartTest, TheArrowReplacesTheDisplayWithoutFlickering) {
  cart->SetSkipUIMainShowHide(false);
  // The position 1.02 appears twice with different results: coming from inside, it is not enough
  // to show the arrow; coming from 1.035, it is not enough to hide it. This gap between the two
  // limits prevents flickering.
  const std::pair<float, bool> steps[]{{0.5f, false}, {1.02f, false}, {1.035f, true}, {1.02f, true}, {0.99f, false}};
  for (const auto& [x, isArrowShown] : steps) {
    cart->object().setPosition(Camera::main(World::current())->fromViewport({x, 0.5f, 100}));
    Wait(0.1);
    EXPECT_EQ(UICartDirection::Shown() != nullptr, isArrowShown) << x;
    EXPECT_EQ(UIMain::Find()->IsShow(), !isArrowShown) << x;
  }
}

TEST(CartArrowTest, LiesOnItsTrack) {
  // On a 1280 by 720 screen the outer track runs 12 inside the edges, with y growing upward. The
  // fifth point meets it at (760, 708), and the notch lowers that to 688 without changing x. The
  // sixth would meet it at a height of about 57, but the map button pushes it up to 182.
  const std::pair<Vec3, Vec2> cases[]{
      {{1.5f, 0.5f, 1}, {1268, 360}},
      {{1.5f, 0.5f, -1}, {12, 360}},  // behind the camera
      {{0.5f, -1, 1}, {640, 12}},
      {{0.5f, 2, 1}, {640, 658}},                                          // in the notch of the track
      {{0.5f + 2 * 120 / 1280.f, 0.5f + 2 * 348 / 720.f, 1}, {760, 688}},  // on the notch's slope
      {{1.2f, -0.1f, 1}, {1268, 182}},                                     // above the map button
  };
  for (const auto& [seen, place] : cases)
    EXPECT_LT(glm::distance(UICartDirection::GetTrackPosition(seen, {1280, 720}), place), 0.01f) << place.x;
}

}  // namespace
}  // namespace talvora
