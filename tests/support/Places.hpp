#pragma once

#include <filesystem>

namespace talvora {

// Where tests and benchmarks find what they read.
struct Places {
  static std::filesystem::path Sources();  // the root of the clone
  static std::filesystem::path World() { return Sources() / "content/world"; }
  static std::filesystem::path PackedContent();  // whoever reads it depends on the target `content`
  static std::filesystem::path Programs();
};

}  // namespace talvora
