#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora::kivo {

// Takes a screenshot and lets the platform post it. The picture is saved as `File` in the game's data folder, where the
// platform looks for it.
struct ScreenShotPost {
  const char* File;
  Function<Answer<>(bool doAuthentication, std::string message)> PlatformCall;

  void operator()(bool doAuthentication, const std::string& message, ResultDelegate callback) const;
};

}  // namespace talvora::kivo
