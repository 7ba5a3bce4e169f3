/*
 * Turns a number into a cartoon portrait and returns it as a PNG. DrawPortrait uses up the number
 * as a series of dice rolls that choose colours, animal and accessories. The drawing functions
 * paint ovals on a Sheet from back to front, so the order of calls decides what covers what.
 */
#include "peers/platform/web/Portrait.hpp"

#include <png.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

namespace talvora {
namespace {

using Rgb = std::uint32_t;

constexpr Rgb Backgrounds[]{0x9AD3F0, 0xB5E08A, 0xFFE08A, 0xC9B6F2, 0x8FE0CF, 0xFFC59A, 0x7FB2E8, 0xF4F0DC};
constexpr Rgb Skins[]{0xFFB7C0, 0xFFC9B0, 0xF59FB0, 0xD9A184, 0xFFD9DC};
constexpr Rgb Feathers[]{0xFFFFFF, 0xFFD84D, 0xE8604C, 0x5AA0E6, 0xA9784E};
constexpr Rgb Clothes[]{0xE0503C, 0x3F7FD0, 0x5C9E31, 0xF0A818, 0x8E5BC8, 0x2A9D8F};
constexpr Rgb Ink = 0x4A2E1E, White = 0xFFFFFF, Blush = 0xFF8A96, Beak = 0xFF9A1F;

// Takes about an eighth off each channel. The mask drops the bits that the shift moves in from the
// neighbouring channel: 0xFFFFFF becomes 0xE0E0E0.
Rgb Darker(Rgb colour) { return colour - ((colour >> 3) & 0x1F1F1F); }

// An image to draw on. Coordinates and sizes are percentages of its width, starting in the top left corner.
class Sheet {
 public:
  explicit Sheet(int size) : size_(size), pixels_(std::size_t(size) * size * 3) {}

  // An oval of radius 100 reaches well past the corners, which are about 71 from the centre.
  void Fill(Rgb colour) { DrawOval(50, 50, 100, 100, colour); }
  void DrawOval(float x, float y, float radiusX, float radiusY, Rgb colour) {
    const float scale = size_ / 100.f;
    // Clamping cuts off shapes that extend beyond the sheet, such as the shoulders.
    const auto pixel = [&](float place) { return std::clamp(int(place * scale), 0, size_); };
    for (int row = pixel(y - radiusY - 2); row < pixel(y + radiusY + 3); ++row) {
      for (int column = pixel(x - radiusX - 2); column < pixel(x + radiusX + 3); ++column) {
        // Measured from the pixel's centre in units of the radii, so the oval's edge is at
        // distance 1.
        const float u = ((column + 0.5f) / scale - x) / radiusX, v = ((row + 0.5f) / scale - y) / radiusY;
        // Roughly the distance to the edge in pixels, positive inside. Adding 0.5 below gives half
        // cover on the edge itself and so a smooth outline about one pixel wide.
        const float inside = (1 - std::sqrt(u * u + v * v)) * std::min(radiusX, radiusY) * scale;
        Blend(&pixels_[(std::size_t(row) * size_ + column) * 3], colour, std::clamp(inside + 0.5f, 0.f, 1.f));
      }
    }
  }
  void DrawOutlinedOval(float x, float y, float radiusX, float radiusY, Rgb colour) {
    DrawOval(x, y, radiusX + 1.8f, radiusY + 1.8f, Ink);
    DrawOval(x, y, radiusX, radiusY, colour);
  }

  std::string EncodePng() const {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(size_),
                    .height = png_uint_32(size_),
                    .format = PNG_FORMAT_RGB,
                    .flags = PNG_IMAGE_FLAG_FAST};
    // This is an upper limit. The write replaces `length` with the real size, and a failure
    // results in an empty string.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(length, '\0');
    const bool isWritten = png_image_write_to_memory(&image, bytes.data(), &length, 0, pixels_.data(), 0, nullptr);
    bytes.resize(isWritten ? length : 0);
    return bytes;
  }

 private:
  static void Blend(std::uint8_t* pixel, Rgb colour, float cover) {
    for (int i = 0; i < 3; ++i)
      pixel[i] = std::uint8_t(pixel[i] + (int(colour >> (16 - 8 * i) & 255) - pixel[i]) * cover);
  }

  int size_;
  std::vector<std::uint8_t> pixels_;
};

void DrawFace(Sheet& sheet, Rgb colour, bool hasGlasses) {
  sheet.DrawOutlinedOval(50, 55, 34, 30, colour);
  for (const float side : {-1.f, 1.f}) {
    sheet.DrawOval(50 + side * 24, 63, 5.5f, 3.5f, Blush);
    if (hasGlasses) sheet.DrawOutlinedOval(50 + side * 14, 48, 8, 8, White);
    sheet.DrawOval(50 + side * 14, 49, 3.6f, 4.6f, Ink);
    // The highlight is shifted to the same side in both eyes, unlike the mirrored parts.
    sheet.DrawOval(51.2f + side * 14, 47.2f, 1.4f, 1.4f, White);
  }
}

void DrawPiggy(Sheet& sheet, Rgb skin, bool hasGlasses) {
  // The ears come before the face, which covers their lower ends.
  for (const float side : {-1.f, 1.f}) sheet.DrawOutlinedOval(50 + side * 25, 29, 9, 12, Darker(skin));
  DrawFace(sheet, skin, hasGlasses);
  sheet.DrawOutlinedOval(50, 65, 12, 8, Darker(skin));
  for (const float side : {-1.f, 1.f}) sheet.DrawOval(50 + side * 4.5f, 65, 2, 3.2f, Ink);
}

void DrawBird(Sheet& sheet, Rgb feathers, bool hasGlasses) {
  // The middle feather is drawn last and 3 higher, in front of the other two.
  for (const float side : {-1.f, 1.f, 0.f})
    sheet.DrawOutlinedOval(50 + side * 8, 22 + std::abs(side) * 3, 4, 9, Darker(feathers));
  DrawFace(sheet, feathers, hasGlasses);
  sheet.DrawOutlinedOval(50, 67, 7, 4.5f, Darker(Beak));
  sheet.DrawOutlinedOval(50, 62, 10, 4.5f, Beak);
}

void DrawHat(Sheet& sheet, Rgb colour) {
  sheet.DrawOutlinedOval(50, 22, 16, 11, colour);
  sheet.DrawOutlinedOval(50, 30, 26, 4, Darker(colour));
}

void DrawFlower(Sheet& sheet, Rgb colour) {
  // 1.257 is about a fifth of a full turn in radians, which spaces the five petals evenly.
  for (int petal = 0; petal < 5; ++petal)
    sheet.DrawOutlinedOval(71 + 6 * std::sin(petal * 1.257f), 31 - 6 * std::cos(petal * 1.257f), 4, 4, colour);
  sheet.DrawOval(71, 31, 4, 4, 0xFFE45C);
}

}  // namespace

std::string DrawPortrait(std::uint64_t look, int size) {
  Sheet sheet(size);
  if (look == 0) {
    sheet.Fill(0xD8D4CC);
    sheet.DrawOval(50, 42, 20, 20, White);
    sheet.DrawOval(50, 100, 36, 34, White);
    return sheet.EncodePng();
  }
  std::uint64_t dice = look * 0x9E3779B97F4A7C15 >> 24;  // mixes the bits, so that consecutive numbers look different
  // Reads the number like digits of mixed bases. With 100 left, a roll of 8 sides returns 4 and
  // leaves 12 for the next roll.
  const auto roll = [&](std::size_t sides) { return std::exchange(dice, dice / sides) % sides; };
  const auto oneOf = [&](const auto& colours) { return colours[roll(std::size(colours))]; };
  // The order of the rolls and the lengths of the colour lists are part of the result. Changing
  // either gives existing numbers different portraits.
  sheet.Fill(oneOf(Backgrounds));
  sheet.DrawOutlinedOval(50, 102, 32, 22, oneOf(Clothes));
  const bool hasGlasses = roll(5) == 0;
  roll(3) == 0 ? DrawBird(sheet, oneOf(Feathers), hasGlasses) : DrawPiggy(sheet, oneOf(Skins), hasGlasses);
  // 0 means no accessory, 1 a hat and 2 a flower.
  if (const std::size_t finery = roll(3); finery > 0) (finery == 1 ? DrawHat : DrawFlower)(sheet, oneOf(Clothes));
  return sheet.EncodePng();
}

}  // namespace talvora
