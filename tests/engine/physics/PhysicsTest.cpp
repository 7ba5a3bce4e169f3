/*
 * Checks rays, triggers and bodies on simple shapes. Tests change the fields of colliders and the
 * places of objects directly, and the next ray or stepPhysics() has to notice. Listener records
 * trigger events as text: + for enter, = for stay and - for exit, each with the other object's
 * name. Most trigger tests step once, then take and clear that text, so a comparison covers the
 * events of a single step.
 */
#include <gtest/gtest.h>

#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

class Listener : public Component, public TriggerListener {
 public:
  std::string heard;
  std::function<void(Collider&)> onEnter;
  void onTriggerEnter(Collider& other) override {
    heard += "+" + other.object().name + " ";
    // Runs after the event is recorded, because the callback may destroy the other object.
    if (onEnter) onEnter(other);
  }
  void onTriggerStay(Collider& other) override { heard += "=" + other.object().name + " "; }
  void onTriggerExit(Collider& other) override { heard += "-" + other.object().name + " "; }
};

class PhysicsTest : public testing::Test {
 protected:
  Collider& add(std::string name, ColliderShape shape, Vec3 position) {
    Object& object = world.create(std::move(name));
    object.setPosition(position);
    Collider& collider = object.add<Collider>();
    collider.shape = shape;
    return collider;
  }
  // The trigger has no body of its own, so it reports only colliders that belong to one.
  Listener& addWarp(std::string name, Vec3 position) {
    Collider& warp = add(std::move(name), ColliderShape::Sphere, position);
    warp.radius = 2;
    warp.isTrigger = true;
    return warp.object().add<Listener>();
  }
  Collider& addCart(Vec3 position) {
    Collider& cart = add("cart", ColliderShape::Capsule, position);
    // Kinematic, so the cart stays where a test puts it but still counts as having a body.
    cart.object().add<Body>().isKinematic = true;
    return cart;
  }
  World world;
  Physics& physics = world.service<Physics>();
};

TEST_F(PhysicsTest, RaysHitAllShapesAtTheirPosition) {
  const auto slope = std::make_shared<TriangleMesh>();
  // A slope of 45 degrees made of 20 quads. Quad i has its own four points, from i * 4 on, and its
  // triangles wind so that they face up.
  for (int i = 0; i < 20; ++i) {
    for (const Vec3 corner : {Vec3(i, i, 0), Vec3(i, i, 9), Vec3(i + 1, i + 1, 0), Vec3(i + 1, i + 1, 9)})
      slope->points.push_back(corner);
    for (const unsigned corner : {0u, 1u, 2u, 2u, 1u, 3u}) slope->indices.push_back(i * 4 + corner);
  }
  // The distances include the scale of 2 set below. The box reaches up to 1, so a ray from 10
  // travels 9; the capsule of height 3 reaches up to 3, which leaves 7; and the slope is at 14 for
  // x = 14, which leaves 26. A ray that starts inside the box misses it.
  const struct {
    ColliderShape shape;
    Ray ray;
    float distance;  // 0 if the ray misses
    Vec3 normal;
  } cases[] = {
      {ColliderShape::Box, {{0, 10, 0}, -Up}, 9, Up},
      {ColliderShape::Box, {{1.9f, 10, 0}, -Up}, 9, Up},
      {ColliderShape::Box, {{0, 0, 0}, -Up}, 0, {}},
      {ColliderShape::Sphere, {{-9, 0, 0}, Right}, 8, -Right},
      {ColliderShape::Sphere, {{-9, 1.1f, 0}, Right}, 0, {}},
      {ColliderShape::Capsule, {{-9, 1.5f, 0}, Right}, 8, -Right},
      {ColliderShape::Capsule, {{0, 10, 0}, -Up}, 7, Up},
      {ColliderShape::Plane, {{1.5f, 10, 1.5f}, -Up}, 10, Up},
      {ColliderShape::Plane, {{2.5f, 10, 0}, -Up}, 0, {}},
      {ColliderShape::Mesh, {{14, 40, 9}, -Up}, 26, {-0.70710678f, 0.70710678f, 0}},
      {ColliderShape::Mesh, {{14, 40, 19}, -Up}, 0, {}},
  };
  for (const auto& test : cases) {
    Collider& collider = add("wall", test.shape, Vec3(0));
    collider.object().setLocalScale(Vec3(2));
    collider.size = test.shape == ColliderShape::Plane ? Vec3(2) : Vec3(2, 1, 1);
    collider.height = 3;
    collider.mesh = slope;
    const auto hit = physics.raycast(test.ray);
    EXPECT_EQ(hit.has_value(), test.distance > 0) << static_cast<int>(test.shape) << " " << test.distance;
    if (hit) {
      EXPECT_NEAR(hit->distance, test.distance, 1e-4f) << static_cast<int>(test.shape);
      EXPECT_NEAR(glm::distance(hit->normal, test.normal), 0, 1e-4f) << static_cast<int>(test.shape);
      EXPECT_EQ(hit->collider, &collider);
    }
    collider.object().destroy();
    // Removes the destroyed collider, so that the next case has the world to itself.
    world.endFrame();
  }
}

TEST_F(PhysicsTest, RaysReturnTheNearestFirstFilterLayersAndNoticeMoves) {
  Collider& far = add("far", ColliderShape::Box, {0, 0, 30});
  Collider& trigger = add("trigger", ColliderShape::Box, {0, 0, 10});
  Collider& hidden = add("hidden", ColliderShape::Box, {0, 0, 5});
  trigger.isTrigger = true;
  // Default rays skip this layer, though they do hit triggers.
  hidden.object().layer = Layers::IgnoreRaycast;
  const Ray ray{{0, 0, 0}, Forward};
  const auto names = [&](float distance = Physics::Unlimited, std::uint32_t layers = Physics::DefaultLayers) {
    std::string all;
    for (const RayHit& hit : physics.raycastAll(ray, distance, layers)) all += hit.collider->object().name + " ";
    return all;
  };
  EXPECT_EQ(names(), "trigger far ");
  EXPECT_EQ(names(Physics::Unlimited, Physics::AllLayers), "hidden trigger far ");
  EXPECT_EQ(names(15), "trigger ");
  far.object().setPosition({0, 0, 8});
  EXPECT_EQ(physics.raycast(ray)->collider, &far);
  // Only fields change here, without any call that could announce it. The box now lies around x =
  // 3, beside the ray.
  far.size.x = 0.1f;
  far.centre.x = 3;
  EXPECT_EQ(names(), "trigger ");
  trigger.object().setActive(false);
  EXPECT_EQ(names(), "");
}

TEST_F(PhysicsTest, TriggersReportCollidersThatEnterStayAndLeave) {
  Listener &west = addWarp("west", {0, 0, 0}), &east = addWarp("east", {100, 0, 0});
  // Has no body, so the warp around it must never report it.
  add("tree", ColliderShape::Box, {1, 0, 0});
  Collider& cart = addCart({10, 0, 0});
  auto& driver = cart.object().add<Listener>();
  // One step, then the events of west, east and the cart's own listener, in this order.
  const auto heard = [&] {
    stepPhysics(world);
    return std::exchange(west.heard, "") + "| " + std::exchange(east.heard, "") + "| " +
           std::exchange(driver.heard, "");
  };
  EXPECT_EQ(heard(), "| | ");
  // The distance of 2.4 is less than the warp's radius of 2 plus the cart's 0.5. Both sides hear
  // of it.
  cart.object().setPosition({2.4f, 0, 0});
  EXPECT_EQ(heard(), "+cart | | +west ");
  EXPECT_EQ(heard(), "=cart | | =west ");
  cart.object().setPosition({100, 1, 0});
  EXPECT_EQ(heard(), "-cart | +cart | -west +east ") << "a teleport triggers both leave and enter";
  cart.object().setActive(false);
  EXPECT_EQ(heard(), "| | ") << "deactivating an object doesn't trigger leave";
  cart.object().setActive(true);
  EXPECT_EQ(heard(), "| +cart | +east ");
  east.object().setPosition({200, 0, 0});
  EXPECT_EQ(heard(), "| -cart | -east ") << "moving the trigger counts, too";
  east.object().setPosition({100, 0, 0});
  // The handler destroys and deactivates the cart in the middle of the event. The cart's listener
  // must then hear nothing more, and no exit follows in the next step.
  east.onEnter = [&](Collider& other) { other.object().destroy(), other.object().setActive(false); };
  EXPECT_EQ(heard(), "| +cart | ");
  world.endFrame();
  stepPhysics(world);
  EXPECT_EQ(east.heard, "");
}

TEST_F(PhysicsTest, TriggersOnlyDetectCollidersWithABody) {
  Listener& warp = addWarp("warp", Vec3(0));
  Object& crate = add("crate", ColliderShape::Box, Vec3(0)).object();
  Object& cart = addCart({10, 0, 0}).object();
  const auto heard = [&] {
    stepPhysics(world);
    return std::exchange(warp.heard, "");
  };
  EXPECT_EQ(heard(), "");
  // A collider counts as part of a body further up in its hierarchy. The crate has to keep its
  // place in the world when it gets a parent, or it would end up at the cart, 10 units away.
  crate.setParent(&cart);
  EXPECT_EQ(heard(), "+crate ");
  crate.setParent(nullptr);
  EXPECT_EQ(heard(), "-crate ");
  crate.add<Body>().isKinematic = true;
  EXPECT_EQ(heard(), "+crate ");
}

TEST_F(PhysicsTest, TriggersHaveTheirExactShape) {
  // The warp has a radius of 2. The sphere at (1.9, 1.9) is 2.69 away, more than 2.5, although the
  // bounding boxes overlap. The box at 3.2 ends at 2.2, but turned by 45 degrees its edge reaches
  // 1.79 and touches.
  const struct {
    ColliderShape shape;
    Vec3 position;
    float yaw;
    bool touches;
  } cases[] = {
      {ColliderShape::Sphere, {2.4f, 0, 0}, 0, true},      {ColliderShape::Sphere, {1.9f, 0, 1.9f}, 0, false},
      {ColliderShape::Box, {2.9f, 0, 0}, 0, true},         {ColliderShape::Box, {2.9f, 0, 0}, 45, true},
      {ColliderShape::Box, {3.2f, 0, 0}, 0, false},        {ColliderShape::Box, {3.2f, 0, 0}, 45, true},
      {ColliderShape::Capsule, {2.4f, 2.2f, 0}, 0, false}, {ColliderShape::Capsule, {1.5f, 2.2f, 0}, 0, true},
  };
  Listener& warp = addWarp("warp", Vec3(0));
  for (const auto& test : cases) {
    Collider& other = add("other", test.shape, test.position);
    other.size = Vec3(2);
    other.object().setRotation(fromEuler({0, test.yaw, 0}));
    // Without gravity the body stays at the tested position during the step.
    other.object().add<Body>().useGravity = false;
    stepPhysics(world);
    EXPECT_EQ(!std::exchange(warp.heard, "").empty(), test.touches)
        << static_cast<int>(test.shape) << " at " << test.position.x << ", yaw " << test.yaw;
    other.object().destroy();
    world.endFrame();
  }
}

TEST_F(PhysicsTest, BodiesMoveByForcesOncePerStep) {
  Object& item = world.create("item");
  Body& body = item.add<Body>();
  body.useGravity = false;
  body.mass = 2;
  body.addForce({100, 0, 0});
  stepPhysics(world);
  stepPhysics(world);
  EXPECT_NEAR(body.velocity.x, 1, 1e-5f) << "a force acts for one step: 100 / 2 * 0.02";
  // The velocity changes before the position does, so both steps move the item by 1 * 0.02.
  EXPECT_NEAR(item.position().x, 0.04f, 1e-5f);
  body.drag = 10;
  stepPhysics(world);
  // Drag takes away 10 * 0.02 of the velocity, which leaves 0.8.
  EXPECT_NEAR(body.velocity.x, 0.8f, 1e-5f);
  body.stop();
  body.useGravity = true;
  stepPhysics(world);
  // Gravity is added first and drag then reduces the sum. The mass of 2 plays no part.
  EXPECT_NEAR(body.velocity.y, -9.81f * 0.02f * 0.8f, 1e-5f);
}

}  // namespace
}  // namespace talvora
