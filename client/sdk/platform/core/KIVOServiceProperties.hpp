#pragma once

#include <string>

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora {

// The platform's addresses and limits. Call LoadServiceProperties first.
namespace KIVOServiceProperties {
using kivo::Answer, kivo::Function, kivo::Module, kivo::Query;

enum class KIVOServerName : std::int32_t { GameServer = 10 };  // the only server that the game uses
enum class KIVOWebName : std::int32_t {
  PrivacyUrl,
  TermsUrl,
  SmartTermsUrl,
  DownloadUrl,
  SmsCertHelpUrl,
  FaqUrl,
  PunishInfoUrl,
  MiniBannerUrl,
  WebCsUrl,
  GameRedirection,
  WebUiBase,
  QuendaEventUrl,
  PersonalInfoCollectionUrl,
};
// Ok if players can sign in, otherwise the reason why they can't.
enum class KIVOLaunchingState : std::int32_t {
  Ok = 0,
  GameInfoFail = 1,
  ClientVersionFail = 2,
  ClientLatestVersionExist = 3,
  PeldorInspection = 4,
  GameInspection = 8,
  PlatformInspection = 10,
  ResourceUpdateFail = 20,
  BlockedDevice = 91,
  NotUsableDevice = 92,
  ServiceClosed = 98,
  InternalError = 99,
  AccessDenied = 255,
};

inline constexpr Function<Answer<>()> LoadServiceProperties{
    {Module::Core, 14},
    {"onServicePropertiesLoad", "KIVOLoadServicePropertiesCB", "Load service properties success",
     "load service properties"}};
inline constexpr Query<std::string(KIVOWebName)> GetWebURL{{Module::Core, 3}};
inline constexpr Query<std::string(KIVOServerName)> GetServerAddress{{Module::Core, 4}};
inline constexpr Query<KIVOLaunchingState()> GetLaunchingState{{Module::Core, 5}};
inline constexpr Query<std::int32_t()> GetMaxRankingSize{{Module::Core, 6}};
inline constexpr Query<bool()> HasKIVOServiceProperties{{Module::Core, 7}};

}  // namespace KIVOServiceProperties

}  // namespace talvora
