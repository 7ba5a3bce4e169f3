#pragma once

#include "client/sdk/platform/bridge/PlatformRows.hpp"

// Addresses by which a web page asks the platform for something.
namespace talvora::KIVOWebClient {
using kivo::Answer, kivo::Function, kivo::Module, kivo::Query;

inline constexpr Query<bool(std::string url)> IsSupportedURI{{Module::Util, 20}};
// Answers with a script for the page.
inline constexpr Function<Answer<std::string>(std::string url)> Process{
    {Module::Util, 20}, {"onWebClientProcess", "KIVOWebClientCB", "Process success", "process"}};

}  // namespace talvora::KIVOWebClient
