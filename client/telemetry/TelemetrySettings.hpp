#pragma once

#include <string>
#include <string_view>

// The game's keys and addresses for telemetry services. Set by lines of the game's settings that start with
// "telemetry-". The defaults work with the local stand-ins. Never log these values.
namespace talvora::TelemetrySettings {

std::string Get(std::string_view name, std::string_view otherwise = "");

inline std::string ProbeHost() { return Get("probe-host"); }
inline std::string Webhook() { return Get("webhook"); }
inline std::string AdvertiserId() { return Get("advertiser-id", "000000"); }
inline std::string ConversionKey() { return Get("conversion-key", "00000000000000000000000000000000"); }
inline std::string AnalyticsAppId() { return Get("analytics-app-id", "LocalTalvora0000"); }
inline std::string AnalyticsCompanyId() { return Get("analytics-company-id", "Local000"); }
inline std::string AnalyticsKeyAndroid() { return Get("analytics-key-android", "LOCALANDROID00000000"); }
inline std::string AnalyticsKeyiOS() { return Get("analytics-key-ios", "LOCALIOS000000000000"); }
// Returns the attribution service's token for an event: "mapped" (account linked), "taught" (tutorial finished),
// "bought", or "level1" to "level5" (levels 10 to 50).
inline std::string EventToken(const std::string& role) { return Get("token-" + role, role); }

}  // namespace talvora::TelemetrySettings
