#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace talvora {

inline constexpr const char* EngineVersion = "talvora-engine 1.0";

// Errors that are logged while an exception is being handled have the kind Exception.
enum class LogKind { Error, Assert, Warning, Log, Exception };
std::string_view NameOf(LogKind kind);
void LogErrorAs(LogKind kind, std::string_view text);

// Returns the call stack, innermost function first. Each line has a form such as "talvora(+0x1a2b)", which addr2line
// can read.
std::string CurrentStackTrace();
std::string TypeNameOf(const std::type_info& type);  // for example "std::out_of_range"

// Passes log messages with their kind and stack trace to a listener, which is called on the game's main thread.
class LogFeed {
 public:
  // AtOnce calls the listener immediately, while the log is locked. Messages from other threads always arrive on the
  // next frame.
  enum class Delivery { AtOnce, NextFrame };
  // `stackTrace` is empty for LogKind::Log.
  using Listener = std::function<void(const std::string& condition, const std::string& stackTrace, LogKind kind)>;

  LogFeed(Delivery delivery, Listener listener);
  ~LogFeed();
  LogFeed(const LogFeed&) = delete;

 private:
  std::shared_ptr<const Listener> listener_;
  int id_;
};

}  // namespace talvora
