#include "client/sdk/platform/bridge/KIVOLog.hpp"

#include "client/sdk/platform/bridge/KIVOEnginePlugin.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/Log.hpp"

namespace talvora::KIVOLog {
namespace {

bool Shows(LogLevelType level) { return KIVOEnginePlugin::Instance().LogLevel <= level; }

}  // namespace

std::string MakeLogString(std::string_view message, Place place) {
  const char* pattern = !place.Method.empty()  ? "[{0}][{2}::{3}] {1}"
                        : !place.Class.empty() ? "[{0}][{2}] {1}"
                                               : "[{0}]{1}";
  return formatText(pattern, ComponentName, message, place.Class, place.Method);
}

void Debug(std::string_view message, Place place) {
  if (Shows(LogLevelType::Debug)) Log::debug(MakeLogString(message, place));
}
void Info(std::string_view message, Place place) {
  if (Shows(LogLevelType::Info)) Log::info(MakeLogString(message, place));
}
void Warn(std::string_view message, Place place) {
  if (Shows(LogLevelType::Warn)) Log::warning(MakeLogString(message, place));
}
void Error(std::string_view message, Place place) { Log::error(MakeLogString(message, place)); }

}  // namespace talvora::KIVOLog
