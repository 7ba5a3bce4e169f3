#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {

// Stores the last lines of the log, including debug lines, from all threads. Recording starts with the first use of
// this service.
class LogHistory {
 public:
  struct Line {
    LogLevel Level;
    std::string Text;
  };
  static constexpr std::size_t MaxLines = 200;

  LogHistory();
  ~LogHistory();

  // Returns the lines that were added since the last call with the same `known`, and updates `known`. If more than
  // MaxLines were added, the oldest are missing.
  std::vector<Line> ReadNewLines(std::size_t& known) const;

 private:
  mutable std::mutex lock_;
  std::deque<Line> lines_;
  std::size_t count_ = 0;
  int listener_;
};

}  // namespace talvora
