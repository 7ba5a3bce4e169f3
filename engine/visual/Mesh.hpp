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

// A triangle mesh. Triangles are clockwise when seen from the front. Each of its parts is drawn with its own material.
class Mesh {
 public:
  using Part = std::vector<std::uint32_t>;

  Mesh();
  Mesh(std::vector<MeshVertex> vertices, Part indices);
  Mesh(const Mesh& other);
  Mesh(Mesh&& other) noexcept;
  Mesh& operator=(Mesh other);

  static Mesh box(Vec3 size, float bevel = 0);                                             // centred on the origin
  static Mesh cylinder(float radius, float height, int sides = 20, float topRadius = -1);  // stands on the origin
  static Mesh cone(float radius, float height, int sides = 20);
  static Mesh sphere(float radius, int rings = 12);
  static Mesh plane(Vec2 size, int cells = 1);  // horizontal, facing up
  // Returns an upright quad that faces -z. Its vertices are bottom left, bottom right, top left and top right.
  static Mesh quad(Vec2 size = {1, 1});

  const std::vector<MeshVertex>& vertices() const { return vertices_; }
  const std::vector<Part>& parts() const { return parts_; }
  const Bounds& bounds() const { return bounds_; }

  void setVertices(std::vector<MeshVertex> vertices);
  void setParts(std::vector<Part> parts);
  // Adds another mesh to part 0, transformed and coloured. Use it to build models from simple shapes.
  Mesh& add(const Mesh& other, const Mat4& placement = Mat4(1), Colour colour = {});
  void recalculateNormals();  // smooth across triangles that share vertices

  std::uint64_t id() const { return id_; }
  unsigned version() const { return version_; }

 private:
  void updateBoundsAndVersion();

  std::vector<MeshVertex> vertices_;
  std::vector<Part> parts_;
  Bounds bounds_;
  std::uint64_t id_;
  unsigned version_ = 1;
};

using MeshPtr = std::shared_ptr<const Mesh>;

}  // namespace talvora
