/*
 * Builds the model of a map's ground by sampling a Relief once on a grid and cutting meadow,
 * beach, road, slopes and sea out of the same samples. Each of these layers has a function that is
 * positive where the layer exists, and a painter that turns samples into coloured vertices. The
 * layers overlap slightly and lie at different depths, so that the upper one hides the seam.
 * Plants come last, and the template text refers to the meshes by names that must match those in
 * the model.
 */
#include "pipeline/packer/models/Terrain.hpp"

#include <algorithm>
#include <functional>
#include <glm/gtc/matrix_transform.hpp>
#include <map>
#include <sstream>

#include "pipeline/packer/models/Overgrowth.hpp"

namespace talvora::pipeline {
namespace {

using Spot = Relief::Spot;

constexpr int Steps = 3;          // number of the mesh's squares along each side of a cell
constexpr int RingsOfGroves = 4;  // number of rings of tree squares around the map
// Meshes are numbered from 0 up to this count, both in makeTerrain and in the text from
// createGroveLines.
constexpr int KindsOfGrove = 3;
constexpr float WaterLevel = -0.7f;
constexpr float BeachEnds = 0.18f;  // fraction of water where the beach ends

// A grid of points on the map's ground, with an additional row on each side for the edge of the plateau around the map.
class Landscape {
 public:
  using Measure = std::function<float(const Spot&)>;
  using Painter = std::function<MeshVertex(const Spot&)>;

  // Stores the samples row by row, so that index + 1 is the next point to the east and index +
  // side_ the next to the north. The same lines serve both axes, which makes the grid square.
  Landscape(const Relief& relief, float step) {
    const float margin = RingsOfGroves * Overgrowth::GroveSize;
    std::vector<float> lines{-margin};
    // Continues up to one step past the size, so that rounding in the repeated addition can't
    // leave the last line short of the map's edge.
    for (float line = 0; line < relief.size() + step; line += step) lines.push_back(line);
    lines.push_back(relief.size() + margin);
    side_ = lines.size();
    for (const float z : lines)
      for (const float x : lines) spots_.push_back(relief.at({x, z}));
  }

  // Returns the part of the ground where `measure` is positive, and cuts triangles where it reaches zero. Splits each
  // square along the diagonal that follows the shore better, so that the edges don't look jagged.
  Mesh cut(const Measure& measure, const Painter& paint) const {
    std::vector<MeshVertex> vertices;
    Mesh::Part indices;
    // Maps a pair of grid points to its vertex, so that neighbouring triangles share vertices
    // instead of repeating them. The inside point comes first in the key, whichever way a triangle
    // runs along the edge.
    std::map<std::pair<std::size_t, std::size_t>, std::uint32_t> made;
    // Returns the vertex where the ground ends between two points of the grid. If both are the same point, returns the
    // vertex at that point.
    const auto vertex = [&](std::size_t inside, std::size_t outside) {
      const auto [entry, isNew] = made.try_emplace({inside, outside}, std::uint32_t(vertices.size()));
      if (isNew)
        vertices.push_back(paint(inside == outside ? spots_[inside] : interpolateEdge(inside, outside, measure)));
      return entry->second;
    };
    // Walks around the triangle, keeping corners that are inside and adding a vertex on each side
    // where the measure changes sign. One corner inside gives a triangle, two give a
    // quadrilateral, and none gives an empty polygon that adds nothing.
    const auto addTriangle = [&](std::array<std::size_t, 3> corners) {
      std::vector<std::uint32_t> polygon;
      for (std::size_t corner = 0; corner < 3; ++corner) {
        const std::size_t here = corners[corner], next = corners[(corner + 1) % 3];
        const bool isIn = measure(spots_[here]) > 0;
        if (isIn) polygon.push_back(vertex(here, here));
        if (isIn != (measure(spots_[next]) > 0)) polygon.push_back(isIn ? vertex(here, next) : vertex(next, here));
      }
      // Splits the polygon into a fan around its first corner, which keeps the direction of the
      // original triangle. Four corners become the triangles 0, 1, 2 and 0, 2, 3.
      for (std::size_t last = 2; last < polygon.size(); ++last)
        indices.insert(indices.end(), {polygon[0], polygon[last - 1], polygon[last]});
    };
    // Visits each square by its south-west corner. The northernmost row and the last point of each
    // row have no square of their own. All four triangles below are ordered so that they face up.
    for (std::size_t at = 0; at + side_ < spots_.size(); ++at) {
      if (at % side_ == side_ - 1) continue;
      const std::size_t east = at + 1, north = at + side_, across = north + 1;
      if (waterDifference(at, across) < waterDifference(east, north)) {
        addTriangle({at, north, across});
        addTriangle({at, across, east});
      } else {
        addTriangle({at, north, east});
        addTriangle({east, north, across});
      }
    }
    return Mesh(std::move(vertices), std::move(indices));
  }

 private:
  // Assumes that the measure is positive at `inside` and zero or less at `outside`, so the divisor
  // is never zero. Measures of 3 and -1 give t = 0.75, three quarters of the way to the outside
  // point.
  Spot interpolateEdge(std::size_t inside, std::size_t outside, const Measure& measure) const {
    const Spot &a = spots_[inside], &b = spots_[outside];
    const float t = measure(a) / (measure(a) - measure(b));
    return {lerp(a.position, b.position, t), lerp(a.water, b.water, t), lerp(a.rock, b.rock, t),
            lerp(a.depth, b.depth, t), lerp(a.road, b.road, t)};
  }

  float waterDifference(std::size_t one, std::size_t other) const {
    return std::abs(spots_[one].water - spots_[other].water);
  }

  std::size_t side_ = 0;
  std::vector<Spot> spots_;
};

class GroundPainter {
 public:
  GroundPainter(const GroundColours& colours, Growth growth) : colours_(colours), isDesert_(growth == Growth::Cacti) {}

  MeshVertex grassVertex(const Spot& spot) const {
    const Vec2 place = positionOf(spot);
    // Only deserts use this: sand takes the shore's colour near water. The noise shifts the limits
    // by up to 0.04, which makes the border of the damp area irregular.
    const float watered = glm::smoothstep(0.02f, 0.2f, spot.depth + 0.04f * smoothNoise(place, 14));
    const Colour colour = isDesert_ ? lerp(duneColour(colours_.field, place), colours_.shore, watered)
                                    : meadowColour(colours_.field, place);
    // `road` is negative on the meadow, so grass darkens over the last 4 units before the road, by
    // 10% at its edge. Rock darkens it by up to another 20%, because 0.5 * 0.4 = 0.2.
    return flatVertex(spot, scaleBrightness(colour, 1 - 0.1f * glm::smoothstep(-4.0f, 0.0f, spot.road) -
                                                        0.5f * std::min(spot.rock, Relief::Foot)));
  }

  MeshVertex beachVertex(const Spot& spot) const { return flatVertex(spot, colours_.shore); }

  MeshVertex roadVertex(const Spot& spot) const {
    const float worn = glm::smoothstep(0.0f, 3.0f, spot.road);
    return flatVertex(
        spot, scaleBrightness(colours_.road, 0.88f + 0.12f * worn + 0.05f * smoothNoise(positionOf(spot), 8.3f)));
  }

  // Blends from bare rock to the colour of the hilltop where the fraction of rock rises from 0.7
  // to 0.86. Banks, where water outweighs rock, get a darker shore colour instead. The normal is
  // provisional, and makeTerrain recalculates it after cutting.
  MeshVertex slopeVertex(const Spot& spot) const {
    const Colour top = isDesert_ ? lerp(colours_.rock, duneColour(colours_.field, positionOf(spot)), 0.45f)
                                 : scaleBrightness(colours_.field, 0.72f);
    const Colour rock = lerp(scaleBrightness(colours_.rock, 0.8f), top, glm::smoothstep(0.7f, 0.86f, spot.rock));
    return {spot.position, Up, {}, spot.rock > spot.water ? rock : scaleBrightness(colours_.shore, 0.85f)};
  }

  // Ignores the height of the ground, so that the surface is level. Foam depends on `water`, which
  // changes close to the shore, while the darker colour of deep water depends on `depth`, which
  // covers a larger area.
  MeshVertex waterVertex(const Spot& spot) const {
    const Colour shallows = lerp(colours_.water, {0.6f, 0.95f, 0.88f}, 0.7f);
    Colour colour = lerp(shallows, colours_.water, glm::smoothstep(0.58f, 0.95f, spot.depth));
    colour = lerp(Colour(), colour, glm::smoothstep(0.55f, 0.74f, spot.water));  // white foam near the shore
    return {{spot.position.x, WaterLevel, spot.position.z},
            Up,
            {},
            scaleBrightness(colour, 1 + 0.06f * smoothNoise(positionOf(spot), 11))};
  }

 private:
  static Vec2 positionOf(const Spot& spot) { return {spot.position.x, spot.position.z}; }
  static MeshVertex flatVertex(const Spot& spot, Colour colour) { return {spot.position, Up, {}, colour}; }

  const GroundColours& colours_;
  const bool isDesert_;
};

// Returns template text that places trees on the plateau around the map.
std::string createGroveLines(const std::string& meshes, float size) {
  const int across = int(size / Overgrowth::GroveSize);
  std::ostringstream lines;
  lines << "  Groves\n";
  // `count` only rises for squares outside the map. It picks both the turn and the mesh, and as 4
  // and 3 have no common divisor, all 12 combinations occur before one repeats. The first grove
  // has count 1, so it turns by 90 degrees and uses mesh 1.
  for (int z = -RingsOfGroves, count = 0; z < across + RingsOfGroves; ++z) {
    for (int x = -RingsOfGroves; x < across + RingsOfGroves; ++x) {
      if (x >= 0 && z >= 0 && x < across && z < across) continue;
      const Vec2 middle = (Vec2(x, z) + 0.5f) * Overgrowth::GroveSize;
      lines << "    Grove at " << middle.x << " " << Relief::Plateau << " " << middle.y << " turn 0 "
            << ++count % 4 * 90 << " 0\n      + MeshRenderer mesh " << meshes << count % KindsOfGrove << "\n";
    }
  }
  return lines.str();
}

}  // namespace

// The rows start in the north but `z` counts from the south: with 5 rows, z = 0 reads rows[4].
// Checking `z` first also keeps an empty plan from reaching rows.front(). All rows must be as long
// as the first.
char GroundPlan::letterAt(int x, int z, char outside) const {
  const int depth = int(rows.size());
  if (x < 0 || z < 0 || z >= depth || x >= int(rows.front().size())) return outside;
  return rows[std::size_t(depth - 1 - z)][std::size_t(x)];
}

ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours) {
  ModelSource::Model model{path, {}, "Terrain tag Terrain layer Terrain\n"};
  const auto add = [&](const std::string& name, const std::string& lines, Mesh mesh) {
    // Skips a layer that the map doesn't have, such as the sea on dry land, along with the text
    // that would refer to it.
    if (mesh.vertices().empty()) return;
    model.templateText +=
        "  " + name + " tag Terrain layer Terrain\n    + MeshRenderer mesh " + path + "_" + name + lines + "\n";
    model.meshes.push_back({path + "_" + name, std::move(mesh)});
  };
  const std::string flat = " castsShadow false", solid = flat + "\n    + Collider shape Mesh";

  const Relief relief(plan);
  const Landscape land(relief, plan.cellSize / Steps);
  const GroundPainter painter(colours, plan.growth);
  const auto paint = [&](auto part) { return std::bind_front(part, painter); };
  // `level()` is a fraction, and `road` is a distance. The factors give them a similar scale, because cut()
  // interpolates between the results.
  const auto field = [](const Spot& spot) { return std::min(spot.level() * 10, spot.road * -0.5f); };
  const auto sand = [](const Spot& spot, float begins) { return (spot.water - begins) * 20; };
  // The meadow ends at a water fraction of 0.18 but the beach already begins at 0.08. In between,
  // the beach lies 0.04 lower and is covered by grass.
  const Mesh meadow = land.cut([&](const Spot& spot) { return std::min(field(spot), -sand(spot, BeachEnds)); },
                               paint(&GroundPainter::grassVertex));
  const Mesh beach = land.cut([&](const Spot& spot) { return std::min(field(spot), sand(spot, BeachEnds - 0.1f)); },
                              paint(&GroundPainter::beachVertex));
  // Each layer continues a little below its neighbour, so that there are no gaps.
  const auto lower = [](float depth) { return glm::translate(Mat4(1), Up * -depth); };
  add("Grass", solid, Mesh(meadow).add(beach, lower(0.04f)));
  // Reaches 0.6 units beyond the road's edge, below the grass.
  const Mesh road = land.cut([](const Spot& spot) { return std::min(spot.level() * 10, (spot.road + 0.6f) * 0.5f); },
                             paint(&GroundPainter::roadVertex));
  add("Road", solid, Mesh().add(road, lower(0.06f)));
  // Begins at a level of 0.08, where carts can still drive, so that the slopes start underneath
  // the drivable layers.
  Mesh slopes = land.cut([](const Spot& spot) { return 0.08f - spot.level(); }, paint(&GroundPainter::slopeVertex));
  slopes.recalculateNormals();
  add("Slopes", solid, Mesh().add(slopes, lower(0.08f)));
  add("Sea", flat,
      land.cut([](const Spot& spot) { return spot.water - Relief::Bank; }, paint(&GroundPainter::waterVertex)));

  Overgrowth overgrowth(relief, plan.growth, colours);
  add("Woods", "", overgrowth.createWoods());
  add("Litter", flat, overgrowth.createGroundCover());
  // Adds these directly instead of through add(), because createGroveLines places each mesh many
  // times.
  for (int kind = 0; kind < KindsOfGrove; ++kind)
    model.meshes.push_back({path + "_Grove" + std::to_string(kind), overgrowth.createGrove()});
  model.templateText += createGroveLines(path + "_Grove", relief.size());
  return model;
}

}  // namespace talvora::pipeline
