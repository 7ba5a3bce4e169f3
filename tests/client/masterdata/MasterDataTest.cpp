/*
 * Loads small hand-made tables into MasterData and checks how rows are filtered, sorted, linked
 * and looked up, including what happens with repeated keys, broken text and values out of range.
 * MasterDataTest builds the lists with Table(), the tests hand them to a setter and read the
 * result back through getters. Some results also depend on TestPlayer, whose fields the tests
 * change between calls, and on a clock set to May 2020. A few tests load the sample world's tables
 * instead.
 */
#include <gtest/gtest.h>

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/MasterTable.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "client/protocol/messages/masterdata/Buffs.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"
#include "client/protocol/messages/masterdata/Market.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Skills.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/protocol/messages/masterdata/Units.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

// A player whose state is plain fields, so a test can change it between two calls. Ids without an
// entry count as zero, and there are 100 of each currency, enough for the shop price of 50 used
// below.
struct TestPlayer : MasterDataPlayer {
  std::uint32_t level = 1;
  std::map<int, int> items, buildings, purchases;
  std::set<int> bushes;
  std::vector<int> weeklyGroups;
  DateTime lastPurchase{};

  std::uint32_t Level() const override { return level; }
  std::int64_t GetGoods(Currency) const override { return 100; }
  int GetItemCount(int id) const override { return items.contains(id) ? items.at(id) : 0; }
  int GetBuildingMapCount(int id) const override { return buildings.contains(id) ? buildings.at(id) : 0; }
  bool IsBushUnlocked(int id) const override { return bushes.contains(id); }
  std::vector<int> GetGroups(AchievementType) const override { return weeklyGroups; }
  int GetShopPurchaseInfoTodayCount(int id) const override { return purchases.contains(id) ? purchases.at(id) : 0; }
  DateTime GetShopPurchaseInfoLastTime(int) const override { return lastPurchase; }
};

class MasterDataTest : public TestGame {
 protected:
  // The comma expression evaluates world() first and discards its result, so that call is complete
  // before MasterData::Instance() is requested.
  MasterDataTest() : data((world(), MasterData::Instance())) {
    clock->time = std::chrono::sys_days(std::chrono::year(2020) / 5 / 4);
    data.SetPlayer(player);
  }

  // Returns a table with a row for each function in `fill`, which sets the row's values.
  template <class List, class... Rows>
  static List Table(Rows... fill) {
    // The fold over the comma operator calls the functions from left to right, so rows are stored
    // in argument order. Tests about the first or last row with a key rely on this.
    List list;
    (fill(list.Data.emplace_back()), ...);
    return list;
  }

  const std::shared_ptr<TestPlayer> player = std::make_shared<TestPlayer>();
  MasterData& data;
};

TEST_F(MasterDataTest, LoadsTheSampleTables) {
  loadSampleTables();
  for (const MasterTable& table : MasterTables()) {
    EXPECT_TRUE(sampleWorld().table(table.Name)) << table.Name;
  }
  EXPECT_GT(data.GetMapCount(), 3);
  EXPECT_EQ(data.GetMapObjectCompositionList().size(), sampleWorld().layoutIds().size());
  for (const auto& [id, item] : data.GetItemPrices()) EXPECT_TRUE(data.GetItem(id)->Test()) << id;
  for (std::uint32_t level = 1; level <= 60; ++level) EXPECT_TRUE(data.GetPlayerLevel(level)) << level;
  EXPECT_TRUE(data.GetGameEvent(0));

  // Loading again creates equal rows, and existing pointers remain valid.
  const auto building = data.BuildingDatas().begin()->second;
  const std::string name = building->Name;
  loadSampleTables();
  EXPECT_EQ(building->Name, name);
  EXPECT_NE(data.GetBuildingData(building->BuildingId), building);
}

TEST_F(MasterDataTest, TablesHaveDifferentRulesForRepeatedKeys) {
  // The first active row with a key is used.
  auto row = [](int active, int id, const char* file) {
    return [=](Master_Item& item) { item.Active = active, item.ItemId = id, item.FileName = file; };
  };
  data.SetItemData(Table<Master_Items>(row(0, 1, "off"), row(1, 1, "first"), row(1, 1, "second"), row(2, 2, "other")));
  EXPECT_EQ(data.GetItem(1)->GetResourceName(), "first");
  EXPECT_TRUE(data.GetItem(2));

  // A repeated key is an error. The rows before it are kept.
  auto building = [](int id) { return [=](Master_Building& row) { row.BuildingId = id; }; };
  EXPECT_THROW(data.SetBuildingData(Table<Master_Buildings>(building(1), building(2), building(1), building(3))),
               MasterDataError);
  EXPECT_EQ(data.BuildingDatas().Size(), 2u);

  // The last row with a key is used. Events that are missing in a new table are kept.
  auto event = [](int id, bool server) {
    return [=](GameEventSystem::Master_GameEvent& row) { row.ID = id, row.ServerOnly = server; };
  };
  data.SetGameEventData(Table<GameEventSystem::Master_GameEvents>(event(3, false), event(3, true), event(4, true)));
  data.SetGameEventData(Table<GameEventSystem::Master_GameEvents>(event(5, true)));
  EXPECT_TRUE(data.GetGameEvent(3)->ServerOnly);
  EXPECT_TRUE(data.GetGameEvent(4));
  EXPECT_FALSE(data.GetGameEvent(6));

  // In a table with a single row, a missing row is an error, and the old row is kept.
  data.SetStandData(Table<Master_Stands>([](Master_Stand& row) { row.SlotAddPrice = 7; }));
  EXPECT_THROW(data.SetStandData({}), MasterDataError);
  EXPECT_EQ(data.GetStand()->SlotAddPrice, 7);
}

// Returns a list that contains each row twice.
std::unique_ptr<XDR::IMessage> Doubled(const XDR::IMessage& list) {
  XDR::Writer once;
  list.SaveFields(once);
  std::vector<std::uint8_t> bytes(once.Bytes().begin(), once.Bytes().end());
  // Reads from `once`, not from `bytes`, because inserting a vector's own range into itself is
  // undefined.
  bytes.insert(bytes.end(), once.Bytes().begin() + 4, once.Bytes().end());
  // The list starts with a four-byte big-endian count, of which the lower two bytes are used here,
  // and the rows begin at byte 4. For 300 rows, bytes 2 and 3 are 1 and 44; the doubled count 600
  // is written as 2 and 88. This holds up to 32,767 rows, because a larger doubled count needs a
  // third byte.
  const int count = 2 * (bytes[2] << 8 | bytes[3]);
  bytes[2] = count >> 8, bytes[3] = count & 0xFF;
  XDR::Reader reader(bytes);
  auto doubled = list.Clone();
  doubled->LoadFields(reader);
  return doubled;
}

TEST_F(MasterDataTest, OnlyTheseTablesRejectRepeatedKeys) {
  std::set<std::string_view> refusing;
  for (const MasterTable& table : MasterTables()) {
    try {
      // All tables go into the same MasterData, and a refusal doesn't stop the loop. A table whose
      // rule for repeated keys changes appears in or vanishes from the set below.
      table.Load(data, *Doubled(*sampleWorld().table(table.Name)));
    } catch (const MasterDataError&) {
      refusing.insert(table.Name);
    }
  }
  EXPECT_EQ(refusing, (std::set<std::string_view>{
                          "building",  "buildingupgrade", "buildingadd", "unlockdata",      "unit",
                          "skillbase", "skillhit",        "skillbullet", "skilltargetting", "skillbuffdebuff",
                          "buff",      "monstergroup",    "piggydata",   "function",        "resource",
                          "npcfriend", "achievement",     "rollingtip",  "socialaction",    "uicontrol"}));
}

TEST_F(MasterDataTest, SomeTablesAreKeptUntilTheirNewRowsAreLoaded) {
  loadSampleTables();
  // Init() empties some tables at once. Quest items, decos and the stand stay readable until their
  // tables are set again, and for quest items even an empty item list counts as that.
  data.Init();
  EXPECT_TRUE(data.GetItemPrices().Empty());
  EXPECT_TRUE(data.BuildingDatas().Empty());
  EXPECT_FALSE(data.PlayerSettings());
  EXPECT_FALSE(data.GetQuestItems().Empty());
  EXPECT_FALSE(data.Decos().empty());
  EXPECT_TRUE(data.GetStand());
  data.SetItemData({});
  EXPECT_TRUE(data.GetQuestItems().Empty());
}

TEST_F(MasterDataTest, ItemsListTheirMaterialsAndProducts) {
  data.SetItemData(Table<Master_Items>(
      [](Master_Item& wood) { wood.Active = 1, wood.ItemId = 10, wood.ItemType = 1, wood.Limit = 5; },
      [](Master_Item& chair) {
        chair.Active = 1, chair.ItemId = 20, chair.ItemType = 2, chair.Material = 1, chair.Limit = 7;
        // Slot 02 is left at its default and skipped, so the material in slot 03 gets index 1 and
        // the count is 2.
        chair.MaterialItemId01 = 10, chair.MaterialCount01 = 3, chair.MaterialItemId03 = 99, chair.MaterialCount03 = 1;
        chair.ItemLevelLimit = 4, chair.BuildingLevel = 2, chair.ItemGroupId = 2000;
      }));
  const auto chair = data.GetItem(20);
  ASSERT_EQ(chair->GetManufactureRequiredItemsCount(), 2);
  EXPECT_EQ(chair->GetManufactureRequiredItemId(1), 99);
  EXPECT_FALSE(chair->Test());  // there is no item 99
  EXPECT_EQ(data.GetItem(10)->GetNextManufactureItemIdList(), IdList{20});

  const auto group = ItemGroupKind::WoodWork;
  EXPECT_EQ(data.GetCraftableItems(group, 1, 4, 2, 1'000'000'000).Size(), 1u);
  EXPECT_TRUE(data.GetCraftableItems(group, 1, 3, 2, 2).Empty());
  // The width of this range, 4,000,000,000, exceeds a 32-bit int, and the range is far too long to
  // visit level by level.
  EXPECT_EQ(data.GetItemsInLevelRange(-2'000'000'000, 2'000'000'000).Size(), 2u);
  EXPECT_TRUE(data.GetItemsInLevelRange(5, 4).Empty());
}

TEST_F(MasterDataTest, FurtherCopiesOfABuildingHaveDifferentPrices) {
  data.SetBuildingData(Table<Master_Buildings>([](Master_Building& row) {
    row.BuildingId = 1, row.Active = 1, row.Price = 10, row.AddType = 1, row.Buy = 1, row.PlayerLevel = 2;
  }));
  data.SetBuildingAddData(Table<Master_BuildingAdds>(
      [](Master_BuildingAdd& row) { row.BuildingId = 1, row.AddCount = 2, row.Price = 25; }));
  data.SetUnlockData(Table<Master_UnlockDatas>([](Master_UnlockData& row) {
    row.Index = 1, row.UnlockType = 2;
    row.Level001 = 1, row.Level002 = 1, row.Level003 = 2, row.Level060 = 2;
  }));
  const auto building = data.GetBuildingData(1);
  EXPECT_EQ(building->GetPrice(1), 10);
  EXPECT_EQ(building->GetPrice(2), 25);
  EXPECT_EQ(building->GetPrice(3), 10);  // the building's own price, because the third copy has no row

  using Result = BuildingRow::BuildResult;
  EXPECT_EQ(building->IsBuild(), Result::ErrorPlayerLevelLimit);
  player->level = 2;
  EXPECT_EQ(building->IsBuild(), Result::Success);
  // The limit at level 2 is one copy, so a second has to wait for level 3, where the limit rises
  // to 2.
  player->buildings[1] = 1;
  EXPECT_EQ(building->IsBuild(), Result::ErrorPlayerLevelLimit);
  EXPECT_EQ(building->GetNextLevelIncreament(), 3);
  EXPECT_EQ(data.GetChangeBuldingLimitList(3).size(), 1u);

  // Above the highest level, the last limit applies, and there is no further increase.
  EXPECT_GT(data.GetUnlockLimitCount(1, 60), 0);
  // Levels below 1 have the limit 0, while 61 and INT32_MAX use the limit of level 60. INT32_MAX
  // also matters because computing the level after it would overflow.
  for (const int level : {INT32_MIN, 0, 61, INT32_MAX}) {
    EXPECT_EQ(data.GetUnlockLimitCount(1, level), level > 0 ? data.GetUnlockLimitCount(1, 60) : 0) << level;
    EXPECT_EQ(data.GetUnlockNextLevelIncreament(1, level), 0) << level;
    EXPECT_TRUE(data.GetChangeBuldingLimitList(level).empty()) << level;
  }
}

TEST_F(MasterDataTest, ABuffWithoutASecondValueShowsNoPlaceholder) {
  // A key without a text is returned unchanged.
  data.SetBuffData(Table<Master_Buffs>(
      [](Master_Buff& row) { row.BuffId = 1, row.Value01 = 10, row.Text01 = row.Text02 = "{0} and {1}"; }));
  Master_Cart row;
  row.BuffId = 1;
  // Value02 was never set, so {1} becomes 0 instead of staying in the text.
  EXPECT_EQ(CartRow(row).GetBuffString(), "10 and 0");
}

TEST_F(MasterDataTest, ThePathToABushEndsEvenIfBushesFormACircle) {
  auto bush = [](int id, int before) {
    return [=](Master_Bush& row) { row.BushId = id, row.BushUnlockBefore = before; };
  };
  // The path from 3 leads over 2 to the unlocked bush 1, so 2 is the one to unlock before it.
  // Bushes 7 and 8 name each other, which has to end with 0 instead of looping. Bush 9 names 55,
  // which has no row, and that id is returned as it is.
  data.SetBushData(Table<Master_Bushes>(bush(1, 0), bush(2, 1), bush(3, 2), bush(7, 8), bush(8, 7), bush(9, 55)));
  player->bushes = {1};
  EXPECT_EQ(data.GetBushData(3)->GetUnlockBefore(), 2);
  EXPECT_EQ(data.GetBushData(7)->GetUnlockBefore(), 0);
  EXPECT_EQ(data.GetBushData(9)->GetUnlockBefore(), 55);
}

TEST_F(MasterDataTest, AnItemWithAnInvalidMarketListIsNotAdded) {
  auto item = [](int id, const char* markets) {
    return [=](Master_MarketItem& row) { row.Active = 1, row.ItemId = id, row.MarketId = markets; };
  };
  // Empty parts are skipped, but "x" isn't a number and throws. Item 2 then isn't listed for
  // market 3 either, although that part of its text was valid.
  EXPECT_THROW(data.SetMarketItemData(Table<Master_MarketItems>(item(1, "1;;3;0"), item(2, "3;x"))), MasterDataError);
  EXPECT_TRUE(data.GetMarketItem(1));
  EXPECT_FALSE(data.GetMarketItem(2));
  EXPECT_EQ(data.GetMarketItemIdList(3), IdList{1});
}

TEST_F(MasterDataTest, TheShopShowsOnlyAvailableEntries) {
  auto entry = [](int id, int tag, int priority, auto more) {
    return [=](Master_Shop& row) {
      row.Active = 1, row.ShopId = id, row.Category = 2, row.Tag = tag, row.Priority = priority, row.Type = 1;
      row.Price = 50, row.PriceType = 1;
      more(row);
    };
  };
  auto plain = [](Master_Shop&) {};
  data.SetShopItemData(Table<Master_Shops>(
      entry(1, 3, 2, plain), entry(2, 1, 5, plain), entry(3, 2, 1, plain), entry(4, 1, 3, plain),
      entry(5, 0, 0, [](Master_Shop& row) { row.Event = 1, row.EventStart = "soon", row.EventEnd = "later"; }),
      entry(6, 0, 0, [](Master_Shop& row) { row.PlayerLevelPriceChange = 2; }),  // there is no row for the level
      entry(7, 0, 9, [](Master_Shop& row) {
        row.Event = 1, row.EventStart = "2001-01-01_00:00:00", row.EventEnd = "2999-01-01_00:00:00";
      })));
  // Entries are ordered by tag and then by priority, with tag 0 last: 4 and 2 share tag 1 with
  // priorities 3 and 5, then come 3 with tag 2, 1 with tag 3 and 7 with tag 0. Entry 5 is left out
  // for its unreadable dates and entry 6 for its missing level price.
  EXPECT_EQ(data.GetShopItemIdList(MarketTables::ShopItem::Category::Item), (IdList{4, 2, 3, 1, 7}));
  EXPECT_FALSE(data.GetShopItem(6)->IsCanBuy());
  EXPECT_FALSE(data.GetShopItem(5)->IsEventTime());
}

TEST_F(MasterDataTest, EntriesWithoutAPriceOrPeriodAreNeverShown) {
  auto entry = [](int id, int event, int priceChange) {
    return [=](Master_Shop& row) {
      row.Active = 1, row.ShopId = id, row.Type = 1, row.ShopNMark = 1, row.AlarmIcon = "Gift";
      row.Event = event, row.EventStart = "2020-02-30_00:00:00", row.EventEnd = "2999-01-01_00:00:00";
      row.PlayerLevelPriceChange = priceChange;
    };
  };
  data.SetMainUIControlData(Table<Master_MainUIControls>([](Master_MainUIControl& row) {
    row.Active = 1, row.Index = 1, row.Type = 3, row.LevelMax = 60, row.ShopId01 = 1, row.ShopId02 = 2;
  }));
  for (const bool isBroken : {true, false}) {
    // Entry 1 is an event that starts on the impossible date 30 February in the first pass and an
    // ordinary entry in the second. Entry 2 lacks a level price in both, so the expectations below
    // depend on entry 1 alone.
    data.SetShopItemData(Table<Master_Shops>(entry(1, isBroken, 0), entry(2, 0, 2)));
    EXPECT_EQ(data.GetShopItem(1)->IsCanBuy(), !isBroken);
    EXPECT_EQ(data.IsShopBuyItemNew(), !isBroken);
    EXPECT_EQ(data.GetItemAlarmIcon().empty(), isBroken);
    EXPECT_EQ(data.GetMainUiControl(1)->IsActive(), !isBroken);
  }
}

TEST_F(MasterDataTest, OffsetsAreThreeFiniteNumbersOrTheOrigin) {
  // Spaces and a plus sign are accepted, and a fourth number is ignored. One bad part discards the
  // whole offset rather than a single coordinate.
  EXPECT_EQ(ParseOffset("0.5; +1;-2;9"), Vec3(0.5f, 1, -2));
  for (const char* text : {"", "1;2", "1;x;3", "1;nan;3", "inf;2;3"}) EXPECT_EQ(ParseOffset(text), Vec3(0)) << text;
}

TEST_F(MasterDataTest, AShadowIsSearchedAmongDirectChildrenFirst) {
  Object& model = world().create("Body");
  Object& deep = world().create("Body", &world().create("Hip", &model));
  // The root is itself named "Body", so finding `deep` shows that the search starts below the
  // root.
  EXPECT_EQ(MonsterTables::FindShadowTransform(model, "Body"), &deep);
  Object& near = world().create("Body", &model);
  EXPECT_EQ(MonsterTables::FindShadowTransform(model, "Body"), &near);
  EXPECT_EQ(MonsterTables::FindShadowTransform(model, "Tail"), nullptr);
}

TEST_F(MasterDataTest, PurchasesRespectTheCoolTimeAndTheDailyLimit) {
  data.SetShopItemData(Table<Master_Shops>([](Master_Shop& row) {
    row.Active = 1, row.ShopId = 1, row.Type = 2, row.TypeValue01 = 3, row.TypeValue02 = 60;
  }));
  const auto item = data.GetShopItem(1);
  EXPECT_TRUE(item->IsBuyTypePossible());
  // Exactly 60 seconds after the purchase, the cool time still applies.
  player->lastPurchase = Timer::GetUtcDateTime() - std::chrono::seconds(60);
  EXPECT_FALSE(item->IsBuyTypePossible());
  EXPECT_TRUE(item->IsCoolTimeActive());
  player->purchases[1] = 3;
  EXPECT_FALSE(item->IsCoolTimeActive());
  // More than 60 seconds have passed now, so the daily limit of three alone blocks the purchase.
  player->lastPurchase -= std::chrono::microseconds(1);
  EXPECT_FALSE(item->IsBuyTypePossible());
}

TEST_F(MasterDataTest, SkillRatesApplyUpToTheirBounds) {
  auto rate = [](int time, int hp, float first) {
    return [=](Master_SkillRate& row) { row.RateId = 1, row.TimeMax = time, row.HPMax = hp, row.Skill1 = first; };
  };
  data.SetSkillRateData(
      Table<Master_SkillRates>(rate(100, 50, 5), rate(30, 40, 1), rate(60, 100, 3), rate(30, 100, 2), rate(30, 40, 9)));
  // The smallest TimeMax that isn't below the time is chosen, then the smallest HPMax in the same
  // way. Time 30 with HP 41 passes over HPMax 40 and gets 2, and time 45 moves on to the row for
  // 60. Values above the highest bound use the last row, as HP 500 and time 150 do. Of the two
  // rows for 30 and 40, the first wins, so the result is 1 and not 9.
  const struct {
    int time, hp;
    float first;
  } cases[] = {{-5, 10, 1}, {30, 41, 2}, {45, 10, 3}, {60, 500, 3}, {150, 0, 5}};
  for (const auto& [time, hp, first] : cases) EXPECT_EQ(data.GetSkillRate(1, time, hp)->GetSkillRate(0), first) << time;
  EXPECT_FALSE(data.GetSkillRate(2, 1, 1));
}

TEST_F(MasterDataTest, MonsterGroupsDependOnThePlayersLevel) {
  data.SetMonsterData(Table<Master_Monsters>([](Master_Monster& row) {
    row.MonsterId = 101, row.MonsterHp = 20, row.MonsterStr = 3, row.HpFactor = 1500;
    // Parts that aren't numbers are skipped here, whereas a market list with such a part is
    // rejected.
    row.BuffDebuff_Resistance = "21; 22;x;;24";
  }));
  auto group = [](int from, int to) {
    return [=](Master_MonsterGroup& row) {
      // Only 101 has a monster row, so the id 0 and the unknown id 999 don't count.
      row.MonsterGroupId = 5, row.UserLvMin = from, row.UserLvMax = to, row.MonsterId = "101;0;999";
    };
  };
  // The ranges include both ends and mustn't overlap: 1 to 10 and 10 to 20 share level 10 and are
  // refused below. The second range is too wide to store an entry for each level.
  data.SetMonsterGroupData(Table<Master_MonsterGroups>(group(1, 10), group(11, 2'000'000'000)));
  EXPECT_NE(data.GetMonsterGroup(5, 10), data.GetMonsterGroup(5, 11));
  EXPECT_FALSE(data.GetMonsterGroup(5, 0));
  EXPECT_EQ(data.GetMonsterGroup(5, 1)->GetMonsterIdCount(), 1);
  player->level = 2;
  EXPECT_EQ(data.GetMonsterGroup(5, 1)->GetBattlePower(), 20 + 3 + 30);
  EXPECT_EQ(data.GetMonster(101)->GetRegistanceList(), (IdList{21, 22, 24}));
  EXPECT_THROW(data.SetMonsterGroupData(Table<Master_MonsterGroups>(group(1, 10), group(10, 20))), MasterDataError);

  auto drop = [](int rate) { return [=](Master_MonsterGroupDrop& row) { row.DropId = 1, row.DropRate = rate; }; };
  data.SetMonsterGroupDropData(Table<Master_MonsterGroupDrops>(drop(30), drop(50), drop(20)));
  // The rates divide the draws in table order: 0 to 29 gives the row with 30, 30 to 79 the row
  // with 50, and 80 to 99 the row with 20. Draws outside these ranges fall to the first or last
  // row.
  const std::pair<int, int> draws[] = {{-1, 30}, {29, 30}, {30, 50}, {79, 50}, {80, 20}, {500, 20}};
  for (const auto& [draw, rate] : draws) EXPECT_EQ(data.GetMonsterGroupDrop(1, draw)->GetRate(), rate) << draw;
  EXPECT_EQ(data.GetMonsterGroupDrop(1, 0)->GetRewardType(5), RewardType::None);
}

TEST_F(MasterDataTest, CartsWithoutATypeAlternateBetweenTheTypes) {
  Master_Carts carts;
  for (int id = 1; id <= 6; ++id) carts.Data.emplace_back().CartId = id;
  data.SetCartData(carts);
  // Ids are dealt out to three types in turn, so 1 to 3 have level 1 and 4 to 6 have level 2. The
  // Battle cart of level 1 is therefore 3, and the Standard cart of level 2 is 4.
  EXPECT_EQ(data.GetCart(CartType::Battle, 1)->Id, 3);
  EXPECT_EQ(data.GetCart(CartType::Standard, 2)->Id, 4);
  EXPECT_EQ(data.GetMaxCartLevel(), 2);
  EXPECT_FALSE(data.GetCart(CartType::None, 1));
}

TEST_F(MasterDataTest, FixedMissionsComeBeforeOneOfEachGroup) {
  data.SetPlayerLevelData(
      Table<Master_PlayerLevels>([](Master_PlayerLevel& row) { row.Level = 1, row.DailyMissionCount = 3; }));
  auto mission = [](int id, int type, int group, int priority) {
    return [=](Master_Achievement& row) {
      row.Active = 1, row.Id = id, row.Type = type, row.MissionGroup = group, row.Priority = priority;
    };
  };
  data.SetAchievementData(Table<Master_Achievements>(mission(1, 1, 1, 2), mission(2, 1, 2, 1), mission(3, 1, 2, 1),
                                                     mission(4, 1, 9, 0), mission(30, 4, 7, 0), mission(12, 4, 7, 0),
                                                     mission(13, 4, 8, 0)));
  // Mission 4 of group 9 comes first. Groups 1 and 2 then give one mission each, ordered by
  // priority, so either 2 or 3 takes the place before 1.
  const auto daily = data.GetDailyAchievementDataWithConditions(App::current().random());
  ASSERT_EQ(daily.size(), 3u);
  EXPECT_EQ(daily[0], 4);
  EXPECT_TRUE(daily[1] == 2 || daily[1] == 3);
  EXPECT_EQ(daily[2], 1);
  // The player now reports group 8, so mission 13 is left out. Group 7 offers its lower id 12,
  // although 30 stands first in the table.
  player->weeklyGroups = {8};
  EXPECT_EQ(data.GetPermanentlyAchievementDataWithConditions(), std::vector<std::int64_t>{12});
  player->level = 2;  // the tables have no row for this level
  EXPECT_TRUE(data.GetDailyAchievementDataWithConditions(App::current().random()).empty());
}

TEST_F(MasterDataTest, TipsMatchTheSceneAndThePlayersLevel) {
  auto tip = [](int id, int world, int levelMin) {
    return [=](Master_RollingTip& row) { row.Id = id, row.Mytown = 1, row.World = world, row.LevelMin = levelMin; };
  };
  // At level 1, tip 1 is ruled out by LevelMin 10 and tip 3 by World 0, so the random choice has
  // one candidate. Without a candidate, the result is 0.
  data.SetRollingTips(Table<Master_RollingTips>(tip(1, 1, 10), tip(2, 1, 0), tip(3, 0, 0)));
  using Goto = ScreenTables::RollingTip::Goto;
  EXPECT_EQ(data.GetRandomGotoRollingTip(Goto::MyVillage), 2);
  EXPECT_EQ(data.GetRandomGotoRollingTip(Goto::Dungeon), 0);
  data.SetRollingTips(Table<Master_RollingTips>(tip(1, 1, 10)));
  EXPECT_EQ(data.GetRandomGotoRollingTip(Goto::World), 0);
}

TEST_F(MasterDataTest, TheVillageIdIsCachedOnlyAfterTheMapsAreLoaded) {
  // Without maps, the result is the default 1. If this call stored it, the next one would return 1
  // instead of 40.
  EXPECT_EQ(data.GetMapMyVillageId(), 1);
  data.SetMapData(Table<Master_WorldMaps>([](Master_WorldMap& row) { row.MapId = 40; }));
  EXPECT_EQ(data.GetMapMyVillageId(), 40);
  data.Init();
  EXPECT_EQ(data.GetMapMyVillageId(), 40);
}

TEST_F(MasterDataTest, AddressesAndSettingNamesFromTheServerAreChecked) {
  data.SetMainUIControlData(Table<Master_MainUIControls>(
      [](Master_MainUIControl& row) { row.Active = 1, row.Index = 1, row.URL = "file:///etc/passwd"; },
      [](Master_MainUIControl& row) { row.Active = 1, row.Index = 2, row.URL = "https://example.com/news"; }));
  EXPECT_EQ(data.GetMainUiControl(1)->URL, "");
  EXPECT_EQ(data.GetMainUiControl(2)->URL, "https://example.com/news");

  auto push = [](int id, const char* option) {
    return [=](Master_Push& row) { row.Id = id, row.OptionName = option; };
  };
  data.SetPushData(
      Table<Master_Pushs>(push(1, "PUSH_BIRDS"), push(2, "../session"), push(3, "TransactionId"), push(888, "")));
  EXPECT_EQ(data.GetPushData(1)->OptionName, "PUSH_BIRDS");
  EXPECT_EQ(data.GetPushData(2)->OptionName, "");
  // A rejected option name is replaced by the row's id. The prefix keeps a name such as
  // TransactionId apart from a preference of the same name.
  EXPECT_EQ(data.GetPushData(2)->PreferenceKey(), "Push.2");
  EXPECT_EQ(data.GetPushData(3)->PreferenceKey(), "Push.TransactionId");
  // Push 888 is dropped here and accepted below, where CountryCode is set to KR before the table
  // is loaded again.
  EXPECT_FALSE(data.GetPushData(888));
  data.CountryCode = "KR";
  data.SetPushData(Table<Master_Pushs>(push(888, "")));
  EXPECT_TRUE(data.GetPushData(888));
}

TEST_F(MasterDataTest, FindsTheFirstForbiddenWord) {
  auto words = [](const char* chat, const char* part, const char* whole) {
    return [=](Master_BlackListWord& row) {
      row.BlacklistWords_Chat = chat, row.BlacklistWords_Nickname = part, row.NoUseWords_Nickname = whole;
    };
  };
  data.SetBlackListWordData(Table<Master_BlackListWords>(words("ab", "bad", "Admin"), words("b", "", "bad")));
  // Both "ab" and "b" occur in "cab"; the earlier row decides.
  EXPECT_EQ(data.CheckChatMessage("cab"), "ab");
  EXPECT_EQ(data.CheckChatMessage("tub"), "b");
  EXPECT_EQ(data.CheckChatMessage("hello"), "");
  EXPECT_FALSE(data.CheckNickName("Admin"));
  // Whole names have to match completely, so "Admin1" passes. The empty part in the second row is
  // ignored, because an empty text occurs in every name.
  EXPECT_TRUE(data.CheckNickName("Admin1"));
  EXPECT_FALSE(data.CheckNickName("xbadx"));
}

}  // namespace
}  // namespace talvora
