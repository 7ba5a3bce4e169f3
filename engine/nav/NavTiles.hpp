#pragma once

#include <memory>
#include <vector>

#include "engine/nav/NavMesh.hpp"

class dtNavMesh;
struct rcCompactHeightfield;

namespace talvora {

// The triangles from which the navigation mesh is built.
struct NavGround {
  std::vector<Vec3> points;
  std::vector<int> indices;
  std::vector<unsigned char> areas;  // number of the area (see NavAreas) of each triangle
};

// Divides the navigation mesh into square tiles, so that a new obstacle only changes the tiles that it touches.
class NavTiles {
 public:
  NavTiles(const NavGround& ground, const NavMeshSettings& settings);
  ~NavTiles();

  const dtNavMesh& mesh() const { return *mesh_; }
  int count() const { return columns_ * rows_; }
  Rect bounds(int tile) const;
  std::vector<int> tilesTouching(const NavCarving& carving) const;

  // A tile in Detour's format. Empty if nothing on the tile is walkable. Several threads can create tiles at once.
  struct Polygons {
    std::unique_ptr<unsigned char, void (*)(void*)> data{nullptr, nullptr};
    int size = 0;
  };
  Polygons buildPolygons(int tile, const std::vector<NavCarving>& holes) const;
  void replaceTile(int tile, Polygons polygons);

 private:
  struct HeightfieldDeleter {
    void operator()(rcCompactHeightfield* field) const;
  };
  using Heightfield = std::unique_ptr<rcCompactHeightfield, HeightfieldDeleter>;

  Heightfield rasterise(int tile, const NavGround& ground, const std::vector<int>& triangles) const;
  std::vector<int> tilesTouching(Vec3 low, Vec3 high) const;
  void cut(rcCompactHeightfield& field, const NavCarving& hole) const;

  NavMeshSettings settings_;
  Vec3 min_{0}, max_{0};
  float tileSize_;
  int border_;  // additional cells around each tile, so that neighbouring tiles fit together
  int columns_, rows_;
  std::vector<Heightfield> fields_;
  std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
};

}  // namespace talvora
