#include "client/sdk/platform/bridge/KIVOLog.hpp"

#include "client/sdk/platform/bridge/KIVOEnginePlugin.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/Log.hpp"

namespace talvora::KIVOLog {
namespace {

bool IsEnabled(LogLevelType level) { return KIVOEnginePlugin::Instance().LogLevel <= level; }

}  // namespace

std::string MakeLogString(std::string_view message, SourceLocation location) {
  const char* pattern = !location.Method.empty()  ? "[{0}][{2}::{3}] {1}"
                        : !location.Class.empty() ? "[{0}][{2}] {1}"
                                                  : "[{0}]{1}";
  return formatText(pattern, ComponentName, message, location.Class, location.Method);
}

void Debug(std::string_view message, SourceLocation location) {
  if (IsEnabled(LogLevelType::Debug)) Log::debug(MakeLogString(message, location));
}
void Info(std::string_view message, SourceLocation location) {
  if (IsEnabled(LogLevelType::Info)) Log::info(MakeLogString(message, location));
}
void Warn(std::string_view message, SourceLocation location) {
  if (IsEnabled(LogLevelType::Warn)) Log::warning(MakeLogString(message, location));
}
void Error(std::string_view message, SourceLocation location) { Log::error(MakeLogString(message, location)); }

}  // namespace talvora::KIVOLog
