/*
 * Gives each letter of a text its pen position in a box. The constructor does all the work in a
 * fixed order: it looks for possible line starts if the text is too wide, shrinks the letters if
 * the style allows it, breaks the lines and places them. Line breaking reads only the current
 * advances and `starts_`, so the searches for a font size and for even lines simply repeat it with
 * other values. The caret functions then use the finished positions.
 */
#include "engine/visual/text/TextLayout.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/visual/text/LineBreaks.hpp"
#include "engine/visual/text/TextTags.hpp"

namespace talvora {
namespace {

// At size 50, a line is 65 high and its baseline lies 51 below its top.
constexpr float LineHeight = 1.3f, Ascent = 1.02f;  // at font size 1

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vec2 box)
    : style_(style), letters_(lettersOf(text, style)), length_(text.size()) {
  float width = 0;
  for (const Letter& letter : letters_) width += letter.advance;
  // If the whole text fits into one line, `starts_` stays empty. Shrinking can't change that, as
  // it only makes letters narrower.
  if (style.wraps && box.x > 0 && width > box.x) starts_ = findLineStarts(letters_);
  if (style.bestFitFrom > 0 && style.bestFitFrom < style.size) shrinkToFit(box);
  placeLetters(style.align == TextAlign::Centre ? breakIntoBalancedLines(box.x) : breakLines(box.x), box);
}

Vec2 TextLayout::measure(std::string_view text, const TextStyle& style, float width) {
  return TextLayout(text, style, {width, 0}).size();
}

// Fills each line with as many letters as fit and returns to the last possible start, or splits a
// word if there is none. The lines cover all letters without gaps, and there is always at least
// one line.
std::vector<TextLayout::Line> TextLayout::breakLines(float width) const {
  const bool wraps = style_.wraps && width > 0;
  std::vector<Line> lines;
  const auto add = [&](std::size_t first, std::size_t end) {
    Line line{first, end, 0, 0};
    std::size_t inked = end;  // spaces at the end of a line don't count towards its width
    while (inked > first && (letters_[inked - 1].cluster == " " || letters_[inked - 1].cluster == "\n")) --inked;
    for (std::size_t i = first; i < end; ++i) {
      if (i < inked) line.width += letters_[i].advance;
      line.size = std::max(line.size, letters_[i].size);
    }
    // Happens for an empty text or after a final newline. The line still needs a height for the
    // caret.
    if (first == end) line.size = letters_.empty() ? fontSize() : letters_.back().size;
    lines.push_back(line);
  };

  std::size_t first = 0, possible = 0;
  float used = 0;
  for (std::size_t i = 0; i < letters_.size(); ++i) {
    const Letter& letter = letters_[i];
    if (letter.cluster == "\n") {
      add(first, i + 1);
      first = possible = i + 1;
      used = 0;
      continue;
    }
    if (i > first && i < starts_.size() && starts_[i]) possible = i;
    used += letter.advance;
    // Allows half a pixel more, so that a text fits into the size that measure() returned.
    if (!wraps || used <= width + 0.5f || letter.cluster == " " || i == first) continue;
    // Moves back while the next line would start with a closing mark: if the full stop of "abc."
    // doesn't fit, "c." goes to the next line. At least one letter stays, or the loop would never
    // advance.
    std::size_t end = possible > first ? possible : i;
    while (end > first + 1 && mustNotStartLine(letters_[end].cluster)) --end;
    add(first, end);
    first = possible = end;
    used = 0;
    // These letters were already counted for the old line and now belong to the new one.
    for (std::size_t k = end; k <= i; ++k) used += letters_[k].advance;
  }
  add(first, letters_.size());
  return lines;
}

// False if a word had to be split. Unless each break follows a newline, `starts_` must be filled.
bool TextLayout::breaksBetweenWords(const std::vector<Line>& lines) const {
  return std::ranges::all_of(lines, [&](const Line& line) {
    return line.first == 0 || letters_[line.first - 1].cluster == "\n" || starts_[line.first];
  });
}

// Breaks the text into the minimum number of lines, but makes them equally long: a single word on the last line looks
// odd if the text is centred. Prefers breaks between phrases, unless a line would become very short.
std::vector<TextLayout::Line> TextLayout::breakIntoBalancedLines(float width) {
  std::vector<Line> lines = breakLines(width);
  if (lines.size() < 2 || starts_.empty() || !breaksBetweenWords(lines)) return lines;
  // breakLines reads `starts_`, so it holds only the phrase starts during this attempt. The word
  // starts must be back before the fallback below.
  std::vector<bool> words = std::exchange(starts_, findPhraseStarts(letters_, starts_));
  std::vector<Line> phrases = breakLines(width);
  if (phrases.size() == lines.size() && breaksBetweenWords(phrases)) {
    phrases = breakEvenly(std::move(phrases), width);
    const auto [shortest, longest] = std::ranges::minmax(phrases, {}, &Line::width);
    // If the longest line is 500 wide, each must be wider than 200.
    if (shortest.width > longest.width * 0.4f) return phrases;
  }
  starts_ = std::move(words);
  return breakEvenly(std::move(lines), width);
}

// Searches for the narrowest width that needs no extra line and splits no word; `lines` holds the
// last result that met this. For size 28 and width 640, the range shrinks from 320 to 10 in five
// steps.
std::vector<TextLayout::Line> TextLayout::breakEvenly(std::vector<Line> lines, float width) const {
  const float exact = std::max(fontSize() / 2, width / 128);
  for (float low = width / 2, high = width; high - low > exact;) {
    const float middle = (low + high) / 2;
    std::vector<Line> narrower = breakLines(middle);
    const bool holds = narrower.size() == lines.size() && breaksBetweenWords(narrower);
    (holds ? high : low) = middle;
    if (holds) lines = std::move(narrower);
  }
  return lines;
}

// Adds up the size first, because the vertical alignment depends on the total height. A box side
// of 0 is replaced by the size of the text. As y points upwards, `top` falls from line to line.
void TextLayout::placeLetters(const std::vector<Line>& lines, Vec2 box) {
  size_ = {0, 0};
  lines_ = int(lines.size());
  for (const Line& line : lines) {
    size_.x = std::max(size_.x, line.width);
    size_.y += line.size * LineHeight * style_.lineSpacing;
  }
  const float width = box.x > 0 ? box.x : size_.x, height = box.y > 0 ? box.y : size_.y;
  float top = height;
  if (style_.row == TextRow::Middle) top -= (height - size_.y) / 2;
  if (style_.row == TextRow::Bottom) top = size_.y;
  for (const Line& line : lines) {
    // Half of the additional line spacing goes above the letters: at size 50 and spacing 1.2, the
    // baseline is 57.5 below the top.
    Vec2 pen(0, top - line.size * (Ascent + LineHeight * (style_.lineSpacing - 1) / 2));
    if (style_.align == TextAlign::Centre) pen.x = (width - line.width) / 2;
    if (style_.align == TextAlign::Right) pen.x = width - line.width;
    for (std::size_t i = line.first; i < line.end; ++i) {
      letters_[i].pen = pen;
      pen.x += letters_[i].advance;
    }
    end_ = pen;
    top -= line.size * LineHeight * style_.lineSpacing;
  }
}

// Factors accumulate in `fit_`, so callers divide their target by it.
void TextLayout::scale(float factor) {
  for (Letter& letter : letters_) {
    letter.size *= factor;
    letter.advance *= factor;
  }
  fit_ *= factor;
}

// Halves the range of sizes until it is at most half a unit: from 14 to 28, this takes five steps.
// Ends at the last size that fitted, or at the minimum, where the text may still be too large. The
// constructor places the letters again afterwards.
void TextLayout::shrinkToFit(Vec2 box) {
  const auto fits = [&] {
    placeLetters(breakLines(box.x), box);
    return (box.x <= 0 || size_.x <= box.x + 0.5f) && (box.y <= 0 || size_.y <= box.y + 0.5f);
  };
  if (fits()) return;
  float low = style_.bestFitFrom / style_.size, high = 1;
  while ((high - low) * style_.size > 0.5f) {
    const float middle = (low + high) / 2;
    scale(middle / fit_);
    (fits() ? low : high) = middle;
  }
  scale(low / fit_);
}

// An index within a cluster or a tag leads to the next letter, and one behind the last letter to
// the end of the text.
Vec2 TextLayout::caretPosition(std::size_t index) const {
  const auto letter = std::find_if(letters_.begin(), letters_.end(), [&](const Letter& l) { return l.index >= index; });
  return letter == letters_.end() ? end_ : letter->pen;
}

std::size_t TextLayout::indexAt(Vec2 point) const {
  // Finds the nearest line first, then the nearest letter in it.
  const float middle = fontSize() * 0.35f;
  // The factor makes the vertical distance dominate, so a letter far along the same line wins over
  // a close one in another line.
  const auto distance = [&](Vec2 pen) { return std::abs(pen.y + middle - point.y) * 1000 + std::abs(pen.x - point.x); };
  std::size_t best = length_;
  float nearest = distance(end_);
  for (const Letter& letter : letters_) {
    if (distance(letter.pen) >= nearest) continue;
    nearest = distance(letter.pen);
    best = letter.index;
  }
  return best;
}

}  // namespace talvora
