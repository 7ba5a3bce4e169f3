#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Which of the platform's installations the game belongs to.
enum class KIVOLaunchingZoneType { AlphaKr, AlphaJp, Dodazozer, RealJp, RealUs, RealQuenda, RealQuendaCn };

// The store that sold the game.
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

// Of this half's lines in the game's log.
enum class LogLevelType { Debug, Info, Warn, Error, None };

// Under what name the game starts the platform. Whoever starts the game may set others before.
struct KIVOEnginePlugin : Singleton<KIVOEnginePlugin> {
  static constexpr const char* Version = "2.61.0";  // of this half

  std::string ObjectName = "KIVOEnginePlugin";  // whom the platform answers
  std::int32_t GameNo = 10001;
  std::string GameId = "TALVORA";
  std::string GameVersion = "1.0.0";
  KIVOLaunchingZoneType ServiceZone = KIVOLaunchingZoneType::AlphaKr;
  LogLevelType LogLevel = LogLevelType::Info;
  KIVOAndroidMarkets AndroidMarket = KIVOAndroidMarkets::Google;

  // Held only: the other half is never told of these.
  KIVOIOSMarkets IOSMarket = KIVOIOSMarkets::Apple;
  bool UseUiForVersionCheck = true, UseUiForWelcomeMessage = true, UseUiForMaintenance = true;
};

}  // namespace talvora
