/*
 * Builds a Detour navigation mesh from triangles, tile by tile, with Recast. The constructor
 * chooses the grid and rasterises the ground into one compact heightfield per tile, which is kept.
 * buildPolygons() cuts the holes into such a field, derives polygons from it and restores it, so a
 * changed obstacle needs no new rasterising. replaceTile() then puts the result into the mesh.
 */
#include "engine/nav/NavTiles.hpp"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <stdexcept>
#include <tuple>

#include "engine/nav/ParallelFor.hpp"

namespace talvora {
namespace {

constexpr int PolygonCorners = 6;
// Must remain a power of two that fits the 12 index bits. Detour needs at least 10 bits of a
// 32-bit reference to tell a rebuilt tile from its predecessor, so neither this limit nor MaxTiles
// can grow alone.
constexpr int PolygonsPerTile = 4096;
constexpr int MaxTiles = 1 << 10;  // a polygon's id has 22 bits: 10 for its tile and 12 for its index
constexpr int SmallestIsland = 8;  // cells; smaller regions are removed
constexpr int MergedRegion = 20;   // cells along a side; smaller regions are merged with their neighbours

template <class T, void (*Free)(T*)>
struct Deleter {
  void operator()(T* pointer) const { Free(pointer); }
};

int toCellCount(float length, float cell) { return static_cast<int>(std::ceil(length / cell)); }

// Returns the outline of an obstacle that is cut out of the navigation mesh, as seen from above.
std::vector<Vec3> outlineOf(const NavCarving& carving) {
  constexpr int Sides = 12;
  const Vec3 half = carving.size * 0.5f;
  std::vector<Vec3> outline;
  if (carving.isRound) {
    for (int i = 0; i < Sides; ++i) {
      // The corners lie on the ellipse itself, so the outline is slightly smaller than the round
      // shape. For example, i = 3 gives 90 degrees and the corner (0, 0, half.z).
      const float angle = glm::radians(360.0f * static_cast<float>(i) / Sides);
      outline.push_back({half.x * std::cos(angle), 0, half.z * std::sin(angle)});
    }
  } else {
    outline = {{-half.x, 0, -half.z}, {half.x, 0, -half.z}, {half.x, 0, half.z}, {-half.x, 0, half.z}};
  }
  for (Vec3& corner : outline) corner = Vec3(carving.placement * Vec4(corner, 1));
  return outline;
}

// Fills Detour's parameters with pointers to the meshes, which must outlive them.
dtNavMeshCreateParams detourParametersOf(const rcPolyMesh& polygons, const rcPolyMeshDetail& detail) {
  // The zeroed fields mean that there are no off-mesh connections. The caller must still set the
  // agent's size, the tile's place and the cell sizes.
  dtNavMeshCreateParams shape{};
  shape.verts = polygons.verts;
  shape.vertCount = polygons.nverts;
  shape.polys = polygons.polys;
  shape.polyAreas = polygons.areas;
  shape.polyFlags = polygons.flags;
  shape.polyCount = polygons.npolys;
  shape.nvp = polygons.nvp;
  shape.detailMeshes = detail.meshes;
  shape.detailVerts = detail.verts;
  shape.detailVertsCount = detail.nverts;
  shape.detailTris = detail.tris;
  shape.detailTriCount = detail.ntris;
  std::copy_n(polygons.bmin, 3, shape.bmin);
  std::copy_n(polygons.bmax, 3, shape.bmax);
  return shape;
}

}  // namespace

// Defined here because the header only declares the heightfield's type and doesn't include Recast.
void NavTiles::HeightfieldDeleter::operator()(rcCompactHeightfield* field) const { rcFreeCompactHeightfield(field); }

NavTiles::NavTiles(const NavGround& ground, const NavMeshSettings& settings)
    : settings_(settings),
      border_(toCellCount(settings.agentRadius, settings.cellSize) + 3),
      mesh_(nullptr, dtFreeNavMesh) {
  // The ground must have at least one point.
  min_ = max_ = ground.points.front();
  for (const Vec3& point : ground.points) {
    min_ = glm::min(min_, point);
    max_ = glm::max(max_, point);
  }
  const auto tilesAlong = [&](float length) { return std::max(1, toCellCount(length, tileSize_)); };
  // Doubles the tiles' size until their number fits. With the default 32 units, ground of 2000 x
  // 2000 needs 63 x 63 = 3969 tiles; with 64 units, it needs 32 x 32 = 1024, which is allowed.
  // tileCells grows along with tileSize_, so the resolution stays the same.
  for (tileSize_ = settings_.cellSize * static_cast<float>(settings_.tileCells);
       tilesAlong(max_.x - min_.x) * tilesAlong(max_.z - min_.z) > MaxTiles; tileSize_ *= 2) {
    settings_.tileCells *= 2;
  }
  columns_ = tilesAlong(max_.x - min_.x);
  rows_ = tilesAlong(max_.z - min_.z);

  dtNavMeshParams parameters{};
  std::copy_n(&min_.x, 3, parameters.orig);
  parameters.tileWidth = parameters.tileHeight = tileSize_;
  parameters.maxTiles = static_cast<int>(std::bit_ceil(static_cast<unsigned>(columns_ * rows_)));
  parameters.maxPolys = PolygonsPerTile;
  mesh_.reset(dtAllocNavMesh());
  if (!mesh_ || dtStatusFailed(mesh_->init(&parameters))) throw std::runtime_error("no memory for a navigation mesh");

  // Sorts the triangles by tile first, so that each tile only rasterises its own. A triangle near
  // an edge is listed in several tiles, because their borders overlap.
  std::vector<std::vector<int>> triangles(count());
  for (int i = 0; i < static_cast<int>(ground.areas.size()); ++i) {
    const int* corners = &ground.indices[i * 3];
    const Vec3 &a = ground.points[corners[0]], &b = ground.points[corners[1]], &c = ground.points[corners[2]];
    for (const int tile : tilesTouching(glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c))))
      triangles[tile].push_back(i);
  }
  fields_.resize(count());
  // Needs no lock, because each call writes only its own element of fields_, which already has its
  // final size.
  parallelFor(count(), [&](int tile) { fields_[tile] = rasterise(tile, ground, triangles[tile]); });
}

NavTiles::~NavTiles() = default;

Rect NavTiles::bounds(int tile) const {
  // Tiles are numbered row by row: with 10 columns, tile 23 is in column 3 of row 2. replaceTile()
  // and buildPolygons() rely on the same order.
  const Vec2 place(tile % columns_, tile / columns_);
  return {Vec2(min_.x, min_.z) + place * tileSize_, Vec2(tileSize_)};
}

NavTiles::Heightfield NavTiles::rasterise(int tile, const NavGround& ground, const std::vector<int>& triangles) const {
  if (triangles.empty()) return nullptr;
  const Rect inner = bounds(tile);
  const float cell = settings_.cellSize, margin = static_cast<float>(border_) * cell;
  // Widens the tile by its border. With the defaults, border_ is 1 + 3 = 4 cells, so 64 cells
  // become 72 and 32 units become 36. The additional height leaves room for an agent on the
  // highest point.
  const Vec3 low(inner.min.x - margin, min_.y - 1, inner.min.y - margin);
  const Vec3 high(inner.max().x + margin, max_.y + settings_.agentHeight + 1, inner.max().y + margin);
  const int side = settings_.tileCells + 2 * border_;

  std::vector<int> indices;
  std::vector<unsigned char> areas;
  const float steepest = std::cos(glm::radians(settings_.maxSlope));
  for (const int i : triangles) {
    const int* corners = &ground.indices[i * 3];
    const Vec3 &a = ground.points[corners[0]], &b = ground.points[corners[1]], &c = ground.points[corners[2]];
    const Vec3 normal = glm::cross(b - a, c - a);
    // Comparing with the normal's length saves a division and also rejects triangles without an
    // area, because 0 > 0 is false. Triangles that face down have a negative y and fail too, so
    // the winding order matters.
    const bool walkable = ground.areas[i] != NavAreas::NotWalkable && normal.y > steepest * glm::length(normal);
    indices.insert(indices.end(), corners, corners + 3);
    // Areas are stored plus one, because RC_NULL_AREA is 0, the same as NavAreas::Walkable.
    // buildPolygons() subtracts it again. Triangles that aren't walkable are still rasterised,
    // since they block the space above and below them.
    areas.push_back(static_cast<unsigned char>(walkable ? ground.areas[i] + 1 : RC_NULL_AREA));
  }

  rcContext context(false);
  const std::unique_ptr<rcHeightfield, Deleter<rcHeightfield, rcFreeHeightField>> spans(rcAllocHeightfield());
  Heightfield field(rcAllocCompactHeightfield());
  // The climb is rounded down and the height up, so that rounding never lets an agent climb higher
  // or pass under something lower than the settings allow. The defaults give 4 and 10 cells.
  const int climb = static_cast<int>(settings_.maxClimb / settings_.cellHeight);
  const int height = toCellCount(settings_.agentHeight, settings_.cellHeight);
  if (!rcCreateHeightfield(&context, *spans, side, side, &low.x, &high.x, cell, settings_.cellHeight) ||
      !rcRasterizeTriangles(&context, &ground.points[0].x, static_cast<int>(ground.points.size()), indices.data(),
                            areas.data(), static_cast<int>(areas.size()), *spans, climb)) {
    throw std::runtime_error("no memory for a navigation mesh");
  }
  // This filter must come first. It makes low steps walkable again and would otherwise undo the
  // result of the ledge filter.
  rcFilterLowHangingWalkableObstacles(&context, climb, *spans);
  rcFilterLedgeSpans(&context, height, climb, *spans);
  rcFilterWalkableLowHeightSpans(&context, height, *spans);
  if (!rcBuildCompactHeightfield(&context, height, climb, *spans, *field)) return nullptr;
  field->borderSize = border_;
  return field;
}

std::vector<int> NavTiles::tilesTouching(Vec3 low, Vec3 high) const {
  const float margin = static_cast<float>(border_) * settings_.cellSize;
  const auto place = [&](float at, float from, int count) {
    // Clamps before the conversion, because a distant position might not fit into an int. The
    // limits -1 and count lie outside the grid, so a box entirely beside the ground gives an empty
    // range and no tiles.
    return static_cast<int>(std::clamp(std::floor((at - from) / tileSize_), -1.0f, static_cast<float>(count)));
  };
  // The margin includes tiles whose border alone is touched. With the defaults it is 2 units, so a
  // box from x = 20 to 31, measured from the grid's edge, touches columns 0 and 1, although column
  // 1 starts at 32.
  const int firstColumn = std::max(0, place(low.x - margin, min_.x, columns_));
  const int lastColumn = std::min(columns_ - 1, place(high.x + margin, min_.x, columns_));
  const int firstRow = std::max(0, place(low.z - margin, min_.z, rows_));
  const int lastRow = std::min(rows_ - 1, place(high.z + margin, min_.z, rows_));
  std::vector<int> tiles;
  for (int row = firstRow; row <= lastRow; ++row) {
    for (int column = firstColumn; column <= lastColumn; ++column) tiles.push_back(row * columns_ + column);
  }
  return tiles;
}

std::vector<int> NavTiles::tilesTouching(const NavCarving& carving) const {
  const std::vector<Vec3> outline = outlineOf(carving);
  Vec3 low = outline.front(), high = low;
  for (const Vec3& corner : outline) {
    low = glm::min(low, corner);
    high = glm::max(high, corner);
  }
  return tilesTouching(low, high);
}

void NavTiles::cut(rcCompactHeightfield& field, const NavCarving& hole) const {
  rcContext context(false);
  const std::vector<Vec3> outline = outlineOf(hole);
  const float middle = hole.placement[3].y;
  // Reaches beyond the shape by maxClimb, so that ground slightly below or above it is cut as
  // well. A box of height 2 with scale 1 cuts 1 + 0.8 = 1.8 units up and down from its middle.
  const float half = hole.size.y * 0.5f * glm::length(Vec3(hole.placement[1])) + settings_.maxClimb;
  rcMarkConvexPolyArea(&context, &outline[0].x, static_cast<int>(outline.size()), middle - half, middle + half,
                       RC_NULL_AREA, field);
}

NavTiles::Polygons NavTiles::buildPolygons(int tile, const std::vector<NavCarving>& holes) const {
  if (!fields_[tile]) return {};
  rcContext context(false);
  rcCompactHeightfield& field = *fields_[tile];
  // Cutting and eroding overwrite the areas of the stored field, so they are saved here and
  // restored below. Threads may therefore build different tiles at once, but not the same one.
  const std::vector<unsigned char> whole(field.areas, field.areas + field.spanCount);
  for (const NavCarving& hole : holes) cut(field, hole);
  const std::unique_ptr<rcContourSet, Deleter<rcContourSet, rcFreeContourSet>> contours(rcAllocContourSet());
  const std::unique_ptr<rcPolyMesh, Deleter<rcPolyMesh, rcFreePolyMesh>> polygons(rcAllocPolyMesh());
  const std::unique_ptr<rcPolyMeshDetail, Deleter<rcPolyMeshDetail, rcFreePolyMeshDetail>> detail(
      rcAllocPolyMeshDetail());
  const float cell = settings_.cellSize;
  // Stops at the first step that fails. Each step uses the result of the one before. Eroding comes
  // after the cuts, so that the mesh keeps the agent's radius away from holes as it does from
  // walls.
  const bool built = rcErodeWalkableArea(&context, toCellCount(settings_.agentRadius, cell), field) &&
                     rcBuildDistanceField(&context, field) &&
                     rcBuildRegions(&context, field, border_, SmallestIsland, MergedRegion * MergedRegion) &&
                     rcBuildContours(&context, field, 1.3f, toCellCount(12, cell), *contours) &&
                     rcBuildPolyMesh(&context, *contours, PolygonCorners, *polygons) &&
                     rcBuildPolyMeshDetail(&context, *polygons, field, cell * 6, settings_.cellHeight, *detail);
  // Restored before the check, so that the field is whole even after a failure.
  std::copy(whole.begin(), whole.end(), field.areas);
  if (!built) throw std::runtime_error("no memory for a navigation mesh");
  if (polygons->npolys == 0) return {};

  for (int i = 0; i < polygons->npolys; ++i) {
    // Reverses the offset from rasterise() and sets the bit that area masks are tested against:
    // area 3 was stored as 4 and gets the flag 1 << 3 = 8. The flags have 16 bits, hence the limit
    // of 15 for area numbers.
    polygons->areas[i] -= 1;
    polygons->flags[i] = static_cast<unsigned short>(1u << polygons->areas[i]);
  }
  dtNavMeshCreateParams parameters = detourParametersOf(*polygons, *detail);
  parameters.walkableHeight = settings_.agentHeight;
  parameters.walkableRadius = settings_.agentRadius;
  parameters.walkableClimb = settings_.maxClimb;
  parameters.tileX = tile % columns_;
  parameters.tileY = tile / columns_;
  parameters.cs = cell;
  parameters.ch = settings_.cellHeight;
  parameters.buildBvTree = true;
  unsigned char* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&parameters, &data, &size)) return {};
  return {{data, dtFree}, size};
}

void NavTiles::replaceTile(int tile, Polygons polygons) {
  // The old tile must go first, because Detour doesn't accept a second one in the same place.
  // Empty polygons leave the place empty.
  if (const dtTileRef old = mesh_->getTileRefAt(tile % columns_, tile / columns_, 0))
    mesh_->removeTile(old, nullptr, nullptr);
  if (polygons.data &&
      dtStatusSucceed(mesh_->addTile(polygons.data.get(), polygons.size, DT_TILE_FREE_DATA, 0, nullptr)))
    std::ignore = polygons.data.release();
}

}  // namespace talvora
