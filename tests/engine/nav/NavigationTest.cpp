/*
 * Checks paths, agents and obstacles on a small mesh that is built anew for each test. The fixture
 * defines the areas, adds the floors and the wall and then builds the mesh, before a test places
 * agents on it. Agents move and obstacles carve in stepNavigation(), so a change shows its effect
 * only after frames() has run. Queries such as findPath() work on the mesh as it is at that
 * moment.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/nav/NavAgent.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/nav/Navigation.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr int Field = 3, Road = 4;

// Both triangles wind so that they face up as long as to is greater than from on both axes.
// Swapping one axis would turn the floor upside down.
TriangleMesh floorOf(Vec2 from, Vec2 to, float height = 0) {
  return {{{from.x, height, from.y}, {from.x, height, to.y}, {to.x, height, from.y}, {to.x, height, to.y}},
          {0, 1, 2, 2, 1, 3}};
}

// A floor of 60 by 60 units, with a wall across it that leaves a gap of 10 units in the east. There is also a separate
// island.
class NavigationTest : public testing::Test {
 protected:
  NavigationTest() {
    NavAreas::define(Field, "Field");
    NavAreas::define(Road, "Road");
    mesh.add(floorOf({0, 0}, {60, 60}), Mat4(1), Field);
    mesh.add(floorOf({70, 0}, {90, 60}), Mat4(1), Road);
    Object& wall = world.create("wall");
    // With the size below, the wall covers x from 0 to 50 and z from 29 to 31, standing on the
    // floor.
    wall.setPosition({25, 2, 30});
    wall.add<Collider>().size = {50, 4, 2};
    mesh.addColliders(wall, NavAreas::NotWalkable);
    mesh.build({.maxClimb = 0.5f});
  }
  NavAgent& addAgent(Vec3 position) {
    Object& object = world.create("agent");
    object.setPosition(position);
    NavAgent& agent = object.add<NavAgent>();
    agent.speed = 10;
    // Full speed is reached after 0.1 seconds, which is two frames.
    agent.acceleration = 100;
    return agent;
  }
  void frames(int count) {
    for (int i = 0; i < count; ++i) stepNavigation(world, 0.05f);
  }
  // While a path is pending, the agent doesn't count as arrived, whatever the distance says.
  static bool arrived(const NavAgent& agent) {
    return !agent.isPathPending() && agent.pathStatus() == NavPathStatus::Complete &&
           agent.remainingDistance() <= agent.stoppingDistance;
  }
  World world;
  NavMesh& mesh = world.service<NavMesh>();
};

TEST_F(NavigationTest, PathsAreShortAndReportIfTheyArePartial) {
  NavPath path;
  ASSERT_TRUE(mesh.findPath({10, 0, 10}, {50, 0, 20}, NavAreas::All, path));
  EXPECT_EQ(path.status, NavPathStatus::Complete);
  EXPECT_EQ(path.corners.size(), 2u) << "an unobstructed path is a straight line";

  ASSERT_TRUE(mesh.findPath({10, 0, 20}, {10, 0, 40}, NavAreas::All, path));
  EXPECT_EQ(path.status, NavPathStatus::Complete);
  // The way leads past the wall's end with half a unit of clearance: from (10, 20) to (50.5,
  // 28.5), 3 units along z, and the same slanted stretch back to (10, 40).
  const float shortest = 2 * std::hypot(40.5f, 8.5f) + 3;
  EXPECT_NEAR(path.length(), shortest, 1.5f);
  EXPECT_LE(path.corners.size(), 4u);

  // The floor ends at 60 and the island begins at 70, so the path leads to the edge nearest to the
  // goal and is partial.
  ASSERT_TRUE(mesh.findPath({10, 0, 10}, {80, 0, 10}, NavAreas::All, path));
  EXPECT_EQ(path.status, NavPathStatus::Partial);
  EXPECT_GT(path.corners.back().x, 58);
  EXPECT_FALSE(mesh.findPath({10, 0, 10}, {65, 0, 10}, NavAreas::All, path))
      << "the goal is between the floor and the island";
  EXPECT_EQ(path.status, NavPathStatus::Invalid);
  EXPECT_FALSE(mesh.findPath({10, 0, 10}, {50, 0, 20}, NavAreas::mask({"Road"}), path));
}

TEST_F(NavigationTest, TheNearestPointIsWithinTheRadiusAndAreas) {
  const auto from = [&](Vec3 point, float radius, int areas = NavAreas::All) {
    const auto found = mesh.findNearest(point, radius, areas);
    return found ? std::lround(found->x) : -1;
  };
  // The mesh ends a little inside the geometry, so the nearest x rounds to 89 instead of 90.
  EXPECT_EQ(from({100, 0, 30}, 20), 90 - 1);
  EXPECT_EQ(from({100, 0, 30}, 5), -1);
  EXPECT_EQ(from({100, 0, 30}, 100, NavAreas::mask({"Field"})), 60 - 1);
  EXPECT_EQ(from({50.4f, 1, 20}, 3), 50);
  const auto beside = mesh.findNearest({25, 0, 30}, 5);
  ASSERT_TRUE(beside);
  EXPECT_GT(std::abs(beside->z - 30), 1) << "nothing is walkable inside a wall";
}

TEST_F(NavigationTest, AnAgentWalksAroundTheWallAndStopsAtItsDestination) {
  NavAgent& agent = addAgent({10, 0, 20});
  agent.stoppingDistance = 3;
  ASSERT_TRUE(agent.setDestination({10, 0, 40}));
  EXPECT_TRUE(agent.isPathPending());
  EXPECT_FALSE(arrived(agent));
  // One second at speed 10 is enough to pass 15, but not to reach the destination.
  frames(20);
  EXPECT_FALSE(agent.isPathPending());
  EXPECT_GT(agent.object().position().x, 15);
  EXPECT_NEAR(yawOf(agent.object().forward()), yawOf(agent.velocity()), 30);
  // Ends the loop after 20 seconds if the agent never arrives. The way of about 86 units takes
  // less than half of that.
  int left = 400;
  while (!arrived(agent) && --left > 0) frames(1);
  EXPECT_TRUE(arrived(agent));
  EXPECT_NEAR(glm::distance(agent.object().position(), Vec3(10, 0, 40)), 3, 0.3f);
  frames(1);
  EXPECT_EQ(agent.velocity(), Vec3(0));
}

TEST_F(NavigationTest, DisablingPausesAndDeactivatingResetsThePath) {
  NavAgent& agent = addAgent({10, 0, 10});
  agent.setDestination({50, 0, 10});
  frames(20);
  agent.setEnabled(false);
  // A disabled agent neither moves its object nor pulls it back. Once enabled, it heads for the
  // old destination from the new place, so x grows and z shrinks.
  agent.object().setPosition({30, 0, 20});
  frames(20);
  EXPECT_EQ(agent.object().position(), Vec3(30, 0, 20));
  agent.setEnabled(true);
  EXPECT_FALSE(arrived(agent));
  frames(10);
  EXPECT_GT(agent.object().position().x, 31);
  EXPECT_LT(agent.object().position().z, 20);

  // The stop has to outlast disabling and enabling, or the agent would walk on here.
  agent.stop();
  frames(2);
  const Vec3 held = agent.object().position();
  agent.setEnabled(false);
  agent.setEnabled(true);
  frames(5);
  EXPECT_LT(glm::distance(agent.object().position(), held), 0.1f);

  agent.object().setActive(false);
  agent.object().setActive(true);
  frames(5);
  EXPECT_FALSE(agent.hasPath());
}

TEST_F(NavigationTest, AnAgentCanHaveAnotherPositionThanItsObject) {
  NavAgent& agent = addAgent({10, 0, 10});
  // The agent now walks on its own, visible in nextPosition(), while its object stays where it is.
  agent.updatePosition = agent.updateRotation = false;
  agent.setDestination({50, 0, 10});
  frames(20);
  EXPECT_EQ(agent.object().position(), Vec3(10, 0, 10));
  EXPECT_GT(agent.nextPosition().x, 15);
  // Brings the agent back to its object before they are coupled again. Otherwise the object would
  // jump to the agent; so it moves just one frame's way, 10 * 0.05.
  agent.setNextPosition(agent.object().position());
  agent.updatePosition = true;
  frames(1);
  EXPECT_NEAR(agent.object().position().x, 10.5f, 0.2f);
  EXPECT_TRUE(agent.warp({80, 0, 20}));
  EXPECT_NEAR(agent.object().position().x, 80, 0.1f);
  EXPECT_FALSE(agent.hasPath());
  EXPECT_FALSE(agent.warp({500, 0, 0}));
  // After the failed warp the agent accepts no destination, not even one on the mesh.
  EXPECT_FALSE(agent.setDestination({10, 0, 10}));
}

TEST_F(NavigationTest, AnAgentFollowsItsObjectAndSurvivesANewMesh) {
  NavAgent& agent = addAgent({10, 0, 10});
  agent.setDestination({50, 0, 10});
  frames(5);
  agent.object().setPosition({40, 0, 20});
  stepNavigation(world, 0);
  frames(5);
  EXPECT_GT(agent.object().position().x, 40);
  EXPECT_GT(glm::length(agent.velocity()), 5) << "a frame without time doesn't slow the agent down";
  mesh.clear();
  frames(5);
  EXPECT_FALSE(agent.isOnNavMesh());
  mesh.add(floorOf({0, 0}, {60, 60}));
  mesh.build();
  // The agent needs a frame to find its place on the new mesh before it can take a destination.
  frames(1);
  EXPECT_TRUE(agent.setDestination({50, 0, 10}));
  frames(60);
  EXPECT_TRUE(arrived(agent));
}

TEST_F(NavigationTest, CarvingTakesEffectInTheNextFrame) {
  NavAgent& agent = addAgent({55, 0, 10});
  agent.setDestination({55, 0, 55});
  frames(2);
  // Closes the gap in the wall.
  Object& gate = world.create("gate");
  gate.setPosition({55, 0, 30});
  auto& obstacle = gate.add<NavObstacle>();
  obstacle.shape = NavObstacleShape::Box;
  // Covers x from 48 to 62, which overlaps the wall's end at 50 and the floor's edge at 60, so no
  // gap remains.
  obstacle.size = {14, 2, 4};
  obstacle.carving = true;
  const auto status = [&] {
    NavPath path;
    mesh.findPath({55, 0, 10}, {55, 0, 55}, NavAreas::All, path);
    return path.status;
  };
  EXPECT_EQ(status(), NavPathStatus::Complete);
  frames(1);
  EXPECT_EQ(status(), NavPathStatus::Partial);
  // The frame that carves the hole only marks the path as stale; the next one replaces it.
  EXPECT_TRUE(agent.isPathStale());
  frames(1);
  EXPECT_FALSE(agent.isPathStale());
  EXPECT_EQ(agent.pathStatus(), NavPathStatus::Partial);

  // A tiny move must not open the gap, not even for one frame.
  gate.setPosition({55, 0, 30.05f});
  frames(1);
  EXPECT_EQ(status(), NavPathStatus::Partial);
  gate.setPosition({35, 0, 10});
  frames(1);
  EXPECT_EQ(status(), NavPathStatus::Complete);
  gate.setPosition({55, 0, 30});
  frames(1);
  NavPath path;
  EXPECT_FALSE(mesh.findPath({10, 0, 10}, {55, 0, 30}, NavAreas::All, path))
      << "the goal is inside the obstacle's hole";
  gate.setActive(false);
  // The hole stays until the next step, just as carving it took one.
  EXPECT_EQ(status(), NavPathStatus::Partial);
  frames(1);
  EXPECT_EQ(status(), NavPathStatus::Complete);
}

TEST_F(NavigationTest, AgentsPassEachOther) {
  // East and west swap places on one line, with the guard standing in the middle of it.
  NavAgent &east = addAgent({10, 0, 10}), &west = addAgent({30, 0, 10}), &guard = addAgent({20, 0, 10});
  east.setDestination({30, 0, 10});
  west.setDestination({10, 0, 10});
  east.avoidancePriority = 10;
  float nearest = 100;
  for (int i = 0; i < 80; ++i) {
    frames(1);
    // Measured after each frame, because the agents could pass through each other and still
    // arrive.
    nearest = std::min(nearest, glm::distance(east.nextPosition(), west.nextPosition()));
  }
  EXPECT_TRUE(arrived(east));
  EXPECT_TRUE(arrived(west));
  EXPECT_GT(nearest, 0.6f);
  EXPECT_NEAR(guard.nextPosition().x, 20, 0.1f) << "the others walk around an agent that stands still";
}

TEST_F(NavigationTest, AnAgentPassesThreeOthersSideBySide) {
  // The spacing of 3.6 is twice the radius, so the three touch and form a barrier from 5.1 to
  // 15.9. The runner can't slip between them and has to go around.
  for (const float z : {6.9f, 10.5f, 14.1f}) addAgent({20, 0, z}).radius = 1.8f;
  NavAgent& runner = addAgent({12, 0, 10.2f});
  runner.radius = 1.8f;
  runner.setDestination({28, 0, 10});
  frames(100);
  EXPECT_TRUE(arrived(runner));
}

}  // namespace
}  // namespace talvora
