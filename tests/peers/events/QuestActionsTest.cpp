/*
 * Plays quests and missions through the client's actions and checks both the verdicts and the
 * resulting state. An action first judges by the client's own state. Some then give a reply that
 * ends only when the server has answered, which IsGranted waits for. Slots 1 to 4 hold the board
 * quests, and 5 and 6 the accepted world quests. Quests and missions are replaced as they are
 * finished, so the helpers look them up anew on each call.
 */
#include <map>
#include <set>

#include "client/actions/quests/Quests.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/peers/events/EventsTest.hpp"

namespace talvora {
namespace {

// Ann has completed the tutorial, and owns every item that a quest can ask for.
class QuestActionsTest : public EventsTest {
 protected:
  using Reason = Verdict::Reason;

  // Runs before the client starts, so Play loads these values. 24 of each item is the stock from
  // which the tests subtract.
  QuestActionsTest() {
    ann.Change([](PlayerRecord& record) {
      record.User.EventStart = 1;
      record.Inventory.MaterialList.clear();
      for (const std::int32_t id : {10000, 10002}) {
        auto& item = record.Inventory.MaterialList.emplace_back();
        item.Id = id;
        item.Amount = 24;
      }
    });
  }

  // Slots count from 1, but the list starts at 0. A free slot gives an empty pointer.
  static QuestState::QuestPtr InSlot(std::size_t slot) { return Quests().GetActiveQuests().at(slot - 1); }
  // Gives null if the player has no such event, which tests use to check that a mission is gone.
  // The serial has to be looked up because it changes when a mission is replaced.
  static AchievementState::AchievementPtr Mission(std::int32_t eventId) {
    const auto& serials = Quests().GetGameEvents().GetEventSerialsByID(eventId);
    return serials.empty() ? nullptr : Achievements().GetAchievementWithSieral(*serials.begin());
  }
  // Steps the game until the reply has ended, whether the server granted it or the client refused
  // it at once.
  template <class T>
  bool IsGranted(const Reply<T>& reply) {
    game->StepUntil([&] { return !reply.running(); });
    return static_cast<bool>(reply.value());
  }
};

// Without a mill, the player can only get timber and trout for quests.
TEST_F(QuestActionsTest, BoardQuestsAreSpreadOverCharactersAndItems) {
  Play();
  std::set<std::int32_t> characters;
  std::map<std::int32_t, int> wishes;
  for (std::size_t slot = 1; slot <= 4; ++slot) {
    characters.insert(InSlot(slot)->NPCID);
    ++wishes[InSlot(slot)->ItemRequirements.begin()->first];
  }
  EXPECT_EQ(characters.size(), 4);
  EXPECT_EQ(wishes, (std::map<std::int32_t, int>{{10000, 2}, {10002, 2}}));
}

TEST_F(QuestActionsTest, BoardQuestsAreReplacedAfterAWaitOrForGems) {
  Play();
  // Holds on to the finished quest, since its reward and waiting time are needed after slot 1 has
  // a new one.
  const auto done = InSlot(1);
  const auto [itemId, count] = *done->ItemRequirements.begin();
  {
    // The first reply is still open when the second call is made, so the refusal comes from the
    // pending completion and not from a missing quest.
    const auto reply = Actions::CompleteQuest(done->Serial());
    EXPECT_FALSE(IsGranted(Actions::CompleteQuest(done->Serial()))) << "a second tap";
    EXPECT_TRUE(IsGranted(reply));
  }
  EXPECT_EQ(Self().Gold(), 800 + done->RewardGold);
  EXPECT_EQ(Items().GetItemCount(itemId), 24 - count);
  EXPECT_EQ(History().GetActionCount(ActionTypes::QuestCompleteCount_Village, -1), 1);
  EXPECT_EQ(Actions::CanCompleteQuest(InSlot(1)->Serial()).Why, Reason::WrongState) << "the next quest has to wait";

  const std::int32_t unwanted = InSlot(2)->Serial();
  EXPECT_TRUE(IsGranted(Actions::DeleteQuest(unwanted)));
  // Deleting puts a new quest into the same slot, and that one has to wait too.
  EXPECT_NE(InSlot(2)->Serial(), unwanted);
  EXPECT_TRUE(Actions::SkipQuestWait(InSlot(2)->Serial()));
  // The wait is already over, so the second skip is refused and takes no gem: 59 are left after
  // one payment.
  EXPECT_FALSE(Actions::SkipQuestWait(InSlot(2)->Serial()));
  EXPECT_EQ(Self().Gem(), 59);
  EXPECT_TRUE(IsGranted(Actions::CompleteQuest(InSlot(2)->Serial())));
  ExpectBothEndsAgree();

  // One second more than the waiting time, so the quest in slot 1 is certainly due.
  Pass(std::chrono::seconds(done->CoolTime() + 1));
  EXPECT_TRUE(InSlot(1)->IsValid());
}

TEST_F(QuestActionsTest, TwoWorldQuestsCanBeAcceptedAtATime) {
  Play();
  const auto serialOf = [](std::int32_t npc) { return Quests().GetNPCQuest(npc)->Serial(); };
  // A world quest can't be completed before it has been accepted.
  EXPECT_EQ(Actions::CanCompleteQuest(serialOf(1003)).Why, Reason::WrongState);
  EXPECT_TRUE(Actions::AcceptQuest(serialOf(1003)));
  EXPECT_TRUE(Actions::AcceptQuest(serialOf(1004)));
  EXPECT_EQ(Actions::AcceptQuest(serialOf(1005)).Why, Reason::SlotsTaken);

  // Starts the client again from the stored record, which must have kept both slots.
  Play();
  EXPECT_EQ(InSlot(6)->NPCID, 1004) << "also after a restart";
  EXPECT_TRUE(IsGranted(Actions::CompleteQuest(serialOf(1003))));
  // Completing empties the slot, unlike on the board, where the next quest moves in.
  EXPECT_FALSE(InSlot(5));
  EXPECT_EQ(Actions::AcceptQuest(serialOf(1003)).Why, Reason::WrongState) << "this character has no new quest yet";
  EXPECT_TRUE(Actions::CanAcceptQuest(serialOf(1005))) << "the quests of other characters don't have to wait";
  EXPECT_TRUE(Actions::SkipQuestWait(serialOf(1003)));
  EXPECT_TRUE(Actions::AcceptQuest(serialOf(1003)));
  EXPECT_TRUE(IsGranted(Actions::DeleteQuest(serialOf(1004))));
  // 1003 is back in a slot and 1004 has been deleted, so one of the two is free.
  EXPECT_EQ(Quests().AvailableNPCQuestSlotCount(), 1);
  ExpectBothEndsAgree();
}

TEST_F(QuestActionsTest, DeliveredItemsMakeRoomForTheReward) {
  constexpr std::int32_t Present = 10001;
  Play();
  const auto& items = Items();
  // Fills the material store to the last place, so a reward fits only where handed-in items make
  // room.
  Self().Reward({RewardType::Item, 10000, static_cast<std::int32_t>(items.GetMaterialItemInventoryEmptySpace())});
  const auto quest = InSlot(1);
  const std::int32_t handedIn = quest->ItemRequirements.begin()->second;

  // If the quest asks for 3 items, 4 presents need one place too many, while 3 fit exactly. Only
  // the client's quest is changed, so the server's record knows nothing of this reward and the two
  // ends aren't compared.
  quest->RewardItems[Present] = handedIn + 1;
  EXPECT_EQ(Actions::CanCompleteQuest(quest->Serial()).Why, Reason::Room);
  quest->RewardItems[Present] = handedIn;
  EXPECT_TRUE(IsGranted(Actions::CompleteQuest(quest->Serial())));
  EXPECT_EQ(items.GetItemCount(Present), handedIn);
}

TEST_F(QuestActionsTest, ARefusedCompletionGrantsNothingAndIsNoLongerPending) {
  Play();
  // The client still believes that it has the items and sends the request. Only the server can
  // refuse it.
  ann.Change([](PlayerRecord& record) { record.Inventory.MaterialList.clear(); });
  EXPECT_FALSE(IsGranted(Actions::CompleteQuest(InSlot(1)->Serial())));
  EXPECT_EQ(Self().Gold(), 800);
  // A completion that stayed pending would keep the reporter busy and block another attempt.
  EXPECT_FALSE(Game().Reporter().IsBusy());
}

TEST_F(QuestActionsTest, DailyPermanentAndBeginnerMissionsCanBeClaimed) {
  constexpr std::int32_t DailyTimber = 1001, Lumberjack = 4011, GuideMill = 5001;
  Play();
  EXPECT_EQ(Actions::ClaimAchievement(Mission(DailyTimber)->Serial()).Why, Reason::WrongState);
  // The count of 1000 covers the daily mission and two goals of Lumberjack. The mill completes the
  // beginner mission.
  Count(ann, ActionTypes::COLLECT, 10000, 1000);
  ann.Change([](PlayerRecord& record) {
    auto& mill = record.Village.BuildingList.emplace_back();
    mill.UID = 99;
    mill.BuildingId = 1000;
    mill.Level = 1;
  });
  Play();
  // One daily, one permanent and one beginner mission. Lumberjack counts once, although two of its
  // goals are reached.
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 3);

  EXPECT_TRUE(Actions::ClaimAchievement(Mission(DailyTimber)->Serial()));
  EXPECT_FALSE(Actions::ClaimAchievement(Mission(DailyTimber)->Serial()));
  EXPECT_TRUE(Actions::ClaimAchievement(Mission(Lumberjack)->Serial()));
  EXPECT_TRUE(Actions::ClaimAchievement(Mission(Lumberjack)->Serial()));
  // The third goal is beyond 1000. Two claims have moved the mission from 4011 to 4013, still
  // under the same event id.
  EXPECT_FALSE(Actions::ClaimAchievement(Mission(Lumberjack)->Serial()));
  EXPECT_EQ(Mission(Lumberjack)->AchievementId(), Lumberjack + 2);
  EXPECT_TRUE(Actions::ClaimAchievement(Mission(GuideMill)->Serial()));
  ExpectBothEndsAgree();
  // A claimed beginner mission is replaced by the next event, whereas Lumberjack keeps its event
  // and changes its goal.
  EXPECT_FALSE(Mission(GuideMill));
  EXPECT_TRUE(Mission(GuideMill + 1));
  EXPECT_GT(Self().Level(), 2);
  // Of the four granted claims only the two for Lumberjack are counted under type 4.
  EXPECT_EQ(History().GetActionCount(ActionTypes::AchievementClearCount_Type, 4), 2);
}

TEST_F(QuestActionsTest, ABabyPiggyFromAMissionNeedsRoomInTheCart) {
  constexpr std::int32_t GuideMill = 5001, GuideThicket = 5007, Baby = 1, Places = 24;
  Play();
  std::int16_t cartId = 0;
  ann.Change([&](PlayerRecord& record) {
    // Turns the first beginner mission into 5007, so the ones between needn't be played. The event
    // id and AchievementId have to change together.
    GameEvent& first = *std::ranges::find(record.Events.Events.GameEventData, GuideMill, &GameEvent::ID);
    first.ID = GuideThicket;
    WriteVariable(first.LocalVariables.values, "AchievementId", std::int64_t{GuideThicket});
    // Chooses the first cart for the player and empties the stored cargo, so the 24 items below
    // fill it exactly.
    cartId = record.User.CartId = record.Garage.Carts.at(0).CartId;
    record.Garage.Loadeds.clear();
  });
  Count(ann, ActionTypes::BushRemoveCount, -1, 1);
  Play();
  Game().IsVillage = false;
  Carts().SetCart(cartId);
  CartState::Cart& cart = *Carts().GetCart();
  cart.AddLoadedItems(10000, Places);
  const std::int32_t mission = Mission(GuideThicket)->Serial();
  EXPECT_EQ(Actions::ClaimAchievement(mission).Why, Reason::CartRoom);
  // One free place is enough for the piggy.
  cart.RemoveLoadedItems(10000, 1);
  EXPECT_TRUE(Actions::ClaimAchievement(mission));
  // Sends the claim, without which the record checked below wouldn't have the piggy yet.
  Settle();
  EXPECT_EQ(cart.Cargo().GetCount(CartCargo::LoadedType::BabyPiggy, Baby), 1);
  ann.Change([&](PlayerRecord& record) { EXPECT_EQ(record.Garage.Loadeds.at(0).Master_LoadedId, Baby); });
}

TEST_F(QuestActionsTest, MissionsAreReplacedEachDayAndEachWeek) {
  constexpr std::int32_t DailyTimber = 1001, WeeklyFights = 2001;
  Play();
  Count(ann, ActionTypes::COLLECT, 10000, 25);
  Play();
  EXPECT_TRUE(Actions::ClaimAchievement(Mission(DailyTimber)->Serial()));
  const std::int32_t weekly = Mission(WeeklyFights)->Serial();

  Pass(std::chrono::days(1));
  ExpectBothEndsAgree();
  EXPECT_FALSE(Mission(DailyTimber)->isReceived());
  // The 25 collected yesterday stay in the history but don't count for the new day.
  EXPECT_EQ(Mission(DailyTimber)->CurrentAmount(), 0);
  EXPECT_EQ(Mission(WeeklyFights)->Serial(), weekly);

  Pass(std::chrono::weeks(1));
  ExpectBothEndsAgree();
  // A new serial shows that the mission was replaced, and the count below that the old ones didn't
  // stay beside the new ones.
  EXPECT_NE(Mission(WeeklyFights)->Serial(), weekly);
  EXPECT_EQ(Achievements().GetAchievementsCount(AchievementType::Weekly), 2);
}

}  // namespace
}  // namespace talvora
