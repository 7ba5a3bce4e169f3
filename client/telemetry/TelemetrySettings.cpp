/*
 * Looks up a telemetry setting by name; the default replaces only a missing entry, and a present
 * one wins whatever its value.
 */
#include "client/telemetry/TelemetrySettings.hpp"

#include "client/sdk/device/GameSettings.hpp"

namespace talvora {

std::string TelemetrySettings::Get(std::string_view name, std::string_view otherwise) {
  const auto& given = GameSettings::Instance().Telemetry;
  const auto found = given.find(name);
  return found == given.end() ? std::string(otherwise) : found->second;
}

}  // namespace talvora
