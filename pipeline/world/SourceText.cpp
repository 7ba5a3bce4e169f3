/*
 * Breaks source text into pieces: a file into numbered lines, a line into cells, and a text into
 * parts or expanded names. The functions keep no state between calls. A file that can't be opened
 * raises an exception, while unreadable ranges stay plain text.
 */
#include "pipeline/world/SourceText.hpp"

#include <fstream>
#include <stdexcept>

#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

// The width of the first number sets the padding: 08..10 has two characters before the dots, so 8
// becomes 08. A falling range gives an empty list.
std::vector<std::string> expandChoice(const std::string& choice) {
  const std::size_t dots = choice.find("..");
  const auto first = readNumber(std::string_view(choice).substr(0, dots));
  const auto last = dots == std::string::npos ? std::nullopt : readNumber(std::string_view(choice).substr(dots + 2));
  if (!first || !last) return {choice};
  std::vector<std::string> numbers;
  for (std::int64_t number = *first; number <= *last; ++number) {
    std::string digits = std::to_string(number);
    if (digits.size() < dots) digits.insert(0, dots - digits.size(), '0');
    numbers.push_back(digits);
  }
  return numbers;
}

}  // namespace

std::vector<SourceLine> readSourceLines(const std::filesystem::path& file) {
  std::ifstream stream(file);
  if (!stream) throw std::runtime_error("can't read " + file.string());
  std::vector<SourceLine> lines;
  std::string text;
  for (int number = 1; std::getline(stream, text); ++number) {
    // Skipped lines still count, so mistakes show the real line number. A # later in the line is
    // ordinary text.
    const std::size_t start = text.find_first_not_of(" \t\r");
    if (start != std::string::npos && text[start] != '#') lines.push_back({number, text});
  }
  return lines;
}

std::vector<Cell> splitCells(std::string_view line) {
  std::vector<Cell> cells;
  std::size_t at = 0;
  while ((at = line.find_first_not_of(" \t\r", at)) != std::string_view::npos) {
    const bool quoted = line[at] == '"';
    if (quoted) ++at;
    // An unclosed quote runs to the end of the line.
    const std::size_t end = std::min(line.find_first_of(quoted ? "\"" : " \t\r", at), line.size());
    cells.push_back({std::string(line.substr(at, end - at)), quoted});
    at = std::min(end + (quoted ? 1 : 0), line.size());
  }
  return cells;
}

std::vector<std::string> split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  // An empty text gives one empty part, so callers can use the first part without a check.
  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t end = std::min(text.find(separator, at), text.size());
    parts.emplace_back(text.substr(at, end - at));
    at = end + 1;
  }
  return parts;
}

std::optional<std::int64_t> readNumber(std::string_view text) { return parseNumber<std::int64_t>(text); }

std::vector<std::string> expandBraces(std::string_view text) {
  const std::size_t open = text.find('{');
  const std::size_t close = text.find('}', open);
  if (open == std::string_view::npos || close == std::string_view::npos) return {std::string(text)};
  std::vector<std::string> expanded;
  for (const std::string& choice : split(text.substr(open + 1, close - open - 1), ',')) {
    for (const std::string& middle : expandChoice(choice)) {
      // The recursion expands later braces, which vary fastest: A{x,y}{1..2} gives Ax1, Ax2, Ay1,
      // Ay2.
      for (const std::string& rest : expandBraces(text.substr(close + 1))) {
        expanded.push_back(std::string(text.substr(0, open)) + middle + rest);
      }
    }
  }
  return expanded;
}

}  // namespace talvora
