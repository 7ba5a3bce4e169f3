/*
 * Gathers a view's triangles in shared vertex and index lists. Consecutive additions with the same
 * texture, blending, clip and mask join one ShapeDraw, which covers a continuous range of the
 * indices.
 */
#include "engine/visual/Frame.hpp"

#include <algorithm>
#include <cmath>

namespace talvora {

// Red is the lowest byte: (1, 0.5, 0, 1) gives 0xFF0080FF.
std::uint32_t packColour(Colour colour) {
  const auto byte = [](float value) { return std::uint32_t(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
  return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}

bool Mask::operator==(const Mask& other) const {
  return sprite.texture == other.sprite.texture && sprite.region == other.sprite.region && area == other.area &&
         hole == other.hole && corner == other.corner;
}

namespace {

bool hasSameState(const ShapeDraw& a, const ShapeDraw& b) {
  return a.texture == b.texture && a.blend == b.blend && a.clip == b.clip && a.mask == b.mask;
}

ShapeDraw& findOrAddShape(View& view, const ShapeDraw& state) {
  // Compares only the last shape: joining an earlier one would change the drawing order and split
  // its index range.
  if (view.shapes.empty() || !hasSameState(view.shapes.back(), state)) {
    view.shapes.push_back(state);
    view.shapes.back().firstIndex = std::uint32_t(view.indices.size());
    view.shapes.back().indexCount = 0;
  }
  return view.shapes.back();
}

}  // namespace

void View::addQuad(const ShapeDraw& state, const ShapeVertex (&corners)[4]) {
  ShapeDraw& shape = findOrAddShape(*this, state);
  // Taken before the insertion: if the view already has 4 vertices, the new indices are 4, 6, 5,
  // 5, 6, 7.
  const auto first = std::uint32_t(vertices.size());
  vertices.insert(vertices.end(), corners, corners + 4);
  indices.insert(indices.end(), {first, first + 2, first + 1, first + 1, first + 2, first + 3});
  shape.indexCount += 6;
}

void View::addTriangles(const ShapeDraw& state, const std::vector<ShapeVertex>& added,
                        const std::vector<std::uint32_t>& addedIndices) {
  ShapeDraw& shape = findOrAddShape(*this, state);
  const auto first = std::uint32_t(vertices.size());
  vertices.insert(vertices.end(), added.begin(), added.end());
  // `addedIndices` count from the start of `added`, not of the view's vertices.
  for (const std::uint32_t index : addedIndices) indices.push_back(first + index);
  shape.indexCount += std::uint32_t(addedIndices.size());
}

}  // namespace talvora
