#include "pipeline/packer/models/Thicket.hpp"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <sstream>

#include "engine/base/Random.hpp"
#include "pipeline/packer/models/Overgrowth.hpp"

namespace talvora::pipeline {
namespace {

// Colours of the leaves, from shady to sunny, and of the blossoms.
constexpr struct {
  const char *leaves[3], *blossom;
} Looks[] = {{{"lime-42", "lime-28", "lime-14"}, "white"}, {{"leaf-28", "leaf-14", "leaf+2"}, "lilac"},
             {{"green-32", "green-16", "leaf+14"}, "red"}, {{"leaf-22", "leaf-4", "green-4"}, "rose"},
             {{"teal-48", "teal-36", "leaf-6"}, "white"},  {{"orange-34", "gold-32", "lime-22"}, "yellow"}};

// Returns smooth noise from 0 to 1. `length` is the approximate size of its bumps.
float positiveNoise(Vec2 place, float length) {
  return std::clamp(0.5f + 0.8f * smoothNoise(place, length), 0.0f, 1.0f);
}

}  // namespace

Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette,
                    int look) {
  Vec2 sum(0);
  for (const Vec2 place : places) sum += place;
  const Vec2 mean = sum / float(places.size());
  const Vec2 middle = std::ranges::min(places, {}, [&](Vec2 place) { return glm::length(place - mean); });

  Random random(places.size());
  const auto& [leaves, petals] = Looks[std::size_t(look) % std::size(Looks)];
  const Colour shady = palette.colour(leaves[0]), leafy = palette.colour(leaves[1]), sunny = palette.colour(leaves[2]);
  const Colour firs = lerp(shady, palette.colour("leaf-30"), 0.7f);
  const Mesh clump = Mesh::sphere(1, 5), tier = createFan(7, 1), blossom = Mesh::sphere(1, 3);
  Mesh mesh;
  // Smooth noise makes neighbouring plants similar, so that firs and blossoms form groups.
  for (const Vec2 place : places) {
    // Keep plants at the edge away from the ground outside the thicket, where players can build.
    const auto isNear = [&](Vec2 other) { return glm::distance(place, other) < 1.5f * spacing; };
    const float room = std::ranges::count_if(places, isNear) == 9 ? 1.0f : 0.3f;
    const Vec2 at = place - middle + room * spacing * Vec2(random.range(-0.33f, 0.33f), random.range(-0.33f, 0.33f));
    const float tall = positiveNoise(place, 6 * spacing), wide = 0.58f + room * random.range(0.0f, 0.34f);
    const float tone = 2 * positiveNoise(place + 500.0f, 8 * spacing) + random.range(-0.15f, 0.15f);
    const Colour colour =
        lerp(lerp(shady, leafy, std::clamp(tone, 0.0f, 1.0f)), sunny, std::clamp(tone - 1, 0.0f, 1.0f));
    if (tall > 0.68f && random.unit() < 0.6f) {
      for (const float level : {0.0f, 1.0f, 2.0f}) {
        const float width = (1 - 0.25f * level) * wide;
        const Vec3 foot(at.x, (0.2f + 0.65f * level * wide) * spacing, at.y);
        mesh.add(tier, glm::scale(glm::translate(Mat4(1), foot), Vec3(width, wide, width) * spacing),
                 scaleBrightness(firs, 0.9f + 0.15f * level));
      }
      continue;
    }
    const Vec3 size = Vec3(wide, 0.42f + 0.45f * tall, wide) * spacing;
    const Mat4 stands = glm::translate(Mat4(1), Vec3(at.x, size.y * 0.35f, at.y));
    mesh.add(clump, glm::scale(stands, size), colour);
    if (positiveNoise(place + 900.0f, 4 * spacing) < 0.7f) continue;
    for (int count = 0; count < 2; ++count) {
      const Vec3 beside(random.range(-0.35f, 0.35f) * spacing, size.y * 0.87f, random.range(-0.4f, 0.1f) * spacing);
      mesh.add(blossom, glm::scale(glm::translate(stands, beside), Vec3(0.1f * spacing)), palette.colour(petals));
    }
  }

  // Use the exact mesh as the collider, because a box would also catch taps on the ground beside a curved thicket.
  std::ostringstream text;
  text << path.substr(path.rfind('/') + 1) << "\n  Mesh\n    + MeshRenderer mesh " << path
       << "\n    + Collider shape Mesh\n  Link_Top at 0 " << mesh.bounds().size().y << " 0\n";
  return {{middle.x, 0, middle.y}, {path, {{path, std::move(mesh)}}, text.str()}};
}

}  // namespace talvora::pipeline
