#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>

namespace talvora {

// Appends the log to a file, with a timestamp on each line. When the file gets too large, it is renamed to FILE.old,
// which replaces the previous one.
class LogFile {
 public:
  static constexpr std::uintmax_t MaxSize = 1'000'000;

  explicit LogFile(std::filesystem::path file);  // throws an exception if the file can't be written
  ~LogFile();
  LogFile(const LogFile&) = delete;
  LogFile& operator=(const LogFile&) = delete;

 private:
  void Append(std::string_view line) const;

  std::filesystem::path file_;
  int listener_;
};

}  // namespace talvora
