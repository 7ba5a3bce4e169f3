/*
 * Builds the ground of a map as one terrain model with several meshes. A grid of spots covers the
 * plan and a rim of water, and each spot gets a position, a distance offshore and a depth into the
 * hills. These values decide which mesh a grid square belongs to, what colour it has, and where
 * trees, stones, flowers and wave crests stand. makeIsland then turns the meshes into children of
 * the model and writes their tags, colliders and wave components as template text.
 */
#include "pipeline/packer/models/Island.hpp"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "engine/base/Random.hpp"
#include "pipeline/packer/models/Overgrowth.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {
namespace {

constexpr int Rim = 10;  // width of the shallow water around the plan, in cells
constexpr int Fine = 2;  // number of the mesh's squares along each side of a cell
constexpr float SurfLevel = -1.3f, Swell = 0.2f;
constexpr float SeaLevel = SurfLevel - Swell - 0.05f;  // just below the lowest point of the surf
// Distances from the nearest land, in cells.
constexpr float BeachBegins = 0.7f, WaterLine = 2.7f, ShoreEnds = 4.2f, DeepSea = 9;
constexpr float RockLine = 9, SnowLine = 15;  // heights above the meadow
constexpr Colour Foam{1, 1, 1}, Shallows{0.5f, 0.89f, 0.86f}, Snow{0.95f, 0.97f, 1}, Pine{0.2f, 0.52f, 0.32f};

float smoothStep(float from, float to, float value) { return glm::smoothstep(from, to, value); }

class Island {
 public:
  struct Spot {
    Vec3 position;
    float offshore;  // distance to the nearest land, in cells
    float inHills;   // distance to the nearest cell that isn't a hill, in cells
  };

  // A plan of 30 columns gives (30 + 20) * 2 + 1 = 101 columns of corners. The plan needs at least
  // one row, because the first one sets the width.
  Island(const GroundPlan& plan, const GroundColours& colours)
      : plan_(plan),
        colours_(colours),
        columns_((int(plan.rows.front().size()) + 2 * Rim) * Fine + 1),
        lines_((int(plan.rows.size()) + 2 * Rim) * Fine + 1) {
    // Fill all of fromLand_ first, because calculateSpot averages over neighbouring corners,
    // including ones further along in the grid.
    for (int z = 0; z < lines_; ++z)
      for (int x = 0; x < columns_; ++x)
        fromLand_.push_back(distanceToOtherLetter(MapGround::Water, cellPositionOf(x, z), Rim + 2));
    for (int z = 0; z < lines_; ++z)
      for (int x = 0; x < columns_; ++x) spots_.push_back(calculateSpot(x, z));
  }

  // Returns the mesh of the ground. Only includes squares if `isWanted` returns true for their first corner.
  Mesh createLand(const std::function<bool(const Spot&)>& isWanted) const {
    return createSurface(isWanted, [&](int x, int z) {
      const Vec3 across = at(x + 1, z).position - at(x - 1, z).position;
      const Vec3 along = at(x, z + 1).position - at(x, z - 1).position;
      return MeshVertex{at(x, z).position, glm::normalize(glm::cross(along, across)), {}, landColour(at(x, z))};
    });
  }

  // Returns the water that moves up and down the beaches.
  Mesh createSurf() const {
    // The mesh starts 0.8 cells inland of the water line, at 1.9, so that it can cover the sand
    // when the surf rises. With a swell of 0.2 the surf reaches -1.1, which the sand meets about
    // 2.3 cells out.
    return createWater([](const Spot& spot) { return spot.offshore > WaterLine - 0.8f && spot.offshore < ShoreEnds; });
  }

  Mesh createSea() const {
    // The sea starts half a cell before the surf ends. The surf stays higher, so it covers the
    // seam.
    return createWater([](const Spot& spot) { return spot.offshore > ShoreEnds - 0.5f && spot.offshore < DeepSea; })
        .add(createOpenSea());
  }

  // Returns low white bumps for the crests of waves. They are only visible while they rise above the sea.
  Mesh createWaveCrests(std::uint64_t seed) const {
    const Mesh hump = Mesh::sphere(1, 3);
    return scatterOverSpots(seed, 0.006f, [&](Mesh& mesh, const Spot& spot, Random& random) {
      if (spot.offshore < ShoreEnds || spot.offshore > DeepSea - 0.5f) return;
      // Drop the height of the sea floor, because the WaterWave component sets the height of the
      // whole mesh.
      const Mat4 place = glm::rotate(glm::translate(Mat4(1), spot.position * Vec3(1, 0, 1)), -0.6f, Up);
      mesh.add(hump, glm::scale(place, Vec3(random.range(2.5f, 5.0f), 0.25f, 0.7f)), Foam);
    });
  }

  Mesh createWoods() const {
    const Mesh tier = Mesh::cone(1, 1, 7), stone = Mesh::sphere(1, 3);
    return scatterOverSpots(1, 0.075f, [&](Mesh& mesh, const Spot& spot, Random& random) {
      const Mat4 place = glm::scale(glm::translate(Mat4(1), spot.position), Vec3(random.range(0.8f, 1.35f)));
      const float light = random.range(0.9f, 1.25f);
      if (spot.inHills > 0.4f && spot.position.y < RockLine) {
        for (const float level : {0.0f, 1.0f, 2.0f})
          mesh.add(tier,
                   glm::scale(glm::translate(place, Up * (0.6f + 2.3f * level)), Vec3(3 - 0.65f * level) + Up * 1.3f),
                   scaleBrightness(Pine, light + 0.1f * level));
      } else if (spot.offshore > BeachBegins && spot.offshore < WaterLine + 1 && random.unit() < 0.12f) {
        mesh.add(stone, glm::scale(place, Vec3(2, 1.5f, 1.6f)), scaleBrightness(colours_.rock, light));
      }
    });
  }

  // Returns patches of flowers with clover between them. They are so flat that paths and floors hide them.
  Mesh createFlowers() const {
    const Mesh leaf = createFan(5), bloom = createFlower();
    const Colour petals[]{Snow, {1, 0.88f, 0.35f}, {0.98f, 0.68f, 0.76f}, {0.78f, 0.72f, 1}};
    return scatterOverSpots(2, 0.14f, [&](Mesh& mesh, const Spot& spot, Random& random) {
      const Vec2 place(spot.position.x, spot.position.z);
      const float chance = random.unit(), drift = smoothNoise(place + 100.0f, 24);
      // Flowers grow in drifts: a drift of 0.3 lets half the chances bloom (3 * 0.3 - 0.4 = 0.5),
      // and below about 0.13 none do.
      const bool blooms = chance < 3 * drift - 0.4f;
      if (spot.offshore > 0 || spot.inHills > 0 || (!blooms && chance > 0.15f)) return;
      const auto kind = std::size_t((smoothNoise(place, 110) + 1) * 6) % std::size(petals);
      const Colour colour = blooms ? petals[kind] : scaleBrightness(meadowColour(colours_.field, place), 1.1f);
      for (int count = 0; count < 3; ++count) {
        const Vec3 beside(random.range(-1.3f, 1.3f), 0.02f, random.range(-1.3f, 1.3f));
        const float size = blooms ? 0.52f : 0.4f;
        mesh.add(blooms ? bloom : leaf,
                 glm::scale(glm::translate(Mat4(1), spot.position + beside), Vec3(size, 0.06f, size)), colour);
      }
    });
  }

 private:
  static Vec2 cellPositionOf(int x, int z) { return Vec2(x, z) / float(Fine) - float(Rim); }
  // Positions outside the grid count as the nearest edge, so callers can look at neighbours
  // without checks.
  std::size_t indexOf(int x, int z) const {
    return std::size_t(std::clamp(z, 0, lines_ - 1) * columns_ + std::clamp(x, 0, columns_ - 1));
  }
  const Spot& at(int x, int z) const { return spots_[indexOf(x, z)]; }

  char letterAt(int x, int z) const { return plan_.letterAt(x, z, MapGround::Water); }

  // Returns the distance in cells to the nearest cell with another kind of ground, but at most `reach`. Each letter
  // stands for a kind of ground.
  float distanceToOtherLetter(char letter, Vec2 point, int reach) const {
    float nearest = float(reach);
    const int column = int(std::floor(point.x)), line = int(std::floor(point.y));
    if (letterAt(column, line) != letter) return 0;
    // Clamping the point to a cell's square gives the nearest point of that cell. From (2.5, 2.5),
    // cell (4, 2) gives (4, 2.5) and a distance of 1.5.
    for (int z = line - reach; z <= line + reach; ++z)
      for (int x = column - reach; x <= column + reach; ++x)
        if (letterAt(x, z) != letter)
          nearest = std::min(nearest, glm::distance(point, glm::clamp(point, Vec2(x, z), Vec2(x + 1, z + 1))));
    return nearest;
  }

  // Returns the distance from land, in cells, or 0 on land. Averages over the surroundings, to smooth the coast.
  float distanceFromCoast(int x, int z) const {
    constexpr int Reach = 4, Side = 2 * Reach + 1;
    float sum = 0;
    for (int index = 0; index < Side * Side; ++index)
      sum += fromLand_[indexOf(x + index % Side - Reach, z + index / Side - Reach)];
    // The average alone would be above 0 on land near the sea. The second limit forces 0 there and
    // lets the distance grow gradually from the coast.
    return std::min(sum / (Side * Side), 2 * fromLand_[indexOf(x, z)]);
  }

  Spot calculateSpot(int x, int z) const {
    const Vec2 point = cellPositionOf(x, z);
    // The noise multiplies the distance, so it varies the width of the beach but leaves land at
    // exactly 0.
    const float offshore = distanceFromCoast(x, z) * (1 + 0.22f * smoothNoise(point, 9));
    const float inHills = distanceToOtherLetter(MapGround::Rock, point, 4);
    // Hills rise over the first 2.8 cells: with noise 0 they reach 13, and halfway in, at 1.4
    // cells, 6.5. Outside the hills only the last two terms count. The ground drops by 0.5, then
    // by 0.45 for each cell past the first, so 2.7 cells offshore it is at -1.265, close to
    // SurfLevel.
    const float height = smoothStep(0, 2.8f, inHills) * std::max(4.0f, 13 + 18 * smoothNoise(point, 8)) -
                         0.5f * smoothStep(0.2f, 1, offshore) - 0.45f * std::max(0.0f, offshore - 1);
    const Vec2 place = plan_.southWest + point * plan_.cellSize;
    return {{place.x, height, place.y}, offshore, inHills};
  }

  Colour landColour(const Spot& spot) const {
    const Vec2 place(spot.position.x, spot.position.z);
    Colour colour = meadowColour(colours_.field, place);
    colour = lerp(colour, colours_.rock, smoothStep(RockLine - 2, RockLine + 1, spot.position.y));
    colour = lerp(colour, Snow, smoothStep(SnowLine - 1, SnowLine, spot.position.y));
    colour = lerp(colour, colours_.shore, smoothStep(BeachBegins - 0.3f, BeachBegins + 0.3f, spot.offshore));
    // Wet sand is a little darker.
    return scaleBrightness(colour, 1 - 0.1f * smoothStep(WaterLine - 1, WaterLine - 0.4f, spot.offshore));
  }

  Colour seaColour(float offshore, Vec2 place) const {
    const Colour deep = scaleBrightness(colours_.water, 1 + 0.05f * smoothNoise(place, 60));
    // White foam turns into shallows between 2.7 and 3.6 cells, and the deep colour takes over
    // from 3.7 to 8.
    const Colour colour = lerp(Foam, Shallows, smoothStep(WaterLine, WaterLine + 0.9f, offshore));
    return lerp(colour, deep, smoothStep(WaterLine + 1, DeepSea - 1, offshore));
  }

  MeshVertex seaVertexAt(Vec2 place, float offshore, float height) const {
    return {{place.x, height, place.y}, Up, {}, seaColour(offshore, place)};
  }

  Mesh createWater(const std::function<bool(const Spot&)>& isWanted) const {
    return createSurface(isWanted, [&](int x, int z) {
      const Spot& spot = at(x, z);
      return seaVertexAt({spot.position.x, spot.position.z}, spot.offshore, 0);
    });
  }

  // Returns the deep water around the island, which extends beyond the view of any camera.
  Mesh createOpenSea() const {
    // Lines are 25 apart out to 1000 and then jump to 3000, which makes 83 on each axis. Only the
    // dense part can show the varied colour well.
    constexpr float Step = 25, Varied = 1000, End = 3000;
    std::vector<float> lines{-End};
    for (float line = -Varied; line <= Varied; line += Step) lines.push_back(line);
    lines.push_back(End);

    const Vec3 middle = at(columns_ / 2, lines_ / 2).position;
    const auto side = std::uint32_t(lines.size());
    std::vector<MeshVertex> vertices;
    std::vector<bool> isOpen;
    for (const float z : lines) {
      for (const float x : lines) {
        const Vec2 place(middle.x + x, middle.z + z);
        // Reverse cellPositionOf to find the spot under this place. Places far outside take a spot
        // at the grid's edge.
        const Vec2 point = ((place - plan_.southWest) / plan_.cellSize + float(Rim)) * float(Fine);
        vertices.push_back(seaVertexAt(place, DeepSea, -0.4f));
        // Half of DeepSea leaves an overlap with the coastal sea, so that no gap shows between
        // them. The open sea lies 0.4 lower, which hides the overlapping part.
        isOpen.push_back(at(int(point.x), int(point.y)).offshore > DeepSea / 2);
      }
    }
    Mesh::Part indices;
    for (std::uint32_t a = 0; a + side + 1 < vertices.size(); ++a) {
      const std::uint32_t b = a + side, c = a + 1, d = b + 1;
      // In the last column c is already the start of the next row, such as 83 for a = 82, so no
      // square begins there.
      if (c % side > 0 && (isOpen[a] || isOpen[b] || isOpen[c] || isOpen[d]))
        indices.insert(indices.end(), {a, b, c, c, b, d});
    }
    return Mesh(std::move(vertices), std::move(indices));
  }

  // Makes two triangles for each wanted square. Only the first corner is tested, so meshes whose
  // conditions exclude each other never share a square, and their edges meet without gaps.
  Mesh createSurface(const std::function<bool(const Spot&)>& isWanted,
                     const std::function<MeshVertex(int, int)>& vertexAt) const {
    std::vector<MeshVertex> vertices;
    std::map<int, std::uint32_t> places;
    Mesh::Part indices;
    const auto corner = [&](int x, int z) {
      // The index is taken before the vertex is added, so size() is the new vertex's place.
      // Squares that meet at a corner share its vertex.
      const auto [place, isNew] = places.try_emplace(z * columns_ + x, std::uint32_t(vertices.size()));
      if (isNew) vertices.push_back(vertexAt(x, z));
      return place->second;
    };
    for (int z = 0; z + 1 < lines_; ++z) {
      for (int x = 0; x + 1 < columns_; ++x) {
        if (!isWanted(at(x, z))) continue;
        const std::uint32_t a = corner(x, z), b = corner(x, z + 1), c = corner(x + 1, z), d = corner(x + 1, z + 1);
        indices.insert(indices.end(), {a, b, c, c, b, d});
      }
    }
    return Mesh(std::move(vertices), std::move(indices));
  }

  // Calls `add` for a random selection of spots. `share` is the probability for each spot.
  Mesh scatterOverSpots(std::uint64_t seed, float share,
                        const std::function<void(Mesh&, const Spot&, Random&)>& add) const {
    // All draws come from one sequence, so one more or one fewer draw inside `add` changes the
    // placements after it.
    Random random(seed);
    Mesh mesh;
    for (const Spot& spot : spots_)
      if (random.unit() < share) add(mesh, spot, random);
    return mesh;
  }

  // Both are references, so the plan and the colours must outlive the island.
  const GroundPlan& plan_;
  const GroundColours& colours_;
  int columns_, lines_;
  std::vector<float> fromLand_;  // distances from the land, in cells
  std::vector<Spot> spots_;
};

}  // namespace

ModelSource::Model makeIsland(const std::string& path, const GroundPlan& plan, const GroundColours& colours) {
  using Spot = Island::Spot;
  const Island island(plan, colours);
  ModelSource::Model model{path, {}, "Terrain layer Terrain\n"};
  // Adds a child to the template and its mesh under the same path, which is how the text refers to
  // the mesh. `lines` continues the MeshRenderer line, so it must start with a space or a line
  // break unless it is empty.
  const auto add = [&](const std::string& name, const std::string& words, const std::string& lines, Mesh mesh) {
    if (mesh.vertices().empty()) return;
    model.templateText += "  " + name + " " + words + "\n    + MeshRenderer mesh " + path + "_" + name + lines + "\n";
    model.meshes.push_back({path + "_" + name, std::move(mesh)});
  };
  // `solid` ends with the collider's line, so that Grass can append a centre to it.
  const std::string flat = " castsShadow false", solid = flat + "\n    + Collider shape Mesh";
  const auto wave = [](float height, float swing) {
    return "\n    + WaterWave _defaultY " + std::to_string(height) + " _wave " + std::to_string(swing);
  };
  // The conditions for grass, rock, snow and shore don't overlap: ground at BeachBegins or further
  // out lies below 0, so it is never high enough for rock.
  const auto isMeadow = [](const Spot& spot) { return spot.offshore < BeachBegins && spot.position.y < RockLine; };
  // Lower the collider, because the game places objects half a unit above the point that a ray hits.
  add("Grass", "layer Terrain tag Grass", solid + " centre 0 -0.5 0", island.createLand(isMeadow));
  add("Rock", "layer Terrain tag Stone", solid,
      island.createLand([](const Spot& spot) { return spot.position.y >= RockLine && spot.position.y < SnowLine; }));
  add("Snow", "layer Terrain tag Snow", solid,
      island.createLand([](const Spot& spot) { return spot.position.y >= SnowLine; }));
  add("Shore", "layer Terrain tag Ground", solid,
      island.createLand([](const Spot& spot) { return spot.offshore >= BeachBegins && spot.offshore < ShoreEnds; }));
  // The collider's box is 1 high and centred at -0.5, so its top is level with the coastal sea.
  add("Sea", "layer Terrain tag Sea at 0 " + std::to_string(SeaLevel) + " 0",
      flat + "\n    + Collider size 4000 1 4000 centre 0 -0.5 0", island.createSea());
  add("Surf", "", flat + wave(SurfLevel, Swell), island.createSurf());
  add("Crests", "", flat + wave(SeaLevel - 0.1f, 0.16f), island.createWaveCrests(3));
  add("Ripples", "", flat + wave(SeaLevel - 0.1f, -0.16f), island.createWaveCrests(4));
  add("Woods", "", "", island.createWoods());
  add("Flowers", "", flat, island.createFlowers());
  return model;
}

}  // namespace talvora::pipeline
