/*
 * Finds out which tiles of a flat view differ from the picture kept in a texture. update() hashes
 * the triangles that touch each tile and compares the hashes with those of the last frame and of
 * the cached picture. If it returns true, the caller has to clear and redraw the changed areas,
 * because the new hashes are already noted as cached.
 */
#include "engine/visual/gl/FlatLayer.hpp"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/HashOf.hpp"

namespace talvora {
namespace {

constexpr int TileSize = 32;  // pixels

std::uint64_t hashOfTexture(const TexturePtr& texture) {
  return texture ? hashOf(texture->id(), texture->patches().size()) : 0;  // each change of a texture adds a patch
}

// Whatever affects a shape's look besides its vertices and clip has to be included, or its tiles
// would keep an old picture.
std::uint64_t hashOfState(const ShapeDraw& shape) {
  const std::uint64_t hash = hashOf(hashOfTexture(shape.texture), shape.blend);
  if (!shape.mask) return hash;
  const Mask& mask = *shape.mask;
  return hashOf(hash, hashOfTexture(mask.sprite.texture), mask.sprite.region, mask.area, mask.hole, mask.corner);
}

}  // namespace

// Rounds up, so that a width of 1000 pixels gets 32 columns, the last of which extends past the
// edge.
FlatLayer::FlatLayer(const GlScreen& screen, const DepthBuffer& depth)
    : screen_(screen),
      columns_((screen.width + TileSize - 1) / TileSize),
      rows_((screen.height + TileSize - 1) / TileSize),
      frame_(screen, &depth),
      last_(std::size_t(columns_) * rows_),
      cached_(last_) {}

bool FlatLayer::update(const View& view, Rect area) {
  Hashes hashes = hashesOf(view, area);
  std::size_t different = 0;
  for (std::size_t i = 0; i < hashes.size(); ++i) different += hashes[i] != last_[i];
  last_ = std::move(hashes);
  // Gives up if over a third of the tiles changed since the last frame: 101 of 300, but not 100.
  // `cached_` stays as it is, because it still describes the texture, while `last_` is already
  // new, so a view that comes to rest is cached in the next frame.
  if (different * 3 > last_.size()) return false;
  changed_ = findTiles([&](std::size_t tile) { return last_[tile] != cached_[tile]; });
  filled_ = findTiles([&](std::size_t tile) { return last_[tile] != 0; });
  cached_ = last_;
  return true;
}

FlatLayer::Hashes FlatLayer::hashesOf(const View& view, Rect area) const {
  Hashes hashes(last_.size());
  const std::uint64_t camera = hashOf(view.toClip * view.toCamera, view.pixels);
  for (const ShapeDraw& shape : view.shapes) {
    const std::uint64_t state = hashOf(camera, hashOfState(shape));
    const Rect visible = shape.clip ? intersectInPixels(area, *shape.clip) : area;
    for (std::uint32_t i = shape.firstIndex; i < shape.firstIndex + shape.indexCount; i += 3) {
      const auto corner = [&](int number) { return view.vertices[view.indices[i + number]]; };
      const Rect box = intersectInPixels(visible, paintedArea(view, i, 3));
      // Hashes the box, because it changes with the clips of the shape and the view.
      if (!isEmpty(box)) add(hashOf(state, box, corner(0), corner(1), corner(2)), box, hashes);
    }
  }
  return hashes;
}

// Adds a triangle to the hashes of the tiles that `box` touches.
void FlatLayer::add(std::uint64_t triangle, Rect box, Hashes& hashes) const {
  // The box's end is exclusive. Without the -1, a box from 0 to 32 would also count for the second
  // tile.
  const glm::ivec2 from = glm::ivec2(box.min) / TileSize, to = (glm::ivec2(box.max()) - 1) / TileSize;
  for (int y = from.y; y <= to.y; ++y) {
    for (int x = from.x; x <= to.x; ++x) {
      std::uint64_t& hash = hashes[std::size_t(y) * columns_ + x];
      hash = (hash ^ triangle) * 0x9e3779b97f4a7c15;  // the factor makes the hash depend on the order
    }
  }
}

// Returns the tiles that meet the condition. Joins neighbouring tiles into larger rectangles.
template <class Condition>
std::vector<Rect> FlatLayer::findTiles(Condition&& condition) const {
  std::vector<Rect> merged;
  for (int y = 0; y < rows_; ++y) {
    for (int x = 0; x < columns_; ++x) {
      const int from = x;
      while (x < columns_ && condition(std::size_t(y) * columns_ + x)) ++x;
      if (x == from) continue;
      const Rect run{Vec2(from, y) * float(TileSize), Vec2(x - from, 1) * float(TileSize)};
      // Extends a rectangle that ends where this row starts, if it has the same left edge and
      // width.
      const auto below = std::ranges::find_if(merged, [&](const Rect& rect) {
        return rect.min.x == run.min.x && rect.size.x == run.size.x && rect.max().y == run.min.y;
      });
      if (below == merged.end())
        merged.push_back(run);
      else
        below->size.y += TileSize;
    }
  }
  return merged;
}

void FlatLayer::clearChangedAreas() const {
  frame_.bind();
  for (const Rect& part : changed_) screen_.clear(part, {0, 0, 0, 0}, GL_COLOR_BUFFER_BIT);
}

}  // namespace talvora
