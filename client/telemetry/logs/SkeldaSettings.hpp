#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/telemetry/TelemetrySettings.hpp"

namespace talvora {

// Read once, at the first use.
struct SkeldaSettings : Singleton<SkeldaSettings> {
  std::string AppKey = TelemetrySettings::Get("app-key", "talvora-local");
  std::string Uri = TelemetrySettings::Get("log-server");  // with or without a scheme; nothing is sent if it is empty
  std::string Version = TelemetrySettings::Get("log-version", "1.0.0");
};

}  // namespace talvora
