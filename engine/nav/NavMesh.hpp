#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"
#include "engine/nav/NavPath.hpp"
#include "engine/physics/TriangleMesh.hpp"

namespace talvora {

class Object;

// The names of the ground types, such as "Field" or "Road", numbered from 0 to 15. An area mask has a bit for each
// number.
class NavAreas {
 public:
  static constexpr int Walkable = 0;
  static constexpr int NotWalkable = 1;
  static constexpr int All = -1;  // area mask
  static void define(int number, std::string name);
  static int number(std::string_view name);  // -1 if not found
  static int mask(std::initializer_list<std::string_view> names);
};

struct NavMeshSettings {
  float cellSize = 0.5f;  // resolution of the mesh; half the size takes four times as long to build
  float cellHeight = 0.2f;
  float agentRadius = 0.5f;  // distance of the mesh from walls and obstacles
  float agentHeight = 2;
  float maxClimb = 0.8f;
  float maxSlope = 45;  // in degrees
  int tileCells = 64;   // cells along a tile's side; a new obstacle rebuilds all tiles that it touches
};

struct NavCarving {
  Mat4 placement{1};  // position, rotation and scale of the shape
  Vec3 size{1};
  bool isRound = false;  // an upright cylinder instead of a box
};

// A point on the mesh and the polygon that contains it. The polygon becomes invalid when its part of the mesh is
// rebuilt.
struct NavPoint {
  Vec3 position{0};
  std::uint32_t polygon = 0;
};

// The ground on which agents can walk: world.service<NavMesh>(). For a new scene, call clear(), add the ground, then
// call build().
class NavMesh {
 public:
  NavMesh();
  ~NavMesh();

  void clear();
  void add(const TriangleMesh& mesh, const Mat4& placement = Mat4(1), int area = NavAreas::Walkable);
  // Adds the active colliders of an object and its descendants, except for triggers.
  void addColliders(const Object& root, int area = NavAreas::Walkable);
  void build(const NavMeshSettings& settings = {});
  bool isBuilt() const;

  // Returns the nearest point within the radius. `areas` is a bit mask, see NavAreas::mask().
  std::optional<Vec3> findNearest(Vec3 point, float radius, int areas = NavAreas::All) const;
  // Returns false if `from` or `to` isn't on the mesh. If `to` can't be reached, finds a partial path.
  bool findPath(Vec3 from, Vec3 to, int areas, NavPath& path) const;

  // Returns the point on the mesh below or above `point`. If there is none, returns a point up to about an agent's
  // width beside it.
  std::optional<NavPoint> locate(Vec3 point, int areas = NavAreas::All) const;
  // Moves towards a nearby point. Slides along the border of the mesh instead of leaving it.
  NavPoint slide(const NavPoint& from, Vec3 to, int areas) const;

  // Cuts a hole in the mesh and returns its id. Like removeCarving(), this takes effect in the next applyCarvings().
  int carve(const NavCarving& carving);
  void removeCarving(int id);
  // Rebuilds the changed tiles. Returns the areas in x and z that have changed since the last call.
  std::vector<Rect> applyCarvings();

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace talvora
