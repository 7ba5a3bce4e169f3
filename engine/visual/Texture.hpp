#pragma once

#include <memory>
#include <string>

#include "engine/base/Asset.hpp"
#include "engine/visual/Picture.hpp"

namespace talvora {

// A picture that can be drawn. The back end uploads it when a frame first shows it, and again after a change.
class Texture {
 public:
  explicit Texture(Picture picture, bool repeats = false);
  // Of a picture file, which is read when its pixels are first wanted: a game has pages of sprites that it never shows
  // in one sitting. Throws std::runtime_error where it is none.
  explicit Texture(AssetFile file);
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  const Picture& picture() const;
  // For whoever has made a copy of the pixels to draw from: those of a file go, and are read again when they are
  // wanted.
  void release() const;
  float alphaAt(int x, int y) const;  // of a released picture to two pixels: enough for a finger
  Vec2 size() const { return size_; }
  bool repeats() const { return repeats_; }

  void put(const Picture& part, int x, int y);

  struct Patch {
    int x, y, width, height;
  };
  std::uint64_t id() const { return id_; }                        // never used twice
  const std::vector<Patch>& patches() const { return patches_; }  // all that was put there, in order

 private:
  static std::uint64_t nextId();

  AssetFile file_;  // none once its picture has been changed
  mutable Picture picture_;
  mutable std::vector<std::uint8_t> alphas_;  // of a released picture: of every second pixel in every second row
  Vec2 size_{0};
  bool repeats_ = false;
  std::uint64_t id_ = nextId();
  std::vector<Patch> patches_;
};

using TexturePtr = std::shared_ptr<const Texture>;

// Widths in pixels of the texture; the borders keep their size when the sprite is stretched.
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Border&) const = default;
};

// A named region of a texture.
class Sprite {
 public:
  using CopiedFromAsset = void;  // by component fields of this type

  Sprite() = default;
  explicit Sprite(TexturePtr texture, std::string name = {});  // all of it
  // `region` is in pixels, counted from the top left of the picture.
  Sprite(TexturePtr texture, Rect region, Border border = {}, std::string name = {});

  explicit operator bool() const { return texture != nullptr; }
  Vec2 size() const { return region.size; }
  Rect uv() const;  // `min` belongs to the lower left corner on the screen, so the height is negative
  // Alpha from 0 to 1 at a point of the region: (0, 0) is its lower left, (1, 1) its upper right corner.
  float alphaAt(Vec2 point) const;

  TexturePtr texture;
  Rect region;
  Border border;
  std::string name;
};

// How much of a sprite is shown, and from where it fills.
enum class Fill { All, FromLeft, FromRight, FromBottom, FromTop, Radial };  // radial: clockwise from the top

}  // namespace talvora
