/*
 * Checks which bundle URL each server number gets from the hosts in the settings text, including a
 * number that falls back to the local folder.
 */
#include "client/sdk/device/BundleServerList.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using BundleServerListTest = TestGame;

TEST_F(BundleServerListTest, EachServerHasItsHostAndFolder) {
  app();
  GameSettings::Instance().Read("bundle-host https://cdn\nteam-bundle-host http://team\nbundles http://here");
  const std::string local = "file://" + std::filesystem::current_path().string() + "/AssetBundles_Android";
  // Server 2 takes the team host and 9, 10 and 15 the general one. Server 16 uses the `bundles`
  // value as it is, without a folder.
  const std::pair<int, std::string> cases[] = {{1, local},
                                               {2, "http://team/DEV/AssetBundles_Android"},
                                               {9, "https://cdn/GAME_FEATURED/AssetBundles_Android"},
                                               {10, "https://cdn/GAME_REAL/AssetBundles_Android"},
                                               {15, "https://cdn/GAME_DREVIKTEST/AssetBundles_Android"},
                                               {16, "http://here"},
                                               {17, local}};
  for (const auto& [entry, url] : cases) EXPECT_EQ(UrlOf(BundleServerList{entry}), url);
}

}  // namespace
}  // namespace talvora
