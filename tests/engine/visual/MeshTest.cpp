/*
 * Checks that the built-in shapes have faces that agree with their normals, also when mirrored,
 * and that adding to a mesh updates its version and bounds.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/visual/Mesh.hpp"

namespace talvora {
namespace {

// Checks that faces and normals point in the same direction, because lighting and culling depend on it.
void expectFacesOutwards(const Mesh& mesh, const char* name) {
  for (const Mesh::Part& part : mesh.parts()) {
    for (std::size_t i = 0; i < part.size(); i += 3) {
      const MeshVertex &a = mesh.vertices()[part[i]], &b = mesh.vertices()[part[i + 1]],
                       &c = mesh.vertices()[part[i + 2]];
      // The order of the corners decides which way the cross product points. A triangle without
      // area gives a zero vector, which passes because 0 is allowed.
      const Vec3 face = glm::cross(b.position - a.position, c.position - a.position);
      EXPECT_GE(glm::dot(face, a.normal + b.normal + c.normal), 0) << name << ", triangle " << i / 3;
    }
  }
}

TEST(Mesh, ShapesFaceOutwards) {
  const std::pair<const char*, Mesh> meshes[] = {{"box", Mesh::box({1, 2, 3})},
                                                 {"bevelled box", Mesh::box({1, 2, 3}, 0.2f)},
                                                 {"cylinder", Mesh::cylinder(1, 2)},
                                                 {"cone", Mesh::cone(1, 2)},
                                                 {"sphere", Mesh::sphere(1)},
                                                 {"plane", Mesh::plane({2, 2}, 3)},
                                                 {"quad", Mesh::quad()}};
  for (const auto& [name, mesh] : meshes) {
    expectFacesOutwards(mesh, name);
    // A negative scale reverses the order in which corners appear, so add() has to make up for it
    // or the faces would point inwards.
    expectFacesOutwards(Mesh().add(mesh, glm::scale(Mat4(1), Vec3(-1, 2, 1))), name);  // mirrored
  }
}

TEST(Mesh, ChangesItsVersion) {
  Mesh mesh = Mesh::box({1, 1, 1});
  const unsigned before = mesh.version();
  mesh.add(Mesh::box({1, 1, 1}), glm::translate(Mat4(1), Vec3(4, 0, 0)));
  EXPECT_GT(mesh.version(), before);
  // The added box is 1 wide and centred at x = 4, so it ends at 4.5.
  EXPECT_EQ(mesh.bounds().max.x, 4.5f);
  EXPECT_NE(Mesh(mesh).id(), mesh.id());
}

}  // namespace
}  // namespace talvora
