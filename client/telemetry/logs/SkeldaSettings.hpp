#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/telemetry/TelemetrySettings.hpp"

namespace talvora {

// The settings of the log service. Read once, on first use.
struct SkeldaSettings : Singleton<SkeldaSettings> {
  std::string AppKey = TelemetrySettings::Get("app-key", "talvora-local");
  std::string Uri = TelemetrySettings::Get("log-server");  // the scheme is optional; if empty, nothing is sent
  std::string Version = TelemetrySettings::Get("log-version", "1.0.0");
};

}  // namespace talvora
