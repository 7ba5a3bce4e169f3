/*
 * Builds a small village entirely from code, without loading models. The mesh functions join
 * coloured primitives into one mesh per kind of thing, and put() places such a mesh in the world
 * as an object. Height is y, the ground lies at 0, and fronts of houses, pigs and carts face -z,
 * where the camera stands. Objects of the same kind share their mesh and differ in place, yaw and
 * size.
 */
#include "apps/preview/SampleScene.hpp"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/visual/Camera.hpp"
#include "engine/visual/Light.hpp"
#include "engine/visual/renderers/Line.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "engine/visual/renderers/Particles.hpp"
#include "engine/visual/renderers/Trail.hpp"

namespace talvora {
namespace {

constexpr Colour Grass{0.56f, 0.78f, 0.36f}, Path{0.93f, 0.82f, 0.60f}, Wood{0.66f, 0.45f, 0.30f},
    Cream{0.99f, 0.94f, 0.82f}, Red{0.91f, 0.38f, 0.33f}, Teal{0.30f, 0.69f, 0.70f}, Yellow{0.98f, 0.78f, 0.30f},
    Leaf{0.36f, 0.66f, 0.36f}, Pink{0.98f, 0.68f, 0.70f}, Dark{0.25f, 0.20f, 0.22f}, Stone{0.72f, 0.72f, 0.74f},
    Water{0.40f, 0.74f, 0.88f};

Mat4 at(Vec3 place, Vec3 degrees = Vec3(0), Vec3 scale = Vec3(1)) {
  // The product works from right to left: a part is scaled, then turned about its own origin, then
  // moved. In another order, the turn would also swing the part around the model's origin.
  return glm::translate(Mat4(1), place) * glm::mat4_cast(fromEuler(degrees)) * glm::scale(Mat4(1), scale);
}

Mesh house(Colour roof) {
  Mesh mesh;
  mesh.add(Mesh::box({4.4f, 0.4f, 4.0f}, 0.1f), at({0, 0.2f, 0}), Stone);
  // Boxes are placed by their centre, cylinders and cones by their base. The walls reach from 0.3
  // to 2.9, so they sink 0.1 into the stone base and into the roof, which leaves no gaps.
  mesh.add(Mesh::box({4, 2.6f, 3.6f}, 0.15f), at({0, 1.6f, 0}), Cream);
  // A cylinder with four sides is a pyramid with a flat top. The turn by 45 degrees aligns its
  // sides with the walls: 3.4 * cos 45° is about 2.4, so the eaves stand out 0.4 at the sides and
  // 0.6 at front and back.
  mesh.add(Mesh::cylinder(3.4f, 2.0f, 4, 0.5f), at({0, 2.8f, 0}, {0, 45, 0}), roof);
  mesh.add(Mesh::box({0.6f, 1.4f, 0.6f}, 0.08f), at({1.1f, 4.2f, 0.6f}), Stone);
  mesh.add(Mesh::box({0.9f, 1.5f, 0.2f}, 0.08f), at({0, 1.15f, -1.8f}), Wood);
  for (const float x : {-1.25f, 1.25f}) {
    mesh.add(Mesh::box({0.9f, 0.9f, 0.16f}, 0.06f), at({x, 1.9f, -1.8f}), Wood);
    // The pane's front is at -1.92 and the frame's at -1.88, so the pane shows instead of
    // flickering in the same plane.
    mesh.add(Mesh::box({0.66f, 0.66f, 0.2f}, 0.02f), at({x, 1.9f, -1.82f}), Water);
  }
  return mesh;
}

Mesh tree() {
  Mesh mesh;
  mesh.add(Mesh::cylinder(0.28f, 1.2f, 10, 0.2f), at({0, 0, 0}), Wood);
  mesh.add(Mesh::sphere(1.2f, 8), at({0, 2.1f, 0}, {}, {1, 0.95f, 1}), Leaf);
  mesh.add(Mesh::sphere(0.85f, 8), at({0.35f, 2.95f, 0.2f}), {0.46f, 0.74f, 0.40f});
  return mesh;
}

Mesh fir() {
  Mesh mesh;
  mesh.add(Mesh::cylinder(0.22f, 0.8f, 8), at({0, 0, 0}), Wood);
  // The cones start at 0.6, 1.45 and 2.3 with radii 1.25, 0.97 and 0.69. Each is 1.5 high, so it
  // covers the lowest 0.65 of the next one.
  for (int i = 0; i < 3; ++i) {
    mesh.add(Mesh::cone(1.25f - 0.28f * float(i), 1.5f, 12), at({0, 0.6f + 0.85f * float(i), 0}),
             {0.26f + 0.05f * float(i), 0.56f + 0.05f * float(i), 0.42f});
  }
  return mesh;
}

Mesh piggy() {
  Mesh mesh;
  mesh.add(Mesh::sphere(0.7f, 12), at({0, 0.85f, 0}, {}, {1, 0.95f, 1.15f}), Pink);
  mesh.add(Mesh::sphere(0.5f, 12), at({0, 1.3f, -0.6f}), Pink);
  // The turn by -90 degrees points the cylinder towards -z, so the snout ends at -1.18.
  mesh.add(Mesh::cylinder(0.2f, 0.18f, 14), at({0, 1.24f, -1.0f}, {-90, 0, 0}), {0.93f, 0.52f, 0.56f});
  // x is only a sign here, which mirrors the eyes, ears and legs; the ears' tilt needs it too.
  for (const float x : {-1.0f, 1.0f}) {
    mesh.add(Mesh::sphere(0.07f, 6), at({0.2f * x, 1.45f, -1.0f}), Dark);
    mesh.add(Mesh::cone(0.16f, 0.3f, 8), at({0.28f * x, 1.65f, -0.55f}, {0, 0, -20 * x}), {0.93f, 0.52f, 0.56f});
    for (const float z : {-0.4f, 0.4f}) mesh.add(Mesh::cylinder(0.16f, 0.4f, 8), at({0.35f * x, 0, z}), Pink);
  }
  return mesh;
}

Mesh cart() {
  Mesh mesh;
  mesh.add(Mesh::box({1.8f, 0.9f, 2.8f}, 0.15f), at({0, 1.1f, 0}), Teal);
  mesh.add(Mesh::box({1.5f, 0.5f, 2.4f}, 0.1f), at({0, 1.55f, 0}), Wood);
  // Laid along z, the cover reaches from -0.6 to 1.4. It ends flush with the back of the cart and
  // leaves the front open.
  mesh.add(Mesh::cylinder(0.95f, 2.0f, 14), at({0, 1.7f, -0.6f}, {90, 0, 0}), Cream);
  for (const float x : {-1.0f, 1.0f}) {
    for (const float z : {-0.85f, 0.85f}) {
      // After the turn the cylinder extends towards -x from its origin, so half its width is added
      // to centre it at 0.98. The hub is 0.06 wider and stands out 0.03 on both sides.
      mesh.add(Mesh::cylinder(0.5f, 0.24f, 16), at({x * 0.98f + 0.12f, 0.5f, z}, {0, 0, 90}), Wood);
      mesh.add(Mesh::cylinder(0.2f, 0.3f, 10), at({x * 0.98f + 0.15f, 0.5f, z}, {0, 0, 90}), Yellow);
    }
  }
  return mesh;
}

Object& put(World& world, const std::string& name, MeshPtr mesh, Vec3 place, float yaw = 0, float size = 1) {
  // One material serves all objects made here, as the colours are in the meshes. A change to it
  // would show on all of them.
  static const MaterialPtr painted = std::make_shared<Material>();
  Object& object = world.create(name);
  object.setPosition(place);
  object.setRotation(fromEuler({0, yaw, 0}));
  object.setLocalScale(Vec3(size));
  auto& renderer = object.add<MeshRenderer>();
  renderer.mesh = std::move(mesh);
  renderer.materials = {painted};
  return object;
}

void addLand(World& world) {
  Mesh land;
  land.add(Mesh::cylinder(30, 3, 48, 32), at({0, -3, 0}), Grass);
  land.add(Mesh::box({5, 0.1f, 44}, 0.05f), at({0, 0, 0}, {0, 8, 0}), Path);
  // Raised by 0.01 so that the tops of the two paths don't coincide where they cross. The pond
  // below works alike: its water is slightly thicker than the wider disc under it, which remains
  // visible as a rim of 0.6.
  land.add(Mesh::box({40, 0.1f, 4}, 0.05f), at({0, 0.01f, -3}, {0, -6, 0}), Path);
  land.add(Mesh::cylinder(4.6f, 0.1f, 32), at({12, 0, 9}), Path);
  land.add(Mesh::cylinder(4.0f, 0.12f, 32), at({12, 0, 9}), Water);
  put(world, "Land", std::make_shared<Mesh>(land), {0, 0, 0});
  put(world, "Sea", std::make_shared<Mesh>(Mesh().add(Mesh::plane({400, 400}), at({0, -1.2f, 0}), Water)), {0, 0, 0});
}

}  // namespace

void buildSampleScene(World& world) {
  world.service<Environment>() = {.fogStart = 60, .fogEnd = 220};

  Object& eye = world.create("Main Camera");
  eye.tag = "MainCamera";
  // Looking down by 36 degrees from a height of 21, the centre of the view meets the ground about
  // 29 further on, near z = -1.
  eye.setPosition({0, 21, -30});
  eye.setRotation(fromEuler({36, 0, 0}));
  auto& camera = eye.add<Camera>();
  camera.fieldOfView = 38;

  Object& sun = world.create("Directional light");
  sun.setRotation(fromEuler({48, 38, 0}));
  sun.add<Light>();

  addLand(world);
  const MeshPtr redHouse = std::make_shared<Mesh>(house(Red)), tealHouse = std::make_shared<Mesh>(house(Teal)),
                yellowHouse = std::make_shared<Mesh>(house(Yellow));
  put(world, "House", redHouse, {-8, 0, 4}, 20);
  put(world, "House", tealHouse, {6, 0, 3}, -14, 0.9f);
  put(world, "House", yellowHouse, {-9, 0, -10}, 8, 0.85f);
  put(world, "House", redHouse, {-2.5f, 0, 15}, 0, 0.9f);

  const MeshPtr trees[] = {std::make_shared<Mesh>(tree()), std::make_shared<Mesh>(fir())};
  // The fixed seed repeats the same numbers in each run. The trees form a ring between 17 and 28
  // from the centre, outside the houses and inside the land's edge at 30.
  Random random(7);
  for (int i = 0; i < 70; ++i) {
    const float turn = random.range(0.0f, 6.28f), away = random.range(17.0f, 28.0f);
    put(world, "Tree", trees[i % 2], {std::cos(turn) * away, 0, std::sin(turn) * away}, random.range(0.0f, 360.0f),
        random.range(0.7f, 1.3f));
  }
  const MeshPtr pig = std::make_shared<Mesh>(piggy());
  put(world, "Piggy", pig, {-2.5f, 0, -9}, 15);
  put(world, "Piggy", pig, {3, 0, -11}, -30, 0.8f);
  put(world, "Piggy", pig, {8, 0, -5}, 60, 0.9f);

  Object& wagon = put(world, "Cart", std::make_shared<Mesh>(cart()), {1.5f, 0, -3.4f}, 84);
  auto& dust = wagon.add<Particles>();
  dust.colour = {1, 0.95f, 0.85f, 0.7f};
  dust.endColour = {1, 0.95f, 0.85f, 0};
  dust.size = {0.5f, 0.9f};
  dust.lifetime = {0.8f, 1.6f};
  dust.endSize = 2;
  dust.area = {1, 0, 2};

  Object& smoke = world.create("Smoke");
  // Just above the chimney of the first red house, whose top is at 4.9. Only these numbers connect
  // them, so moving or turning that house means moving the smoke.
  smoke.setPosition({-6.8f, 5, 4.3f});
  auto& puffs = smoke.add<Particles>();
  puffs.rate = 4;
  puffs.lifetime = {2, 3.5f};
  puffs.size = {0.7f, 1};
  puffs.endSize = 2.2f;
  puffs.spread = 12;
  puffs.colour = {1, 1, 1, 0.75f};

  Object& route = world.create("Route");
  auto& line = route.add<Line>();
  // 21 points from x = -10 to 10, which swing by up to 1 around z = -4.5.
  for (int i = 0; i <= 20; ++i) line.points.push_back({-10 + i, 0.3f, -4.5f + std::sin(float(i) * 0.5f)});
  line.width = line.endWidth = 0.25f;
  line.colour = line.endColour = {1, 1, 1, 0.9f};
}

}  // namespace talvora
