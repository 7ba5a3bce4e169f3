#pragma once

#include "engine/visual/Mesh.hpp"

namespace talvora::pipeline {

// A closed convex shape that is part of a mesh: the indices from `first` up to but not including `last`.
struct Solid {
  std::size_t first, last;
};

// Removes triangles that are hidden inside one of the solids.
Mesh removeHiddenTriangles(const Mesh& mesh, const std::vector<Solid>& solids);

// Removes duplicate and unused vertices.
Mesh removeUnusedVertices(const Mesh& mesh);

}  // namespace talvora::pipeline
