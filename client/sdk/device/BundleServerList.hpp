#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// Where bundles may come from. Players get them from CDN_REAL; the others are for tests and development.
enum class BundleServerList : std::int32_t {
  LOCAL_RESOURCES,  // nowhere: everything is built in
  LOCAL_BUNDLE,     // a folder below the present one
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

// The hosts are those of GameSettings. What is no entry has the address of the first.
std::string UrlOf(BundleServerList server);

}  // namespace talvora
