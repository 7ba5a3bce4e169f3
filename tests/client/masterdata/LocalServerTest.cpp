#include <gtest/gtest.h>

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "tests/client/masterdata/SampleTables.hpp"
#include "tests/peers/GameClient.hpp"

namespace talvora {
namespace {

TEST(LocalServerTest, SuppliesTheDataForAFirstStartAndConfirmsThemForTheNext) {
  PeerSettings settings;
  settings.World = sampleWorldFolder();
  Peers peers(settings);
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  for (int start = 1; start <= 2; ++start) {
    std::optional<bool> outcome;
    MasterDataManager::Instance().Init([&](bool isReady) { outcome = isReady; });
    client.StepUntil([&] { return outcome.has_value(); });
    EXPECT_TRUE(*outcome) << start;
    EXPECT_EQ(client.lastError.second, 0);
    EXPECT_GT(MasterData::Instance().GetItemPrices().Size(), 0u);
  }
}

}  // namespace
}  // namespace talvora
