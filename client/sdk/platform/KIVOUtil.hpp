#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/sdk/platform/KIVOCore.hpp"

namespace talvora {

// Views of the platform, and what it knows about the device.
namespace KIVOUtil {

std::string GetCountryCode();
std::string KIVONativeSdkVersion();
bool CheckPermissions(const std::vector<std::string>& permissions);
void RequestPermissions(const std::vector<std::string>& permissions, KIVOCore::ResultDelegate callback);
void ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback);

}  // namespace KIVOUtil

}  // namespace talvora
