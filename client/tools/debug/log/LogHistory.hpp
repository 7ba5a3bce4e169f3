#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {

// The last lines of the log, also of its debug level, from whatever thread. A service of the world: it listens from its
// first use on.
class LogHistory {
 public:
  struct Line {
    LogLevel Level;
    std::string Text;
  };
  static constexpr std::size_t MostLines = 200;

  LogHistory();
  ~LogHistory();

  // Those after the first `known` lines of all, as far as they are still held. They count as known from then on.
  std::vector<Line> LinesAfter(std::size_t& known) const;

 private:
  mutable std::mutex lock_;
  std::deque<Line> lines_;
  std::size_t count_ = 0;
  int listener_;
};

}  // namespace talvora
