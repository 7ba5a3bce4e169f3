/*
 * Sends gathering requests for wood on one map and reads each result back from the server with a
 * fresh query, so no client state can hide a wrong answer. The fixture has to move the cart to the
 * map first, because the piggies that gather come from the cart's load. Time passes only through
 * SkipTime, and the requests carry the game's own clock, so waiting for a resource costs no real
 * time.
 */
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/state/rules/Gathering.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace sample;
constexpr int Ready = 0, Collecting = 1, Complete = 2, GrowingBack = 3;

// The player's cart is in Mossy Hollow, with two woodcutters on board.
class GatheringTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    cart = client.Ask(GetAllCartListRequest()).Carts.at(0).CartId;
    ModMapCoordinateRequest drive;
    drive.MapId = MossyHollow;
    drive.Cart_GId = cart;
    ASSERT_EQ(client.Ask(drive).ResultCode, 0);
    // MapRows below reads the tables that this call loads.
    loadSampleTables();
    const auto layout = MapRows().GetMapObjectComposition(MossyHollow);
    for (const std::int64_t id : layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood)) trees.push_back(id);
    // The first test sends to two trees and is refused at a third, so fewer than three would make
    // the indexes below invalid.
    ASSERT_GE(trees.size(), 3u);
  }

  // Takes the amount from the first matching row of all carts. A load that is used up may have no
  // row at all, which counts as 0.
  std::int32_t Loaded(int type, std::int32_t id) {
    for (const auto& each : client.Ask(GetAllCartListRequest()).Loadeds)
      if (each.LoadedType == type && each.Master_LoadedId == id) return each.Amount;
    return 0;
  }
  int Send(std::int64_t tree) {
    StartGatheringResourceRequest request;
    request.ID = tree;
    request.Time = peers.Game().Now();
    return client.Ask(request).ResultCode;
  }
  int Collect(std::int64_t tree) {
    CollectGatheredResourceRequest request;
    request.ID = tree;
    request.Time = peers.Game().Now();
    return client.Ask(request).ResultCode;
  }
  // A resource that the server doesn't list counts as Ready, so the last check of the first test
  // accepts both a missing entry and an explicit one.
  int StatusOf(std::int64_t tree) {
    for (const auto& place : client.Ask(QueryMapInformationRequest()).Resources)
      if (place.ID == tree) return place.Status;
    return Ready;
  }

  std::int16_t cart = 0;
  std::vector<std::int64_t> trees;
};

// With two woodcutters on board, the first goes to trees[0], the second to trees[1], and the third
// request finds nobody. Each tree runs through Collecting, Complete and GrowingBack before it is
// Ready again.
TEST_F(GatheringTest, PiggiesGatherAndReturnAndTheResourceGrowsBack) {
  ASSERT_EQ(Loaded(2, sample::Woodcutter), 2);
  EXPECT_EQ(Send(trees[0]), 0);
  EXPECT_NE(Send(trees[0]), 0) << "another piggy is working there";
  EXPECT_EQ(Send(trees[1]), 0);
  EXPECT_NE(Send(trees[2]), 0) << "no woodcutter is left";
  EXPECT_EQ(StatusOf(trees[0]), Collecting);
  EXPECT_NE(Collect(trees[0]), 0);
  const auto working = client.Ask(QueryMapInformationRequest()).Piggies;
  // Both woodcutters are out, but they are of the same kind and so share one entry with the amount
  // 2.
  ASSERT_EQ(working.size(), 1u);
  EXPECT_EQ(working[0].Amount, 2);

  peers.Game().SkipTime(std::chrono::seconds(20));
  EXPECT_EQ(StatusOf(trees[0]), Complete);
  EXPECT_EQ(Collect(trees[0]), 0);
  EXPECT_NE(Collect(trees[0]), 0) << "once";
  // Only the piggy from trees[0] is back, because trees[1] hasn't been collected.
  EXPECT_EQ(Loaded(2, sample::Woodcutter), 1);
  EXPECT_GT(Loaded(1, Timber), 0);
  EXPECT_EQ(StatusOf(trees[0]), GrowingBack);
  peers.Game().SkipTime(std::chrono::minutes(2));
  EXPECT_EQ(StatusOf(trees[0]), Ready);
}

TEST_F(GatheringTest, AllPiggiesCanBeSentForGoldAndRecalled) {
  FunctionUseRequest use;
  use.FunctionId = 1;
  use.PriceType = 1;
  use.Time = static_cast<std::int32_t>(peers.Game().Now());
  // Three trees are named for two woodcutters. The request still succeeds and simply empties the
  // cart of woodcutters. The recall below sends the same list again.
  for (const std::int64_t tree : {trees[0], trees[1], trees[2]}) use.Values.emplace_back().Value1 = tree;
  const std::int64_t gold = client.Ask(UserDataRequest()).Gold;
  EXPECT_EQ(client.Ask(use).ResultCode, 0);
  EXPECT_LT(client.Ask(UserDataRequest()).Gold, gold);
  EXPECT_EQ(Loaded(2, sample::Woodcutter), 0);

  peers.Game().SkipTime(std::chrono::minutes(1));
  use.FunctionId = 2;
  use.PriceType = 0;
  use.Time = static_cast<std::int32_t>(peers.Game().Now());
  EXPECT_EQ(client.Ask(use).ResultCode, 0);
  EXPECT_EQ(Loaded(2, sample::Woodcutter), 2);
}

TEST_F(GatheringTest, AMapHasRareFindsAndMonsters) {
  QueryMapResourceDataRequest query;
  query.mapIndex = MossyHollow;
  const auto places = client.Ask(query).MapResources;
  EXPECT_EQ(std::ranges::count_if(places, [](const auto& place) { return place.second.Rare; }), 3);
  EXPECT_GT(std::ranges::count_if(places, [](const auto& place) { return place.second.Level > 0; }), 0) << "monsters";
}

TEST_F(GatheringTest, BushesMustBeClearedInOrder) {
  constexpr std::uint16_t BrambleGate = 202, NettleBank = 203;
  const auto open = [&](std::uint16_t bush, int boxes) {
    BushUnlockRequest request;
    request.BushId = bush;
    for (int i = 0; i < boxes; ++i) {
      Proto_BushItemBox& box = request.Boxes.emplace_back();
      box.UID = static_cast<std::uint16_t>(i + 1);
      // Box i gets UID i + 1 and X -9 + i, so five boxes have the UIDs 1 to 5 and lie at X -9 to
      // -5.
      box.X = static_cast<std::int8_t>(-9 + i);
      box.Y = -13;
    }
    return client.Ask(request).ResultCode;
  };
  EXPECT_EQ(open(BrambleGate, 2), static_cast<int>(NetworkResultCode::MIN_REQUIREMENT_NOT_MET));
  // Lifts the level and gold requirements, so that the next refusal can only come from the order
  // of the bushes.
  Change([](PlayerRecord& player) {
    player.User.Level = 10;
    player.User.Gold = 5000;
  });
  EXPECT_EQ(open(NettleBank, 2), static_cast<int>(NetworkResultCode::REQUEST_OUT_OF_SEQUENCE));
  // The client offers five boxes, but the server decides how many it keeps.
  EXPECT_EQ(open(BrambleGate, 5), 0);
  const auto boxes = client.Ask(BuildingDataRequest()).BushItemBoxList;
  ASSERT_EQ(boxes.size(), 2u) << "the thicket only hides two boxes";
  BushItemBoxRemoveRequest box;
  box.UID = boxes[0].UID;
  EXPECT_EQ(client.Ask(box).ResultCode, 0);
  EXPECT_NE(client.Ask(box).ResultCode, 0) << "once";
}

}  // namespace
}  // namespace talvora
