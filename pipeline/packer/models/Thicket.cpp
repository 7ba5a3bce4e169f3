#include "pipeline/packer/models/Thicket.hpp"

#include <glm/gtc/matrix_transform.hpp>
#include <sstream>

#include "engine/base/Random.hpp"

namespace talvora::pipeline {

Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette) {
  Vec2 sum(0);
  for (const Vec2 place : places) sum += place;
  const Vec2 middle = sum / float(places.size());

  Random random(places.size());
  const char* const leaves[] = {"leaf", "leaf+10", "green-12", "green-4"};
  const char* const blossoms[] = {"rose", "white", "yellow"};
  const Mesh clump = Mesh::sphere(1, 5), blossom = Mesh::sphere(1, 3);
  Mesh mesh;
  for (const Vec2 place : places) {
    const Vec2 at = place - middle + Vec2(random.range(-0.2f, 0.2f), random.range(-0.2f, 0.2f)) * spacing;
    const Vec3 size = Vec3(0.62f, random.range(0.45f, 0.8f), 0.62f) * spacing;
    const Mat4 stands = glm::translate(Mat4(1), Vec3(at.x, size.y * 0.35f, at.y));
    mesh.add(clump, glm::scale(stands, size), palette.colour(leaves[random.range(std::int64_t{0}, 4)]));
    if (random.unit() > 0.4f) continue;
    const Mat4 top = glm::translate(stands, Vec3(random.range(-0.3f, 0.3f) * spacing, size.y * 0.9f, -0.2f * spacing));
    mesh.add(blossom, glm::scale(top, Vec3(0.09f * spacing)),
             palette.colour(blossoms[random.range(std::int64_t{0}, 3)]));
  }

  const Vec3 extent = mesh.bounds().size(), centre = mesh.bounds().centre();
  std::ostringstream text;
  text << path.substr(path.rfind('/') + 1) << "\n  + Collider centre " << centre.x << " " << centre.y << " " << centre.z
       << " size " << extent.x << " " << extent.y << " " << extent.z << "\n  Model\n    + MeshRenderer mesh " << path
       << "\n  Link_Top at 0 " << extent.y << " 0\n";
  return {{middle.x, 0, middle.y}, {path, {{path, std::move(mesh)}}, text.str()}};
}

}  // namespace talvora::pipeline
