#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

enum class TextAlign { Left, Centre, Right };
enum class TextRow { Top, Middle, Bottom };

struct TextStyle {
  float size = 28;
  Colour colour{0.2f, 0.16f, 0.14f};
  bool bold = false;
  TextAlign align = TextAlign::Left;
  TextRow row = TextRow::Top;
  bool wraps = true;
  bool tags = true;       // <color=#rrggbb>, <size=n>, <b> and their ends; switch it off for what players type
  float bestFitFrom = 0;  // above 0: the text shrinks from `size` down to this until it fits its box
  float lineSpacing = 1;
  float outline = 0;  // width in the unit of `size`
  Colour outlineColour{1, 1, 1};
  Vec2 shadow{0};  // its offset; none at (0, 0)
  Colour shadowColour{0, 0, 0, 0.35f};
  bool operator==(const TextStyle&) const = default;
};

// A text set in lines inside a box whose lower left corner is (0, 0).
class TextLayout {
 public:
  struct Letter {
    std::string cluster;
    std::size_t index;  // of its first byte in the text
    float size;
    float advance;
    Colour colour;
    bool bold;
    Vec2 pen{0};  // on the base line
  };

  TextLayout() = default;
  // A box with a side of 0 has no limit there.
  TextLayout(std::string_view text, const TextStyle& style, Vec2 box = {0, 0});
  static Vec2 measure(std::string_view text, const TextStyle& style, float width = 0);

  const TextStyle& style() const { return style_; }
  const std::vector<Letter>& letters() const { return letters_; }
  Vec2 size() const { return size_; }  // of the lines, not of the box
  int lines() const { return lines_; }
  float fontSize() const { return style_.size * fit_; }  // what best fit came to

  // The pen before the letter at a byte index, and the byte index that is nearest to a point.
  Vec2 caret(std::size_t index) const;
  std::size_t indexAt(Vec2 point) const;

 private:
  struct Line {
    std::size_t first, end;
    float width, size;
  };
  std::vector<Line> breakLines(float width) const;
  std::vector<Line> balancedLines(float width);
  std::vector<Line> narrowed(std::vector<Line> lines, float width) const;
  bool keepsWords(const std::vector<Line>& lines) const;
  void place(const std::vector<Line>& lines, Vec2 box);
  void fit(Vec2 box);
  void scale(float factor);

  TextStyle style_;
  std::vector<Letter> letters_;
  std::vector<bool> starts_;  // which letters a line may begin with; empty for a text that fits
  std::size_t length_ = 0;
  Vec2 end_{0};  // the pen after the last letter
  Vec2 size_{0};
  int lines_ = 0;
  float fit_ = 1;
};

}  // namespace talvora
