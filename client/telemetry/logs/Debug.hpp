#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace talvora {

class Object;

// Writes to the engine's log, but has its own log level. With a `context`, the message starts with that object's name.
class Debug {
 public:
  enum class LogLevel { Debug = 0, warning = 1, Error = 2, Exception = 3, None = 4 };
  static void SetLogLevel(LogLevel lowest);

  static void Log(std::string_view message, const Object* context = nullptr);
  static void LogWarning(std::string_view message, const Object* context = nullptr);
  static void LogError(std::string_view message, const Object* context = nullptr);
  static void LogException(const std::exception& exception, const Object* context = nullptr);
  // Throws std::logic_error if the condition is false, at any log level.
  static void Assert(bool condition, const std::string& message = "");
};

}  // namespace talvora
