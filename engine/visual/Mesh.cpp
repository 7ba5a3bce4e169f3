/*
 * Stores triangle meshes and builds simple shapes. A mesh has one vertex list and parts, which are
 * lists of indices into it, three per triangle, clockwise when seen from the front. Changes raise
 * the version, and those to positions or parts also compute the bounds again. Round shapes are
 * described as rings, which connectRings() joins into a surface; the others add their vertices
 * directly.
 */
#include "engine/visual/Mesh.hpp"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_inverse.hpp>

namespace talvora {
namespace {

// Ids start at 1. The counter is atomic, so meshes can be created on several threads at once.
std::uint64_t nextId() {
  static std::atomic<std::uint64_t> last{0};
  return ++last;
}

Vec2 pointOnCircle(int step, int steps) {
  const float angle = glm::two_pi<float>() * float(step) / float(steps);
  return {std::cos(angle), std::sin(angle)};
}

// Adds a face with four corners, which are clockwise when seen from the front.
void addFace(std::vector<MeshVertex>& vertices, Mesh::Part& indices, const Vec3 (&corners)[4], Vec3 normal) {
  static constexpr Vec2 uvs[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  const auto first = std::uint32_t(vertices.size());
  for (int i = 0; i < 4; ++i) vertices.push_back({corners[i], normal, uvs[i]});
  for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
}

// A ring of vertices around the y axis. connectRings() connects the rings into a surface.
struct Ring {
  float y, radius;
  Vec2 normal;  // x points outwards, y upwards
};

// Needs at least two rings, listed from the bottom to the top of the outline. The opposite order
// would turn the surface inside out.
Mesh connectRings(const std::vector<Ring>& rings, int sides) {
  std::vector<MeshVertex> vertices;
  Mesh::Part indices;
  for (std::size_t r = 0; r < rings.size(); ++r) {
    // The last vertex repeats the first one's place with u = 1, so that the texture doesn't run
    // backwards in the final segment. Eight sides thus need nine vertices.
    for (int s = 0; s <= sides; ++s) {
      const Vec2 c = pointOnCircle(s, sides);
      const Ring& ring = rings[r];
      vertices.push_back({{c.x * ring.radius, ring.y, c.y * ring.radius},
                          {c.x * ring.normal.x, ring.normal.y, c.y * ring.normal.x},
                          {float(s) / float(sides), float(r) / float(rings.size() - 1)}});
    }
  }
  const auto row = std::uint32_t(sides + 1);
  for (std::uint32_t r = 0; r + 1 < rings.size(); ++r) {
    // Skips duplicate rings, which only exist to give an edge two normals.
    if (rings[r].y == rings[r + 1].y && rings[r].radius == rings[r + 1].radius) continue;
    for (std::uint32_t s = 0; s < std::uint32_t(sides); ++s) {
      const std::uint32_t a = r * row + s, b = a + row;
      // At a radius of 0, a and a + 1 coincide, so this triangle would have no area. The same goes
      // for b and b + 1 in the next one.
      if (rings[r].radius > 0) indices.insert(indices.end(), {a, b, a + 1});
      if (rings[r + 1].radius > 0) indices.insert(indices.end(), {a + 1, b, b + 1});
    }
  }
  return Mesh(std::move(vertices), std::move(indices));
}

}  // namespace

std::array<Vec3, 8> Bounds::corners() const {
  std::array<Vec3, 8> corners;
  // The bits of i choose between min and max for x, y and z: 5 takes the largest x, the smallest y
  // and the largest z.
  for (int i = 0; i < 8; ++i) corners[i] = {(i & 1 ? max : min).x, (i & 2 ? max : min).y, (i & 4 ? max : min).z};
  return corners;
}

Mesh::Mesh() : parts_(1), id_(nextId()) {}

Mesh::Mesh(std::vector<MeshVertex> vertices, Part indices) : Mesh() {
  parts_[0] = std::move(indices);
  setVertices(std::move(vertices));
}

// A copy gets an id of its own, so that later changes to either mesh can be told apart.
Mesh::Mesh(const Mesh& other)
    : vertices_(other.vertices_), parts_(other.parts_), bounds_(other.bounds_), id_(nextId()) {}

Mesh::Mesh(Mesh&& other) noexcept
    : vertices_(std::move(other.vertices_)), parts_(std::move(other.parts_)), bounds_(other.bounds_), id_(nextId()) {}

// The mesh keeps its id, so the raised version is what shows that its content is new.
Mesh& Mesh::operator=(Mesh other) {
  vertices_ = std::move(other.vertices_);
  parts_ = std::move(other.parts_);
  updateBoundsAndVersion();
  return *this;
}

void Mesh::updateBoundsAndVersion() {
  bounds_ = {};
  // Starts at a vertex rather than at zero, or the bounds would include the origin even for a mesh
  // far from it.
  if (!vertices_.empty()) bounds_ = {vertices_[0].position, vertices_[0].position};
  for (const MeshVertex& v : vertices_) {
    bounds_.min = glm::min(bounds_.min, v.position);
    bounds_.max = glm::max(bounds_.max, v.position);
  }
  ++version_;
}

void Mesh::setVertices(std::vector<MeshVertex> vertices) {
  vertices_ = std::move(vertices);
  updateBoundsAndVersion();
}

void Mesh::setParts(std::vector<Part> parts) {
  parts_ = std::move(parts);
  updateBoundsAndVersion();
}

Mesh& Mesh::add(const Mesh& other, const Mat4& placement, Colour colour) {
  // The inverse transpose keeps normals perpendicular when the scale is uneven: scaling x by 2
  // turns the normal (1, 1, 0) into the direction (0.5, 1, 0). `placement` must have an inverse.
  const glm::mat3 normals = glm::inverseTranspose(glm::mat3(placement));
  const bool mirrored = glm::determinant(glm::mat3(placement)) < 0;
  const auto first = std::uint32_t(vertices_.size());
  for (MeshVertex v : other.vertices_) {
    v.position = Vec3(placement * Vec4(v.position, 1));
    v.normal = glm::normalize(normals * v.normal);
    v.colour = {v.colour.r * colour.r, v.colour.g * colour.g, v.colour.b * colour.b, v.colour.a * colour.a};
    vertices_.push_back(v);
  }
  if (parts_.empty()) parts_.emplace_back();
  for (const Part& part : other.parts_) {
    for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
      const std::uint32_t a = first + part[i], b = first + part[i + 1], c = first + part[i + 2];
      // Mirroring reverses the order of the corners, so two are swapped to keep the front outside.
      // All parts of `other` end up in the first part.
      parts_[0].insert(parts_[0].end(), {a, mirrored ? c : b, mirrored ? b : c});
    }
  }
  updateBoundsAndVersion();
  return *this;
}

void Mesh::recalculateNormals() {
  for (MeshVertex& v : vertices_) v.normal = Vec3(0);
  for (const Part& part : parts_) {
    for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
      MeshVertex *a = &vertices_[part[i]], *b = &vertices_[part[i + 1]], *c = &vertices_[part[i + 2]];
      // The length of the cross product grows with the area, so large triangles count for more.
      // Vertices at the same place with different indices keep separate normals and thus a hard
      // edge.
      const Vec3 normal = glm::cross(b->position - a->position, c->position - a->position);
      for (MeshVertex* v : {a, b, c}) v->normal += normal;
    }
  }
  for (MeshVertex& v : vertices_) {
    const float length = glm::length(v.normal);
    v.normal = length > 0 ? v.normal / length : Up;
  }
  ++version_;
}

Mesh Mesh::box(Vec3 size, float bevel) {
  const Vec3 half = size * 0.5f;
  // The bevel can't exceed half the shortest side: for a size of (2, 2, 0.5) the limit is 0.25.
  bevel = std::min(bevel, std::min({half.x, half.y, half.z}));
  std::vector<MeshVertex> vertices;
  Part indices;
  // Adds six faces, made smaller by the bevel, then the twelve edges and eight corners between them.
  for (int axis = 0; axis < 3; ++axis) {
    for (const float side : {-1.0f, 1.0f}) {
      Vec3 normal(0), u(0), v(0);
      normal[axis] = side;
      u[(axis + 1) % 3] = half[(axis + 1) % 3] - bevel;
      // `side` also flips v, so the corners are clockwise on both opposite faces.
      v[(axis + 2) % 3] = side * (half[(axis + 2) % 3] - bevel);
      const Vec3 middle = normal * half[axis];
      addFace(vertices, indices, {middle - u - v, middle + u - v, middle + u + v, middle - u + v}, normal);
    }
  }
  if (bevel <= 0) return Mesh(std::move(vertices), std::move(indices));

  const auto corner = [&](Vec3 signs, int axis) {  // a corner of the face that is perpendicular to `axis`
    // With half = 1 and bevel = 0.2, the corner (1, 1, 1) of the x face is at (1, 0.8, 0.8).
    Vec3 place = signs * (half - bevel);
    place[axis] = signs[axis] * half[axis];
    Vec3 normal(0);
    normal[axis] = signs[axis];
    return MeshVertex{place, normal};
  };
  const auto triangle = [&](const MeshVertex& a, const MeshVertex& b, const MeshVertex& c) {
    const auto first = std::uint32_t(vertices.size());
    // Callers may pass the corners in either order: the normals point outwards and tell whether b
    // and c need swapping.
    const bool faces = glm::dot(glm::cross(b.position - a.position, c.position - a.position), a.normal + b.normal) > 0;
    vertices.insert(vertices.end(), {a, faces ? b : c, faces ? c : b});
    indices.insert(indices.end(), {first, first + 1, first + 2});
  };
  for (int along = 0; along < 3; ++along) {
    const int p = (along + 1) % 3, q = (along + 2) % 3;
    for (const float sp : {-1.0f, 1.0f}) {
      for (const float sq : {-1.0f, 1.0f}) {
        Vec3 from, to;
        from[p] = to[p] = sp;
        from[q] = to[q] = sq;
        from[along] = -1;
        to[along] = 1;
        triangle(corner(from, p), corner(to, p), corner(to, q));
        triangle(corner(from, p), corner(to, q), corner(from, q));
      }
    }
  }
  for (int i = 0; i < 8; ++i) {
    const Vec3 signs(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1);
    triangle(corner(signs, 0), corner(signs, 1), corner(signs, 2));
  }
  return Mesh(std::move(vertices), std::move(indices));
}

Mesh Mesh::cylinder(float radius, float height, int sides, float topRadius) {
  if (topRadius < 0) topRadius = radius;
  // Perpendicular to the side: radius 3, height 4 and a pointed top give (0.8, 0.6). Each edge has
  // two rings, one with this normal and one for the cap.
  const Vec2 slope = glm::normalize(Vec2(height, radius - topRadius));
  return connectRings({{0, 0, {0, -1}},
                       {0, radius, {0, -1}},
                       {0, radius, slope},
                       {height, topRadius, slope},
                       {height, topRadius, {0, 1}},
                       {height, 0, {0, 1}}},
                      sides);
}

Mesh Mesh::cone(float radius, float height, int sides) { return cylinder(radius, height, sides, 0); }

Mesh Mesh::sphere(float radius, int rings) {
  std::vector<Ring> all;
  for (int r = 0; r <= rings; ++r) {
    const float angle = glm::pi<float>() * (float(r) / float(rings) - 0.5f);
    // The cosine of a rounded right angle isn't exactly 0, but connectRings() needs 0 to recognise
    // the poles.
    const float around = r == 0 || r == rings ? 0 : std::cos(angle);
    all.push_back({std::sin(angle) * radius, around * radius, {around, std::sin(angle)}});
  }
  return connectRings(all, rings * 2);
}

Mesh Mesh::plane(Vec2 size, int cells) {
  std::vector<MeshVertex> vertices;
  Part indices;
  for (int z = 0; z <= cells; ++z) {
    for (int x = 0; x <= cells; ++x) {
      const Vec2 uv = Vec2(x, z) / float(cells);
      vertices.push_back({{(uv.x - 0.5f) * size.x, 0, (uv.y - 0.5f) * size.y}, Up, uv});
    }
  }
  const auto row = std::uint32_t(cells + 1);
  for (std::uint32_t z = 0; z + 1 < row; ++z) {
    for (std::uint32_t x = 0; x + 1 < row; ++x) {
      // With 2 cells, a row has 3 vertices, and the first cell uses 0, 3, 1 and 1, 3, 4.
      const std::uint32_t a = z * row + x, b = a + row;
      indices.insert(indices.end(), {a, b, a + 1, a + 1, b, b + 1});
    }
  }
  return Mesh(std::move(vertices), std::move(indices));
}

Mesh Mesh::quad(Vec2 size) {
  const Vec2 half = size * 0.5f;
  const Vec3 normal(0, 0, -1);
  return Mesh({{{-half.x, -half.y, 0}, normal, {0, 0}},
               {{half.x, -half.y, 0}, normal, {1, 0}},
               {{-half.x, half.y, 0}, normal, {0, 1}},
               {{half.x, half.y, 0}, normal, {1, 1}}},
              {0, 2, 1, 1, 2, 3});
}

}  // namespace talvora
