#include "engine/visual/gl/FlatLayer.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <span>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/Canvas.hpp"
#include "engine/visual/gl/HashOf.hpp"

namespace talvora {
namespace {

constexpr int TileSize = 32;  // pixels

std::uint64_t stateOf(const ShapeDraw& shape) {
  // What is put on a texture later makes it another.
  const auto number = [](const TexturePtr& texture) {
    return texture ? hashOf(texture->id(), texture->patches().size()) : 0;
  };
  const std::uint64_t look = hashOf(number(shape.texture), shape.blend, shape.clip.value_or(Rect{}));
  if (!shape.mask) return look;
  const Mask& mask = *shape.mask;
  return hashOf(look, number(mask.sprite.texture), mask.sprite.region, mask.area, mask.hole, mask.corner);
}

}  // namespace

FlatLayer::FlatLayer(const Canvas& canvas, unsigned depthBuffer)
    : canvas_(canvas),
      columns_((canvas.width + TileSize - 1) / TileSize),
      rows_((canvas.height + TileSize - 1) / TileSize),
      last_(std::size_t(columns_) * rows_),
      painted_(last_) {
  glGenTextures(1, &picture_);
  canvas.store(picture_);
  glGenFramebuffers(1, &frame_);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture_, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthBuffer);
}

FlatLayer::~FlatLayer() {
  glDeleteFramebuffers(1, &frame_);
  glDeleteTextures(1, &picture_);
}

FlatLayer::Tiles FlatLayer::tilesOf(const View& view, Rect area) const {
  Tiles tiles(last_.size());
  const std::uint64_t camera = hashOf(view.toClip * view.toCamera, view.pixels);
  for (const ShapeDraw& shape : view.shapes) {
    const std::uint64_t state = hashOf(camera, stateOf(shape));
    const Rect visible = shape.clip ? commonPixels(area, *shape.clip) : area;
    for (std::uint32_t i = shape.firstIndex; i < shape.firstIndex + shape.indexCount; i += 3) {
      const Rect box = commonPixels(visible, paintedArea(view, i, 3));
      if (isEmpty(box)) continue;
      const auto corner = [&](int number) { return view.vertices[view.indices[i + number]]; };
      const std::uint64_t look = hashOf(state, corner(0), corner(1), corner(2));
      const glm::ivec2 from = glm::ivec2(box.min) / TileSize, to = (glm::ivec2(box.max()) - 1) / TileSize;
      for (int y = from.y; y <= to.y; ++y) {
        for (int x = from.x; x <= to.x; ++x) {
          std::uint64_t& tile = tiles[std::size_t(y) * columns_ + x];
          tile = (tile ^ look) * 0x9e3779b97f4a7c15;  // so that their order counts
        }
      }
    }
  }
  return tiles;
}

// The tiles that pass the test, as few rectangles.
template <class Test>
std::vector<Rect> FlatLayer::join(Test&& test) const {
  std::vector<Rect> joined;
  for (int y = 0; y < rows_; ++y) {
    for (int x = 0; x < columns_; ++x) {
      const int from = x;
      while (x < columns_ && test(std::size_t(y) * columns_ + x)) ++x;
      if (x == from) continue;
      const Rect run{Vec2(from, y) * float(TileSize), Vec2(x - from, 1) * float(TileSize)};
      const auto below = std::ranges::find_if(joined, [&](const Rect& rect) {
        return rect.min.x == run.min.x && rect.size.x == run.size.x && rect.max().y == run.min.y;
      });
      if (below == joined.end())
        joined.push_back(run);
      else
        below->size.y += TileSize;
    }
  }
  return joined;
}

void FlatLayer::wipe() const {
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glClearColor(0, 0, 0, 0);
  for (const Rect& part : changed_) {
    canvas_.cut(part);
    glClear(GL_COLOR_BUFFER_BIT);
  }
}

bool FlatLayer::follow(const View& view, Rect area) {
  Tiles tiles = tilesOf(view, area);
  std::size_t different = 0;
  for (std::size_t i = 0; i < tiles.size(); ++i) different += tiles[i] != last_[i];
  last_ = std::move(tiles);
  if (different * 3 > last_.size()) return false;
  changed_ = join([&](std::size_t i) { return last_[i] != painted_[i]; });
  filled_ = join([&](std::size_t i) { return last_[i] != 0; });
  painted_ = last_;
  return true;
}

}  // namespace talvora
