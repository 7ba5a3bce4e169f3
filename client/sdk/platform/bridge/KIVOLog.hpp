#pragma once

#include <string>
#include <string_view>

namespace talvora {

// Logs messages about the platform. They start with "[KIVOEngineSDK]", so that error reports can skip them.
namespace KIVOLog {

inline constexpr const char* ComponentName = "KIVOEngineSDK";

// The source of a message. Both names are optional.
struct Place {
  std::string_view Class, Method;
};
std::string MakeLogString(std::string_view message, Place place = {});

void Debug(std::string_view message, Place place = {});
void Info(std::string_view message, Place place = {});
void Warn(std::string_view message, Place place = {});
void Error(std::string_view message, Place place = {});  // ignores the log level

}  // namespace KIVOLog

}  // namespace talvora
