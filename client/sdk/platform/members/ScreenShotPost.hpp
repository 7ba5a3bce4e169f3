#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora::kivo {

// Posts a screenshot. Saves it in the game's data folder under a fixed name, where the platform looks for it. Fails
// immediately if there is no screenshot.
struct ScreenShotPost {
  const char* File;
  Function<Answer<>(bool doAuthentication, std::string message)> PlatformCall;

  void operator()(bool doAuthentication, const std::string& message, ResultDelegate callback) const;
};

}  // namespace talvora::kivo
