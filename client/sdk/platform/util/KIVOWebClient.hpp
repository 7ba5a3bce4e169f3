#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

// Handles links that a web page uses to call the platform.
namespace talvora::KIVOWebClient {
using kivo::Answer, kivo::Function, kivo::Module, kivo::Query;

inline constexpr Query<bool(std::string url)> IsSupportedURI{{Module::Util, 20}};
// Handles a link on a web page, and returns a script that the page must run.
inline constexpr Function<Answer<std::string>(std::string url)> Process{
    {Module::Util, 20}, {"onWebClientProcess", "KIVOWebClientCB", "Process success", "process"}};

}  // namespace talvora::KIVOWebClient
