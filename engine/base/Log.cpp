#include "engine/base/Log.hpp"

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

namespace talvora {
namespace {

std::atomic<LogLevel> lowest{LogLevel::Info};
std::recursive_mutex mutex;

std::map<int, Log::Listener>& listeners() {
  static std::map<int, Log::Listener> all;
  return all;
}

}  // namespace

void Log::setLevel(LogLevel level) { lowest = level; }
bool Log::shows(LogLevel level) { return level >= lowest; }

int Log::addListener(Listener listener) {
  static int last = 0;
  const std::lock_guard lock(mutex);
  listeners().emplace(++last, std::move(listener));
  return last;
}

void Log::removeListener(int id) {
  const std::lock_guard lock(mutex);
  listeners().erase(id);
}

void Log::print(LogLevel level, const std::string& line) {
  static constexpr const char* names[] = {"debug", "info", "warning", "error"};
  const std::lock_guard lock(mutex);
  std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], line.c_str());
  const auto copy = listeners();
  for (const auto& [id, listener] : copy) listener(level, line);
}

}  // namespace talvora
