#pragma once

#include <string>
#include <string_view>

namespace talvora {

// Logs messages about the platform. The messages start with "[KIVOEngineSDK]", so that error reports can skip them.
namespace KIVOLog {

inline constexpr const char* ComponentName = "KIVOEngineSDK";

// The source of a message. Both names are optional.
struct SourceLocation {
  std::string_view Class, Method;
};
std::string MakeLogString(std::string_view message, SourceLocation location = {});

void Debug(std::string_view message, SourceLocation location = {});
void Info(std::string_view message, SourceLocation location = {});
void Warn(std::string_view message, SourceLocation location = {});
void Error(std::string_view message, SourceLocation location = {});  // ignores the log level

}  // namespace KIVOLog

}  // namespace talvora
