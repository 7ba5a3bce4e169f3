/*
 * Checks what drawWorld hands to the graphics backend and how stepVisuals ages particles and
 * trails. The fixture creates a world with one camera and a backend that records the frame instead
 * of showing it; tests change components, step the time with run() and inspect the first recorded
 * view. The camera stands at the origin and looks along positive z, so objects at a depth of about
 * 10 are in sight.
 */
#include <gtest/gtest.h>

#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "engine/visual/renderers/Particles.hpp"
#include "engine/visual/renderers/SpriteRenderer.hpp"
#include "engine/visual/renderers/Trail.hpp"
#include "tests/support/visual/RecordingBackend.hpp"

namespace talvora {
namespace {

class DrawWorldTest : public testing::Test {
 protected:
  DrawWorldTest() { world.create("Camera").add<Camera>(); }

  MeshRenderer& box(Vec3 place) {
    Object& object = world.create("Box");
    object.setPosition(place);
    auto& renderer = object.add<MeshRenderer>();
    renderer.mesh = std::make_shared<Mesh>(Mesh::box({1, 1, 1}));
    return renderer;
  }
  // Draws the world anew at each call, so a change to a component shows up in the next result.
  const View& draw() {
    drawWorld(world, backend, {800, 600});
    return backend.last.views.at(0);
  }
  void run(float seconds) {
    // Adding 0.1 repeatedly isn't exact in floating point. The small margin prevents an extra
    // step: 0.3 seconds are three steps, at 0, 0.1 and 0.2.
    for (float t = 0; t < seconds - 0.001f; t += 0.1f) stepVisuals(world, 0.1f);
  }

  World world;
  RecordingBackend backend;
};

TEST_F(DrawWorldTest, ShowsActiveObjectsInSightOnTheCamerasLayers) {
  MeshRenderer& seen = box({0, 0, 10});
  // Only the first box may be drawn. The others are behind the camera, disabled, inactive, or on
  // layer 5, whose bit is cleared in the camera's mask.
  box({0, 0, -10});
  box({0, 0, 10}).setEnabled(false);
  box({0, 0, 10}).object().setActive(false);
  MeshRenderer& masked = box({0, 0, 10});
  masked.object().layer = 5;
  world.findFirst<Camera>()->mask = ~(1u << 5);
  ASSERT_EQ(draw().meshes.size(), 1u);
  EXPECT_EQ(draw().meshes[0].mesh, seen.mesh);
}

TEST_F(DrawWorldTest, TintsAndOwnMaterialsStayWithTheirRenderer) {
  MeshRenderer& first = box({0, 0, 10});
  first.materials = {std::make_shared<Material>()};
  first.setTint({1, 0, 0});
  first.ownMaterial().colour = {0, 1, 0};
  MeshRenderer& copy = *world.clone(first.object()).get<MeshRenderer>();
  // The clone starts with the same material, so it needs its own before the change; otherwise the
  // first box would turn blue as well.
  copy.ownMaterial().colour = {0, 0, 1};
  EXPECT_EQ(first.materials[0]->colour, Colour(0, 1, 0));
  EXPECT_EQ(draw().meshes[0].tint, Colour(1, 0, 0));
  first.clearTint();
  EXPECT_EQ(draw().meshes[0].tint, Colour());
}

TEST_F(DrawWorldTest, DrawsSpritesByOrderThenFromFarToNear) {
  const auto sprite = [&](float depth, int order, float red) {
    Object& object = world.create("Sprite");
    object.setPosition({0, 0, depth});
    auto& renderer = object.add<SpriteRenderer>();
    renderer.sprite = Sprite(std::make_shared<Texture>(Picture(8, 8)));
    renderer.colour = {red, 0, 0};
    renderer.sortingOrder = order;
  };
  sprite(5, 0, 0.2f);
  sprite(20, 1, 0.3f);
  sprite(9, 0, 0.1f);
  std::vector<std::uint32_t> colours;
  for (const ShapeDraw& shape : draw().shapes) {
    colours.push_back(draw().vertices[draw().indices[shape.firstIndex]].colour);
  }
  // The red values number the expected order. Both sprites of order 0 come first, the one at depth
  // 9 before the one at 5, and the sprite of order 1 comes last although it is the farthest.
  const std::vector<std::uint32_t> expected{packColour({0.1f, 0, 0}), packColour({0.2f, 0, 0}),
                                            packColour({0.3f, 0, 0})};
  EXPECT_EQ(colours, expected);
}

TEST_F(DrawWorldTest, OneShotParticlesAreAliveUntilTheLastDisappears) {
  Object& object = world.create("Spark");
  // Inactive from the start, so that both passes begin with an activation.
  object.setActive(false);
  auto& spark = object.add<Particles>();
  spark.loops = false;
  spark.duration = 0.5f;
  spark.lifetime = {1, 1};
  spark.burst = 3;
  spark.rate = 0;
  for (int pass = 0; pass < 2; ++pass) {  // the second time as if reused from a pool
    object.setActive(true);
    run(0.3f);
    EXPECT_EQ(spark.count(), 3u);
    run(0.4f);
    // After 0.7 seconds the duration of 0.5 is over, but the particles live for 1 second and keep
    // the effect alive. After 1.3 seconds they are gone.
    EXPECT_FALSE(spark.isPlaying());
    EXPECT_TRUE(spark.isAlive());
    run(0.6f);
    EXPECT_FALSE(spark.isAlive());
    object.setActive(false);
  }
}

TEST_F(DrawWorldTest, EachLoopOfParticlesHasOneBurst) {
  auto& spark = world.create("Spark").add<Particles>();
  spark.rate = 0;
  spark.burst = 3;
  // Long enough that no particle disappears during the test, so the count is the sum of all
  // bursts.
  spark.lifetime = {100, 100};
  stepVisuals(world, 0);  // as while the game is paused
  for (int i = 0; i < 5; ++i) stepVisuals(world, 0.25f);
  // The steps add up to 1.25 seconds, which reaches the second loop: 2 * 3 = 6. The step of length
  // zero must not cause a third burst.
  EXPECT_EQ(spark.count(), 6u);
}

TEST_F(DrawWorldTest, ParticlesFadeOutOrDisappearWhenStopped) {
  auto& smoke = world.create("Smoke").add<Particles>();
  smoke.rate = 20;
  run(0.5f);
  smoke.emits = false;
  const std::size_t before = smoke.count();
  run(0.2f);
  EXPECT_EQ(smoke.count(), before);
  // Without emission the effect goes on playing, and the count stays the same because no particle
  // is old enough to disappear.
  EXPECT_TRUE(smoke.isPlaying());
  smoke.stop();
  // stop() lets the existing particles live on, whereas stopAndClear() removes them at once.
  EXPECT_TRUE(smoke.isAlive());
  smoke.stopAndClear();
  EXPECT_FALSE(smoke.isAlive());
}

TEST_F(DrawWorldTest, ATrailFadesAndIsClearedByATimeOfZero) {
  Object& object = world.create("Arrow");
  auto& trail = object.add<Trail>();
  for (int i = 0; i < 4; ++i) {
    object.setPosition({float(i), 0, 10});
    run(0.1f);
  }
  EXPECT_GT(draw().shapes.size(), 0u);
  // With no time to remain visible, the points recorded so far vanish in the next step.
  trail.time = 0;
  run(0.1f);
  EXPECT_EQ(draw().shapes.size(), 0u);
}

}  // namespace
}  // namespace talvora
