#include "client/sdk/platform/KIVOLog.hpp"

#include <sstream>

#include "client/sdk/platform/KIVOEnginePlugin.hpp"
#include "client/sdk/platform/KIVOResult.hpp"
#include "engine/base/Log.hpp"

namespace talvora::KIVOLog {
namespace {

constexpr const char* Component = "[KIVOEngineSDK]";

bool Shows(KIVOLogLevelType level) { return KIVOEnginePlugin::Instance().LogLevel <= level; }

}  // namespace

void Debug(std::string_view message) {
  if (Shows(KIVOLogLevelType::Debug)) Log::debug(Component, message);
}
void Info(std::string_view message) {
  if (Shows(KIVOLogLevelType::Info)) Log::info(Component, message);
}
void Warn(std::string_view message) {
  if (Shows(KIVOLogLevelType::Warn)) Log::warning(Component, message);
}
void Error(std::string_view message) { Log::error(Component, message); }

void DebugResult(const KIVOResult& result, std::string_view done, std::string_view toDo) {
  std::ostringstream line;
  if (result.IsSuccess())
    line << done << " success";
  else
    line << "Failed to " << toDo << ". Err code : " << std::hex << static_cast<std::uint32_t>(result.GetCode());
  Debug(line.str());
}

}  // namespace talvora::KIVOLog
