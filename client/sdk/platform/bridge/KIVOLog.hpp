#pragma once

#include <string>
#include <string_view>

namespace talvora {

// The platform's lines in the game's log. They begin with "[KIVOEngineSDK]", by which error reports leave them out.
namespace KIVOLog {

inline constexpr const char* ComponentName = "KIVOEngineSDK";

// Who writes a line; either name may be left out.
struct Place {
  std::string_view Class, Method;
};
std::string MakeLogString(std::string_view message, Place place = {});

void Debug(std::string_view message, Place place = {});
void Info(std::string_view message, Place place = {});
void Warn(std::string_view message, Place place = {});
void Error(std::string_view message, Place place = {});  // at every level

}  // namespace KIVOLog

}  // namespace talvora
