/*
 * Turns a ground plan of letters into smooth terrain that can be queried at any point. The
 * constructor joins the road cells into line segments once. After that, `at` blends the letters of
 * nearby cells into shares of water and rock, derives the height from these and measures the
 * distance to the roads. The colour functions are independent of the plan and vary a ground colour
 * with noise that depends only on the place.
 */
#include "pipeline/packer/models/Relief.hpp"

#include <algorithm>
#include <cmath>
#include <glm/gtc/noise.hpp>

#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {
namespace {

constexpr float HalfRoad = 5.4f;
constexpr float PavedRadius = 10;
constexpr float LakeBed = -2.5f;
constexpr int RoundsOfSmoothing = 3;

}  // namespace

// The result is roughly between -1 and 1, and a larger `length` gives broader patches. Adding an
// offset to `place` gives a different pattern.
float smoothNoise(Vec2 place, float length) { return glm::perlin(place / length); }

// Each channel stops at 1, so strong light can also shift the hue: twice {0.6, 0.3, 0.1} is {1,
// 0.6, 0.2}.
Colour scaleBrightness(Colour colour, float light) {
  return {std::min(colour.r * light, 1.0f), std::min(colour.g * light, 1.0f), std::min(colour.b * light, 1.0f)};
}

Colour meadowColour(Colour field, Vec2 place) {
  const float sun = smoothNoise(place, 85) + 0.4f * smoothNoise(place + 300.0f, 31);
  const float tint = field.g > field.r ? 1 : 0.3f;  // less for sand, or it would turn green
  // Shade removes mostly red, while sunlight adds red and removes blue. With a tint of 0.3, the
  // factor 0.74 for red becomes about 0.92.
  const Colour shady = lerp(field, {field.r * 0.74f, field.g * 0.9f, field.b * 0.96f}, tint),
               sunny = lerp(field, {field.r * 1.17f, field.g * 1.05f, field.b * 0.85f}, tint);
  return scaleBrightness(lerp(shady, sunny, glm::smoothstep(-0.5f, 0.5f, sun)), 1 + 0.04f * smoothNoise(place, 9));
}

Colour duneColour(Colour sand, Vec2 place) {
  constexpr float Crest = 0.62f, Edge = 0.13f;  // as fractions of the distance between two ridges
  const float way = glm::dot(place, Vec2(0.62f, 0.78f)) / 58 + 0.8f * smoothNoise(place, 95);
  // Rounding down keeps `share` between 0 and 1 even where `way` is negative. `height` lets the
  // dunes fade out in some areas.
  const float share = way - std::floor(way), height = glm::smoothstep(-0.35f, 0.25f, smoothNoise(place + 700.0f, 110));
  // At a share of 0.62, `sun` is 1 and `shade` is 0; at 0.75 it is the reverse. Both are 0 at
  // either end, so there is no seam between dunes.
  const float sun = glm::smoothstep(0.1f, Crest, share) * (1 - glm::smoothstep(Crest, Crest + Edge, share));
  const float shade = glm::smoothstep(Crest, Crest + Edge, share) * (1 - glm::smoothstep(Crest + Edge, 1.0f, share));
  const Colour dark{sand.r * 0.8f, sand.g * 0.7f, sand.b * 0.76f};
  return scaleBrightness(lerp(sand, dark, shade * height), 1 + 0.1f * sun * height + 0.03f * smoothNoise(place, 9));
}

// Creates the roads by connecting neighbouring road cells. Then smooths them by moving each point towards its
// neighbours.
Relief::Relief(const GroundPlan& plan) : plan_(plan) {
  std::vector<Vec2> beads;
  for (int z = 0; z < int(plan.rows.size()); ++z)
    for (int x = 0; x < int(plan.rows.front().size()); ++x)
      if (letterAt(x, z) == MapGround::Road) beads.emplace_back(x, z);
  // Holds each pair once. The limit of 1.5 includes diagonal neighbours, at 1.41 cells, but not
  // cells that are two apart. A road cell without neighbours gets no road.
  std::vector<std::pair<std::size_t, std::size_t>> links;
  for (std::size_t a = 0; a < beads.size(); ++a)
    for (std::size_t b = 0; b < a; ++b)
      if (glm::distance(beads[a], beads[b]) < 1.5f) links.emplace_back(a, b);

  for (int round = 0; round < RoundsOfSmoothing; ++round) {
    // Collecting the sums first means that a round only uses positions from before it, so the
    // order of the links doesn't matter.
    std::vector<Vec3> sums;  // x and y: sum of the positions; z: their number
    for (const Vec2 bead : beads) sums.emplace_back(bead, 1);
    for (const auto& [a, b] : links) sums[a] += Vec3(beads[b], 1), sums[b] += Vec3(beads[a], 1);
    // A count above 2 means at least two neighbours. Between (0, 0) and (2, 1), the point (1, 0)
    // moves to (1, 0.33).
    for (std::size_t bead = 0; bead < beads.size(); ++bead)
      if (sums[bead].z > 2) beads[bead] = Vec2(sums[bead]) / sums[bead].z;  // except at dead ends
  }
  // Up to here, positions are in cells. Adding 0.5 moves them from the corner of a cell to its
  // middle.
  for (const auto& [a, b] : links)
    roads_.emplace_back((beads[a] + 0.5f) * plan.cellSize, (beads[b] + 0.5f) * plan.cellSize);
}

Relief::Spot Relief::at(Vec2 place) const {
  // Bends the borders by up to about 3 units, so that they don't follow the square cells. The
  // roads below use the unbent place.
  const Vec2 bent = place + 3.0f * Vec2(smoothNoise(place, 27), smoothNoise(place + 500.0f, 27));
  Spot spot;
  spot.water = shareOf(MapGround::Water, bent, 0.62f);
  // The wider spread takes in more distant cells, so this value is only high far from the shore.
  spot.depth = shareOf(MapGround::Water, bent, 1.3f);
  spot.rock = shareOf(MapGround::Rock, bent, 0.62f);
  // Positive on the road and negative beside it. The noise makes the road's width uneven.
  spot.road = HalfRoad + 1.3f * smoothNoise(place, 17) - distanceToRoad(place);
  const float height =
      Plateau * glm::smoothstep(Foot, 0.9f, spot.rock) + LakeBed * glm::smoothstep(Bank, 0.8f, spot.water);
  spot.position = {place.x, height, place.y};
  return spot;
}

bool Relief::isPaved(Vec2 place) const {
  return std::ranges::any_of(plan_.paved, [&](Vec2 middle) { return glm::distance(place, middle) < PavedRadius; });
}

char Relief::letterAt(int x, int z) const { return plan_.letterAt(x, z, MapGround::Rock); }

// Returns the fraction of cells around a point that have this letter in the ground plan. Nearer cells count more.
// `spread` is in cells.
float Relief::shareOf(char letter, Vec2 place, float spread) const {
  const Vec2 point = place / plan_.cellSize - 0.5f;
  // A spread of 0.62 gives a reach of 2, or 5 x 5 cells, and 1.3 gives 4, or 9 x 9 cells.
  const int reach = int(std::ceil(spread * 2.5f));
  const int column = int(std::lround(point.x)), line = int(std::lround(point.y));
  const auto weight = [spread](float away) { return std::exp(-0.5f * away * away / (spread * spread)); };
  float own = 0, across = 0, along = 0;
  for (int step = -reach; step <= reach; ++step) {
    across += weight(float(column + step) - point.x);
    along += weight(float(line + step) - point.y);
    for (int x = column - reach; x <= column + reach; ++x)
      if (letterAt(x, line + step) == letter) own += weight(float(x) - point.x) * weight(float(line + step) - point.y);
  }
  // The product of the two sums equals the total weight of all cells in the square, so the result
  // is between 0 and 1.
  return own / (across * along);
}

float Relief::distanceToRoad(Vec2 place) const {
  float nearest = 2 * plan_.cellSize;  // maximum; callers don't need larger distances
  for (const auto& [from, to] : roads_) {
    // A cheap test before the projection. It only looks at the start of a segment, so its limit
    // must leave room for the segment's length.
    if (std::abs(from.x - place.x) + std::abs(from.y - place.y) > 5 * plan_.cellSize) continue;
    const Vec2 along = to - from;
    // Clamping keeps the nearest point on the segment, and the 0.01 avoids a division by zero if
    // both ends coincide. From (0, 0) to (10, 0), the place (13, 4) gives 1.3, which becomes 1,
    // and a distance of 5.
    const float share = std::clamp(glm::dot(place - from, along) / std::max(glm::dot(along, along), 0.01f), 0.0f, 1.0f);
    nearest = std::min(nearest, glm::distance(place, from + along * share));
  }
  return nearest;
}

}  // namespace talvora::pipeline
