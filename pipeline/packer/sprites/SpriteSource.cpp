#include "pipeline/packer/sprites/SpriteSource.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "pipeline/packer/Sources.hpp"
#include "pipeline/packer/sprites/Canvas.hpp"
#include "pipeline/packer/sprites/Lettering.hpp"

namespace talvora::pipeline {

// Reads "fill A B" or "shadow 4" from the words of a layer.
class SpriteSource::Options {
 public:
  explicit Options(const Outline& line) : line_(line) {}

  std::size_t place(const std::string& name) const {
    const auto found = std::find(line_.words.begin() + 1, line_.words.end(), name);
    return found == line_.words.end() ? 0 : std::size_t(found - line_.words.begin());
  }
  bool has(const std::string& name) const { return place(name) > 0; }
  float number(const std::string& name, float otherwise, std::size_t offset = 1) const {
    const std::size_t at = place(name);
    return at ? line_.number(at + offset) : otherwise;
  }
  const std::string& text(const std::string& name, std::size_t offset = 1) const {
    return line_.word(place(name) + offset);
  }
  Vec2 offset() const { return {number("at", 0), number("at", 0, 2)}; }
  float opacity() const { return number("opacity", 100) / 100; }

 private:
  const Outline& line_;
};

namespace {

Vec2 sizeFrom(const Outline& line, const std::string& text) {
  Vec2 size(0);
  const std::size_t cross = text.find('x');
  if (cross != std::string::npos) size = {std::atoi(text.c_str()), std::atoi(text.c_str() + cross + 1)};
  if (size.x < 1 || size.y < 1 || size.x > 2048 || size.y > 2048)
    line.fail("\"" + text + "\" is no size such as 64x64");
  return size;
}

}  // namespace

PaintedSprite SpriteSource::paint(std::size_t index, Lettering& lettering) const {
  const StyleBook::Item item = book_.item(index);
  const auto setting = [&](const std::string& name) {
    const auto found = item.settings.find(name);
    return found == item.settings.end() ? std::string() : found->second;
  };
  const Vec2 size = sizeFrom(item.line, setting("size"));
  Canvas canvas(int(size.x), int(size.y));
  for (const Outline& layer : item.layers) atLine(item.line, [&] { paintLayer(canvas, size, layer, lettering); });
  const float border = std::strtof(setting("border").c_str(), nullptr);
  return {item.name, canvas.picture(), {border, border, border, border}};
}

Picture SpriteSource::glyph(const std::string& word, Lettering& lettering) const {
  if (!word.starts_with('@')) return lettering.emoji(word);
  for (std::size_t index = 0; index < count(); ++index)
    if (book_.name(index) == word.substr(1)) return paint(index, lettering).picture;
  throw std::runtime_error("this atlas has no sprite " + word);
}

void SpriteSource::paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const {
  const Options options(layer);
  if (layer.key() == "glyph") {
    const Vec2 extent(options.number("size", std::min(size.x, size.y)));
    paintLetters(canvas, size, options, glyph(layer.word(1), lettering), extent);
  } else if (layer.key() == "word") {
    const Vec2 extent(size.x * 0.86f, options.number("size", std::min(size.x, size.y)));
    const Picture letters = lettering.word(layer.word(1), 96, palette_.colour(options.text("colour")));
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
    for (int i = 0; i < 12; ++i) {
      const float angle = float(i) * 0.5236f;
      canvas.put(letters, {area.min + Vec2(std::cos(angle), std::sin(angle)) * width, extent}, 0, 0, opacity, &colour);
    }
  }
  const bool isTinted = options.has("tint");
  const Colour tint = isTinted ? palette_.colour(options.text("tint")) : Colour();
  canvas.put(letters, area, options.number("turn", 0), options.number("shadow", 0), opacity,
             isTinted ? &tint : nullptr);
}

void SpriteSource::paintShape(Canvas& canvas, Vec2 size, const Options& options, const std::string& kind) const {
  ShapePaint paint;
  paint.opacity = options.opacity();
  paint.shadow = options.number("shadow", 0);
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

  // Room for what lies around the face.
  const float side = paint.shadow > 0 ? paint.shadow * 0.8f : 0, below = paint.shadow * 1.3f + paint.lip;
  Rect area{Vec2(side, side * 0.5f), size - Vec2(side * 2, side * 0.5f + below)};
  const float inset = options.number("inset", 0);
  area = {area.min + inset + options.offset(), area.size - inset * 2};
  if (options.has("area")) {
    area = {{options.number("area", 0), options.number("area", 0, 2)},
            {options.number("area", 0, 3), options.number("area", 0, 4)}};
  }
  const Shape shape = makeShape(kind, area, options.number("radius", 0));
  if (options.has("cut"))
    canvas.keepInside(shape);
  else
    canvas.paint(shape, paint);
}

}  // namespace talvora::pipeline
