/*
 * Checks how the control manager's target, zoom and limits turn into a position of the map camera.
 * SetUp builds a map of size 600 with a free target in its middle, and the tests let frames pass
 * before they measure, because the camera glides to its target.
 */
#include <glm/geometric.hpp>

#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/visual/Camera.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class MapCameraTest : public TestGame {
 protected:
  using Target = MapCameraControlManager::Target;

  void SetUp() override {
    world().create("Camera").add<Camera>();
    MapStage::Instance().Size = 600;
    Lens().Init(false);
    Lens().Start();
    Control().Init(Target::FreeMove, nullptr, {300, 0, 300}, Vec3(0), {10, 20, 30, 40});
    frames(1);
  }

  static MapCameraManager& Lens() { return MapCameraManager::Instance(); }
  static MapCameraControlManager& Control() { return MapCameraControlManager::Instance(); }
  float MissesBy(Vec3 focus) {
    frames(10);
    return glm::distance(Control().GetTargetPosition(), focus);
  }
};

TEST_F(MapCameraTest, EachKindOfTargetKeepsItsOwnDistanceWithinItsRange) {
  // The camera looks down at 48 degrees from a distance of 270, which puts it about 200.6 up and
  // 180.7 back.
  EXPECT_LT(glm::distance(Lens().GetPosition(), Vec3(300, 270 * 0.74314487f, 300 - 270 * 0.66913056f)), 0.01f);
  Control().Zoom(-100);
  EXPECT_EQ(Control().GetZoomDistance(), 100);
  Control().SetTarget(Target::MonsterGroup, nullptr, {100, 0, 100}, {0, 0, -30});
  // The offset shrinks with the distance: -30 * 180 / 270 = -20, so the focus is at z = 80.
  EXPECT_LT(MissesBy({100, 0, 100 - 30 * 180 / 270.0f}), 0.01f);
  Control().Zoom(100);
  EXPECT_EQ(Control().GetZoomDistance(), 270);
  Control().SetTarget(Target::FreeMove, nullptr, Vec3(0));
  EXPECT_EQ(Control().GetZoomDistance(), 100);
}

TEST_F(MapCameraTest, ADragStopsAtTheEdgesAndAtAMoveLock) {
  Control().Move({-999, 0, 999});
  // The margins leave x from 10 to 580 and z up to 600 - 30 = 570.
  EXPECT_LT(MissesBy({10, 0, 570}), 0.01f);
  Control().MoveLock({550, 0, 200}, 100);
  Control().Move({999, 0, 0});
  // The lock allows z up to 200 + 40, while the map's edge at 580 comes before 550 + 100.
  EXPECT_LT(MissesBy({580, 0, 240}), 0.01f);
  Control().Move({-999, 0, -999});
  // Here the lock alone decides, with 550 - 100 and 200 - 75.
  EXPECT_LT(MissesBy({450, 0, 125}), 0.01f);
}

TEST_F(MapCameraTest, OnlyTheLastCallbackIsCalledOnArrivalAndNoneAfterLeavingTheMap) {
  std::string heard;
  Control().SetTarget(Target::FreeMove, nullptr, {400, 0, 300}, Vec3(0), [&] { heard += "first"; });
  frames(2, 0.02f);  // one to start the movement, one for the first step, with x = 1
  // About 73.7 of the 100 units remain after this step, so x is near 326.3.
  EXPECT_NEAR(Lens().GetPosition().x, 400 - 100 * 2 / (2 + 0.48f + 0.235f), 0.01f);
  Control().Move({10, 0, 0}, [&] { heard += "second"; });
  frames(20);
  EXPECT_EQ(heard, "second");

  Control().Move({10, 0, 0}, [&] { heard += "late"; });
  frames(1);
  Lens().Free();
  Control().Free();
  // Builds the stage again, so that a surviving callback would get its chance to be called.
  SetUp();
  frames(20);
  EXPECT_EQ(heard, "second");
}

TEST_F(MapCameraTest, AShakeMovesTheCameraAndEnds) {
  const Vec3 rest = Lens().GetPosition();
  Lens().Shake(1, 5);
  frames(3, 0.01f);
  EXPECT_NE(Lens().GetPosition(), rest);
  EXPECT_EQ(Lens().GetPosition().z, rest.z);
  frames(15);
  EXPECT_EQ(Lens().GetPosition(), rest);
}

}  // namespace
}  // namespace talvora
