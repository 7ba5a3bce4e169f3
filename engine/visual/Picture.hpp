#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// An image with four bytes per pixel: red, green, blue and alpha, not premultiplied. The top row comes first.
class Picture {
 public:
  Picture() = default;
  Picture(int width, int height, Colour fill = {0, 0, 0, 0});

  // These read PNG, JPEG or WebP and throw std::runtime_error if the data is invalid.
  static Picture load(const std::filesystem::path& file);
  static Picture decode(std::span<const std::byte> bytes);
  static Vec2 sizeOf(std::span<const std::byte> bytes);  // fast for a PNG, because only its header is read
  void savePng(const std::filesystem::path& file) const;

  int width() const { return width_; }
  int height() const { return height_; }
  bool empty() const { return pixels_.empty(); }
  std::uint8_t* pixel(int x, int y) { return &pixels_[(std::size_t(y) * width_ + x) * 4]; }
  const std::uint8_t* pixel(int x, int y) const { return &pixels_[(std::size_t(y) * width_ + x) * 4]; }
  const std::vector<std::uint8_t>& bytes() const { return pixels_; }

  // Copies `part` into this picture with its top left corner at (x, y). Clips it at the edges.
  void paste(const Picture& part, int x, int y);
  Picture scaled(int width, int height) const;

 private:
  int width_ = 0, height_ = 0;
  std::vector<std::uint8_t> pixels_;
};

}  // namespace talvora
