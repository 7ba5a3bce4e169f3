/*
 * Translates enum settings into the strings that the platform takes, using the enum value as a
 * position in a constant table. The zone and the log level are stored before they are sent, while
 * the market is only sent. Because the tables are matched by position, inserting an enum value
 * means inserting a row at the same place.
 */
#include "client/sdk/platform/core/KIVOConfiguration.hpp"

#include <algorithm>
#include <array>

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora {
namespace {

// Must have the same order as KIVOLaunchingZoneType.
constexpr std::array<std::string_view, 7> Zones{"ALPHA-KR", "ALPHA-JP",    "DODAZOZER",     "REAL-JP",
                                                "REAL-US",  "REAL-QUENDA", "REAL-QUENDA-CN"};

// Must have the same order as KIVOLogLevelType.
constexpr std::array<std::string_view, 4> LogLevels{"NONE", "LOW", "MIDDLE", "HIGH"};

struct Market {
  const char *code, *storeId;
};
// Must have the same order as KIVOAndroidMarkets.
constexpr std::array<Market, 16> Markets{{{"KG", "GG"},
                                          {"KS", "TS"},
                                          {"C3", "A1"},
                                          {"CB", "A3"},
                                          {"CX", "A4"},
                                          {"CU", "A2"},
                                          {"CI", "A7"},
                                          {"CF", "A8"},
                                          {"CA", "A9"},
                                          {"JR", "RK"},
                                          {"CH", "AA"},
                                          {"CP", "AB"},
                                          {"CN", "AC"},
                                          {"CZ", "AG"},
                                          {"CK", "AH"},
                                          {"CC", "AI"}}};

}  // namespace

// Needs an exact match, including case. "REAL-JP" is found at position 3 and becomes the zone with
// value 3.
KIVOLaunchingZoneType KIVOConfiguration::ConvertEngineLaunchingZone(std::string_view zone) {
  const auto found = std::find(Zones.begin(), Zones.end(), zone);
  return found == Zones.end() ? KIVOLaunchingZoneType::AlphaKr
                              : static_cast<KIVOLaunchingZoneType>(found - Zones.begin());
}

void KIVOConfiguration::SetLaunchingZone(KIVOLaunchingZoneType zone) {
  if (zone == KIVOLaunchingZoneType::Dodazozer) {
    KIVOLog::Warn("Use REAL_QUENDA zone instead of DODAZOZER zone.");
    zone = KIVOLaunchingZoneType::RealQuenda;
  }
  const auto number = static_cast<std::size_t>(zone);
  // A number outside the table, including a negative one that wraps around in the cast, falls back
  // to the first row, "ALPHA-KR".
  launchingZone_ = Zones[number < Zones.size() ? number : 0];
  SendLaunchingZone(launchingZone_);
}

void KIVOConfiguration::SetLogLevel(KIVOLogLevelType level) {
  // Unlike the zone, an invalid level has no fallback: at() throws std::out_of_range before
  // anything is stored or sent.
  logLevel_ = LogLevels.at(static_cast<std::size_t>(level));
  SendLogLevel(logLevel_);
}

// Checks the range before the first send, so an invalid market changes neither setting. Value 2
// sends the code "C3" and then the store id "A1".
void KIVOConfiguration::SetMarket(KIVOAndroidMarkets market) {
  const auto number = static_cast<std::size_t>(market);
  if (number >= Markets.size()) return;
  SetMarketCode(Markets[number].code);
  SetConfigurationInfo(KEY_STORE_ID, Markets[number].storeId);
}

}  // namespace talvora
