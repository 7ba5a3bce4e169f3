/*
 * Draws text with SDL_ttf and crops it to the visible pixels. One mutex for the whole process
 * guards the library: the constructor, the destructor and both drawing methods hold it throughout,
 * while the helpers rely on their caller holding it. The emoji font is opened at construction;
 * word fonts are opened when first needed and stay open until the instance is destroyed.
 */
#include "pipeline/packer/sprites/Lettering.hpp"

#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <map>
#include <mutex>
#include <stdexcept>

#include "engine/visual/text/Font.hpp"

namespace talvora::pipeline {

namespace {

constexpr const char* EmojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
// Tried in this order, so an earlier font wins if several have the letter.
constexpr std::array WordFiles{"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf",
                               "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
                               "/usr/share/fonts/truetype/noto/NotoSansThai-Bold.ttf"};
constexpr int EmojiSize = 109;  // the only size that the emoji font contains

// Runs whenever a `FontPtr` lets go of its font, so the mutex must be held and the library still
// running at that point.
struct FontCloser {
  void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using FontPtr = std::unique_ptr<TTF_Font, FontCloser>;

// The font library isn't thread-safe, so only one thread at a time may open, use or close a font.
std::mutex& fontLibraryMutex() {
  static std::mutex lock;
  return lock;
}

// Takes ownership of `drawn` and frees it. Null means that drawing failed, and is reported here
// for both callers. If no pixel is visible, the result is an empty picture.
Picture cropToContent(SDL_Surface* drawn) {
  if (!drawn) throw std::runtime_error(std::string("can't draw letters: ") + TTF_GetError());
  // This format stores the bytes as red, green, blue, alpha on every platform, so the byte at `x *
  // 4 + 3` is the alpha.
  SDL_Surface* plain = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(drawn);
  // The bounds start inside out, so the first visible pixel sets all four. `right` and `bottom`
  // are exclusive.
  int left = plain->w, top = plain->h, right = 0, bottom = 0;
  const auto row = [&](int y) {
    return static_cast<const std::uint8_t*>(plain->pixels) + std::ptrdiff_t(y) * plain->pitch;
  };
  for (int y = 0; y < plain->h; ++y) {
    for (int x = 0; x < plain->w; ++x) {
      // Almost transparent pixels, with an alpha below 8 of 255, count as empty border.
      if (row(y)[x * 4 + 3] < 8) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  Picture picture;
  if (right > left) {
    picture = Picture(right - left, bottom - top);
    // Copies row by row because a surface's rows may be padded: `pitch` can exceed four bytes per
    // pixel.
    for (int y = top; y < bottom; ++y)
      std::memcpy(picture.pixel(0, y - top), row(y) + std::ptrdiff_t(left) * 4, std::size_t(right - left) * 4);
  }
  SDL_FreeSurface(plain);
  return picture;
}

FontPtr openFont(const char* file, int size) {
  FontPtr font(TTF_OpenFont(file, size));
  if (!font) throw std::runtime_error(std::string("can't open the font ") + file + ": " + TTF_GetError());
  return font;
}

}  // namespace

struct Lettering::Fonts {
  FontPtr emoji;
  std::map<std::pair<std::string, int>, FontPtr> words;  // by file and size

  // Returns the first font that contains the first letter of the text.
  TTF_Font* findFontFor(const std::string& text, int size) {
    std::size_t length = 0;
    for (const char* file : WordFiles) {
      // Creates an empty entry for a new file and size. If opening fails, the entry stays empty
      // and the next call tries again.
      FontPtr& font = words[{file, size}];
      if (!font) font = openFont(file, size);
      // Only the first letter decides, so the whole text is drawn in one font even if it mixes
      // scripts.
      if (TTF_GlyphIsProvided32(font.get(), firstCodePoint(text, length))) return font.get();
    }
    throw std::runtime_error("no font has the letters of \"" + text + "\"");
  }
};

Lettering::Lettering() : fonts_(std::make_unique<Fonts>()) {
  const std::lock_guard lock(fontLibraryMutex());
  // SDL_ttf counts its starts, so each instance's `TTF_Quit` ends only its own use.
  if (TTF_Init() != 0) throw std::runtime_error(std::string("can't start the font library: ") + TTF_GetError());
  fonts_->emoji = openFont(EmojiFile, EmojiSize);
}

Lettering::~Lettering() {
  const std::lock_guard lock(fontLibraryMutex());
  // Fonts must be closed before `TTF_Quit` and under the lock. Left to the member's own
  // destructor, they would be closed after both.
  fonts_.reset();
  TTF_Quit();
}

Picture Lettering::drawEmoji(const std::string& cluster) {
  const std::lock_guard lock(fontLibraryMutex());
  Picture picture = cropToContent(TTF_RenderUTF8_Blended(fonts_->emoji.get(), cluster.c_str(), {255, 255, 255, 255}));
  // An emoji without visible pixels is treated as missing.
  if (picture.empty()) throw std::runtime_error("the emoji font has no \"" + cluster + "\"");
  return picture;
}

// Unlike `drawEmoji`, this returns an empty picture if the font has the letters but they leave no
// visible pixels, as with a space.
Picture Lettering::drawWord(const std::string& text, int size, Colour colour) {
  const std::lock_guard lock(fontLibraryMutex());
  TTF_Font* font = fonts_->findFontFor(text, size);
  // Expects parts from 0 to 1; 0.5 becomes 128.
  const auto byte = [](float part) { return std::uint8_t(std::lround(part * 255)); };
  return cropToContent(
      TTF_RenderUTF8_Blended(font, text.c_str(), {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a)}));
}

}  // namespace talvora::pipeline
