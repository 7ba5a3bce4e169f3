#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// The platform's regional and test environments.
enum class KIVOLaunchingZoneType { AlphaKr, AlphaJp, Dodazozer, RealJp, RealUs, RealQuenda, RealQuendaCn };

// The store that the game was installed from.
enum class KIVOAndroidMarkets {
  Google,
  TStore,
  _360,
  Baidu,
  Xiaomi,
  UC,
  Bilibili,
  Flyme,
  _37,
  Rakuten,
  Huawei,
  Oppo,
  Wandou,
  Anzhi,
  Otaku,
  OtakuChannel,
};

enum class KIVOIOSMarkets { Apple, _91 };

// The lowest level that KIVOLog writes.
enum class LogLevelType { Debug, Info, Warn, Error, None };

// The game's identity and settings for the platform. Change them before the platform starts.
struct KIVOEnginePlugin : Singleton<KIVOEnginePlugin> {
  static constexpr const char* Version = "2.61.0";  // of the C++ binding, not of the native SDK

  std::string ObjectName = "KIVOEnginePlugin";  // the receiver of the platform's answers
  std::int32_t GameNo = 10001;
  std::string GameId = "TALVORA";
  std::string GameVersion = "1.0.0";
  KIVOLaunchingZoneType ServiceZone = KIVOLaunchingZoneType::AlphaKr;
  LogLevelType LogLevel = LogLevelType::Info;
  KIVOAndroidMarkets AndroidMarket = KIVOAndroidMarkets::Google;

  // Not supported. These settings are never sent to the platform.
  KIVOIOSMarkets IOSMarket = KIVOIOSMarkets::Apple;
  bool UseUiForVersionCheck = true, UseUiForWelcomeMessage = true, UseUiForMaintenance = true;
};

}  // namespace talvora
