#pragma once

#include "engine/visual/Mesh.hpp"

namespace talvora::pipeline {

// A closed convex shape that is part of a mesh. `first` and `last` are a range of indices in the mesh's first part.
struct Solid {
  std::size_t first, last;
};

// Removes triangles that are hidden inside one of the solids.
Mesh removeHiddenTriangles(const Mesh& mesh, const std::vector<Solid>& solids);

// Removes duplicate and unused vertices.
Mesh removeUnusedVertices(const Mesh& mesh);

}  // namespace talvora::pipeline
