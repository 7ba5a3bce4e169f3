/*
 * Checks what the star bottle, the lumbermill, the market and the quest board show and do when
 * they are tapped or when the state behind them changes. The tests change that state through
 * actions or directly, give the building time or a refresh, and then read its parts, its items or
 * its count.
 */
#include "client/actions/village/Factories.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/village/kinds/BuildingStarBottle.hpp"
#include "tests/client/village/kinds/KindsFixture.hpp"

namespace talvora {
namespace {

using KindsTest = KindsFixture;

TEST(StarBottleTest, ShowsAStarForEachFullTenth) {
  struct Case {
    std::int64_t Dust, Price;
    int Stars;
  };
  // Tenths are rounded down, so 999 of 1000 gives 9 stars, and 500 of 20 is capped at 10. A price
  // of zero or negative dust gives none.
  for (const Case& each : {Case{0, 20, 0}, {999, 1000, 9}, {20, 20, 10}, {500, 20, 10}, {5, 0, 0}, {-3, 20, 0}})
    EXPECT_EQ(BuildingStarBottle::StarsFor(each.Dust, each.Price), each.Stars) << each.Dust << " of " << each.Price;
}

TEST_F(KindsTest, AnInterruptedStarStillPaysAndUnblocksTouches) {
  EnterWith("stardust 50");
  const std::int64_t gems = Self().Gem();
  First(Type::StarBottle).OnClick({});
  Wait(0.6);
  // After 0.6 seconds the gems haven't arrived yet, so ReturnHome really interrupts the star. The
  // payment and the end of the touch block must not depend on the animation finishing.
  EXPECT_EQ(Self().Gem(), gems);
  IVillage::Required().ReturnHome();
  Wait(1);
  EXPECT_GT(Self().Gem(), gems);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
  Agree();
}

TEST_F(KindsTest, AFinishedJobShowsItsItemsImmediately) {
  constexpr std::int32_t Lumbermill = 1000, WoodenSpoon = 20001;
  EnterWith();
  VillageBuilding& mill = *Village::Map::Instance().GetVillageBuilding(Lumbermill);
  ASSERT_TRUE(Actions::Make(*mill.GameDataBuilding, WoodenSpoon));
  Until([&] { return ItemsOver(mill) == 1; });
  mill.OnClick({});
  Wait(4);
  EXPECT_EQ(ItemsOver(mill), 0);
  EXPECT_GT(Items().GetItemCount(WoodenSpoon), 5);
  Agree();
}

TEST_F(KindsTest, TheMarketShowsTheLargerOfFreeOpeningsAndPasses) {
  constexpr std::int32_t MarketPass = 30001;
  EnterWith("item Market_Pass 9");
  MarketManager& markets = MarketManager::Instance();
  const auto count = [] { return First(Type::Market).GameDataBuilding->ProcessCompleteCount(); };
  EXPECT_EQ(count(), 9);

  Items().RemoveItem(MarketPass, 9);
  // One opening below the maximum leaves one free visit, and without passes the count is 1.
  // OnClosed is called after each change so that the building takes over the new numbers.
  markets.SetTodayNormalOpenCount(markets.GetTodayNormalOpenMaxCount() - 1, Timer::GetLocalDateTime());
  markets.OnClosed();
  EXPECT_EQ(count(), 1);

  markets.SetTodayNormalOpenCount(markets.GetTodayNormalOpenMaxCount(), Timer::GetLocalDateTime());
  markets.OnClosed();
  EXPECT_EQ(count(), 0);
  First(Type::Market).OnClick({});
  Until("No free visits left today. The shop sells passes.");
}

TEST_F(KindsTest, TheBoardTicksQuestsWhoseItemsThePlayerHas) {
  EnterWith();
  const VillageBuilding& board = First(Type::Board);
  const auto quest = Quests().GetActiveQuests().at(0);
  ASSERT_TRUE(quest);
  auto& items = Items();
  // Brings each required item to exactly the needed count, whatever the player had before.
  // Removing a single one below is then enough to take the tick away.
  for (const auto& [id, count] : quest->ItemRequirements) {
    items.RemoveItem(id, items.GetItemCount(id));
    items.AddItem(id, count, 0, false);
  }
  // The board has to notice the items by itself within this time; after the removal it is
  // refreshed by hand.
  Wait(1.1);
  EXPECT_TRUE(Shows(board, "Check0"));
  EXPECT_GE(board.GameDataBuilding->ProcessCompleteCount(), 1);
  items.RemoveItem(quest->ItemRequirements.begin()->first, 1);
  IVillage::Required().RefreshBoard();
  EXPECT_TRUE(Shows(board, "Quest0"));
  EXPECT_FALSE(Shows(board, "Check0"));
}

}  // namespace
}  // namespace talvora
