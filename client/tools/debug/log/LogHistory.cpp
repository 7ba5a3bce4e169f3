/*
 * A log listener, registered for the lifetime of the object, appends lines under the lock. count_
 * also includes lines already dropped, so each reader can keep its own position in `known`.
 */
#include "client/tools/debug/log/LogHistory.hpp"

#include <algorithm>
#include <utility>

namespace talvora {

LogHistory::LogHistory()
    : listener_(Log::addListener(
          [this](LogLevel level, std::string_view text) {
            const std::lock_guard guard(lock_);
            lines_.push_back({level, std::string(text)});
            if (lines_.size() > MaxLines) lines_.pop_front();
            ++count_;
          },
          LogLevel::Debug)) {}

LogHistory::~LogHistory() { Log::removeListener(listener_); }

std::vector<LogHistory::Line> LogHistory::ReadNewLines(std::size_t& known) const {
  const std::lock_guard guard(lock_);
  // With 250 lines logged and `known` at 0, 250 are unread but only 200 are stored, so 200 are
  // returned and `known` becomes 250.
  const std::size_t unknown = std::min(count_ - std::exchange(known, count_), lines_.size());
  return {lines_.end() - static_cast<std::ptrdiff_t>(unknown), lines_.end()};
}

}  // namespace talvora
