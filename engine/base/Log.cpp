#include "engine/base/Log.hpp"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

namespace talvora {
namespace {

struct Hearer {
  Log::Listener hear;
  LogLevel lowest;
};

std::atomic<LogLevel> lowestPrinted{LogLevel::Info}, lowestHeard{LogLevel::Error};
std::recursive_mutex mutex;

std::map<int, Hearer>& hearers() {
  static std::map<int, Hearer> all;
  return all;
}

void findLowestHeard() {
  LogLevel lowest = LogLevel::Error;
  for (const auto& [id, hearer] : hearers()) lowest = std::min(lowest, hearer.lowest);
  lowestHeard = lowest;
}

}  // namespace

void Log::setLevel(LogLevel level) { lowestPrinted = level; }
bool Log::shows(LogLevel level) { return level >= lowestPrinted || level >= lowestHeard; }

int Log::addListener(Listener listener, LogLevel lowest) {
  static int last = 0;
  const std::lock_guard lock(mutex);
  hearers().emplace(++last, Hearer{std::move(listener), lowest});
  findLowestHeard();
  return last;
}

void Log::removeListener(int id) {
  const std::lock_guard lock(mutex);
  hearers().erase(id);
  findLowestHeard();
}

void Log::print(LogLevel level, const std::string& line) {
  static constexpr const char* names[] = {"debug", "info", "warning", "error"};
  const std::lock_guard lock(mutex);
  const bool isPrinted = level >= lowestPrinted;
  if (isPrinted) std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], line.c_str());
  const auto copy = hearers();
  for (const auto& [id, hearer] : copy) {
    if (isPrinted || level >= hearer.lowest) hearer.hear(level, line);
  }
}

}  // namespace talvora
