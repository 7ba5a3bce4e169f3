/*
 * Cuts a script into lines and each line into words up front, then hands the words out in order
 * through the cursor `next_`. `take` and `takeNumber` leave the cursor alone when the next word
 * doesn't fit, so a caller can try several readings in turn. `takeWord`, `number` and `end` throw
 * instead.
 */
#include "apps/playthrough/player/ScriptLine.hpp"

#include <cmath>
#include <sstream>

#include "engine/base/ParseNumber.hpp"

namespace talvora {

std::vector<ScriptLine> ScriptLine::parseAll(const std::string& script) {
  std::vector<ScriptLine> lines;
  std::istringstream rest(script);
  std::string text;
  for (int place = 1; std::getline(rest, text); ++place) {
    // Skipped lines still count, so a command after two comment lines has place 3.
    if (ScriptLine line(place, text); !line.atEnd()) lines.push_back(std::move(line));
  }
  return lines;
}

ScriptLine::ScriptLine(int place, std::string text) : place_(place), text_(std::move(text)) {
  std::istringstream rest(text_);
  for (std::string word; rest >> std::ws && rest.peek() != EOF && rest.peek() != '#';) {
    const bool quoted = rest.peek() == '"';
    // At the end of the text, `eof` is set only if no closing quote was found; a quote as the last
    // character doesn't set it.
    if (!quoted)
      rest >> word;
    else if (!std::getline(rest.ignore(), word, '"') || rest.eof())
      throw ScriptFailure("line " + std::to_string(place) + ": a quotation mark is missing");
    for (std::size_t at; quoted && (at = word.find("\\n")) != word.npos;) word.replace(at, 2, "\n");
    words_.push_back({word, quoted});
  }
}

void ScriptLine::end() const {
  if (!atEnd()) throw ScriptFailure("\"" + words_[next_].text + "\" isn't expected here");
}

std::string ScriptLine::takeWord() {
  if (atEnd()) throw ScriptFailure("a word is missing at the end of the line");
  return words_[next_++].text;
}

double ScriptLine::number() {
  if (const auto number = takeNumber()) return *number;
  // At the end of the line, `takeWord` throws first and reports a missing word.
  throw ScriptFailure("\"" + takeWord() + "\" isn't a number");
}

bool ScriptLine::take(std::string_view word) {
  const bool fits = !atEnd() && !isQuoted() && words_[next_].text == word;
  next_ += fits;
  return fits;
}

std::optional<double> ScriptLine::takeNumber() {
  const auto number = atEnd() || isQuoted() ? std::nullopt : parseFiniteNumber(words_[next_].text);
  next_ += number.has_value();
  return number;
}

std::optional<double> parseFiniteNumber(std::string_view text) {
  const auto number = parseNumber<double>(text);
  return number && std::isfinite(*number) ? number : std::nullopt;
}

}  // namespace talvora
