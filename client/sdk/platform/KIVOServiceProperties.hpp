#pragma once

#include <string>

#include "client/sdk/platform/KIVOCore.hpp"

namespace talvora {

// Where the platform says that things are, once it has loaded them.
namespace KIVOServiceProperties {

enum class KIVOServerName : std::int32_t { GameServer = 10 };
enum class KIVOWebName : std::int32_t { DownloadUrl = 3 };
// Whether the platform lets players in, and why not.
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

void LoadServiceProperties(KIVOCore::ResultDelegate callback);
std::string GetServerAddress(KIVOServerName server);
std::string GetWebURL(KIVOWebName page);
KIVOLaunchingState GetLaunchingState();
std::int32_t GetMaxRankingSize();
bool HasKIVOServiceProperties();

}  // namespace KIVOServiceProperties

}  // namespace talvora
