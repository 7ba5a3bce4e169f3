#pragma once

#include <string>
#include <string_view>

#include "client/sdk/platform/KIVOEnginePlugin.hpp"

namespace talvora {

// What the platform is told before it starts.
namespace KIVOConfiguration {

// `AlphaKr` for an unknown text.
KIVOLaunchingZoneType ConvertEngineLaunchingZone(std::string_view zone);
void SetLaunchingZone(KIVOLaunchingZoneType zone);
void SetLogLevel(KIVOLogLevelType level);
void SetMarket(KIVOAndroidMarkets market);
std::string GetMarketCode();

}  // namespace KIVOConfiguration

}  // namespace talvora
