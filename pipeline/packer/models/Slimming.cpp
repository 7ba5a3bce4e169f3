/*
 * Shrinks a mesh in two separate passes, each of which returns a new mesh. The first drops
 * triangles by testing vertices against the face planes of convex solids, and leaves the vertex
 * list alone so that the remaining indices stay valid. The second renumbers the vertices that are
 * still indexed, so running it last also discards those that the first pass left behind.
 */
#include "pipeline/packer/models/Slimming.hpp"

#include <algorithm>
#include <cstring>
#include <glm/geometric.hpp>
#include <map>

namespace talvora::pipeline {
namespace {

constexpr float Margin = 0.001f;  // keeps triangles that only touch a surface, because their edges may be visible

// Tests whether a point is inside a convex solid, which means behind the planes of all its faces.
class Inside {
 public:
  // Stores faces as planes whose dot product with (point, 1) is the distance in front of the face.
  // This needs corners that run anticlockwise when seen from outside. Triangles without area have
  // no direction and are skipped.
  Inside(const Mesh& mesh, const Solid& solid) {
    const Mesh::Part& part = mesh.parts().front();
    for (std::size_t i = solid.first; i < solid.last; i += 3) {
      const Vec3 a = mesh.vertices()[part[i]].position;
      const Vec3 outwards =
          glm::cross(mesh.vertices()[part[i + 1]].position - a, mesh.vertices()[part[i + 2]].position - a);
      const float length = glm::length(outwards);
      if (length > 0) faces_.emplace_back(outwards / length, -glm::dot(outwards / length, a));
    }
  }

  bool contains(Vec3 point) const {
    return std::ranges::all_of(faces_, [&](const Vec4& face) { return glm::dot(face, Vec4(point, 1)) < -Margin; });
  }

 private:
  std::vector<Vec4> faces_;
};

}  // namespace

Mesh removeHiddenTriangles(const Mesh& mesh, const std::vector<Solid>& solids) {
  const Mesh::Part& part = mesh.parts().front();
  std::vector<char> isHidden(part.size() / 3);
  for (const Solid& solid : solids) {
    const Inside inside(mesh, solid);
    std::vector<char> isHeld;
    for (const MeshVertex& vertex : mesh.vertices()) isHeld.push_back(inside.contains(vertex.position));
    // One solid must hold all three corners. Because it is convex, it then holds the whole
    // triangle. A triangle that reaches from one solid into another stays.
    for (std::size_t i = 0; i < part.size(); i += 3)
      if (isHeld[part[i]] && isHeld[part[i + 1]] && isHeld[part[i + 2]]) isHidden[i / 3] = true;
  }
  Mesh::Part seen;
  for (std::size_t i = 0; i < part.size(); ++i)
    if (!isHidden[i / 3]) seen.push_back(part[i]);
  Mesh slim = mesh;
  slim.setParts({std::move(seen)});
  return slim;
}

Mesh removeUnusedVertices(const Mesh& mesh) {
  // Vertices merge only if all their bytes are equal, so those that share just a position stay
  // separate.
  const auto isBefore = [](const MeshVertex& a, const MeshVertex& b) { return std::memcmp(&a, &b, sizeof a) < 0; };
  std::map<MeshVertex, std::uint32_t, decltype(isBefore)> places(isBefore);
  std::vector<MeshVertex> vertices;
  std::vector<Mesh::Part> parts = mesh.parts();
  for (Mesh::Part& part : parts) {
    for (std::uint32_t& index : part) {
      const MeshVertex& vertex = mesh.vertices()[index];
      // Numbers vertices in order of first use: indices 7, 2, 7 become 0, 1, 0 if the two vertices
      // differ.
      const auto [place, isNew] = places.try_emplace(vertex, std::uint32_t(vertices.size()));
      if (isNew) vertices.push_back(vertex);
      index = place->second;
    }
  }
  Mesh slim;
  slim.setVertices(std::move(vertices));
  slim.setParts(std::move(parts));
  return slim;
}

}  // namespace talvora::pipeline
