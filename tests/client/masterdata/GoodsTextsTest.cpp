/*
 * Checks the names and sprites shown for rewards and friends by comparing them with the rows of
 * the sample tables. The tables and the player must be in place before the lookups, because a
 * unit's sprite depends on the level that the player reports.
 */
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

// Two different levels show that the sprite is looked up with the unit's own level.
struct Owner : MasterDataPlayer {
  std::uint32_t GetUnitLevel(std::int32_t unitId) const override { return unitId == 2 ? 12 : 1; }
};

using GoodsTextsTest = TestGame;

TEST_F(GoodsTextsTest, ReturnsNamesAndSpritesOfRewards) {
  app();
  loadSampleTables();
  MasterData::Instance().SetPlayer(std::make_shared<Owner>());
  const std::int32_t item = ItemRows().GetMaterialItemList().front();
  using namespace ExpandMethods;
  EXPECT_EQ(GetString(RewardType::Gem, 0), "TERM_CURRENCY_GEM");
  EXPECT_EQ(GetString(RewardType::BottleExp, 0), "");
  EXPECT_EQ(GetString(RewardType::Item, item), ItemRows().GetItem(item)->GetName());
  EXPECT_EQ(GetString(RewardType::Item, -1), "");
  EXPECT_EQ(GetSpriteName(RewardType::Buff, item), ItemRows().GetItem(item)->GetResourceName());
  EXPECT_EQ(GetSpriteName(RewardType::BottleExp, 0), "ITEM_GOLDSTAR");
  EXPECT_EQ(GetSpriteName(RewardType::VIPPoint, 0), "");
  EXPECT_EQ(GetSpriteName(RewardType::Unit, 1), UnitRows().GetUnitUpgrade(1, 1)->GetResourceName());
  EXPECT_EQ(GetSpriteName(RewardType::Unit, 2), UnitRows().GetUnitUpgrade(2, 12)->GetResourceName());
  EXPECT_EQ(GetSpriteName(RewardType::RandomGold, 0), "");

  // Needs at least one friend in the sample tables. Such a friend's name in the table wins over
  // the given name, but an empty given name yields the number.
  const auto& [friendId, npc] = *DungeonRows().NpcFriends().begin();
  EXPECT_EQ(GetFriendName(friendId, "Mina"), npc->Name);
  EXPECT_EQ(GetFriendName(friendId, ""), std::to_string(friendId));
  EXPECT_EQ(GetFriendName(5, "Mina"), "Mina");
}

}  // namespace
}  // namespace talvora
