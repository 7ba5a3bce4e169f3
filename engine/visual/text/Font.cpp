/*
 * Turns clusters into widths and cached sprites, using SDL_ttf and a fixed set of font files.
 * Font::glyph goes through draw, which picks a face and calls drawStroked to render and crop the
 * letter; addToPage then pastes the picture into a shared texture. Widths take a separate path,
 * through faces that are opened at one large size without hinting, so they scale evenly to other
 * sizes. Faces, glyphs, widths and pages live in Font::Impl, so a change of the language can drop
 * them together.
 */
#include "engine/visual/text/Font.hpp"

#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

using Face = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;

// Widths are measured at this size and divided by it: a width of 62 becomes 0.62, which is 31
// pixels at font size 50.
constexpr int MeasureSize = 100;
constexpr int PageSize = 1024, MaxPages = 8;
constexpr int EmojiPixels = 136;  // size of the pictures in the emoji font, which are scaled to the line's height

// The values index FaceFiles and are part of the key of Impl::faces. They don't give the search
// order, which is in findFaceKind.
enum FaceKind { Round, Korean, Latin, Chinese, Thai, Emoji, Symbols, FaceKinds };

struct FaceFile {
  const char *regular, *bold;
};
// The rows must follow the order of FaceKind. A forgotten row would still compile, but leave null
// paths for the last kind. Where both paths are the same, bold has no file of its own.
constexpr std::array<FaceFile, FaceKinds> FaceFiles{{
    {"truetype/quicksand/Quicksand-Bold.ttf", "truetype/quicksand/Quicksand-Bold.ttf"},
    {"truetype/nanum/NanumSquareRoundB.ttf", "truetype/nanum/NanumSquareRoundB.ttf"},
    {"truetype/noto/NotoSans-Regular.ttf", "truetype/noto/NotoSans-Bold.ttf"},
    {"opentype/noto/NotoSansCJK-Regular.ttc", "opentype/noto/NotoSansCJK-Bold.ttc"},
    {"truetype/noto/NotoSansThai-Regular.ttf", "truetype/noto/NotoSansThai-Bold.ttf"},
    {"truetype/noto/NotoColorEmoji.ttf", "truetype/noto/NotoColorEmoji.ttf"},
    {"truetype/noto/NotoSansSymbols2-Regular.ttf", "truetype/noto/NotoSansSymbols2-Regular.ttf"},
}};

// The rounded fonts have no bold style. Their bold letters are widened on each side by this share of the font size.
constexpr float Thickening = 0.02f;
bool isRoundFont(int kind) { return kind == Round || kind == Korean; }
bool isHangul(char32_t code) { return (code >= 0xac00 && code <= 0xd7a3) || (code >= 0x3131 && code <= 0x318e); }

// Returns "8" for any digit: all digits get the same width, or clocks and counters would jitter.
std::string_view clusterToMeasure(std::string_view cluster) {
  // Only ASCII digits match, as other digits take more than one byte in UTF-8.
  return cluster.size() == 1 && cluster[0] >= '0' && cluster[0] <= '9' ? "8" : cluster;
}

// Returns null if the file can't be opened. The index selects a face within the Chinese
// collection; the other files use their first face.
Face openFace(int kind, bool bold, int size, int index) {
  const std::filesystem::path folder = "/usr/share/fonts";
  const std::filesystem::path file = folder / (bold ? FaceFiles[kind].bold : FaceFiles[kind].regular);
  Face face(TTF_OpenFontIndex(file.c_str(), size, kind == Chinese ? index : 0), TTF_CloseFont);
  if (!face) Log::warning("A font is missing: ", file.string(), ": ", TTF_GetError());
  // The size tells the two uses apart. Hinting would round the measured widths to the pixels of
  // one size, while drawn letters get sharper from it.
  if (face) TTF_SetFontHinting(face.get(), size == MeasureSize ? TTF_HINTING_NONE : TTF_HINTING_LIGHT);
  return face;
}

struct Ink {
  Picture picture;
  int left = 0, top = 0;  // margins that were cut off
};

// Finds the box around all pixels that aren't fully transparent, then copies it. The surface must
// have 32-bit ARGB pixels. `right` and `bottom` are exclusive.
Ink cropToInk(const SDL_Surface& surface) {
  int left = surface.w, right = 0, top = surface.h, bottom = 0;
  const auto row = [&](int y) {
    // The pitch counts bytes and may include padding, so the row is found before the cast to
    // pixels.
    return reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(surface.pixels) +
                                                  std::ptrdiff_t(y) * surface.pitch);
  };
  for (int y = 0; y < surface.h; ++y) {
    for (int x = 0; x < surface.w; ++x) {
      if (!(row(y)[x] >> 24)) continue;
      left = std::min(left, x);
      right = std::max(right, x + 1);
      top = std::min(top, y);
      bottom = std::max(bottom, y + 1);
    }
  }
  // Without any ink, as for a space, `right` is still 0 and the result is empty.
  if (right <= left) return {};
  Ink ink{Picture(right - left, bottom - top), left, top};
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) {
      const std::uint32_t argb = row(y)[x];
      std::uint8_t* to = ink.picture.pixel(x - left, y - top);
      // Reorders ARGB to the bytes R, G, B, A: 0x80ff4020 becomes 255, 64, 32, 128.
      to[0] = std::uint8_t(argb >> 16);
      to[1] = std::uint8_t(argb >> 8);
      to[2] = std::uint8_t(argb);
      to[3] = std::uint8_t(argb >> 24);
    }
  }
  return ink;
}

// Returns how far a letter and its accents extend to the left of the pen position. The rendered surface starts there.
int leftOverhang(TTF_Font* font, std::string_view cluster) {
  constexpr std::string_view WideMark = "ำ";  // a Thai vowel whose width would distort the result
  std::size_t length = 0;
  int inkStart = 0;
  TTF_GlyphMetrics32(font, firstCodePoint(cluster, length), &inkStart, nullptr, nullptr, nullptr, nullptr);
  // Append spaces before measuring. Otherwise, accents that extend to the right would change the width.
  const auto widthOf = [&](std::string_view part) {
    int width = 0;
    TTF_SizeUTF8(font, (std::string(part) + "   ").c_str(), &width, nullptr);
    return width;
  };
  // The spaces fix the right edge, so the difference of the widths is what the accents add on the
  // left. If the letter starts 2 pixels before the pen and an accent 3 pixels further left, the
  // result is 5.
  return std::max(0, -inkStart) + widthOf(cluster.substr(0, cluster.find(WideMark))) -
         widthOf(cluster.substr(0, length));
}

}  // namespace

struct Font::Impl {
  // Glyphs fill a page in rows. The next one goes to (x, y), and `rowHeight` is the tallest of the
  // current row, which decides where the next row begins.
  struct Page {
    std::shared_ptr<Texture> texture;
    int x = 1, y = 1, rowHeight = 0;
  };
  struct Drawn {
    Picture picture;
    Vec2 offset{0};
  };

  TTF_Font* face(int kind, bool bold, bool measuring);
  int findFaceKind(std::string_view cluster);
  float advance(std::string_view cluster, int kind, bool bold);
  Drawn draw(std::string_view cluster, bool bold, int size, int outline);
  Drawn drawStroked(std::string_view cluster, int kind, bool bold, int size, int outline);
  static Drawn blendWithOutline(const Drawn& letter, Drawn wider, float share);
  Sprite addToPage(const Picture& picture);

  // Also keeps null for a font that couldn't be opened, so that the warning isn't repeated for
  // each letter.
  std::unordered_map<int, Face> faces;
  std::unordered_map<std::string, Glyph> glyphs;
  std::unordered_map<std::string, float> advances;
  std::unordered_map<char32_t, int> kinds;
  std::vector<Page> pages;
  int chineseIndex = 1;  // index in the font collection: 0 Japanese, 1 Korean, 2 simplified and 3 traditional Chinese
};

// Opens a face on first use. The key holds the kind and two flags: bold Latin for measuring is 2 *
// 4 + 2 + 1 = 11. Faces for drawing start at half of MeasureSize, which openFace recognises;
// drawStroked then sets the real size, except for emojis.
TTF_Font* Font::Impl::face(int kind, bool bold, bool measuring) {
  const int key = kind * 4 + (bold ? 2 : 0) + (measuring ? 1 : 0);
  auto known = faces.find(key);
  if (known == faces.end()) {
    known = faces.emplace(key, openFace(kind, bold, measuring ? MeasureSize : MeasureSize / 2, chineseIndex)).first;
  }
  return known->second.get();
}

// Only the first code point decides, so accents and joined emojis are taken from the same font as
// their base. If no font has it, Latin is used, and that is remembered too.
int Font::Impl::findFaceKind(std::string_view cluster) {
  std::size_t length = 0;
  const char32_t code = firstCodePoint(cluster, length);
  // The bytes are U+FE0F, which asks for the coloured form of the sign before it. The same sign
  // can thus come from two fonts, so the key marks the coloured one with the top bit, which no
  // code point uses.
  const bool wantsColour = code >= 0x1f000 || cluster.find("\xef\xb8\x8f") != std::string_view::npos;
  const char32_t key = wantsColour ? code | 0x80000000 : code;
  const auto known = kinds.find(key);
  if (known != kinds.end()) return known->second;
  int found = Latin;
  for (const int kind : wantsColour ? std::array{Emoji, Symbols, Chinese, Round, Korean, Latin, Thai}
                                    : std::array{Round, Korean, Latin, Chinese, Thai, Symbols, Emoji}) {
    if (kind == Korean && !isHangul(code)) continue;  // this font's other letters aren't rounded
    // The regular face answers for bold as well.
    TTF_Font* candidate = face(kind, false, true);
    if (!candidate || !TTF_GlyphIsProvided32(candidate, code)) continue;
    found = kind;
    break;
  }
  return kinds[key] = found;
}

// Blends a letter with a wider outline of itself. This makes it bolder by a fraction of a pixel and keeps it sharp.
Font::Impl::Drawn Font::Impl::blendWithOutline(const Drawn& letter, Drawn wider, float share) {
  if (letter.picture.empty()) return letter;
  // Offsets point to the lower left corner with y upwards, but picture rows run downwards. With y
  // offsets of -3 and -2 and heights of 24 and 22, `top` is -3 + 2 + 24 - 22 = 1.
  const int left = int(letter.offset.x - wider.offset.x),
            top = int(wider.offset.y - letter.offset.y) + wider.picture.height() - letter.picture.height();
  for (int y = 0; y < wider.picture.height(); ++y) {
    for (int x = 0; x < wider.picture.width(); ++x) {
      const bool isInside =
          x >= left && y >= top && x < left + letter.picture.width() && y < top + letter.picture.height();
      const int narrow = isInside ? letter.picture.pixel(x - left, y - top)[3] : 0;
      std::uint8_t* to = wider.picture.pixel(x, y);
      to[0] = to[1] = to[2] = 255;
      // The maximum keeps the result from getting fainter than the letter itself. Outside the
      // letter, an outline alpha of 200 with a share of 0.48 gives 96.
      to[3] = std::uint8_t(lerp(float(narrow), float(std::max<int>(narrow, to[3])), share));
    }
  }
  return wider;
}

// Adds the widths of the single code points, without kerning. Returns 0 if the font is missing.
float Font::Impl::advance(std::string_view cluster, int kind, bool bold) {
  TTF_Font* font = face(kind, bold, true);
  if (!font) return 0;
  float sum = 0;
  for (std::size_t length = 0; !cluster.empty(); cluster.remove_prefix(length)) {
    int width = 0;
    TTF_GlyphMetrics32(font, firstCodePoint(cluster, length), nullptr, nullptr, nullptr, nullptr, &width);
    sum += float(width) / MeasureSize;
  }
  return sum;
}

// Thickens bold round letters one pixel of outline at a time, with a fraction in the last step.
// Size 70 needs 1.4 pixels: the first pass blends fully, the second with a share of 0.4.
Font::Impl::Drawn Font::Impl::draw(std::string_view cluster, bool bold, int size, int outline) {
  const int kind = findFaceKind(cluster);
  Drawn drawn = drawStroked(cluster, kind, bold, size, outline);
  for (float growth = bold && isRoundFont(kind) ? Thickening * float(size) : 0; growth > 0; --growth)
    drawn = blendWithOutline(drawn, drawStroked(cluster, kind, bold, size, ++outline), std::min(growth, 1.0f));
  // Centres a digit in the width of an 8. If the widths are 0.4 and 0.6 at size 50, it moves by 5
  // pixels. Rounding keeps it on whole pixels.
  if (const std::string_view even = clusterToMeasure(cluster); even != cluster)
    drawn.offset.x += std::round((advance(even, kind, bold) - advance(cluster, kind, bold)) * float(size) / 2);
  return drawn;
}

Font::Impl::Drawn Font::Impl::drawStroked(std::string_view cluster, int kind, bool bold, int size, int outline) {
  TTF_Font* font = face(kind, bold, false);
  if (!font || (kind == Emoji && outline > 0)) return {};
  if (kind != Emoji) TTF_SetFontSize(font, size);
  // The face is shared and still has the outline of the last call. The ascent and overhang must be
  // measured without one, because penX and penY add it.
  TTF_SetFontOutline(font, 0);
  const int ascent = TTF_FontAscent(font);
  const int reach = leftOverhang(font, cluster);

  TTF_SetFontOutline(font, outline);
  const std::string text(cluster);
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
  if (!surface) return {};
  Ink ink = cropToInk(*surface);
  if (ink.picture.empty()) return {};
  if (kind == Emoji) {
    // The emoji font keeps its fixed size, so its pictures are scaled here: at size 50, 136 pixels
    // become 58. The offset centres them 0.36 of the size above the baseline.
    const float scale = float(size) * 1.17f / EmojiPixels;
    const int width = std::max(1, int(float(ink.picture.width()) * scale)),
              height = std::max(1, int(float(ink.picture.height()) * scale));
    return {ink.picture.scaled(width, height), {float(size) * 0.04f, float(size) * 0.36f - float(height) * 0.5f}};
  }
  // Two stacked Thai marks can be higher than the font. The surface then grows at the top, which moves the baseline
  // down.
  const int rise = ink.top == 0 ? std::max(0, surface->h - TTF_FontHeight(font) - 2 * outline) : 0;
  const int penX = reach + outline, penY = ascent + outline + rise;
  // Must come before the picture is moved away. With the baseline at row 40 and ink of height 32
  // from row 10, y is -2: the letter reaches 2 pixels below the baseline.
  const Vec2 offset(ink.left - penX, penY - ink.top - ink.picture.height());
  return {std::move(ink.picture), offset};
}

Sprite Font::Impl::addToPage(const Picture& picture) {
  const int width = picture.width() + 2, height = picture.height() + 2;  // a margin around each glyph
  if (width > PageSize || height > PageSize) return Sprite(std::make_shared<Texture>(picture));
  // Also moves the page on to a new row if the current one is too narrow.
  const auto fits = [&](Page& page) {
    if (page.x + width > PageSize) {
      page.x = 1;
      page.y += page.rowHeight;
      page.rowHeight = 0;
    }
    return page.y + height <= PageSize;
  };
  if (pages.empty() || !fits(pages.back())) {
    // Frames that still use the old pages hold references to them, so clearing is safe.
    if (pages.size() >= MaxPages) {
      // Both go together, since the cached glyphs refer to the textures of these pages.
      pages.clear();
      glyphs.clear();
    }
    // Transparent white rather than black, so that smoothed edges don't darken.
    pages.push_back({std::make_shared<Texture>(Picture(PageSize, PageSize, {1, 1, 1, 0}))});
  }
  Page& page = pages.back();
  page.texture->paste(picture, page.x, page.y);
  const Rect region{Vec2(page.x, page.y), Vec2(picture.width(), picture.height())};
  page.x += width;
  page.rowHeight = std::max(page.rowHeight, height);
  return Sprite(page.texture, region);
}

Font& Font::standard() {
  static Font font;
  return font;
}

Font::Font() : impl_(std::make_unique<Impl>()) {
  if (TTF_Init() != 0) throw std::runtime_error(std::string("No fonts: ") + TTF_GetError());
}

// The faces must be closed before SDL_ttf shuts down.
Font::~Font() {
  impl_.reset();
  TTF_Quit();
}

void Font::setLanguage(std::string_view code) {
  // The two traditional variants must be tested before the general "zh", which would match them
  // too.
  const int index = code.starts_with("ja")               ? 0
                    : code == "zh-TW" || code == "zh-HK" ? 3
                    : code.starts_with("zh")             ? 2
                                                         : 1;
  if (index == impl_->chineseIndex) return;
  // Cached glyphs and widths may come from the old regional face, so everything is dropped.
  impl_ = std::make_unique<Impl>();
  impl_->chineseIndex = index;
}

float Font::advance(std::string_view cluster, bool bold) {
  std::string key(cluster);
  key += bold ? '\1' : '\0';
  const auto known = impl_->advances.find(key);
  if (known != impl_->advances.end()) return known->second;

  const int kind = impl_->findFaceKind(cluster);
  // An emoji of full width covers 1.17 and starts at 0.04, which leaves the same gap behind it.
  return impl_->advances[key] = kind == Emoji ? 1.25f : impl_->advance(clusterToMeasure(cluster), kind, bold);
}

Glyph Font::glyph(std::string_view cluster, bool bold, int pixelSize, int outline) {
  std::string key(cluster);
  // The size takes two bytes: 300 becomes 44 and 1. The outline has to fit into one.
  for (const int part : {pixelSize & 255, pixelSize >> 8, outline, bold ? 1 : 0}) key += char(part);
  const auto known = impl_->glyphs.find(key);
  if (known != impl_->glyphs.end()) return known->second;

  const Impl::Drawn drawn = impl_->draw(cluster, bold, pixelSize, outline);
  Glyph glyph{.offset = drawn.offset, .coloured = impl_->findFaceKind(cluster) == Emoji};
  if (!drawn.picture.empty()) glyph.sprite = impl_->addToPage(drawn.picture);
  // Stored only now, because addToPage may clear the map.
  return impl_->glyphs[key] = glyph;
}

// Renders anew on each call and bypasses the glyph cache and its pages.
Picture Font::picture(std::string_view cluster, int pixelSize, bool bold) {
  return impl_->draw(cluster, bold, pixelSize, 0).picture;
}

}  // namespace talvora
