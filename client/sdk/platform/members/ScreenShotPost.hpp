#pragma once

#include "client/sdk/platform/bridge/PlatformRows.hpp"

namespace talvora::kivo {

// A post with a picture of the screen, which the platform finds by a fixed name in the game's data folder. Where there
// is no picture to be had, it fails at once and nothing is sent.
struct ScreenShotPost {
  const char* File;
  Function<Answer<>(bool doAuthentication, std::string message)> Row;

  void operator()(bool doAuthentication, const std::string& message, ResultDelegate callback) const;
};

}  // namespace talvora::kivo
