/*
 * Turns text descriptions into named colours and painted sprites. Palette resolves colour words,
 * while SpriteSource keeps styles by name and a list of planned sprites that refer to them. A
 * style must be read before the groups that use it. To paint, the settings of sprite and style are
 * merged and filled into a copy of each layer, and the layers go onto one canvas in their order.
 */
#include "content/packer/SpriteSource.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "content/packer/Canvas.hpp"
#include "content/packer/Lettering.hpp"

namespace talvora {

namespace {

Colour fromHex(const std::string& text) {
  std::uint32_t value = 0;
  const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  if (text.size() != 7 || error != std::errc() || end != text.data() + text.size())
    throw std::invalid_argument("\"" + text + "\" is no colour such as #FFAA00");
  return {float(value >> 16) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255, 1};
}

// Reads "fill A B" or "shadow 4" from the words of a layer.
class Options {
 public:
  explicit Options(const Outline& line) : line_(line) {}

  // The search starts behind the layer's key at index 0, which leaves 0 free to mean that the name
  // is absent.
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

 private:
  const Outline& line_;
};

std::map<std::string, std::string> pairsFrom(const Outline& line, std::size_t first) {
  std::map<std::string, std::string> pairs;
  // A name that comes twice keeps its last value, which lets a sprite's own words override those
  // of its group.
  for (std::size_t i = first; i < line.words.size(); i += 2) pairs[line.words[i]] = line.word(i + 1);
  return pairs;
}

Vec2 sizeFrom(const Outline& line, const std::string& text) {
  Vec2 size(0);
  const std::size_t cross = text.find('x');
  // atoi stops at the x, so 64x32 gives 64 and 32. Without an x the size stays 0 and the range
  // check refuses it.
  if (cross != std::string::npos) size = {std::atoi(text.c_str()), std::atoi(text.c_str() + cross + 1)};
  if (size.x < 1 || size.y < 1 || size.x > 2048 || size.y > 2048)
    line.fail("\"" + text + "\" is no size such as 64x64");
  return size;
}

// Replaces $name by its setting. A layer that uses a setting of "none" falls away.
bool fillIn(Outline& layer, const std::map<std::string, std::string>& settings) {
  for (std::string& word : layer.words) {
    if (!word.starts_with('$')) continue;
    // For $colour+15 with colour set to cream, end is 7, the name is colour, and the word becomes
    // cream+15.
    const std::size_t end = std::min(word.find_first_of("+-/"), word.size());
    const auto found = settings.find(word.substr(1, end - 1));
    if (found == settings.end()) layer.fail("nothing sets " + word);
    if (found->second == "none") return false;
    word = found->second + word.substr(end);
  }
  return true;
}

}  // namespace

void Palette::read(const Outline& source) {
  // Each colour is resolved at once, so it can build only on colours read before it.
  for (const Outline& line : source.children) colours_[line.key()] = colour(line.word(1));
}

Colour Palette::colour(const std::string& text) const {
  if (text.starts_with('#')) return fromHex(text);
  const std::size_t change = std::min(text.find_first_of("+-/"), text.size());
  const auto found = colours_.find(text.substr(0, change));
  if (found == colours_.end()) throw std::invalid_argument("there is no colour \"" + text + "\"");
  Colour colour = found->second;
  // Changes apply from left to right: brown+20/50 is first mixed 0.2 towards white and then gets
  // alpha 0.5. A slash replaces the alpha instead of scaling it.
  for (std::size_t at = change; at < text.size();) {
    const std::size_t next = std::min(text.find_first_of("+-/", at + 1), text.size());
    const float amount = float(std::atoi(text.c_str() + at + 1)) / 100;
    if (text[at] == '+') colour = mix(colour, {1, 1, 1, colour.a}, amount);
    if (text[at] == '-') colour = mix(colour, {0.16f, 0.07f, 0.05f, colour.a}, amount);
    if (text[at] == '/') colour.a = amount;
    at = next;
  }
  return colour;
}

void SpriteSource::read(const Outline& source) {
  for (const Outline& group : source.children) {
    if (group.key() == "style") {
      // Sprites keep only the style's name, so reading a style again also changes sprites planned
      // before.
      styles_[group.word(1)] = {pairsFrom(group, 2), group.children};
    } else if (group.key() == "use") {
      if (!styles_.contains(group.word(1))) group.fail("there is no style \"" + group.word(1) + "\"");
      for (const Outline& line : group.children) {
        const auto same = [&](const Planned& other) { return other.line.key() == line.key(); };
        if (std::any_of(sprites_.begin(), sprites_.end(), same))
          line.fail("the sprite \"" + line.key() + "\" is there twice");
        Outline sprite = line;
        // What the group sets holds for all of its sprites that don't say otherwise.
        sprite.words.insert(sprite.words.begin() + 1, group.words.begin() + 2, group.words.end());
        sprites_.push_back({std::move(sprite), group.word(1)});
      }
    } else {
      group.fail("expected \"style\" or \"use\"");
    }
  }
}

PaintedSprite SpriteSource::paint(std::size_t index, Lettering& lettering) const {
  const auto& [line, styleName] = sprites_[index];
  const Style& style = styles_.at(styleName);
  Settings settings = pairsFrom(line, 1);
  // insert leaves existing keys alone, so the style only supplies what the sprite and its group
  // left out.
  settings.insert(style.settings.begin(), style.settings.end());

  const Vec2 size = sizeFrom(line, settings["size"]);
  Canvas canvas(int(size.x), int(size.y));
  // Works on a copy because fillIn overwrites the words, while the style is shared by its sprites
  // and by painting threads.
  for (Outline layer : style.layers) {
    if (!fillIn(layer, settings)) continue;
    // Errors that carry no source line, such as an unknown colour, are reported at the sprite's
    // line. An OutlineError passes through unchanged.
    try {
      paintLayer(canvas, size, layer, lettering);
    } catch (const OutlineError&) {
      throw;
    } catch (const std::exception& error) {
      line.fail(error.what());
    }
  }
  const float border = settings.contains("border") ? std::strtof(settings["border"].c_str(), nullptr) : 0;
  return {line.key(), canvas.picture(), {border, border, border, border}};
}

void SpriteSource::paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const {
  const Options options(layer);
  const Vec2 offset(options.number("at", 0), options.number("at", 0, 2));
  const float shadow = options.number("shadow", 0), opacity = options.number("opacity", 100) / 100;

  if (layer.key() == "glyph" || layer.key() == "word") {
    Picture letters;
    if (layer.key() == "glyph")
      letters = lettering.emoji(layer.word(1));
    else
      letters = lettering.word(layer.word(1), 96, palette_.colour(options.text("colour")));
    const float side = options.number("size", std::min(size.x, size.y));
    const Vec2 extent = layer.key() == "glyph" ? Vec2(side) : Vec2(size.x * 0.86f, side);
    // Centres the letters and then shifts them. A glyph of size 40 on a 64x64 canvas starts at
    // 12,12 when there is no offset.
    const Rect area{size * 0.5f - extent * 0.5f + offset, extent};
    if (options.has("outline")) {
      const Colour colour = palette_.colour(options.text("outline", 2));
      const float width = options.number("outline", 0);
      // Twelve coloured copies on a circle, 30 degrees apart with the outline's width as radius,
      // go down first so that the letters end up on top.
      for (int i = 0; i < 12; ++i) {
        const float angle = float(i) * 0.5236f;
        canvas.put(letters, {area.min + Vec2(std::cos(angle), std::sin(angle)) * width, extent}, 0, 0, opacity,
                   &colour);
      }
    }
    if (options.has("tint")) {
      const Colour tint = palette_.colour(options.text("tint"));
      return canvas.put(letters, area, options.number("turn", 0), shadow, opacity, &tint);
    }
    return canvas.put(letters, area, options.number("turn", 0), shadow, opacity);
  }

  ShapePaint paint;
  paint.opacity = opacity;
  paint.shadow = shadow;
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
  const float side = shadow > 0 ? shadow * 0.8f : 0, below = shadow * 1.3f + paint.lip;
  // The lip must be set by now, as it takes room below. With shadow 4 and no lip on 64x64, side is
  // 3.2 and below is 5.2, so the face starts at 3.2,1.6 and measures 57.6 by 57.2.
  Rect area{Vec2(side, side * 0.5f), size - Vec2(side * 2, side * 0.5f + below)};
  const float inset = options.number("inset", 0);
  area = {area.min + inset + offset, area.size - inset * 2};
  // An explicit area, given as x, y, width and height, replaces the computed one along with its
  // inset and offset.
  if (options.has("area")) {
    area = {{options.number("area", 0), options.number("area", 0, 2)},
            {options.number("area", 0, 3), options.number("area", 0, 4)}};
  }
  const Shape shape = makeShape(layer.key(), area, options.number("radius", 0));
  // A cut layer only limits the canvas to its shape; its fill, rim and other paint go unused.
  if (options.has("cut"))
    canvas.keepInside(shape);
  else
    canvas.paint(shape, paint);
}

}  // namespace talvora
