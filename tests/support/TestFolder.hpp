/*
 * Creates a folder with a unique name in the system's temporary directory and removes it with all
 * its contents when the object is destroyed.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace talvora {

// An empty folder, which is deleted after the test.
class TestFolder {
 public:
  TestFolder() {
    // mkdtemp replaces the six X in place, so it needs a string that can be changed.
    std::string name = (std::filesystem::temp_directory_path() / "talvora-test-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder");
    path = name;
  }
  ~TestFolder() {
    // With an error code, a failed removal doesn't throw, which would end the program in a
    // destructor.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  // A copy would delete the same folder a second time.
  TestFolder(const TestFolder&) = delete;
  TestFolder& operator=(const TestFolder&) = delete;

  std::filesystem::path path;
};

}  // namespace talvora
