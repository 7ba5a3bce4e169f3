#pragma once

#include <string>
#include <string_view>

#include "client/sdk/platform/bridge/KIVOEnginePlugin.hpp"
#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora {

// The log level of the platform's native side.
enum class KIVOLogLevelType { None, Low, Middle, High };

// Settings that the platform must receive before it starts.
class KIVOConfiguration : public Singleton<KIVOConfiguration> {
 public:
  static constexpr const char* KEY_STORE_ID = "KIVO_PAYMENT_STORE_ID";
  static constexpr const char *AppleMarketCode = "KA", *_91MarketCode = "C9";  // unused on Android

  // Returns AlphaKr if the name is unknown.
  static KIVOLaunchingZoneType ConvertEngineLaunchingZone(std::string_view zone);
  void SetLaunchingZone(KIVOLaunchingZoneType zone);
  void SetLogLevel(KIVOLogLevelType level);
  static void SetMarket(KIVOAndroidMarkets market);  // sends the market's code and store id

  // The last values sent. Stored here, because the platform has no getters for them.
  const std::string& LaunchingZone() const { return launchingZone_; }
  const std::string& LogLevel() const { return logLevel_; }

  static constexpr kivo::Function<void(std::string zone)> SendLaunchingZone{{PlatformModule::Configuration, 0}};
  static constexpr kivo::Function<void(std::string level)> SendLogLevel{{PlatformModule::Configuration, 1}};
  static constexpr kivo::Function<void(std::string code)> SetMarketCode{{PlatformModule::Configuration, 2}};
  static constexpr kivo::Function<void(std::string key, std::string value)> SetConfigurationInfo{
      {PlatformModule::Configuration, 10}};
  static constexpr kivo::Query<std::string()> GetMarketCode{{PlatformModule::Configuration, 2}};

 private:
  std::string launchingZone_, logLevel_;
};

}  // namespace talvora
