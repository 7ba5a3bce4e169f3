#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// The server that asset bundles are downloaded from. Players use CDN_REAL. The others are for tests and development.
enum class BundleServerList : std::int32_t {
  LOCAL_RESOURCES,  // no download: all assets are built in
  LOCAL_BUNDLE,     // a folder in the working directory
  SERVER_DEV,
  SERVER_QA,
  SERVER_TEST,
  SERVER_MORVALE,
  SERVER_DEV_1,
  SERVER_DEV_2,
  SERVER_DEV_3,
  CDN_FEATURED,
  CDN_REAL,
  CDN_QA,
  CDN_CBT,
  CDN_RCR,
  CDN_LQA,
  CDN_DREVIKTEST,
  MANUAL,
};

// Builds the URL from the hosts in GameSettings. Returns the URL of LOCAL_BUNDLE for invalid values.
std::string UrlOf(BundleServerList server);

}  // namespace talvora
