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

// Implements the functions in Skelda.hpp. Also reports errors from the game's log, and measures response times.
class SkeldaManager : public SceneSingleton<SkeldaManager> {
 public:
  struct Report {
    struct Probe {
      std::string Url, Latency;
      std::optional<std::string> Status;  // nullopt after a timeout
    };
    std::string Type, Body;  // `Type` is the log level or "INIT"
    std::string Condition;
    std::optional<std::string> StackTrace;  // if set, even if empty, the record counts as a crash
    std::optional<Probe> Performance;
  };

  // Returns false if a setting is missing or there is no network. If only the network is missing, errors are still
  // reported later.
  bool Init();

  void Info(const std::string& message, const std::exception* cause = nullptr) { Send("INFO", message, cause); }
  void Debug(const std::string& message, const std::exception* cause = nullptr) { Send("DEBUG", message, cause); }
  void Warn(const std::string& message, const std::exception* cause = nullptr) { Send("WARN", message, cause); }
  void Fatal(const std::string& message, const std::exception* cause = nullptr) { Send("FATAL", message, cause); }
  void Error(const std::string& message, const std::exception* cause = nullptr) { Send("ERROR", message, cause); }
  void exceptionReport(std::string type, std::string body, std::string condition = "",
                       std::optional<std::string> stackTrace = std::nullopt);
  // Builds the record immediately and posts it once, without retrying. Drops it if there is no network.
  Routine SkeldaReport(Report report);

  void AddCustomField(const std::string& key, const std::string& value);
  void RemoveCustomField(const std::string& key) { customFields_.erase(key); }
  void RemoveAllCustomFields() { customFields_.clear(); }
  std::string GetFieldValue(const std::string& key) const;  // empty if there is no such field
  void AddSystemField(const std::string& key, const std::string& value) { systemFields_[key] = value; }
  void RemoveSystemField(const std::string& key) { systemFields_.erase(key); }
  void RemoveAllSystemFields() { systemFields_.clear(); }
  void FillDeviceInfo();

  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  // Stores an exception that ends the program. The next start posts it, because it's too late to do so now.
  // Thread-safe.
  static void onUnresolvedExceptionHandler(std::exception_ptr exception);

  Routine getPerformanceList(std::string url);
  Routine getPerformance(std::string url, float timeout);
  // Returns "404" for "HTTP/1.1 404 Not Found", "-100" if the line is too short and "-101" if it contains no number.
  static std::string parseResponseCode(std::string_view statusLine);

  void onDestroyed() override;

 private:
  void Send(const char* level, const std::string& message, const std::exception* cause);
  void InstallErrorHooks();
  void BeginSession();
  LogRecord MakeRecord(const Report& report) const;

  std::map<std::string, std::string> customFields_, systemFields_;
  bool hasDeviceInfo_ = false;
  std::optional<Random> random_;  // separate, so that logging doesn't change the game's random numbers
  std::optional<LogFeed> feed_;
};

}  // namespace talvora
