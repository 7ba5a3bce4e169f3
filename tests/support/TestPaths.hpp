#pragma once

#include <filesystem>

namespace talvora {

// Paths of the files that tests and benchmarks read.
struct TestPaths {
  static std::filesystem::path Sources();  // the repository's root
  static std::filesystem::path World() { return Sources() / "content/world"; }
  static std::filesystem::path PackedContent();  // requires a dependency on the target `content`
  static std::filesystem::path Programs();
};

}  // namespace talvora
