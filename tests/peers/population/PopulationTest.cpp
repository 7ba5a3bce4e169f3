/*
 * Checks the neighbours who populate the server and the texts that prepare a player.
 * PrepareNextPlayer queues a text for a player who doesn't exist yet, and the first
 * UserDataRequest creates the player from it, whereas PreparePlayer changes a given player at
 * once. Begin does the former and therefore comes first in a test. The tests then look at the
 * result from both sides: through the client's requests, and in the server's own records with
 * RunAs. Neighbours act as time passes, so their reactions are checked after SkipTime.
 */
#include <gtest/gtest.h>

#include <set>

#include "client/foundation/text/Nickname.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/protocol/messages/community/Boards.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/rules/Trading.hpp"
#include "client/state/village/BuildingState.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Village.hpp"
#include "peers/population/Census.hpp"
#include "peers/population/VillagePlans.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

constexpr std::int64_t Hazel = 1005, Sprout = 1011;

class PopulationTest : public PlayerServerTest {
 protected:
  // The settings are needed before the base class exists, which is why WithNeighbours is static.
  PopulationTest() : PlayerServerTest(WithNeighbours()) {}
  static PeerSettings WithNeighbours() {
    PeerSettings settings = Settings();
    settings.HasNeighbours = true;
    // Noon in the game's time zone, so that midnight only passes if a test skips time.
    settings.Clock = std::make_shared<SetClock>(std::chrono::sys_days(std::chrono::June / 5 / 2024) + 3h);
    return settings;
  }

  // The text has to be queued before the request, because the player is created by the first one.
  // A failed ASSERT only leaves Begin, not the test that called it.
  void Begin(const std::string& text) {
    peers.PrepareNextPlayer(text);
    ASSERT_EQ(client.Ask(UserDataRequest()).ResultCode, 0);
  }
  template <class Request>
  auto AskAbout(std::int64_t member) {
    Request request;
    request.UserID = member;
    return client.Ask(request);
  }

  // Checks that all buildings stand on free ground, and that the player's level allows their number. Needs the tables.
  void ExpectSoundVillage(std::int64_t member) {
    peers.Game().RunAs(member, [&](Session& session) {
      const PlayerRecord& record = session.State<PlayerRecord>();
      // The grid is made from a record that has the bushes but no buildings. The buildings are
      // then added one by one, so each is checked against the bushes and those before it. With the
      // full record, each building would collide with itself.
      PlayerRecord bare;
      bare.Bushes = record.Bushes;
      VillageGrid grid = MakeVillageGrid(bare);
      std::map<std::int32_t, std::int32_t> counts;
      for (const Proto_Building& building : record.Village.BuildingList) {
        ++counts[building.BuildingId];
        // Buildings that aren't placed take up no ground, but they have already been counted
        // towards the limit.
        if (!IsPlaced(building)) continue;
        EXPECT_TRUE(grid.IsBuildingBuild(FootprintOf(building))) << member << ": " << building.BuildingId;
        grid.MarkBuilding(FootprintOf(building), building.BuildingId, building.UID);
      }
      // A building without unlock data may exist once; for the others, the limit depends on the
      // player's level.
      for (const auto& [id, count] : counts)
        EXPECT_LE(count,
                  BuildingRows().GetUnlockData(id) ? BuildingRows().GetUnlockLimitCount(id, record.User.Level) : 1)
            << id;
    });
  }
};

TEST_F(PopulationTest, TheGrownPlayerHasEveryBuildingPiggyAndBird) {
  Begin("like grown");
  EnterGame();
  ExpectSoundVillage(Member);
  for (const auto& [id, row] : BuildingRows().BuildingDatas()) EXPECT_GT(Buildings().GetBuildingMapCount(id), 0) << id;

  const auto piggies = client.Ask(PiggyDataRequest());
  // A piggy is in one of two lists, depending on what it is doing, so only their sum tells how
  // many there are.
  EXPECT_EQ(piggies.CollectList.size() + piggies.MakeList.size(), 13u);
  EXPECT_EQ(client.Ask(UnitDataRequest()).UnitList.size(), 9u);
  EXPECT_EQ(client.Ask(BushDataRequest()).Bushes.size(), 16u);
  EXPECT_NE(client.Ask(UserDataRequest()).JoinedGuild, "");
  EXPECT_EQ(client.Ask(TownRecvGemRequest()).Gem, 3);
  EXPECT_EQ(client.Ask(QueryFriendListRequest()).WaitFriends.at(0).Name, "Quill");
}

TEST_F(PopulationTest, EachNewPlayerIsPreparedOnceWithTheNextText) {
  peers.PrepareNextPlayer("like settled\ngold 77\nitem Timber 3\nbuilding Lumbermill level 3 slots 5");
  peers.PrepareNextPlayer("like settled");
  // Asked twice on purpose: the first request creates the player, and the second must not use up
  // the next text. That one has no line for gold, so the 77 below would be missing.
  client.Ask(UserDataRequest());
  const auto user = client.Ask(UserDataRequest());
  EXPECT_EQ(std::tuple(user.Nickname, user.Level, user.Gold, user.EventStart), std::tuple("Clover", 8, 77, 1));
  const auto carts = client.Ask(GetAllCartListRequest()).Carts;
  EXPECT_EQ(std::ranges::count_if(carts, [](const Proto_Cart& cart) { return cart.BuildingUID > 0; }), 2);
  const auto village = client.Ask(BuildingDataRequest()).BuildingList;
  // 1000 is the id of the Lumbermill, which the text raised to level 3 with 5 slots.
  const auto mill = std::ranges::find(village, 1000, &Proto_Building::BuildingId);
  EXPECT_EQ(std::tuple(mill->Level, mill->SlotCount), std::tuple(3, 5));
  loadSampleTables();
  ExpectSoundVillage(Member);

  // The first client's app ends before another client starts.
  client.app.reset();
  GameClient second(peers, Member + 1);
  ASSERT_EQ(second.LogIn(), 0);
  // The second text gives the same name, which is already taken, so a number is appended.
  EXPECT_EQ(second.Ask(UserDataRequest()).Nickname, "Clover2");
}

TEST_F(PopulationTest, ManyGrownPlayersCanBePreparedInOneDay) {
  client.app.reset();
  // The clock stands still in this loop, so all twelve players are prepared on the same day, and
  // there has to be a guild for the last one as well.
  for (std::int64_t member = Member; member < Member + 12; ++member) {
    peers.PrepareNextPlayer("like grown");
    GameClient next(peers, member);
    ASSERT_EQ(next.LogIn(), 0);
    EXPECT_NE(next.Ask(UserDataRequest()).JoinedGuild, "") << member - Member;
  }
}

TEST_F(PopulationTest, AnInvalidLineIsQuotedAndChangesNothing) {
  // A wrong text is refused when it is queued, not when the player arrives, so the request below
  // creates an ordinary new player.
  EXPECT_THROW(peers.PrepareNextPlayer("like nobody"), std::invalid_argument);
  client.Ask(UserDataRequest());
  for (const std::string line : {"item Timber 121",
                                 "item Tinder 1",
                                 "piggy Smith 1",
                                 "piggy Fisher 1 level 3",
                                 "bird Heron 1",
                                 "bird Goose 31",
                                 "building Forge",
                                 "building Market",
                                 "building Bird_Camp level 2",
                                 "building Lumbermill at -32 -3",
                                 "building Lumbermill at -9 -13",
                                 "open Bramble_Gate",
                                 "cart Pepper_Pot",
                                 "aboard Wobbly_Barrow bird Goose 7",
                                 "gift Hazel",
                                 "friend Nobody",
                                 "guild Teacups",
                                 "like ../schema",
                                 "level 61",
                                 "gold 5 6",
                                 "dance"}) {
    try {
      // The valid first line shows whether a text is applied as a whole or not at all. If lines
      // took effect one after the other, the player would end up with 1 gem instead of the 60
      // checked after the loop.
      peers.PreparePlayer(Member, "gems 1\n" + line);
      ADD_FAILURE() << line;
    } catch (const std::invalid_argument& error) {
      // The message has to begin with the wrong line itself, not with the text's first line.
      EXPECT_TRUE(std::string(error.what()).starts_with('"' + line + '"')) << error.what();
    }
  }
  EXPECT_EQ(client.Ask(UserDataRequest()).Gem, 60);
}

TEST_F(PopulationTest, ANewPlayerFindsRankingsFriendsGuildsAndOffers) {
  Begin("like new");
  loadSampleTables();
  std::set<std::string> names;
  // The pages start at 1, 101 and 201 and hold up to 100 rows each, so 250 neighbours fill two and
  // a half. The set drops repeated names, so its size also proves that the names are unique.
  for (const std::int32_t start : {1, 101, 201}) {
    GetWeeklyRankListRequest page;
    page.start = start;
    page.count = 100;
    for (const auto& row : client.Ask(page).rankinfos) {
      EXPECT_TRUE(IsNickname(row.Name) && CommunityRows().CheckNickName(row.Name)) << row.Name;
      names.insert(row.Name);
    }
  }
  EXPECT_EQ(names.size(), 250u);
  EXPECT_EQ(client.Ask(QueryRecommendFriendListRequest()).Friends.size(), 20u);
  const auto guilds = client.Ask(QueryJoinableGuildRequest()).Guilds;
  // Open guilds are listed before closed ones. HabitsTest relies on this when it takes the last
  // guild to apply to.
  EXPECT_TRUE(guilds.at(0).Open && !guilds.back().Open);

  // After an hour, the neighbours have restocked what the player bought.
  const auto paper = client.Ask(GetGoodsListRequest()).Slots;
  ASSERT_GT(paper.Entries().size(), 30u);
  loadSampleTables();
  for (const auto& [seller, offer] : paper)
    EXPECT_FALSE(IsValidOffer(*ItemRows().GetItem(offer.ItemId), offer.Amount, offer.Price + 1))
        << "the player could resell it at a profit";
  // Changes the existing player, who keeps everything that the text doesn't mention.
  peers.PreparePlayer(Member, "level 30\ngold 9000");  // some items need a higher level
  BuyGoodsRequest purchase;
  purchase.userId = Hazel;
  purchase.ItemId = paper.Find(Hazel)->ItemId;
  EXPECT_EQ(client.Ask(purchase).ResultCode, 0);
  EXPECT_EQ(client.Ask(GetGoodsListRequest()).Slots.Find(Hazel), nullptr);
  peers.Game().SkipTime(1h);
  EXPECT_NE(client.Ask(GetGoodsListRequest()).Slots.Find(Hazel), nullptr);
}

TEST_F(PopulationTest, EveryVillagePlanIsValidAtLowAndHighLevels) {
  Begin("like new");
  loadSampleTables();
  const VillagePlans plans(sampleWorld(), TestPaths::World() / "village-plans.txt");
  const Census census(sampleWorld(), plans, TestPaths::World() / "neighbours");
  // The guest's nation decides the language of the posts, so it is set before the first visit.
  peers.Game().RunAs(Member, [](Session& session) { session.State<Account>().Nation = "KOR"; });
  const auto isKorean = [&](const Proto_Board& post) {
    // Index 1 of a saying is its Korean text. The post has to match exactly one saying, so a text
    // that occurs twice in the list fails too.
    return std::ranges::count(census.Sayings.at("post"), post.Message, [](const auto& saying) { return saying[1]; }) ==
           1;
  };
  std::map<std::string, std::map<std::int32_t, std::int64_t>> hosts;  // neighbours by plan and level
  // The inner map is sorted by level, so its first and last entries are the plan's lowest and
  // highest levels. Of several neighbours with the same plan and level, the last one stays.
  for (const Census::Person& person : census.People) hosts[person.Plan][person.Level] = person.Id;
  for (const auto& [plan, levels] : hosts) {
    // A plan with a single level has its host checked twice.
    for (const auto& [level, host] : {*levels.begin(), *levels.rbegin()}) {
      const auto village = AskAbout<FriendTownDecoDataRequest>(host);
      EXPECT_EQ(village.Level, level);
      EXPECT_GT(village.BuildingList.size(), 50u) << plan;
      EXPECT_FALSE(village.Carts.empty());
      const auto posts = AskAbout<QueryBoardListRequest>(host).BoardList;
      // all_of is true for an empty list, so the list has to be checked for posts first.
      EXPECT_TRUE(!posts.empty() && std::ranges::all_of(posts, isKorean)) << "not in the guest's language";
      EXPECT_EQ(std::ranges::adjacent_find(posts, {}, &Proto_Board::Message), posts.end()) << "said twice";
      ExpectSoundVillage(host);
    }
  }
}

TEST(NeighboursTextsTest, MistakesAreReportedWithTheirLocation) {
  // Each case names a file, a text in it, the wrong text that replaces it, and the end of the
  // expected message.
  const std::string_view cases[][4] = {
      {"neighbours/people.txt", "Orchard ", "Orchrd ", "people.txt:8: there is no village plan Orchrd"},
      {"neighbours/sayings.txt", "greeting ", "greting ", "sayings.txt:4: there is no occasion greting"},
      {"village-plans.txt", ".bBBBB..", ".bBBB...",
       "village-plans.txt: the plan Crossroads has an incomplete building in row 2, column 9"}};
  for (const auto& [name, right, wrong, mistake] : cases) {
    // A new copy for each case, so that the mistake of one can't cause the error of another.
    const TestFolder copy;
    std::filesystem::copy(TestPaths::World(), copy.path, std::filesystem::copy_options::recursive);
    std::string text = *Files().read(copy.path / name);
    // Replaces the first occurrence, which the line number in the expected message refers to. If
    // the text isn't found, replace throws std::out_of_range, which isn't caught below, so an
    // outdated case fails instead of passing unnoticed.
    text.replace(text.find(right), right.size(), wrong);
    Files().write(copy.path / name, text);
    try {
      const VillagePlans plans(sampleWorld(), copy.path / "village-plans.txt");
      const Census census(sampleWorld(), plans, copy.path / "neighbours");
      ADD_FAILURE() << name;
    } catch (const std::invalid_argument& error) {
      // Only the end is compared, because the message may begin with the path of the temporary
      // folder.
      EXPECT_TRUE(std::string_view(error.what()).ends_with(mistake)) << error.what();
    }
  }
}

class HabitsTest : public PopulationTest, public ::testing::WithParamInterface<bool> {};
// Runs each HabitsTest twice, with false and with true.
INSTANTIATE_TEST_SUITE_P(QuietOrNot, HabitsTest, ::testing::Bool());

TEST_P(HabitsTest, NeighboursReactUnlessTheyAreQuiet) {
  const bool isQuiet = GetParam();
  Begin(std::string("name Tester\nlevel 10\ntutorial over\nfriend Hazel\n") + (isQuiet ? "neighbours quiet" : ""));
  ASSERT_EQ(AskAbout<AddFriendRequest>(Sprout).ResultCode, 0);
  ASSERT_EQ(AskAbout<EachOtherFriendRequest>(Sprout).ResultCode, 0);
  // Two offers that differ only in slot and price: the one for 20 should sell within the skipped
  // time, the one for 30 should not.
  RegisterGoodsRequest offer;
  offer.ItemId = 10000;
  offer.Amount = 5;
  offer.Price = 20;
  ASSERT_EQ(client.Ask(offer).ResultCode, 0);
  offer.SlotId = 1;
  offer.Price = 30;
  ASSERT_EQ(client.Ask(offer).ResultCode, 0);
  JoinGuildRequest application;
  // The last guild is closed, so joining it is only an application: the answer names no guild yet,
  // and membership depends on a reaction.
  application.GuildGUID = client.Ask(QueryJoinableGuildRequest()).Guilds.back().GUID;
  ASSERT_EQ(client.Ask(application).JoinedGuildGUID, "");
  EXPECT_NE(client.Ask(GetSoldGoodsRequest()).ResultCode, 0) << "nobody buys immediately";

  // Long enough for the reactions below, but too short for the dearer offer to be sold.
  peers.Game().SkipTime(11min);
  const auto friends = client.Ask(QueryFriendListRequest());
  EXPECT_EQ(friends.WaitFriends.size(), isQuiet ? 0u : 1u);
  for (const auto& asker : friends.WaitFriends) EXPECT_GE(asker.LastLogin, peers.Game().Now() - 60);
  // The status stays at 2 while the player's request is unanswered and becomes 1 once Sprout has
  // accepted.
  EXPECT_EQ(std::ranges::find(friends.Friends, Sprout, &Proto_Friend::UserID)->EachOtherStatus, isQuiet ? 2 : 1);
  EXPECT_EQ(client.Ask(TownRecvGemRequest()).Gem, isQuiet ? 0 : 2);
  EXPECT_EQ(AskAbout<QueryBoardListRequest>(Member).BoardList.size(), isQuiet ? 0u : 1u);
  EXPECT_EQ(client.Ask(GetSoldGoodsRequest()).ResultCode != 0, isQuiet);
  GetSoldGoodsRequest dear;
  dear.slotId = 1;
  EXPECT_NE(client.Ask(dear).ResultCode, 0) << "nobody buys at the highest price yet";
  EXPECT_EQ(client.Ask(UserDataRequest()).JoinedGuild, isQuiet ? "" : application.GuildGUID);
}

TEST_F(PopulationTest, NeighboursApplyToThePlayersNewGuild) {
  Begin("level 10\ntutorial over\ngold 10000");
  CreateGuildRequest founding;
  founding.Name = "Testers";
  // Founding has to succeed, or there would be no guild to apply to. The text provides the level
  // and the gold for it.
  ASSERT_EQ(client.Ask(founding).ResultCode, 0);
  peers.Game().SkipTime(1min);
  EXPECT_EQ(client.Ask(QueryGuildAppliedMembersRequest()).AppliedUsers.size(), 2u);
}

}  // namespace
}  // namespace talvora
