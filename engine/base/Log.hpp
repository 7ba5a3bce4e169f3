#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>

namespace talvora {

enum class LogLevel { Debug, Info, Warning, Error };

// The program's log. Lines go to the standard error stream and to every listener; never log a secret.
class Log {
 public:
  using Listener = std::function<void(LogLevel, std::string_view)>;

  template <class... Parts>
  static void debug(const Parts&... parts) {
    write(LogLevel::Debug, parts...);
  }
  template <class... Parts>
  static void info(const Parts&... parts) {
    write(LogLevel::Info, parts...);
  }
  template <class... Parts>
  static void warning(const Parts&... parts) {
    write(LogLevel::Warning, parts...);
  }
  template <class... Parts>
  static void error(const Parts&... parts) {
    write(LogLevel::Error, parts...);
  }

  // Lines below the level aren't printed. Those that nobody hears either are dropped before they are put together.
  static void setLevel(LogLevel level);
  static bool shows(LogLevel level);

  // Returns a number for removeListener. Listeners hear lines of any thread, one at a time: those that are printed, and
  // from a level of their own on also the rest.
  static int addListener(Listener listener, LogLevel lowest = LogLevel::Error);
  static void removeListener(int id);

 private:
  template <class... Parts>
  static void write(LogLevel level, const Parts&... parts) {
    if (!shows(level)) return;
    std::ostringstream line;
    (line << ... << parts);
    print(level, line.str());
  }
  static void print(LogLevel level, const std::string& line);
};

// Runs one hook, callback or routine. An exception ends there, in the log, and the frame goes on.
template <class Function>
bool guarded(std::string_view place, Function&& function) {
  try {
    function();
    return true;
  } catch (const std::exception& error) {
    Log::error(place, ": ", error.what());
  } catch (...) {
    Log::error(place, ": unknown exception");
  }
  return false;
}

}  // namespace talvora
