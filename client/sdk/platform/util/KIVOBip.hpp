/*
 * Sends player actions and log messages to the platform. The Function<void> calls give no answer,
 * while the three reports at the end tell a callback how they went. The call numbers belong to
 * Module::Util, which KIVOUtil uses too, so a new Function needs a number that is free in both.
 */
#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

// The publisher's log of player actions.
namespace talvora::KIVOBip {
using kivo::Answer, kivo::Dictionary, kivo::Function, kivo::Module;

namespace LogLevel {
// Passed as plain text, so SendLog would accept other words as well.
inline constexpr const char *Debug = "DEBUG", *Info = "INFO", *Warn = "WARN", *Error = "ERROR", *Fatal = "FATAL";
}

inline constexpr Function<void(std::string logType, Dictionary data)> ReportGameLogData{{Module::Util, 10}};
inline constexpr Function<void(std::string logLevel, std::string message)> SendLog{{Module::Util, 11}};
// Drops an entry without notice if its level or message is empty. SendLog itself makes no such
// check here.
inline void ReportLog(const std::string& logLevel, const std::string& message) {
  if (!logLevel.empty() && !message.empty()) SendLog(logLevel, message);
}
inline constexpr Function<Answer<>(std::string type, Dictionary data)> ReportGameMetaInfo{
    {Module::Util, 21},
    {"onGameMetaInfoReport", "KIVOReportGameMetaInfoCB", "Report game meta info success", "report game meta info"}};
inline constexpr Function<Answer<>(std::int32_t step)> ReportInflowStep{
    {Module::Util, 22},
    {"onInflowStepReport", "KIVOReportInflowStepCB", "Report inflow step success", "report inflow step"}};
inline constexpr Function<Answer<>()> ReportConnectedInfo{
    {Module::Util, 23},
    {"onConnectedInfoReport", "KIVOReportConnectedInfoCB", "Report connected info success", "report connected info"}};

}  // namespace talvora::KIVOBip
