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
  bool tags = true;       // supports <color=#rrggbb>, <size=n> and <b>; turn it off for text that players have written
  float bestFitFrom = 0;  // minimum size to which the text may shrink to fit its box; 0 to keep `size`
  float lineSpacing = 1;
  float outline = 0;  // width in the same unit as `size`
  Colour outlineColour{1, 1, 1};
  Vec2 shadow{0};  // offset; (0, 0) for no shadow
  Colour shadowColour{0, 0, 0, 0.35f};
  bool operator==(const TextStyle&) const = default;
};

// The positions of a text's letters in a box. (0, 0) is the lower left corner of the box.
class TextLayout {
 public:
  struct Letter {
    std::string cluster;
    std::size_t index;  // of its first byte in the text
    float size;
    float advance;
    Colour colour;
    bool bold;
    Vec2 pen{0};  // position on the baseline
  };

  TextLayout() = default;
  // If a side of the box is 0, the text isn't limited in that direction.
  TextLayout(std::string_view text, const TextStyle& style, Vec2 box = {0, 0});
  static Vec2 measure(std::string_view text, const TextStyle& style, float width = 0);

  const TextStyle& style() const { return style_; }
  const std::vector<Letter>& letters() const { return letters_; }
  Vec2 size() const { return size_; }  // of the text, not of the box
  int lineCount() const { return lines_; }
  float fontSize() const { return style_.size * fit_; }  // after shrinking to fit the box

  // Convert between the index of a byte in the text and the position of the caret in front of it.
  Vec2 caretPosition(std::size_t index) const;
  std::size_t indexAt(Vec2 point) const;

 private:
  struct Line {
    std::size_t first, end;
    float width, size;
  };
  std::vector<Line> breakLines(float width) const;
  std::vector<Line> breakIntoBalancedLines(float width);
  std::vector<Line> breakEvenly(std::vector<Line> lines, float width) const;
  bool breaksBetweenWords(const std::vector<Line>& lines) const;
  void placeLetters(const std::vector<Line>& lines, Vec2 box);
  void shrinkToFit(Vec2 box);
  void scale(float factor);

  TextStyle style_;
  std::vector<Letter> letters_;
  std::vector<bool> starts_;  // for each letter, whether a line may start with it; empty if no line break is needed
  std::size_t length_ = 0;
  Vec2 end_{0};  // pen position after the last letter
  Vec2 size_{0};
  int lines_ = 0;
  float fit_ = 1;
};

}  // namespace talvora
