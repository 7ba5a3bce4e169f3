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

// Kinds of ground by name ("Field", "Road"). Area masks hold one bit for each number, 0 to 15.
class NavAreas {
 public:
  static constexpr int Walkable = 0;
  static constexpr int NotWalkable = 1;
  static constexpr int All = -1;  // as a mask
  static void define(int number, std::string name);
  static int number(std::string_view name);  // -1 for an unknown name
  static int mask(std::initializer_list<std::string_view> names);
};

struct NavMeshSettings {
  float cellSize = 0.5f;  // the grid in which the ground is measured; halving it takes four times as long
  float cellHeight = 0.2f;
  float agentRadius = 0.5f;  // kept free along walls and obstacles
  float agentHeight = 2;
  float maxClimb = 0.8f;
  float maxSlope = 45;  // degrees
  int tileCells = 64;   // a carving obstacle rebuilds the tiles that it touches
};

struct NavCarving {
  Mat4 placement{1};  // of a shape around the origin
  Vec3 size{1};
  bool isRound = false;  // an upright cylinder in place of a box
};

// A place on the mesh, with the polygon that holds it until that part of the mesh is rebuilt.
struct NavPoint {
  Vec3 position{0};
  std::uint32_t polygon = 0;
};

// Where agents can go: world.service<NavMesh>(). Clear it for a new scene, add its ground, then build.
class NavMesh {
 public:
  NavMesh();
  ~NavMesh();

  void clear();
  void add(const TriangleMesh& mesh, const Mat4& placement = Mat4(1), int area = NavAreas::Walkable);
  // All solid colliders of an object and those below it. Inactive ones are left out.
  void addColliders(const Object& root, int area = NavAreas::Walkable);
  void build(const NavMeshSettings& settings = {});
  bool isBuilt() const;

  // The nearest point of these areas within the radius.
  std::optional<Vec3> nearest(Vec3 point, float radius, int areas = NavAreas::All) const;
  // False when either end lies off the mesh. A path that can't reach its end is found too, and partial.
  bool findPath(Vec3 from, Vec3 to, int areas, NavPath& path) const;

  // The place under or beside a point that lies on the mesh, give or take an agent's width.
  std::optional<NavPoint> locate(Vec3 point, int areas = NavAreas::All) const;
  // Moves towards a nearby point, along the mesh's borders where they are in the way.
  NavPoint slide(const NavPoint& from, Vec3 to, int areas) const;

  // Cuts a shape out of the mesh, or fills it again, at the next applyCarvings.
  int carve(const NavCarving& carving);
  void uncarve(int id);
  // Rebuilds what changed. Returns the bounds in x and z of all that is new since the last call.
  std::vector<Rect> applyCarvings();

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace talvora
