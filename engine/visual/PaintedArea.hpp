#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// What both have in common, in whole pixels.
Rect commonPixels(Rect a, Rect b);
inline bool isEmpty(Rect rect) { return rect.size.x <= 0 || rect.size.y <= 0; }

// The part of the screen, in whole pixels, that a view can change. A small model in the UI then costs little.
Rect paintedArea(const View& view);
Rect paintedArea(const View& view, std::size_t firstIndex, std::size_t indexCount);  // some of its triangles

using MeshDraws = std::vector<const MeshDraw*>;
MeshDraws allMeshes(const View& view);

// The parts where the shadows of those meshes can fall, on ground that is nowhere lower. `blur` is what the edges of
// shadows take, in units of the world.
std::vector<Rect> shadesOf(const View& view, const MeshDraws& meshes, float lowest, float blur);

}  // namespace talvora
