/*
 * Turns messages, exceptions and probe results into JSON records and posts them to the log server.
 * Send and exceptionReport fill a Report, SkeldaReport posts it as a routine, and MakeRecord
 * combines it with device facts and the two field maps. Those maps are shared by later records, so
 * a field has to be set before the report that needs it starts. Once a report with a stack trace,
 * even an empty one, has been posted, a new SessionID is drawn and an INIT record follows.
 */
#include "client/telemetry/logs/SkeldaManager.hpp"

#include <openssl/evp.h>

#include <algorithm>

#include "client/foundation/helpers/Utils.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/telemetry/logs/LogRecord.hpp"
#include "client/telemetry/logs/SkeldaSettings.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Guid.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {
namespace {

constexpr const char *LogVersion = "v2", *SdkVersion = "engine-sdk-2.2.5.1";
// Compared with exact case, and only by AddCustomField. System fields bypass the list, which is
// how SessionID and CountryCode get into the records.
constexpr std::string_view ReservedNames[]{"body",      "host",          "projectName", "projectVersion",
                                           "Platform",  "DeviceModel",   "NetworkType", "SarnetSDK",
                                           "logLevel",  "ExceptionType", "Location",    "DmpData",
                                           "SessionID", "CountryCode",   "Locale"};

std::int64_t UnixMilliseconds() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(App::current().clock().now().time_since_epoch()).count();
}

std::string EncodeBase64(const std::string& bytes) {
  // Base64 turns each started group of 3 bytes into 4 characters: 4 bytes give (4 + 2) / 3 * 4 =
  // 8. EVP_EncodeBlock also writes a closing zero, which lands on the string's own terminator.
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                  static_cast<int>(bytes.size()));
  return text;
}

std::string GetLogUrl(const std::string& server) {
  const bool hasScheme = server.find("http://") != server.npos || server.find("https://") != server.npos;
  return (hasScheme ? "" : "http://") + server + "/" + LogVersion + "/log";
}

// Returns the type's name without its namespace, for example "out_of_range".
std::string ShortNameOf(const std::exception& exception) {
  std::string name = TypeNameOf(typeid(exception));
  const std::size_t joint = name.find("::");
  if (joint == name.npos) return name;
  const std::string rest = name.substr(joint + 2);
  return rest.substr(0, rest.find("::"));
}

}  // namespace

bool SkeldaManager::Init() {
  const SkeldaSettings& settings = SkeldaSettings::Instance();
  if (settings.AppKey.empty() || settings.Version.empty() || settings.Uri.empty()) return false;
  // Comes before the network check, because that check returns early and would leave the hooks out
  // when the game starts offline.
  InstallErrorHooks();
  if (!App::current().network().connected()) {
    Log::debug("Skelda Initialize Failed. The network is not reachable");
    return false;
  }
  exceptionReport("INIT", "Skelda Init");
  if (const std::string host = TelemetrySettings::ProbeHost(); !host.empty())
    start(*this, getPerformanceList("http://" + host + "/v2/perf/" + settings.AppKey + "/urls"));
  return true;
}

void SkeldaManager::Send(const char* level, const std::string& message, const std::exception* cause) {
  if (!cause) {
    // Removes the "HANDLED" that an earlier Send with an exception left behind, since system
    // fields stay until they are erased.
    RemoveSystemField("logType");
    return exceptionReport(level, message);
  }
  AddSystemField("logType", "HANDLED");
  exceptionReport(level, message, ShortNameOf(*cause) + ":" + cause->what(),
                  "");  // empty, because an exception doesn't store its stack trace
}

void SkeldaManager::exceptionReport(std::string type, std::string body, std::string condition,
                                    std::optional<std::string> stackTrace) {
  start(*this, SkeldaReport({std::move(type), std::move(body), std::move(condition), std::move(stackTrace)}));
}

Routine SkeldaManager::SkeldaReport(Report report) {
  // Must run before MakeRecord, because it sets the first SessionID. Happens even if the report is
  // then dropped for lack of a server or network.
  if (!std::exchange(hasDeviceInfo_, true)) FillDeviceInfo();
  const std::string& server = SkeldaSettings::Instance().Uri;
  if (server.empty() || !App::current().network().connected()) co_return;
  LogRecord record = MakeRecord(report);
  // The body becomes text here, so blanking projectName below changes the debug output and not the
  // posted record.
  const HttpCall post = App::current().http().send(
      {.url = GetLogUrl(server), .headers = {{"Content-Type", "application/json"}}, .body = record.Text()});
  if (report.Performance) {
    record.SetAndReformat("projectName", "");  // removes the secret app key before logging
    Log::debug(record.Text());
  }
  co_await post;

  // The crash went out under the old SessionID. The INIT record below carries no stack trace, so
  // it doesn't start yet another session.
  if (!report.StackTrace) co_return;
  BeginSession();
  exceptionReport("INIT", "Skelda Init-r");
}

LogRecord SkeldaManager::MakeRecord(const Report& report) const {
  const bool isInit = report.Type == "INIT";
  const DeviceFacts& device = App::current().device();
  LogRecord record;
  record.Add("logVersion", LogVersion);
  record.Add("body", report.Body);
  record.Add("projectName", SkeldaSettings::Instance().AppKey);
  record.Add("projectVersion", Utils::GetVersion());
  record.Add("Platform", device.system);
  record.Add("DeviceModel", device.model);
  record.Add("NetworkType", DeviceServices::Instance().Hardware.IsOnCarrierNetwork ? "Cellular" : "Wi-Fi");
  record.Add("sendTime", std::to_string(UnixMilliseconds()));
  record.Add("SymMethod", "none");
  record.Add("CrashStyle", "engine-cs");
  record.Add("SdkVersion", SdkVersion);
  record.Add("logLevel", isInit ? "INFO" : report.Type);
  // Add doesn't look for duplicates, so a logType in both maps is written twice, custom value
  // first. In INIT and performance records, SetAndReformat then merges the two into one.
  for (const auto& [key, value] : customFields_) record.Add(key, value);
  for (const auto& [key, value] : systemFields_) record.Add(key, value);
  if (report.StackTrace) record.Add("DmpData", EncodeBase64(report.Condition + "\n" + *report.StackTrace));

  if (isInit) record.SetAndReformat("logType", "SESSION");
  if (const auto& probe = report.Performance) {
    record.SetAndReformat("logType", "PERFORMANCE");
    record.SetAndReformat("Url", probe->Url);
    record.SetAndReformat("Latency", probe->Latency);
    record.SetAndReformat("PerfVersion", "1.0.0");
    if (probe->Status) record.SetAndReformat("Status", *probe->Status);
  }
  return record;
}

void SkeldaManager::AddCustomField(const std::string& key, const std::string& value) {
  if (!key.empty() && std::ranges::find(ReservedNames, key) == std::end(ReservedNames)) customFields_[key] = value;
}

std::string SkeldaManager::GetFieldValue(const std::string& key) const {
  const auto found = customFields_.find(key);
  return found == customFields_.end() ? "" : found->second;
}

void SkeldaManager::FillDeviceInfo() {
  const HardwareFacts& hardware = DeviceServices::Instance().Hardware;
  BeginSession();
  AddSystemField("Engine", EngineVersion);
  AddCustomField("logSource", "skelda-log");
  AddSystemField("Carrier", hardware.Carrier);
  AddSystemField("CountryCode", hardware.NetworkCountry);
}

// The generator is created once and then continues its own sequence, so later sessions draw new
// ids. The new id replaces the old one for the records that follow.
void SkeldaManager::BeginSession() {
  // Copies the game's random generator, because logging must not change the game's random numbers.
  if (!random_) random_.emplace(~Random(App::current().random()).bits());
  AddSystemField("SessionID", makeGuid(*random_));
}

}  // namespace talvora
