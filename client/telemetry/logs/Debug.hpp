#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace talvora {

class Object;

// A way into the engine's log that has a level of its own. A line about an object begins with that object's name.
class Debug {
 public:
  enum class LogLevel { Debug = 0, warning = 1, Error = 2, Exception = 3, None = 4 };
  static void SetLogLevel(LogLevel lowest);

  static void Log(std::string_view message, const Object* context = nullptr);
  static void LogWarning(std::string_view message, const Object* context = nullptr);
  static void LogError(std::string_view message, const Object* context = nullptr);
  static void LogException(const std::exception& exception, const Object* context = nullptr);
  // Throws std::logic_error, at any level.
  static void Assert(bool condition, const std::string& message = "");
};

}  // namespace talvora
