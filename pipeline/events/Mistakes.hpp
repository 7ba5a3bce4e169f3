#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace talvora {

struct SourcePlace {
  std::string File;
  int Line = 0;
};

// Collects what is wrong, so that an author sees everything at once.
class Mistakes {
 public:
  // Once, however many rows a line stands for.
  void add(const SourcePlace& place, const std::string& text);
  void add(const Mistakes& others) { lines_.insert(lines_.end(), others.lines_.begin(), others.lines_.end()); }
  bool none() const { return lines_.empty(); }
  // A line for each, with the files below that folder.
  std::string report(const std::filesystem::path& folder = {}) const;

 private:
  std::vector<std::string> lines_;
};

}  // namespace talvora
