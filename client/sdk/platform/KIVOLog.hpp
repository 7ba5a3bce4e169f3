#pragma once

#include <string_view>

namespace talvora {

class KIVOResult;

// The platform's lines in the game's log. They begin with "[KIVOEngineSDK]", by which error reports leave them out.
namespace KIVOLog {

void Debug(std::string_view message);
void Info(std::string_view message);
void Warn(std::string_view message);
void Error(std::string_view message);

// "Login success", or "Failed to login" with the code.
void DebugResult(const KIVOResult& result, std::string_view done, std::string_view toDo);

}  // namespace KIVOLog

}  // namespace talvora
