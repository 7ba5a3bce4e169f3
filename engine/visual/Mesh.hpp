#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

struct MeshVertex {
  Vec3 position{0};
  Vec3 normal{Up};
  Vec2 uv{0};
  Colour colour;
};

struct Bounds {
  Vec3 min{0}, max{0};
  Vec3 centre() const { return (min + max) * 0.5f; }
  Vec3 size() const { return max - min; }
  std::array<Vec3, 8> corners() const;
};

// Triangles seen clockwise from their front, in one or more parts that are drawn with one material each.
// Change it through its functions only: they let the back end know.
class Mesh {
 public:
  using Part = std::vector<std::uint32_t>;

  Mesh();
  Mesh(std::vector<MeshVertex> vertices, Part indices);
  Mesh(const Mesh& other);
  Mesh(Mesh&& other) noexcept;
  Mesh& operator=(Mesh other);

  static Mesh box(Vec3 size, float bevel = 0);                                             // around the origin
  static Mesh cylinder(float radius, float height, int sides = 20, float topRadius = -1);  // stands on the origin
  static Mesh cone(float radius, float height, int sides = 20);
  static Mesh sphere(float radius, int rings = 12);
  static Mesh plane(Vec2 size, int cells = 1);  // lies flat, facing up
  // Stands upright and faces -z. Its vertices: bottom left and right, top left and right.
  static Mesh quad(Vec2 size = {1, 1});

  const std::vector<MeshVertex>& vertices() const { return vertices_; }
  const std::vector<Part>& parts() const { return parts_; }
  const Bounds& bounds() const { return bounds_; }

  void setVertices(std::vector<MeshVertex> vertices);
  void setParts(std::vector<Part> parts);
  // Adds the other mesh, moved and painted, to part 0: models are put together this way.
  Mesh& add(const Mesh& other, const Mat4& placement = Mat4(1), Colour colour = {});
  void recalculateNormals();  // smooth where vertices are shared

  std::uint64_t id() const { return id_; }
  unsigned version() const { return version_; }

 private:
  void changed();

  std::vector<MeshVertex> vertices_;
  std::vector<Part> parts_;
  Bounds bounds_;
  std::uint64_t id_;
  unsigned version_ = 1;
};

using MeshPtr = std::shared_ptr<const Mesh>;

}  // namespace talvora
