/*
 * Paints sprites that a style book describes as a stack of layers. For each sprite, paint()
 * creates a canvas of the sprite's size and passes the layers to paintLayer in the order of the
 * source, which reads their options and draws either letters or a shape. A glyph layer can lead
 * back to paint() through drawGlyph, so that one sprite appears within another. Painting only
 * reads the book and the palette; the canvas belongs to the call, and the Lettering comes from the
 * caller.
 */
#include "pipeline/packer/sprites/SpriteSource.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "engine/base/ParseNumber.hpp"
#include "pipeline/packer/Sources.hpp"
#include "pipeline/packer/sprites/Canvas.hpp"
#include "pipeline/packer/sprites/Lettering.hpp"
#include "pipeline/world/SourceText.hpp"

namespace talvora::pipeline {

// The options of a layer, such as "fill A B" or "shadow 4".
class SpriteSource::Options {
 public:
  using Kinds = std::map<std::string, std::size_t>;  // number of values by option

  // Reads the options in `line`, beginning with the word at index `first`.
  Options(const Outline& line, std::size_t first, const Kinds& kinds) : line_(line) {
    // Notes the index of each option's name and skips its values. For "round fill A B shadow 4",
    // read from index 1, "fill" is at 1 and "shadow" at 4. If an option is repeated, the last one
    // counts.
    while (first < line.words.size()) {
      const std::string& name = line.words[first];
      const auto kind = kinds.find(name);
      if (kind == kinds.end()) throw std::invalid_argument("\"" + line.key() + "\" has no \"" + name + "\"");
      places_[name] = first;
      first += 1 + kind->second;
    }
  }

  bool has(const std::string& name) const { return places_.contains(name); }
  // `offset` counts from the option's name, so 1 is its first value. `otherwise` replaces a
  // missing option, not a missing value.
  float number(const std::string& name, float otherwise, std::size_t offset = 1) const {
    return has(name) ? line_.number(places_.at(name) + offset) : otherwise;
  }
  // There is no default here, so callers must check optional settings with has() first.
  const std::string& text(const std::string& name, std::size_t offset = 1) const {
    if (!has(name)) throw std::invalid_argument("\"" + line_.key() + "\" needs a \"" + name + "\"");
    return line_.word(places_.at(name) + offset);
  }
  Vec2 offset() const { return {number("at", 0), number("at", 0, 2)}; }
  float opacity() const { return number("opacity", 100) / 100; }

 private:
  // A reference, so the options must not outlive their line.
  const Outline& line_;
  std::map<std::string, std::size_t> places_;
};

namespace {

Vec2 parseSize(const Outline& line, const std::string& text) {
  const std::vector<std::string> sides = split(text, 'x');
  // A side that can't be read becomes 0 and fails the check below. The number of sides is checked
  // too, because front() and back() are the same for a text without an "x".
  const Vec2 size(readNumber(sides.front()).value_or(0), readNumber(sides.back()).value_or(0));
  if (sides.size() != 2 || size.x < 1 || size.y < 1 || size.x > 2048 || size.y > 2048)
    line.fail("\"" + text + "\" isn't a size such as 64x64");
  return size;
}

}  // namespace

PaintedSprite SpriteSource::paint(std::size_t index, Lettering& lettering) const {
  const StyleBook::Item item = book_.item(index);
  const auto setting = [&](const std::string& name) {
    const auto found = item.settings.find(name);
    return found == item.settings.end() ? std::string() : found->second;
  };
  const Vec2 size = parseSize(item.line, setting("size"));
  Canvas canvas(int(size.x), int(size.y));
  for (const Outline& layer : item.layers)
    addLocationToErrors(item.line, [&] { paintLayer(canvas, size, layer, lettering); });
  const std::string border = setting("border");
  // A missing border counts as 0. One width serves for the four sides.
  const auto width = parseNumber<float>(border.empty() ? "0" : border);
  if (!width) item.line.fail("\"" + border + "\" isn't a border width");
  return {item.name, canvas.toPicture(), {*width, *width, *width, *width}};
}

Picture SpriteSource::drawGlyph(const std::string& word, Lettering& lettering) const {
  const bool isNamed = word.starts_with('@');
  // Sprites are searched before emoji, which lets a sprite replace an emoji. substr() skips one
  // character if there is an "@" and none otherwise.
  for (std::size_t index = 0; index < count(); ++index)
    if (book_.name(index) == word.substr(isNamed)) return paint(index, lettering).picture;
  // Without the "@", an unknown name is passed on as an emoji instead.
  if (isNamed) throw std::runtime_error("this atlas has no sprite " + word);
  return lettering.drawEmoji(word);
}

void SpriteSource::paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const {
  // The counts must match the offsets that paintLetters and paintShape read: "outline 2" stands
  // for a width and a colour.
  static const Options::Kinds forLetters{{"at", 2},     {"colour", 1}, {"opacity", 1}, {"outline", 2},
                                         {"shadow", 1}, {"size", 1},   {"tint", 1},    {"turn", 1}};
  static const Options::Kinds forShapes{{"area", 4},   {"at", 2},        {"cut", 0},   {"fill", 2}, {"fade", 1},
                                        {"gloss", 1},  {"highlight", 1}, {"inset", 1}, {"lip", 2},  {"opacity", 1},
                                        {"radius", 1}, {"rim", 2},       {"shadow", 1}};
  // Any other key is taken as the name of a shape; makeShape rejects the unknown ones.
  const bool isShape = layer.key() != "glyph" && layer.key() != "word";
  // Letters have their glyph or word at index 1, so their options begin one word later.
  const Options options(layer, isShape ? 1 : 2, isShape ? forShapes : forLetters);
  if (layer.key() == "glyph") {
    const Vec2 extent(options.number("size", std::min(size.x, size.y)));
    paintLetters(canvas, size, options, drawGlyph(layer.word(1), lettering), extent);
  } else if (layer.key() == "word") {
    // Leaves a margin at the sides: in a sprite of 200x50 the word gets an area of 172x50 by
    // default.
    const Vec2 extent(size.x * 0.86f, options.number("size", std::min(size.x, size.y)));
    const Picture letters = lettering.drawWord(layer.word(1), 96, palette_.colour(options.text("colour")));
    paintLetters(canvas, size, options, letters, extent);
  } else {
    paintShape(canvas, size, options, layer.key());
  }
}

void SpriteSource::paintLetters(Canvas& canvas, Vec2 size, const Options& options, const Picture& letters,
                                Vec2 extent) const {
  const float opacity = options.opacity();
  const Rect area{size * 0.5f - extent * 0.5f + options.offset(), extent};
  if (options.has("outline")) {
    const Colour colour = palette_.colour(options.text("outline", 2));
    const float width = options.number("outline", 0);
    // Draws twelve copies in the outline's colour, 30 degrees apart on a circle as wide as the
    // outline. They must come before the letters, which would otherwise be covered.
    for (int i = 0; i < 12; ++i) {
      const float angle = float(i) * 0.5236f;
      canvas.drawPicture(letters, {area.min + Vec2(std::cos(angle), std::sin(angle)) * width, extent}, 0, 0, opacity,
                         &colour);
    }
  }
  const bool isTinted = options.has("tint");
  const Colour tint = isTinted ? palette_.colour(options.text("tint")) : Colour();
  canvas.drawPicture(letters, area, options.number("turn", 0), options.number("shadow", 0), opacity,
                     isTinted ? &tint : nullptr);
}

void SpriteSource::paintShape(Canvas& canvas, Vec2 size, const Options& options, const std::string& kind) const {
  ShapePaint paint;
  paint.opacity = options.opacity();
  paint.shadow = options.number("shadow", 0);
  // Without "fill", "rim" or "lip", the defaults of ShapePaint remain.
  if (options.has("fill")) {
    paint.top = palette_.colour(options.text("fill"));
    paint.bottom = palette_.colour(options.text("fill", 2));
  }
  if (options.has("rim")) {
    paint.rim = options.number("rim", 0);
    paint.rimColour = palette_.colour(options.text("rim", 2));
  }
  if (options.has("lip")) {
    paint.lip = options.number("lip", 0);
    paint.lipColour = palette_.colour(options.text("lip", 2));
  }
  paint.highlight = options.number("highlight", 0) / 100;
  paint.gloss = options.number("gloss", 0) / 100;
  paint.fade = options.number("fade", 0);

  // Leave room around the shape for its shadow and its thick lower edge.
  const float side = paint.shadow > 0 ? paint.shadow * 0.8f : 0, below = paint.shadow * 1.3f + paint.lip;
  // In a sprite of 64x64 with shadow 4 and lip 3, `side` is 3.2 and `below` 8.2, which leaves
  // 57.6x54.2 for the shape.
  Rect area{Vec2(side, side * 0.5f), size - Vec2(side * 2, side * 0.5f + below)};
  const float inset = options.number("inset", 0);
  // The inset is taken from both ends of each axis. "at" moves the area without resizing it.
  area = {area.min + inset + options.offset(), area.size - inset * 2};
  // An explicit area (x, y, width, height) replaces the computed one, including "inset" and "at".
  if (options.has("area")) {
    area = {{options.number("area", 0), options.number("area", 0, 2)},
            {options.number("area", 0, 3), options.number("area", 0, 4)}};
  }
  const Shape shape = makeShape(kind, area, options.number("radius", 0));
  // A cut uses only the outline; the paint collected above has no effect.
  if (options.has("cut"))
    canvas.clipTo(shape);
  else
    canvas.paint(shape, paint);
}

}  // namespace talvora::pipeline
