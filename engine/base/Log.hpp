#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>

namespace talvora {

enum class LogLevel { Debug, Info, Warning, Error };

// The program's log. Writes lines to standard error and to all listeners. Never log a secret.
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

  // Lines below this level aren't printed, but listeners may still receive them.
  static void setLevel(LogLevel level);
  static bool isEnabled(LogLevel level);

  // Returns an id for removeListener. The listener receives all printed lines. It also receives lines that aren't
  // printed if their level is at least `minLevel`. It may be called from any thread, but never from two at once.
  static int addListener(Listener listener, LogLevel minLevel = LogLevel::Error);
  static void removeListener(int id);

 private:
  template <class... Parts>
  static void write(LogLevel level, const Parts&... parts) {
    if (!isEnabled(level)) return;
    std::ostringstream line;
    (line << ... << parts);
    print(level, line.str());
  }
  static void print(LogLevel level, const std::string& line);
};

// Runs the function and logs any exception, so that the frame continues. Returns false after an exception.
template <class Function>
bool runGuarded(std::string_view place, Function&& function) {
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
