#pragma once

#include "engine/visual/Mesh.hpp"

namespace talvora::pipeline {

// A closed shape without dents, among the indices of a mesh's first part.
struct Solid {
  std::size_t first, last;
};

// Takes away the triangles that lie inside of one of the solids, where nobody sees them.
Mesh withoutInsides(const Mesh& mesh, const std::vector<Solid>& solids);

// Takes away the vertices that are there twice, and those of no triangle.
Mesh withoutSpares(const Mesh& mesh);

}  // namespace talvora::pipeline
