#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// Returns the intersection in whole pixels.
Rect commonPixels(Rect a, Rect b);
inline bool isEmpty(Rect rect) { return rect.size.x <= 0 || rect.size.y <= 0; }

// Returns the part of the screen, in whole pixels, that a view can change.
Rect paintedArea(const View& view);
Rect paintedArea(const View& view, std::size_t firstIndex, std::size_t indexCount);  // for some of its triangles

using MeshDraws = std::vector<const MeshDraw*>;
MeshDraws allMeshes(const View& view);

// Returns the areas in which the meshes can cast visible shadows, if all ground is at least as high as `lowest`. `blur`
// is the width of a shadow's soft edge in world units.
std::vector<Rect> shadowedAreas(const View& view, const MeshDraws& meshes, float lowest, float blur);

}  // namespace talvora
