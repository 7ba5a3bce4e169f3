/*
 * Filters log lines against two atomic levels and passes them to standard error and to the
 * registered listeners. isEnabled() reads the levels without a lock, while the list of listeners
 * is only used under the mutex. Each change to that list recomputes the lowest level that a
 * listener wants.
 */
#include "engine/base/Log.hpp"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

namespace talvora {
namespace {

struct Registration {
  Log::Listener listener;
  LogLevel minLevel;
};

std::atomic<LogLevel> minPrintedLevel{LogLevel::Info}, minListenedLevel{LogLevel::Error};
// Recursive, so that a listener may itself log, or add and remove listeners, without a deadlock.
std::recursive_mutex mutex;

std::map<int, Registration>& registrations() {
  static std::map<int, Registration> all;
  return all;
}

void updateMinListenedLevel() {
  LogLevel minLevel = LogLevel::Error;
  for (const auto& [id, registration] : registrations()) minLevel = std::min(minLevel, registration.minLevel);
  minListenedLevel = minLevel;
}

}  // namespace

void Log::setLevel(LogLevel level) { minPrintedLevel = level; }
bool Log::isEnabled(LogLevel level) { return level >= minPrintedLevel || level >= minListenedLevel; }

int Log::addListener(Listener listener, LogLevel minLevel) {
  static int last = 0;
  const std::lock_guard lock(mutex);
  registrations().emplace(++last, Registration{std::move(listener), minLevel});
  updateMinListenedLevel();
  return last;
}

void Log::removeListener(int id) {
  const std::lock_guard lock(mutex);
  registrations().erase(id);
  updateMinListenedLevel();
}

void Log::print(LogLevel level, const std::string& line) {
  static constexpr const char* names[] = {"debug", "info", "warning", "error"};
  const std::lock_guard lock(mutex);
  const bool isPrinted = level >= minPrintedLevel;
  if (isPrinted) std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], line.c_str());
  // A listener may change the list during the loop, so this walks a copy. One removed meanwhile
  // still receives this line.
  const auto copy = registrations();
  for (const auto& [id, registration] : copy) {
    if (isPrinted || level >= registration.minLevel) registration.listener(level, line);
  }
}

}  // namespace talvora
