/*
 * Leaves the village through ITravel and checks the arrival: the loading screen, the camera at the
 * cart's lot, the detail at each performance level, and what happens with an unknown map or a
 * scene that can't be built. Travel is still under way when LeaveMap returns, so the tests wait
 * before they look at the result.
 */
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/village/map/Map.hpp"
#include "engine/visual/Light.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora::Village {
namespace {

using ArrivalTest = GameFixture;

TEST_F(ArrivalTest, ACartReturnsToItsLotAndAnUnknownMapIsRefused) {
  Enter();
  ITravel& travel = ITravel::Required();
  const Ref<Map> before = Map::Instance();
  EXPECT_THROW(travel.LeaveMap(999, true), std::invalid_argument);
  EXPECT_FALSE(UILoading::Shown());

  const std::int16_t cartId = Carts().GetCartArray().front()->Id;
  // The cart chosen here decides which parking lot the camera looks at on arrival. Arriving resets
  // the id to 0.
  Maps().SetCurrentCartId(cartId);
  travel.LeaveMap(MapRows().GetMapMyVillageId(), true);
  EXPECT_TRUE(UILoading::Shown());
  // The old map must be gone before Map::Instance() is read below, or the checks could run on the
  // map that was left.
  Until([&] { return !before && !UILoading::Shown() && !UIManager::Instance().IsUIDimActive(""); });
  const Map& map = Map::Instance();
  EXPECT_TRUE(Game().IsVillage && IsShown("ButtonBuilding"));
  EXPECT_EQ(Maps().GetCurrentCartId(), 0);
  EXPECT_EQ(map.MapCamera->LookAt, map.GetBuildingParkingLot(cartId)->object().position());

  // Shadows need High and the patches need Mid, so Low has neither.
  for (const Performance level : {Performance::High, Performance::Mid, Performance::Low}) {
    GamePerformance::Instance().SetPerformanceLevel(level);
    EXPECT_EQ(map.DirLight->get<Light>()->shadows, level == Performance::High);
    EXPECT_EQ(map.Buildings->descendant("Patch", false) != nullptr, level == Performance::Mid);
  }
}

TEST_F(ArrivalTest, ASceneThatFailsToLoadOffersARestart) {
  Enter();
  ExpectError("torn");
  World::current().defineScene("MyVillage", [](World&) { throw std::runtime_error("torn"); });
  ITravel::Required().LeaveMap(MapRows().GetMapMyVillageId(), true);
  simulation.GetErrorChecker().AllowStop();
  Until("UINetworkError");
}

}  // namespace
}  // namespace talvora::Village
