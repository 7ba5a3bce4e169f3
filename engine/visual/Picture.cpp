/*
 * Decodes, saves, combines and scales pictures whose rows are packed without gaps. decode() tries
 * libpng first and leaves whatever it rejects to SDL_image, while load() uses SDL_image directly.
 * Both SDL paths end in fromSurface(), which turns a failure into an exception.
 */
#include "engine/visual/Picture.hpp"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace talvora {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Takes ownership of `loaded` and frees it even when it throws. A null surface means that loading
// failed.
Picture fromSurface(SDL_Surface* loaded, const std::string& name) {
  const Surface source(loaded, SDL_FreeSurface);
  if (!source) throw std::runtime_error("Can't read picture " + name + ": " + IMG_GetError());
  // RGBA32 names the order of the bytes in memory, so it matches Picture on little and big endian
  // machines.
  const Surface plain(SDL_ConvertSurfaceFormat(source.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!plain) throw std::runtime_error("Can't convert picture " + name + ": " + SDL_GetError());
  Picture picture(plain->w, plain->h);
  // Copies row by row, because a surface's pitch may be larger than the width times 4.
  for (int y = 0; y < plain->h; ++y) {
    std::memcpy(picture.pixel(0, y), static_cast<const char*>(plain->pixels) + std::ptrdiff_t(y) * plain->pitch,
                std::size_t(plain->w) * 4);
  }
  return picture;
}

// Decodes the data without an intermediate copy, which would take as long as the decoding itself. Returns an empty
// picture if the data isn't a valid PNG.
Picture decodePng(std::span<const std::byte> bytes) {
  // libpng expects the structure to be zeroed, with only the version set, before reading begins.
  png_image source{};
  source.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&source, bytes.data(), bytes.size())) return {};
  // Makes libpng convert every kind of PNG, such as greyscale or palette images, to four bytes per
  // pixel.
  source.format = PNG_FORMAT_RGBA;
  Picture picture(int(source.width), int(source.height));
  // A row stride of 0 means tightly packed rows. Without std::move, the conditional expression
  // would copy the picture.
  return png_image_finish_read(&source, nullptr, picture.pixel(0, 0), 0, nullptr) ? std::move(picture) : Picture();
}

std::uint8_t toByte(float value) { return std::uint8_t(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); }

}  // namespace

Picture::Picture(int width, int height, Colour fill)
    : width_(width), height_(height), pixels_(std::size_t(width) * height * 4) {
  // The vector has already set all bytes to 0, which is this colour.
  if (fill == Colour{0, 0, 0, 0}) return;
  const std::uint8_t colour[] = {toByte(fill.r), toByte(fill.g), toByte(fill.b), toByte(fill.a)};
  for (std::size_t i = 0; i < pixels_.size(); ++i) pixels_[i] = colour[i % 4];
}

Picture Picture::load(const std::filesystem::path& file) { return fromSurface(IMG_Load(file.c_str()), file.string()); }

Picture Picture::decode(std::span<const std::byte> bytes) {
  if (Picture picture = decodePng(bytes); !picture.empty()) return picture;
  // The 1 lets SDL_image close the stream, even if loading fails.
  return fromSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1), "in memory");
}

Vec2 Picture::sizeOf(std::span<const std::byte> bytes) {
  png_image source{};
  source.version = PNG_IMAGE_VERSION;
  if (png_image_begin_read_from_memory(&source, bytes.data(), bytes.size())) {
    // Reading stops after the header, so libpng's state must be freed here. In decodePng(),
    // finishing the read does that.
    png_image_free(&source);
    return {source.width, source.height};
  }
  const Picture picture = decode(bytes);
  return {picture.width(), picture.height()};
}

// Saves without PNG filters. They wouldn't make our flat-coloured pictures smaller, but reading them would take twice
// as long.
void Picture::savePng(const std::filesystem::path& file) const {
  png_image target{.version = PNG_IMAGE_VERSION,
                   .width = png_uint_32(width_),
                   .height = png_uint_32(height_),
                   .format = PNG_FORMAT_RGBA,
                   .flags = PNG_IMAGE_FLAG_FAST};
  if (!png_image_write_to_file(&target, file.c_str(), 0, pixels_.data(), 0, nullptr)) {
    throw std::runtime_error("Can't write picture " + file.string() + ": " + target.message);
  }
}

void Picture::paste(const Picture& part, int x, int y) {
  // These are columns of `part`. If it is 10 wide and pasted at x = -3 into a picture 5 wide,
  // columns 3 to 7 are copied to 0 to 4.
  const int left = std::max(0, -x), right = std::min(part.width_, width_ - x);
  // Without this, a part beyond the side edges would give a negative width, which becomes a huge
  // size in memcpy.
  if (right <= left) return;
  for (int row = std::max(0, -y); row < std::min(part.height_, height_ - y); ++row) {
    std::memcpy(pixel(x + left, y + row), part.pixel(left, row), std::size_t(right - left) * 4);
  }
}

Picture Picture::scaled(int width, int height) const {
  Picture result(width, height);
  if (empty()) return result;
  // Returns where a target pixel's share of the source begins. Scaling 10 pixels to 4 gives the
  // borders 0, 2, 5, 7 and 10, so each source pixel is used exactly once. The product is 64 bits
  // wide to avoid overflow.
  const auto share = [](int part, int length, int parts) { return int(std::int64_t{part} * length / parts); };
  // Averages the covered pixels, weighted by alpha, so that the colours of transparent pixels don't show at the edges.
  for (int y = 0; y < height; ++y) {
    // Covers at least one row even when enlarging, where neighbouring borders can be equal. Source
    // pixels are then repeated.
    const int top = share(y, height_, height), bottom = std::max(top + 1, share(y + 1, height_, height));
    for (int x = 0; x < width; ++x) {
      const int left = share(x, width_, width), right = std::max(left + 1, share(x + 1, width_, width));
      std::uint64_t sum[4] = {};
      for (int v = top; v < bottom; ++v) {
        for (int u = left; u < right; ++u) {
          const std::uint8_t* from = pixel(u, v);
          for (int i = 0; i < 3; ++i) sum[i] += unsigned(from[i]) * from[3];
          sum[3] += from[3];
        }
      }
      std::uint8_t* to = result.pixel(x, y);
      // Dividing by the sum of alpha undoes the weighting: an opaque red of 200 beside a
      // transparent black pixel stays 200, not 100. If all are transparent, there is nothing to
      // divide by.
      for (int i = 0; i < 3; ++i) to[i] = sum[3] ? std::uint8_t(sum[i] / sum[3]) : 0;
      // Alpha is a plain average over all covered pixels, so the same pair gets 127.
      to[3] = std::uint8_t(sum[3] / (std::uint64_t(bottom - top) * std::uint64_t(right - left)));
    }
  }
  return result;
}

}  // namespace talvora
