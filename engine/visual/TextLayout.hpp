#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

class Font;

enum class TextAlign { Left, Centre, Right };
enum class TextRow { Top, Middle, Bottom };

struct TextStyle {
  float size = 28;
  Colour colour{0.2f, 0.16f, 0.14f};
  bool bold = false;
  TextAlign align = TextAlign::Left;
  TextRow row = TextRow::Top;
  bool wraps = true;
  bool tags = true;       // <color=#rrggbb>, <size=n>, <b> and their closing tags; others are left out
  float bestFitFrom = 0;  // above 0: the text shrinks from `size` down to this until it fits its box
  float lineSpacing = 1;
  float outline = 0;  // width in the unit of `size`
  Colour outlineColour{1, 1, 1};
  Vec2 shadow{0};  // offset; none at (0, 0)
  Colour shadowColour{0, 0, 0, 0.35f};
  bool operator==(const TextStyle&) const = default;
};

// A text set in lines inside a box whose lower left corner is (0, 0).
class TextLayout {
 public:
  struct Letter {
    std::string cluster;
    Vec2 pen;  // on the base line
    float advance;
    float size;
    Colour colour;
    bool bold;
    std::size_t index;  // of its first byte in the text
  };

  TextLayout() = default;
  // A box with a side of 0 has no limit there.
  TextLayout(std::string_view text, const TextStyle& style, Vec2 box = {0, 0});
  static Vec2 measure(std::string_view text, const TextStyle& style, float width = 0);

  const TextStyle& style() const { return style_; }
  const std::vector<Letter>& letters() const { return letters_; }
  Vec2 size() const { return size_; }  // of the lines, not of the box
  int lines() const { return lines_; }
  float fontSize() const { return style_.size; }  // what best fit came to

  // The caret before the letter at a byte index, on the base line; and the index nearest to a point.
  Vec2 caret(std::size_t index) const;
  std::size_t indexAt(Vec2 point) const;

 private:
  void set(std::string_view text, Vec2 box);

  TextStyle style_;
  std::vector<Letter> letters_;
  std::vector<std::pair<std::size_t, Vec2>> breaks_;  // carets at line ends
  Vec2 size_{0};
  int lines_ = 0;
};

}  // namespace talvora
