/*
 * Writes log lines to a file as a listener of the global log, and moves the file aside once it
 * exceeds MaxSize.
 */
#include "peers/host/LogFile.hpp"

#include <ctime>
#include <fstream>
#include <iomanip>
#include <stdexcept>

#include "engine/base/Log.hpp"

namespace talvora {

// Opening the file for appending tests access without erasing old lines. The listener is added
// last, so a failed constructor leaves none behind.
LogFile::LogFile(std::filesystem::path file) : file_(std::move(file)) {
  if (!std::ofstream(file_, std::ios::app)) throw std::runtime_error("can't write to " + file_.string());
  listener_ = Log::addListener([this](LogLevel, std::string_view line) { Append(line); });
}

// The listener holds a pointer to this object, so it must be removed first.
LogFile::~LogFile() { Log::removeListener(listener_); }

// Opens the file for each line, so that the log continues after a failed write.
void LogFile::Append(std::string_view line) const {
  // Errors of the size check and the renaming are ignored, and the line is still written.
  std::error_code error;
  if (const auto size = std::filesystem::file_size(file_, error); !error && size > MaxSize)
    std::filesystem::rename(file_, file_.string() + ".old", error);
  const std::time_t now = std::time(nullptr);
  std::ofstream(file_, std::ios::app) << std::put_time(std::localtime(&now), "%F %T ") << line << '\n';
}

}  // namespace talvora
