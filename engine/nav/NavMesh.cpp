/*
 * Builds and queries a navigation mesh with Detour, in tiles that can be replaced one by one.
 * add() collects triangles, build() turns them into tiles, and carve() and removeCarving() only
 * mark the tiles that a hole touches. applyCarvings() then rebuilds the marked tiles and returns
 * the changed areas, including those left by build() and clear(). Without a mesh, the searches
 * find nothing and slide() returns its starting point.
 */
#include "engine/nav/NavMesh.hpp"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <map>
#include <numeric>
#include <set>
#include <utility>

#include "engine/nav/NavTiles.hpp"
#include "engine/nav/ParallelFor.hpp"

namespace talvora {
namespace {

constexpr int MaxPolygons = 2048;  // maximum number of polygons along a path
constexpr int MaxCorners = 512;
constexpr int SearchNodes = 8192;
constexpr float SnapHeight = 5;  // maximum height difference between a point and its position on the mesh

std::map<int, std::string>& areaNames() {
  static std::map<int, std::string> names{{NavAreas::Walkable, "Walkable"}, {NavAreas::NotWalkable, "Not Walkable"}};
  return names;
}

// A polygon passes if it shares a flag with the mask. Detour's flags have 16 bits, so the cast
// keeps the areas 0 to 15.
dtQueryFilter filterOf(int areas) {
  dtQueryFilter filter;
  filter.setIncludeFlags(static_cast<unsigned short>(areas));
  return filter;
}

}  // namespace

void NavAreas::define(int number, std::string name) { areaNames()[number] = std::move(name); }

int NavAreas::number(std::string_view name) {
  for (const auto& [number, known] : areaNames()) {
    if (known == name) return number;
  }
  return -1;
}

int NavAreas::mask(std::initializer_list<std::string_view> names) {
  int bits = 0;
  for (const std::string_view name : names) {
    // Unknown names are skipped. Names with the numbers 0 and 3 give 1 + 8 = 9.
    if (const int area = number(name); area >= 0) bits |= 1 << area;
  }
  return bits;
}

float NavPath::length() const {
  float length = 0;
  for (std::size_t i = 1; i < corners.size(); ++i) length += glm::distance(corners[i - 1], corners[i]);
  return length;
}

struct NavMesh::Data {
  NavGround ground;
  float agentRadius = 0;
  std::unique_ptr<NavTiles> tiles;
  // Detour's searches write to the query's node pool even in const methods, so two threads must
  // not search at the same time.
  dtNavMeshQuery query;
  struct Hole {
    NavCarving carving;
    std::vector<int> tiles;
  };
  std::map<int, Hole> holes;
  int lastHole = 0;
  std::set<int> dirtyTiles;
  std::vector<Rect> changed;

  std::vector<NavCarving> holesIn(int tile) const {
    std::vector<NavCarving> found;
    for (const auto& [id, hole] : holes) {
      if (std::find(hole.tiles.begin(), hole.tiles.end(), tile) != hole.tiles.end()) found.push_back(hole.carving);
    }
    return found;
  }
  // Builds the polygons in parallel, since each call writes only its own element and the holes
  // stay unchanged meanwhile. The tiles are then replaced one after another, because they share
  // one mesh.
  void rebuild(const std::vector<int>& dirty) {
    std::vector<NavTiles::Polygons> made(dirty.size());
    parallelFor(static_cast<int>(dirty.size()),
                [&](int i) { made[i] = tiles->buildPolygons(dirty[i], holesIn(dirty[i])); });
    for (std::size_t i = 0; i < dirty.size(); ++i) {
      tiles->replaceTile(dirty[i], std::move(made[i]));
      changed.push_back(tiles->bounds(dirty[i]));
    }
  }
  NavPoint findNearest(Vec3 point, Vec3 extents, const dtQueryFilter& filter) const {
    NavPoint found;
    // After clear(), the query still refers to the destroyed mesh, so it must not be used without
    // tiles.
    if (tiles) query.findNearestPoly(&point.x, &extents.x, &filter, &found.polygon, &found.position.x);
    return found;
  }
  // True if the straight line from `start` to `end` lies on the mesh. `from` is the polygon at `start`. `last` is set
  // to the polygon at `end`.
  bool hasStraightPath(dtPolyRef from, Vec3 start, Vec3 end, const dtQueryFilter& filter,
                       dtPolyRef* last = nullptr) const {
    static_assert(std::is_same_v<dtPolyRef, std::uint32_t>);
    dtPolyRef passed[MaxPolygons];
    dtRaycastHit hit{};
    hit.path = passed;
    hit.maxPath = MaxPolygons;
    const dtStatus status = query.raycast(from, &start.x, &end.x, &filter, 0, &hit);
    // Detour sets hit.t to at most 1 if the ray meets a border, and to a huge value if it reaches
    // the end.
    if (dtStatusFailed(status) || hit.t <= 1 || hit.pathCount == 0) return false;
    if (last) *last = passed[hit.pathCount - 1];
    return true;
  }
  // Detour searches from polygon to polygon, which can leave needless bends. polygons[i] belongs
  // to corners[i]. The last one is never used as a start, which matters because Detour sets it to
  // 0 at the path's end.
  void removeUnneededCorners(std::vector<Vec3>& corners, std::vector<dtPolyRef>& polygons,
                             const dtQueryFilter& filter) const {
    for (std::size_t i = 1; i + 1 < corners.size();) {
      if (hasStraightPath(polygons[i - 1], corners[i - 1], corners[i + 1], filter)) {
        corners.erase(corners.begin() + i);
        polygons.erase(polygons.begin() + i);
        // With this corner gone, the one before it may have become unneeded too.
        if (i > 1) --i;
      } else {
        ++i;
      }
    }
  }
};

NavMesh::NavMesh() : data_(std::make_unique<Data>()) {}
NavMesh::~NavMesh() = default;

void NavMesh::clear() {
  data_->ground = {};
  for (int tile = 0; data_->tiles && tile < data_->tiles->count(); ++tile) {
    data_->changed.push_back(data_->tiles->bounds(tile));
  }
  data_->tiles.reset();
  data_->dirtyTiles.clear();
  for (auto& [id, hole] : data_->holes) hole.tiles.clear();
}

bool NavMesh::isBuilt() const { return data_->tiles != nullptr; }

void NavMesh::add(const TriangleMesh& mesh, const Mat4& placement, int area) {
  NavGround& ground = data_->ground;
  const int first = static_cast<int>(ground.points.size());
  for (const Vec3& point : mesh.points) ground.points.push_back(Vec3(placement * Vec4(point, 1)));
  for (const std::uint32_t index : mesh.indices) ground.indices.push_back(first + static_cast<int>(index));
  // Drops an incomplete triangle at the end, so 7 indices leave 6. The areas then grow to one per
  // triangle, and the new ones get `area`.
  ground.indices.resize(ground.indices.size() / 3 * 3);
  ground.areas.resize(ground.indices.size() / 3, static_cast<unsigned char>(area));
}

void NavMesh::build(const NavMeshSettings& settings) {
  data_->tiles.reset();
  data_->dirtyTiles.clear();
  if (data_->ground.areas.empty()) return;
  data_->agentRadius = settings.agentRadius;
  data_->tiles = std::make_unique<NavTiles>(data_->ground, settings);
  data_->query.init(&data_->tiles->mesh(), SearchNodes);
  // Must come before rebuild(), where holesIn() reads these numbers. Holes carved before the first
  // build take effect here.
  for (auto& [id, hole] : data_->holes) hole.tiles = data_->tiles->tilesTouching(hole.carving);
  std::vector<int> all(data_->tiles->count());
  std::iota(all.begin(), all.end(), 0);
  data_->rebuild(all);
}

std::optional<Vec3> NavMesh::findNearest(Vec3 point, float radius, int areas) const {
  // First searches only within this radius, because that is faster and most points are close to the mesh.
  constexpr float FirstLook = 2;
  const dtQueryFilter filter = filterOf(areas);
  for (const float reach : {std::min(radius, FirstLook), radius}) {
    const NavPoint found = data_->findNearest(point, Vec3(reach), filter);
    // The search box reaches further at its corners than the radius. An offset of 1.5 on each axis
    // is 2.6 units away, so it fails the first look but passes with a radius of 5.
    if (found.polygon && glm::distance(found.position, point) <= reach) return found.position;
  }
  return {};
}

std::optional<NavPoint> NavMesh::locate(Vec3 point, int areas) const {
  const float reach = data_->agentRadius * 2 + 0.1f;
  const NavPoint found = data_->findNearest(point, Vec3(reach, SnapHeight, reach), filterOf(areas));
  // The search can return a point outside its box, so check the distance.
  if (!found.polygon || std::hypot(found.position.x - point.x, found.position.z - point.z) > reach) return {};
  return found;
}

NavPoint NavMesh::slide(const NavPoint& from, Vec3 to, int areas) const {
  if (!data_->tiles) return from;
  const dtQueryFilter filter = filterOf(areas);
  dtPolyRef passed[16];
  int count = 0;
  NavPoint reached = from;
  const dtStatus status = data_->query.moveAlongSurface(from.polygon, &from.position.x, &to.x, &filter,
                                                        &reached.position.x, passed, &count, std::size(passed));
  if (dtStatusFailed(status) || count == 0) return from;
  reached.polygon = passed[count - 1];
  // moveAlongSurface() stops at borders but doesn't project the height, so it is looked up in the
  // polygon reached.
  data_->query.getPolyHeight(reached.polygon, &reached.position.x, &reached.position.y);
  return reached;
}

bool NavMesh::findPath(Vec3 from, Vec3 to, int areas, NavPath& path) const {
  path = {};
  const std::optional<NavPoint> start = locate(from, areas), end = locate(to, areas);
  if (!start || !end) return false;
  const dtQueryFilter filter = filterOf(areas);
  dtPolyRef last = 0;
  // The ray ignores height, so it could end on the floor below a bridge. Comparing the polygons
  // rules that out.
  if (data_->hasStraightPath(start->polygon, start->position, end->position, filter, &last) && last == end->polygon) {
    path = {NavPathStatus::Complete, {start->position, end->position}};
    return true;
  }

  std::vector<dtPolyRef> passed(MaxPolygons), refs(MaxCorners);
  int count = 0;
  data_->query.findPath(start->polygon, end->polygon, &start->position.x, &end->position.x, &filter, passed.data(),
                        &count, MaxPolygons);
  if (count == 0) return false;
  const bool complete = passed[count - 1] == end->polygon;
  Vec3 goal = end->position;
  // If the search didn't reach the end, the path leads to the point closest to it on the last
  // polygon.
  if (!complete) data_->query.closestPointOnPoly(passed[count - 1], &end->position.x, &goal.x, nullptr);

  std::vector<Vec3> corners(MaxCorners);
  int cornerCount = 0;
  // Detour writes the corners as a flat array of floats, so Vec3 must consist of three packed
  // floats.
  data_->query.findStraightPath(&start->position.x, &goal.x, passed.data(), count, &corners[0].x, nullptr, refs.data(),
                                &cornerCount, MaxCorners);
  corners.resize(cornerCount);
  refs.resize(cornerCount);
  data_->removeUnneededCorners(corners, refs, filter);
  path = {complete ? NavPathStatus::Complete : NavPathStatus::Partial, std::move(corners)};
  return true;
}

int NavMesh::carve(const NavCarving& carving) {
  // Numbers count up and aren't reused, so an old one can't remove a newer hole.
  Data::Hole& hole = data_->holes[++data_->lastHole];
  hole.carving = carving;
  if (data_->tiles) hole.tiles = data_->tiles->tilesTouching(carving);
  data_->dirtyTiles.insert(hole.tiles.begin(), hole.tiles.end());
  return data_->lastHole;
}

void NavMesh::removeCarving(int id) {
  const auto found = data_->holes.find(id);
  if (found == data_->holes.end()) return;
  if (data_->tiles) data_->dirtyTiles.insert(found->second.tiles.begin(), found->second.tiles.end());
  data_->holes.erase(found);
}

std::vector<Rect> NavMesh::applyCarvings() {
  // The set holds each tile once, so two holes in the same tile cost one rebuild. The changed
  // areas are handed over and forgotten, so each is reported to one caller.
  if (const std::set<int> dirty = std::exchange(data_->dirtyTiles, {}); !dirty.empty())
    data_->rebuild({dirty.begin(), dirty.end()});
  return std::exchange(data_->changed, {});
}

}  // namespace talvora
