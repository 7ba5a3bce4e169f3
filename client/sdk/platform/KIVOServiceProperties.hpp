#pragma once

#include <string>

#include "client/sdk/platform/KIVOCore.hpp"

namespace talvora {

// Where the platform says that things are, once it has loaded them.
namespace KIVOServiceProperties {

enum class KIVOServerName : std::int32_t { GameServer = 10 };
enum class KIVOWebName : std::int32_t { DownloadUrl = 3 };

void LoadServiceProperties(KIVOCore::ResultDelegate callback);
std::string GetServerAddress(KIVOServerName server);
std::string GetWebURL(KIVOWebName page);

}  // namespace KIVOServiceProperties

}  // namespace talvora
