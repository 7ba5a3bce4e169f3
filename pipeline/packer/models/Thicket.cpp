#include "pipeline/packer/models/Thicket.hpp"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <sstream>

#include "engine/base/Random.hpp"

namespace talvora::pipeline {
namespace {

constexpr struct {
  const char *leaves[4], *blossoms[3];
} Looks[] = {{{"lime-32", "lime-24", "green-10", "lime-16"}, {"white", "yellow", "white"}},
             {{"leaf-22", "leaf-14", "leaf-6", "leaf-28"}, {"lilac", "purple", "sky"}},
             {{"green-14", "green-6", "leaf+14", "lime-22"}, {"red", "red", "orange"}},
             {{"leaf", "leaf+10", "green-12", "leaf-8"}, {"rose", "pink", "rose"}},
             {{"teal-38", "leaf-6", "teal-30", "leaf+4"}, {"white", "sky", "white"}},
             {{"lime-24", "gold-28", "lime-32", "lime-14"}, {"orange", "yellow", "gold"}}};

}  // namespace

Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette,
                    int look) {
  Vec2 sum(0);
  for (const Vec2 place : places) sum += place;
  const Vec2 mean = sum / float(places.size());
  const Vec2 middle = std::ranges::min(places, {}, [&](Vec2 place) { return glm::length(place - mean); });

  Random random(places.size());
  const auto& [leaves, blossoms] = Looks[std::size_t(look) % std::size(Looks)];
  const Mesh clump = Mesh::sphere(1, 5), blossom = Mesh::sphere(1, 3);
  Mesh mesh;
  for (const Vec2 place : places) {
    const Vec2 at = place - middle + Vec2(random.range(-0.2f, 0.2f), random.range(-0.2f, 0.2f)) * spacing;
    const Vec3 size = Vec3(0.62f, random.range(0.45f, 0.8f), 0.62f) * spacing;
    const Mat4 stands = glm::translate(Mat4(1), Vec3(at.x, size.y * 0.35f, at.y));
    mesh.add(clump, glm::scale(stands, size), palette.colour(leaves[random.range(std::int64_t{0}, 4)]));
    if (random.unit() > 0.4f) continue;
    const Mat4 top = glm::translate(stands, Vec3(random.range(-0.3f, 0.3f) * spacing, size.y * 0.9f, -0.2f * spacing));
    mesh.add(blossom, glm::scale(top, Vec3(0.11f * spacing)),
             palette.colour(blossoms[random.range(std::int64_t{0}, 3)]));
  }

  // Its collider has its shape: a box would take the taps on the ground that it curves around.
  std::ostringstream text;
  text << path.substr(path.rfind('/') + 1) << "\n  Mesh\n    + MeshRenderer mesh " << path
       << "\n    + Collider shape Mesh\n  Link_Top at 0 " << mesh.bounds().size().y << " 0\n";
  return {{middle.x, 0, middle.y}, {path, {{path, std::move(mesh)}}, text.str()}};
}

}  // namespace talvora::pipeline
