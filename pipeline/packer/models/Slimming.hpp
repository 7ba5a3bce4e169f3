#pragma once

#include "engine/visual/Mesh.hpp"

namespace talvora::pipeline {

// A closed convex shape, as a range of indices in a mesh's first part.
struct Solid {
  std::size_t first, last;
};

// Removes triangles that are hidden inside one of the solids.
Mesh withoutHiddenTriangles(const Mesh& mesh, const std::vector<Solid>& solids);

// Removes duplicate and unused vertices.
Mesh withoutUnusedVertices(const Mesh& mesh);

}  // namespace talvora::pipeline
