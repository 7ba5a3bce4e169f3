/*
 * Stores mistakes as finished strings such as "a.txt:3: text", so two count as equal when place
 * and text both match.
 */
#include "pipeline/events/Mistakes.hpp"

#include <algorithm>

namespace talvora {

void Mistakes::add(const SourceLocation& place, const std::string& text) {
  std::string line = place.File + ":" + std::to_string(place.Line) + ": " + text;
  if (std::ranges::find(lines_, line) == lines_.end()) lines_.push_back(std::move(line));
}

std::string Mistakes::report(const std::filesystem::path& folder) const {
  std::string report;
  // An empty folder leaves the line unchanged.
  for (const std::string& line : lines_) report += (folder / line).string() + "\n";
  return report;
}

}  // namespace talvora
