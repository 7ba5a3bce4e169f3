#pragma once

#include <exception>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "client/foundation/SceneSingleton.hpp"
#include "client/telemetry/logs/LogFeed.hpp"
#include "engine/base/Random.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class LogRecord;

// What stands behind Skelda.hpp: it builds and posts the records, watches the log, and times the maker's addresses.
class SkeldaManager : public SceneSingleton<SkeldaManager> {
 public:
  struct Report {
    struct Probe {
      std::string Url, Latency;
      std::optional<std::string> Status;  // none after a time-out
    };
    std::string Type, Body;  // the level, or "INIT"
    std::string Condition;
    std::optional<std::string> StackTrace;  // makes it a crash record, even if empty
    std::optional<Probe> Performance;
  };

  // False without settings or without a network. In the second case failures are watched all the same.
  bool Init();

  void Info(const std::string& message, const std::exception* cause = nullptr) { Send("INFO", message, cause); }
  void Debug(const std::string& message, const std::exception* cause = nullptr) { Send("DEBUG", message, cause); }
  void Warn(const std::string& message, const std::exception* cause = nullptr) { Send("WARN", message, cause); }
  void Fatal(const std::string& message, const std::exception* cause = nullptr) { Send("FATAL", message, cause); }
  void Error(const std::string& message, const std::exception* cause = nullptr) { Send("ERROR", message, cause); }
  void exceptionReport(std::string type, std::string body, std::string condition = "",
                       std::optional<std::string> stackTrace = std::nullopt);
  // The record is fixed when the routine starts. It is posted once, and not at all without a network.
  Routine SkeldaReport(Report report);

  void AddCustomField(const std::string& key, const std::string& value);
  void RemoveCustomField(const std::string& key) { customFields_.erase(key); }
  void RemoveAllCustomFields() { customFields_.clear(); }
  std::string GetFieldValue(const std::string& key) const;  // empty for none
  void AddSystemField(const std::string& key, const std::string& value) { systemFields_[key] = value; }
  void RemoveSystemField(const std::string& key) { systemFields_.erase(key); }
  void RemoveAllSystemFields() { systemFields_.clear(); }
  void FillDeviceInfo();

  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  // For an exception that ends the program, on any thread. No post would get out in time: the next start sends it.
  static void onUnresolvedExceptionHandler(std::exception_ptr exception);

  Routine getPerformanceList(std::string url);
  Routine getPerformance(std::string url, float timeout);
  // "404" for "HTTP/1.1 404 Not Found"; "-100" for too short a line, "-101" for one without a number.
  static std::string parseResponseCode(std::string_view statusLine);

  void onDestroyed() override;

 private:
  void Send(const char* level, const std::string& message, const std::exception* cause);
  void WatchFailures();
  void BeginSession();
  LogRecord RecordOf(const Report& report) const;

  std::map<std::string, std::string> customFields_, systemFields_;
  bool hasDeviceInfo_ = false;
  std::optional<Random> random_;  // its own: the game's dice must fall the same whatever is logged
  std::optional<LogFeed> feed_;
};

}  // namespace talvora
