#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace talvora {

inline constexpr const char* EngineVersion = "talvora-engine 1.0";

// An error that is logged while an exception is being handled, as `guarded` does it, is of the kind Exception.
enum class LogKind { Error, Assert, Warning, Log, Exception };
std::string_view NameOf(LogKind kind);
// Logs an error that the feeds hand on as one of that kind.
void LogErrorAs(LogKind kind, std::string_view text);

// The callers, the innermost first: a line such as "talvora(+0x1a2b)" for each, which addr2line can read.
std::string CurrentStackTrace();
std::string TypeNameOf(const std::type_info& type);  // "std::out_of_range"

// The log's lines with their kind and stack, for the game that runs now, on its main thread, as long as this lives.
class LogFeed {
 public:
  // Lines of other threads always wait for the next frame. Whoever hears at once does so inside the log's lock.
  enum class Delivery { AtOnce, NextFrame };
  // The stack is empty for the kind Log.
  using Listener = std::function<void(const std::string& condition, const std::string& stackTrace, LogKind kind)>;

  LogFeed(Delivery delivery, Listener listener);
  ~LogFeed();
  LogFeed(const LogFeed&) = delete;

 private:
  std::shared_ptr<const Listener> listener_;
  int id_;
};

}  // namespace talvora
