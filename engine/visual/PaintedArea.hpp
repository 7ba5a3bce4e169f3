#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// Returns the intersection, rounded to whole pixels.
Rect intersectInPixels(Rect a, Rect b);
inline bool isEmpty(Rect rect) { return rect.size.x <= 0 || rect.size.y <= 0; }

// Returns the part of the screen that the view draws to, in whole pixels.
Rect paintedArea(const View& view);
Rect paintedArea(const View& view, std::size_t firstIndex, std::size_t indexCount);  // only for these triangles

using MeshDraws = std::vector<const MeshDraw*>;
MeshDraws allMeshes(const View& view);

// Returns the parts of the screen where the meshes' shadows may be visible. `lowest` is the height of the lowest
// ground, and `blur` the width of a shadow's soft edge in world units.
std::vector<Rect> shadowedAreas(const View& view, const MeshDraws& meshes, float lowest, float blur);

}  // namespace talvora
