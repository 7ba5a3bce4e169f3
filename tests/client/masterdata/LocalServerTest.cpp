/*
 * Logs a client in to peers that serve the test world and runs MasterDataManager::Init twice in a
 * row. After each start, the preferences have to hold the same table and map checksums that
 * WorldVersions derives from the sample world.
 */
#include <gtest/gtest.h>

#include "client/masterdata/MasterDataManager.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "engine/platform/Preferences.hpp"
#include "peers/handlers/account/WorldVersions.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

TEST(LocalServerTest, SendsAllDataForTheFirstStartAndConfirmsThemForTheNext) {
  PeerSettings settings;
  settings.World = TestPaths::World();
  Peers peers(settings);
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  const WorldVersions versions(sampleWorld());
  for (int start = 1; start <= 2; ++start) {
    // Stays empty until Init's callback runs, so the wait below can tell an unfinished start from
    // one that reported false.
    std::optional<bool> outcome;
    MasterDataManager::Instance().Init([&](bool isReady) { outcome = isReady; });
    client.StepUntil([&] { return outcome.has_value(); });
    EXPECT_TRUE(*outcome) << start;
    EXPECT_EQ(client.lastError.second, 0);
    EXPECT_GT(ItemRows().GetItemPrices().Size(), 0u);
    const Preferences& preferences = App::current().preferences();
    EXPECT_EQ(preferences.getText("MasterDataVersionChecksum"), versions.TablesChecksum);
    EXPECT_EQ(preferences.getText("MapDataVersionChecksum"), versions.MapsChecksum);
  }
}

}  // namespace
}  // namespace talvora
