/*
 * Filters messages by a minimum level before they reach the engine's log. Plain messages and
 * warnings go there directly, while errors and exceptions pass through LogErrorAs, which names
 * their kind for the listeners of LogFeed.
 */
#include "client/telemetry/logs/Debug.hpp"

#include <stdexcept>

#include "client/foundation/Singleton.hpp"
#include "client/telemetry/logs/LogFeed.hpp"

namespace talvora {
namespace {

struct DebugLevel : Singleton<DebugLevel> {
  Debug::LogLevel Lowest = Debug::LogLevel::Debug;
};

// Relies on the numeric order of LogLevel: with Lowest at Error (2), Exception (3) passes and
// warning (1) doesn't. None (4) is above the other levels, so it silences them all.
bool IsEnabled(Debug::LogLevel level) { return DebugLevel::Instance().Lowest <= level; }

std::string PrependObjectName(const Object* context, std::string_view message) {
  return (context ? context->name + ": " : "").append(message);
}

}  // namespace

void Debug::SetLogLevel(LogLevel lowest) { DebugLevel::Instance().Lowest = lowest; }

void Debug::Log(std::string_view message, const Object* context) {
  if (IsEnabled(LogLevel::Debug)) talvora::Log::info(PrependObjectName(context, message));
}

void Debug::LogWarning(std::string_view message, const Object* context) {
  if (IsEnabled(LogLevel::warning)) talvora::Log::warning(PrependObjectName(context, message));
}

void Debug::LogError(std::string_view message, const Object* context) {
  if (IsEnabled(LogLevel::Error)) LogErrorAs(LogKind::Error, PrependObjectName(context, message));
}

void Debug::LogException(const std::exception& exception, const Object* context) {
  // typeid on the reference yields the thrown object's actual class, so the text reads like
  // "std::out_of_range: " followed by the exception's message.
  if (IsEnabled(LogLevel::Exception))
    LogErrorAs(LogKind::Exception, PrependObjectName(context, TypeNameOf(typeid(exception)) + ": " + exception.what()));
}

void Debug::Assert(bool condition, const std::string& message) {
  if (!condition) throw std::logic_error(message);
}

}  // namespace talvora
