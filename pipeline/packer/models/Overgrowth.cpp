/*
 * Scatters trees, boulders, crystals, grass, flowers and lily pads over a map and merges them into
 * a few coloured meshes. The public methods walk over a grid, mostly with random shifts, and let
 * the kind of growth, the relief and random numbers decide what to add at a point. Shapes of unit
 * size are placed many times with a scale, turn and position. The random numbers come from the
 * object's one generator, so the order of calls and any extra draw affect what follows.
 */
#include "pipeline/packer/models/Overgrowth.hpp"

#include <glm/gtc/matrix_transform.hpp>

namespace talvora::pipeline {
namespace {

constexpr float FullTurn = 6.2831853f;
constexpr float TreeSpacing = 10;
constexpr float PadLevel = -0.55f;  // height of the lily pads, just above the water
constexpr Colour Needles{0.17f, 0.47f, 0.33f}, Leaves{0.33f, 0.63f, 0.27f}, Cactus{0.36f, 0.63f, 0.40f};
constexpr Colour Autumn[]{{0.95f, 0.72f, 0.22f}, {0.91f, 0.50f, 0.20f}, {0.66f, 0.74f, 0.25f}};
constexpr Colour Petals[]{{1, 1, 0.97f}, {1, 0.87f, 0.3f}, {0.98f, 0.62f, 0.74f}, {0.72f, 0.66f, 0.98f}};

// The size applies first, then the turn around the vertical axis in radians, then the move. An
// uneven size thus stretches the shape along its own axes.
Mat4 placementMatrix(Vec3 place, Vec3 size, float turn = 0) {
  return glm::scale(glm::rotate(glm::translate(Mat4(1), place), turn, Up), size);
}

}  // namespace

// Vertex 0 is the centre and the rim starts at 1. The modulo closes the ring: with 8 sides, the
// last triangle is 0, 8, 1. A raised centre also tilts the rim's normals outwards and darkens the
// rim.
Mesh createFan(int sides, float tip) {
  std::vector<MeshVertex> vertices{{Up * tip, Up, {}, {}}};
  Mesh::Part indices;
  for (int side = 0; side < sides; ++side) {
    const float angle = FullTurn * float(side) / float(sides);
    const Vec3 outwards(std::sin(angle), 0, std::cos(angle));
    vertices.push_back({outwards, glm::normalize(Up + outwards * tip), {}, scaleBrightness({}, tip > 0 ? 0.86f : 1)});
    indices.insert(indices.end(), {0, std::uint32_t(side + 1), std::uint32_t((side + 1) % sides + 1)});
  }
  return Mesh(std::move(vertices), std::move(indices));
}

Mesh createFlower() {
  std::vector<MeshVertex> vertices{{Vec3(0), Up, {}, {1, 0.7f, 0.1f}}};
  Mesh::Part indices;
  for (std::uint32_t corner = 1; corner < 11; corner += 2) {
    for (const float side : {0.0f, 0.85f}) {
      // The odd corners start the petals 72 degrees apart. Each petal is 0.85 radians wide, about
      // 49 degrees, which leaves gaps of about 23 degrees.
      const float angle = FullTurn * float(corner) / 10 + side;
      vertices.push_back({{std::sin(angle), 0, std::cos(angle)}, Up, {}, {}});
    }
    indices.insert(indices.end(), {0, corner, corner + 1});
  }
  return Mesh(std::move(vertices), std::move(indices));
}

// Calls `visit` with a random point in each square of a grid.
template <class Visit>
void Overgrowth::forEachScatteredPoint(float size, float spacing, Visit visit) {
  for (float z = 0; z < size; z += spacing) {
    for (float x = 0; x < size; x += spacing) {
      // Staying off the edges of the square keeps points in neighbouring squares at least a fifth
      // of the spacing apart, which is 2 units for trees. Separate variables fix the order of the
      // two draws, which function arguments wouldn't.
      const float across = randomBetween(0.1f, 0.9f), along = randomBetween(0.1f, 0.9f);
      visit(Vec2(x, z) + Vec2(across, along) * spacing);
    }
  }
}

Mesh Overgrowth::createWoods() {
  Mesh mesh;
  forEachScatteredPoint(relief_.size(), TreeSpacing, [&](Vec2 place) {
    if (const Relief::Spot spot = relief_.at(place); spot.rock > 0.85f) addTallObject(mesh, spot.position);
  });
  // Boulders have a finer grid of their own. The chance is only drawn for points on a shore, so a
  // change to the relief also changes the random numbers of later points.
  forEachScatteredPoint(relief_.size(), 6, [&](Vec2 place) {
    const Relief::Spot spot = relief_.at(place);
    if (spot.rock > Relief::Foot + 0.04f && spot.rock < 0.68f) addBoulder(mesh, spot.position, randomBetween(2, 4.6f));
    if (spot.water > Relief::Bank && spot.water < 0.6f && randomBetween(0, 1) < 0.16f)
      addBoulder(mesh, spot.position, randomBetween(1, 2.2f));
  });
  return mesh;
}

Mesh Overgrowth::createGrove() {
  Mesh mesh;
  forEachScatteredPoint(GroveSize, TreeSpacing, [&](Vec2 place) {
    // The points lie between 1 and 59, so after centring they are at least 1 unit inside the
    // square, and trunks in adjacent copies can't coincide.
    addTallObject(mesh, Vec3(place.x, 0, place.y) - Vec3(0.5f, 0, 0.5f) * GroveSize);
  });
  return mesh;
}

Mesh Overgrowth::createGroundCover() {
  if (growth_ == Growth::Crystals) return createFlagstones();
  Mesh mesh;
  forEachScatteredPoint(relief_.size(), 5, [&](Vec2 place) { addSmallObject(mesh, relief_.at(place)); });
  return mesh;
}

void Overgrowth::addTallObject(Mesh& mesh, Vec3 place) {
  static const Mesh tier = createFan(8, 1), crown = Mesh::sphere(1, 4), stem = Mesh::cylinder(1, 1, 6),
                    shard = createFan(5, 1);
  // These are drawn before any branch, so a point uses up four numbers even if it stays empty.
  const float size = randomBetween(0.85f, 1.35f), light = randomBetween(0.88f, 1.18f), kind = randomBetween(0, 1),
              turn = randomBetween(0, FullTurn);
  // The inner matrix places a part within the object, and the outer one scales, turns and moves
  // the whole object. With a size of 1.2, a part at height 6.5 ends up 7.8 above `place`.
  const auto add = [&](const Mesh& shape, Vec3 at, Vec3 extent, Colour colour) {
    mesh.add(shape, placementMatrix(place, Vec3(size), turn) * placementMatrix(at, extent),
             scaleBrightness(colour, light));
  };
  if (growth_ == Growth::Crystals) {
    if (kind > 0.12f) return;
    add(shard, Vec3(0), {1.8f, 9, 1.8f}, scaleBrightness(colours_.water, 1.7f));
    add(shard, {2.2f, 0, 1}, {1.2f, 5, 1.2f}, scaleBrightness(colours_.water, 2));
  } else if (growth_ == Growth::Cacti) {
    // Below 0.14 there is a boulder, from 0.8 a cactus, and nothing in between.
    if (kind < 0.14f) addBoulder(mesh, place, size * 3);
    if (kind < 0.8f) return;
    add(crown, Up * 3.5f, {1.3f, 4.6f, 1.3f}, Cactus);
    add(crown, {1.9f, 4.6f, 0}, {0.85f, 2, 0.85f}, Cactus);
    add(crown, {-1.8f, 3.4f, 0}, {0.8f, 1.7f, 0.8f}, Cactus);
  } else if (kind < (growth_ == Growth::Pines ? 0.66f : 0.2f)) {
    // Before scaling, the cones start at heights 1.5, 4.9 and 8.3 and are 7.4, 6.2 and 5 high.
    // Each starts below the tip of the previous one, so there is no gap between them.
    for (const float level : {0.0f, 1.0f, 2.0f})
      add(tier, Up * (1.5f + 3.4f * level), Vec3(5.2f - 1.2f * level) + Up * 2.2f,
          scaleBrightness(Needles, 1 + 0.13f * level));
  } else {
    // The turn also selects the autumn colour, which saves a draw. A turn of 2.5 gives 250 % 3 =
    // 1, the second colour.
    const Colour colour = growth_ == Growth::Pines ? Leaves : Autumn[int(turn * 100) % std::ssize(Autumn)];
    add(stem, Vec3(0), {0.7f, 4, 0.7f}, growth_ == Growth::Pines ? Colour{0.43f, 0.27f, 0.16f} : Petals[0]);
    add(crown, Up * 6.5f, {4.8f, 4.2f, 4.8f}, colour);
  }
}

void Overgrowth::addBoulder(Mesh& mesh, Vec3 place, float size) {
  static const Mesh stone = Mesh::sphere(1, 3);
  const float height = randomBetween(0.7f, 1.1f), turn = randomBetween(0, FullTurn), light = randomBetween(0.9f, 1.15f);
  mesh.add(stone, placementMatrix(place, Vec3(1.15f, height, 0.9f) * size, turn),
           scaleBrightness(colours_.rock, light));
}

// Adds three blades of grass that face the camera.
void Overgrowth::addTuft(Mesh& mesh, Vec3 place, float size, Colour colour) {
  static const Mesh blades = [] {
    // The roots are darker than the tips. Neighbouring blades share a root corner, so seven
    // vertices are enough for three triangles.
    const Colour root = scaleBrightness({}, 0.8f);
    return Mesh({{{-0.55f, 0, 0}, Up, {}, root},
                 {{-0.15f, 0, 0}, Up, {}, root},
                 {{0.15f, 0, 0}, Up, {}, root},
                 {{0.55f, 0, 0}, Up, {}, root},
                 {{-0.85f, 1, 0.3f}, Up, {}, {}},
                 {{0, 1.45f, 0.4f}, Up, {}, {}},
                 {{0.85f, 1.05f, 0.3f}, Up, {}, {}}},
                {0, 4, 1, 1, 5, 2, 2, 6, 3});
  }();
  // The turn is at most 0.5 radians, about 29 degrees, either way. Larger turns would show the
  // flat blades from the side.
  mesh.add(blades, placementMatrix(place, Vec3(size), randomBetween(-0.5f, 0.5f)), colour);
}

void Overgrowth::addSmallObject(Mesh& mesh, const Relief::Spot& spot) {
  static const Mesh bloom = createFlower(), pad = createFan(9), pebble = createFan(5, 1);
  const Vec2 place(spot.position.x, spot.position.z);
  // `drift` changes slowly across the map, so the plants that depend on it grow in patches.
  const float chance = randomBetween(0, 1), size = randomBetween(0.8f, 1.3f), drift = smoothNoise(place + 200.0f, 48);
  const bool isDry = growth_ == Growth::Cacti;
  // The branches lead from open water to dry land, and each relies on the earlier tests having
  // failed, so their order matters.
  if (spot.water > 0.75f) {
    // With a drift of 0.5, the limit is 0.27; below -0.4, no pads grow at all. The limit on the
    // depth keeps them away from the middle of large lakes.
    if (spot.depth > 0.9f || chance > 0.12f + 0.3f * drift) return;
    // The spot's own height is that of the lake bed here, so it can't be used.
    const Vec3 afloat(place.x, PadLevel, place.y);
    mesh.add(pad, placementMatrix(afloat, Vec3(1.4f * size)), scaleBrightness(Leaves, size * 0.3f + 0.85f));
    if (size > 1.15f) mesh.add(pebble, placementMatrix(afloat, Vec3(0.7f)), Petals[2]);
  } else if (spot.water > 0.33f) {
    if (chance < 0.45f && spot.water < 0.55f) addTuft(mesh, spot.position, 2.1f * size, Leaves);
  } else if (spot.level() < 0 || spot.water > 0.1f || relief_.isPaved(place)) {
    return;
  } else if (spot.road > -0.5f || (isDry && chance < 0.05f)) {
    // `chance` is below 0.3 here, so multiplying it by 20 gives turns of up to 6 radians, almost a
    // full circle.
    if (chance < 0.3f)
      mesh.add(pebble, placementMatrix(spot.position, Vec3(0.6f, 0.35f, 0.5f) * size, chance * 20),
               scaleBrightness(colours_.road, 0.88f));
  } else if (!isDry && chance < drift * 1.6f - 0.2f) {
    // Flowers need a drift above 0.125. Adding 1 to the noise keeps the index from becoming
    // negative. With a noise of 0 and a chance of 0.2, 5.6 becomes 5 % 4 = 1, the second colour.
    const Colour colour = Petals[int((smoothNoise(place, 90) + 1) * 5 + chance * 3) % std::ssize(Petals)];
    for (int count = 0; count < 3; ++count) {
      const float across = randomBetween(-2, 2), along = randomBetween(-2, 2);
      mesh.add(bloom, placementMatrix(spot.position + Vec3(across, 0.3f, along), Vec3(0.65f * size), across), colour);
    }
  } else if (chance > (isDry ? 0.95f : spot.road > -3 ? 0.5f : 0.8f)) {
    addTuft(mesh, spot.position, size, isDry ? Colour{0.72f, 0.66f, 0.34f} : scaleBrightness(colours_.field, 0.93f));
  }
}

Mesh Overgrowth::createFlagstones() {
  constexpr float Pitch = 8;
  const Mesh slab = Mesh::plane(Vec2(Pitch - 0.6f));
  Mesh mesh;
  for (int row = 0; float(row) * Pitch < relief_.size(); ++row) {
    // Odd rows are shifted by half a slab, like bricks. The slabs are 0.6 smaller than the pitch,
    // which leaves joints between them.
    for (float x = float(row % 2) * Pitch / 2; x < relief_.size(); x += Pitch) {
      const Vec2 place(x, float(row) * Pitch);
      // The light fades from the centre of the map outwards. In a corner, 0.71 map sizes away, it
      // is about 0.32 lower.
      const float light = randomBetween(1.08f, 1.28f) - 0.45f * glm::distance(place / relief_.size(), Vec2(0.5f));
      // Leave out the slabs near the rocks, so that this mesh is smaller than the ground. The engine draws small meshes
      // first, and then skips the parts of the ground that they cover.
      if (relief_.at(place).rock < 0.25f)
        mesh.add(slab, placementMatrix({place.x, 0.05f, place.y}, Vec3(1)), scaleBrightness(colours_.road, light));
    }
  }
  return mesh;
}

}  // namespace talvora::pipeline
