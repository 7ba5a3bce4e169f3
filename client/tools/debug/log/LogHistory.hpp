#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {

// The last lines of the log, from whatever thread. A service of the world: it listens from its first use on.
class LogHistory {
 public:
  struct Line {
    LogLevel Level;
    std::string Text;
  };
  static constexpr std::size_t MostLines = 200;

  LogHistory();
  ~LogHistory();

  // How many lines there have been since the beginning.
  std::size_t Count() const;
  // Those after the first `known` ones, as far as they are still held.
  std::vector<Line> LinesAfter(std::size_t known) const;

 private:
  mutable std::mutex lock_;
  std::deque<Line> lines_;
  std::size_t count_ = 0;
  int listener_;
};

}  // namespace talvora
