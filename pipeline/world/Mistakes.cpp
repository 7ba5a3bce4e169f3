/*
 * Collects mistakes in the order they are added, as "file:line: text", and puts the folder before
 * each one in the report.
 */
#include "pipeline/world/Mistakes.hpp"

namespace talvora {

void Mistakes::add(const SourcePlace& place, const std::string& text) {
  lines_.push_back(place.File + ":" + std::to_string(place.Line) + ": " + text);
}

std::string Mistakes::report(const std::filesystem::path& folder) const {
  std::string report;
  for (const std::string& line : lines_) report += (folder / line).string() + "\n";
  return report;
}

}  // namespace talvora
