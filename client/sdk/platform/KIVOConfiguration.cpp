/*
 * Turns the game's typed settings into the texts that the platform expects and sends them through
 * KivoNativeBridge. Zones and markets are looked up by enumerator value, so the tables and the
 * enums must change together. Nothing is stored here; each setter passes its value on at once.
 * KIVOCore::CreateInstance calls the three setters before it initializes the platform.
 */
#include "client/sdk/platform/KIVOConfiguration.hpp"

#include <algorithm>
#include <array>

#include "client/sdk/platform/KIVOLog.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora::KIVOConfiguration {
namespace {

// In the order of KIVOLaunchingZoneType.
constexpr std::array<std::string_view, 7> Zones{"ALPHA-KR", "ALPHA-JP",    "DODAZOZER",     "REAL-JP",
                                                "REAL-US",  "REAL-QUENDA", "REAL-QUENDA-CN"};

struct Market {
  const char *code, *storeId;
};
// In the order of KIVOAndroidMarkets.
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

// The position in Zones is the result: "REAL-JP" is at index 3 and gives the enumerator with value
// 3. The text must match exactly, including upper case.
KIVOLaunchingZoneType ConvertEngineLaunchingZone(std::string_view zone) {
  const auto found = std::find(Zones.begin(), Zones.end(), zone);
  return found == Zones.end() ? KIVOLaunchingZoneType::AlphaKr
                              : static_cast<KIVOLaunchingZoneType>(found - Zones.begin());
}

void SetLaunchingZone(KIVOLaunchingZoneType zone) {
  if (zone == KIVOLaunchingZoneType::Dodazozer) {
    KIVOLog::Warn("Use REAL_QUENDA zone instead of DODAZOZER zone.");
    // Replaced before the lookup below, so the bridge receives "REAL-QUENDA" and not the table's
    // "DODAZOZER".
    zone = KIVOLaunchingZoneType::RealQuenda;
  }
  KivoNativeBridge::Instance().ConfigCall(ConfigurationFunction::LaunchingZone, Zones[static_cast<std::size_t>(zone)]);
}

void SetLogLevel(KIVOLogLevelType level) {
  // Levels other than None and Debug are all sent as "LOW".
  const char* name = level == KIVOLogLevelType::None ? "NONE" : level == KIVOLogLevelType::Debug ? "HIGH" : "LOW";
  KivoNativeBridge::Instance().ConfigCall(ConfigurationFunction::LogLevel, name);
}

void SetMarket(KIVOAndroidMarkets market) {
  // The enumerator's value is the index, so it must be within the table's 16 entries. The first
  // entry, for example, sends "KG" as the market code and "GG" as the payment store id.
  const auto& [code, storeId] = Markets[static_cast<std::size_t>(market)];
  KivoNativeBridge& bridge = KivoNativeBridge::Instance();
  bridge.ConfigCall(ConfigurationFunction::MarketCode, code);
  bridge.ConfigCall(ConfigurationFunction::Information, "KIVO_PAYMENT_STORE_ID", storeId);
}

std::string GetMarketCode() {
  return KivoNativeBridge::Instance().ConfigGet<std::string>(ConfigurationQuery::MarketCode);
}

}  // namespace talvora::KIVOConfiguration
