#pragma once

#include <memory>
#include <string>

#include "engine/base/Asset.hpp"
#include "engine/visual/Picture.hpp"

namespace talvora {

// A picture on the graphics card. The drawing back end uploads it when it is first drawn, and after each change.
class Texture {
 public:
  explicit Texture(Picture picture, bool repeats = false);
  // Decodes the picture only when its pixels are needed, because a player never sees most of the game's textures.
  // Throws std::runtime_error if the file isn't a picture.
  explicit Texture(AssetFile file);
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  const Picture& picture() const;
  // Frees the pixels of a texture that was read from a file. Call after uploading. picture() reads the file again.
  void releasePixels() const;
  float alphaAt(int x, int y) const;  // accurate to two pixels after releasePixels()
  Vec2 size() const { return size_; }
  bool repeats() const { return repeats_; }

  void paste(const Picture& part, int x, int y);

  struct Patch {
    int x, y, width, height;
  };
  std::uint64_t id() const { return id_; }                        // never reused
  const std::vector<Patch>& patches() const { return patches_; }  // the areas changed by paste(), in order

 private:
  static std::uint64_t nextId();

  AssetFile file_;  // empty if the texture wasn't read from a file, or has been changed
  mutable Picture picture_;
  mutable std::vector<std::uint8_t> alphas_;  // of every second pixel in every second row, kept after releasePixels()
  Vec2 size_{0};
  bool repeats_ = false;
  std::uint64_t id_ = nextId();
  std::vector<Patch> patches_;
};

using TexturePtr = std::shared_ptr<const Texture>;

// The widths of a sprite's borders in texture pixels. Borders aren't stretched with the sprite.
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Border&) const = default;
};

// A region of a texture.
class Sprite {
 public:
  using CopiedFromAsset = void;  // lets templates set fields of this type: see ValueTraits

  Sprite() = default;
  explicit Sprite(TexturePtr texture, std::string name = {});  // uses the whole texture
  // `region` is in pixels from the top left of the picture.
  Sprite(TexturePtr texture, Rect region, Border border = {}, std::string name = {});

  explicit operator bool() const { return texture != nullptr; }
  Vec2 size() const { return region.size; }
  Rect uv() const;  // texture coordinates, which start at the top, so the height is negative
  // Returns the alpha at a point, from (0, 0) at the lower left to (1, 1) at the upper right.
  float alphaAt(Vec2 point) const;

  TexturePtr texture;
  Rect region;
  Border border;
  std::string name;
};

// The side from which a sprite is filled, for example in a progress bar. Radial starts at the top and goes clockwise.
enum class Fill { All, FromLeft, FromRight, FromBottom, FromTop, Radial };

}  // namespace talvora
