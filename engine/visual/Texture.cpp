/*
 * Manages pixels that can be decoded late, released and decoded again, and looks up regions of
 * them for sprites. picture() decodes on demand, and releasePixels() keeps a coarse grid of alphas
 * so that alphaAt() can do without the file. paste() ends the link to the file, after which the
 * pixels stay in memory.
 */
#include "engine/visual/Texture.hpp"

#include <algorithm>
#include <atomic>
#include <span>
#include <utility>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

std::span<const std::byte> bytesOf(const std::string& file) { return std::as_bytes(std::span(file)); }

}  // namespace

Texture::Texture(Picture picture, bool repeats)
    : picture_(std::move(picture)), size_(picture_.width(), picture_.height()), repeats_(repeats) {}

// file_ is declared before size_, so it is already set when the size is read through it.
Texture::Texture(AssetFile file) : file_(std::move(file)), size_(Picture::sizeOf(bytesOf(file_()))) {}

std::uint64_t Texture::nextId() {
  // Atomic, so that textures created on different threads get different ids. The first is 1.
  static std::atomic<std::uint64_t> last{0};
  return ++last;
}

const Picture& Texture::picture() const {
  if (!picture_.empty() || !file_) return picture_;
  // It isn't empty, so later calls return it instead of trying to decode again.
  picture_ = Picture(int(size_.x), int(size_.y));  // a transparent picture, in case the file can't be decoded
  runGuarded("a texture", [&] { picture_ = Picture::decode(bytesOf(file_())); });
  return picture_;
}

void Texture::releasePixels() const {
  if (picture_.empty() || !file_) return;
  // Sampling once is enough, because paste() clears file_ and so the pixels of a file never
  // change.
  if (alphas_.empty()) {
    for (int y = 0; y < picture_.height(); y += 2)
      for (int x = 0; x < picture_.width(); x += 2) alphas_.push_back(picture_.pixel(x, y)[3]);
  }
  picture_ = {};
}

float Texture::alphaAt(int x, int y) const {
  if (!picture_.empty() || alphas_.empty()) return picture().pixel(x, y)[3] / 255.0f;
  // Rounds up like the sampling loop: a width of 5 keeps columns 0, 2 and 4, so pixel (3, 2) is
  // entry 1 * 3 + 1 = 4.
  const std::size_t columns = (std::size_t(size_.x) + 1) / 2;
  return alphas_[std::size_t(y / 2) * columns + std::size_t(x / 2)] / 255.0f;
}

void Texture::paste(const Picture& part, int x, int y) {
  // Must come before file_ is cleared, or released pixels would be lost.
  picture();
  file_ = nullptr;
  picture_.paste(part, x, y);
  const int left = std::max(x, 0), top = std::max(y, 0);
  const int right = std::min(x + part.width(), picture_.width()),
            bottom = std::min(y + part.height(), picture_.height());
  // A part that lies wholly outside changes nothing and adds no patch.
  if (right > left && bottom > top) patches_.push_back({left, top, right - left, bottom - top});
}

Sprite::Sprite(TexturePtr from, std::string name) : texture(std::move(from)), name(std::move(name)) {
  if (texture) region = {{0, 0}, texture->size()};
}

Sprite::Sprite(TexturePtr texture, Rect region, Border border, std::string name)
    : texture(std::move(texture)), region(region), border(border), name(std::move(name)) {}

Rect Sprite::uv() const {
  if (!texture) return {{0, 1}, {1, -1}};
  const Vec2 all = texture->size();
  // Starts at the region's lower edge: the top left quarter of a texture gives (0, 0.5) with size
  // (0.5, -0.5).
  return {Vec2(region.min.x, region.max().y) / all, Vec2(region.size.x, -region.size.y) / all};
}

float Sprite::alphaAt(Vec2 point) const {
  if (!texture || texture->size() == Vec2(0)) return 1;
  if (point.x < 0 || point.y < 0 || point.x > 1 || point.y > 1) return 0;
  const int x = int(region.min.x + point.x * region.size.x), y = int(region.min.y + (1 - point.y) * region.size.y);
  // A point at exactly 1 can land one pixel past the edge, such as 64 in a width of 64, and is
  // moved back to 63.
  return texture->alphaAt(std::clamp(x, 0, int(texture->size().x) - 1), std::clamp(y, 0, int(texture->size().y) - 1));
}

}  // namespace talvora
