#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace talvora {

struct SourceLocation {
  std::string File;
  int Line = 0;
};

// Collects mistakes in the sources, so that they can all be reported together.
class Mistakes {
 public:
  // Ignores a mistake that is already in the list, because a source line can produce several rows with the same
  // mistake.
  void add(const SourceLocation& place, const std::string& text);
  void add(const Mistakes& others) { lines_.insert(lines_.end(), others.lines_.begin(), others.lines_.end()); }
  bool none() const { return lines_.empty(); }
  // Returns one line for each mistake. File names are relative to `folder`.
  std::string report(const std::filesystem::path& folder = {}) const;

 private:
  std::vector<std::string> lines_;
};

}  // namespace talvora
