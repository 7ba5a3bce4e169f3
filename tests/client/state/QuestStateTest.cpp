/*
 * Feeds script events and records into the quest, achievement and newbie quest state and checks
 * lists, counts, rewards and outgoing requests. A test collects events in the fixture, hands them
 * over with SetGameEvents, and may change and send them again to imitate a later server answer.
 * Progress comes from the action history and the player's level, so tests raise those and then
 * trigger a new evaluation. Claims and purchases take effect locally at once, while the matching
 * request is recorded for the server.
 */
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using namespace GameEventSystem;
using QuestType = QuestState::QuestType;

using Locals = std::initializer_list<std::pair<const char*, ScriptValue>>;

class QuestStateTest : public StateTest {
 protected:
  // Appends an event with its local variables to the fixture's list. The game state sees nothing
  // of it until the test calls SetGameEvents.
  void add(EventTypes type, std::int32_t serial, std::int32_t id, Locals locals) {
    GameEvent event;
    event.Serial = serial;
    event.ID = id;
    event.Type = type;
    for (const auto& [key, value] : locals) WriteVariable(event.LocalVariables.values, key, value);
    events.GameEventData.push_back(std::move(event));
  }
  // Adds a quest of the world map, given by the character with the id `serial`.
  void addWorldQuest(std::int32_t serial) {
    // The serial doubles as event id and character id, so one number finds the quest either way.
    // Slot 0 means it has no place among the active quests yet.
    add(EventTypes::WorldQuest, serial, serial, {{"NPC", std::int64_t{serial}}, {"Slot", std::int64_t{0}}});
  }
  void addAchievement(std::int32_t serial, std::int32_t id) {
    add(EventTypes::Achievement, serial, id,
        {{"AchievementId", std::int64_t{id}}, {"IsNew", false}, {"IsRewardReceived", false}});
  }
  // Evaluates the achievements again after a change in the history or the level.
  void check() {
    for (const auto& achievement : Achievements().GetAchievements()) achievement->CheckComplete(true);
  }
  // Writes 0 for an empty place, so an expected list shows the gaps as well as the order.
  std::vector<std::int32_t> shown() {
    std::vector<std::int32_t> serials;
    for (const auto& quest : Quests().GetActiveQuests()) serials.push_back(quest ? quest->Serial() : 0);
    return serials;
  }

  // Kept between calls of SetGameEvents, so a test can send the same list again or remove an event
  // first.
  GameEvents events;
};

TEST_F(QuestStateTest, QuestsAreInTheirSlots) {
  using Longs = std::vector<std::int64_t>;
  // Events are added out of slot order on purpose. Slots 1, 2 and 4 fill the first three places,
  // which gives the serials 2, 3 and 1.
  add(EventTypes::RandomQuest, 1, 10, {{"Slot", std::int64_t{4}}});
  add(EventTypes::SpecialRandomQuest, 2, 11, {{"Slot", std::int64_t{1}}, {"RewardExp", 12.9}});
  add(EventTypes::RandomQuest, 3, 12,
      {{"Slot", std::int64_t{2}}, {"RequiredItems", Longs{10000, 10001}}, {"RequiredItemsAmount", Longs{5, 2}}});
  // Quests of the world map are offers at first and do not appear among the active quests until
  // they are accepted.
  for (const std::int32_t serial : {21, 22, 23}) addWorldQuest(serial);
  add(EventTypes::Triggers, 30, 30, {});
  Quests().SetGameEvents(events);
  EXPECT_EQ(shown(), (std::vector{2, 3, 1, 0, 0, 0}));
  // The script's reward of 12.9 is cut to 12, not rounded.
  EXPECT_EQ(Quests().GetQuest(2)->RewardExp, 12);
  // The trigger event arrives in the same list but is not a quest, so its serial finds nothing.
  EXPECT_FALSE(Quests().GetQuest(30));

  int accepted = 0;
  const QuestState::QuestCallback callback([&] { ++accepted; });
  // Places are filled in the order of acceptance, so 22 comes before 21. Together they use up both
  // places for characters' quests.
  Quests().AcceptQuest(22, callback);
  Quests().AcceptQuest(21, callback);
  EXPECT_EQ(shown(), (std::vector{2, 3, 1, 0, 22, 21}));
  EXPECT_EQ(Quests().AvailableNPCQuestSlotCount(), 0);
  EXPECT_EQ(accepted, 2);
  const auto requests = reported<AcceptQuestRequest>();
  // The next line reads the second request, so the test must stop here if there are fewer. That
  // quest is at index 5, and the request counts slots from one, hence 6.
  ASSERT_EQ(requests.size(), 2u);
  EXPECT_EQ(requests[1].Slot, 6);

  // The next events from the server don't include quest 22 yet.
  std::erase_if(events.GameEventData, [](const GameEvent& event) { return event.Serial == 22; });
  Quests().SetGameEvents(events);
  // Quest 21 keeps the last place instead of moving up into the gap that 22 leaves.
  EXPECT_EQ(shown(), (std::vector{2, 3, 1, 0, 0, 21}));
  Quests().AcceptQuest(23, callback);
  EXPECT_EQ(shown(), (std::vector{2, 3, 1, 0, 23, 21})) << "the quest takes the free place";
  EXPECT_FALSE(Quests().GetNPCQuest(22));
  EXPECT_EQ(Quests().GetNPCQuest(23)->Serial(), 23);
}

TEST_F(QuestStateTest, ItemsKeepTheOrderOfTheirScript) {
  using Longs = std::vector<std::int64_t>;
  using Items = std::vector<std::pair<std::int32_t, std::int32_t>>;
  // The ids are unsorted and are matched with the amounts by position. A container sorted by id
  // would list 10000 first and fail the checks below.
  add(EventTypes::WorldQuest, 1, 10,
      {{"NPC", std::int64_t{1}},
       {"RequiredItems", Longs{10002, 10000, 10001}},
       {"RequiredItemsAmount", Longs{1, 2, 3}},
       {"RewardItems", Longs{20001, 10000}},
       {"RewardItemsAmount", Longs{4, 5}}});
  Quests().SetGameEvents(events);
  const auto quest = Quests().GetQuest(1);
  ASSERT_TRUE(quest);
  // Copies the pairs into a vector in iteration order, so that the comparison covers the order and
  // not just the contents.
  const auto listed = [](const auto& counts) { return Items(counts.begin(), counts.end()); };
  EXPECT_EQ(listed(quest->ItemRequirements), (Items{{10002, 1}, {10000, 2}, {10001, 3}}));
  EXPECT_EQ(listed(quest->RewardItems), (Items{{20001, 4}, {10000, 5}}));
}

TEST_F(QuestStateTest, WithoutSettingsThereIsNoTimeForNewbieQuests) {
  // With settings loaded, a player created right now still has time left. This shows that the 0 at
  // the end comes from the missing settings.
  Self().CreateTime = Start;
  EXPECT_GT(NewbieQuests().GetNewbieQuestRemainTime(), 0);
  // Empties the master data, so the settings row is gone and the remaining time must be worked out
  // without it.
  MasterData::Instance().Init();
  ASSERT_FALSE(PlayerRows().PlayerSettings());
  EXPECT_EQ(NewbieQuests().GetNewbieQuestRemainTime(), 0);
}

TEST_F(QuestStateTest, ANewQuestCanBePaidFor) {
  add(EventTypes::RandomQuest, 1, 10,
      {{"Slot", std::int64_t{2}},
       {"RegenCost", std::int64_t{3}},
       {"RequiredItems", std::vector<std::int64_t>{10000}},
       {"RequiredItemsAmount", std::vector<std::int64_t>{5}}});
  Variables globals;
  // The number at the end of the variable's name is the quest's slot. The timer ends 100 seconds
  // from now, and until then the quest's items do not count as required.
  WriteVariable(globals.values, "QuestTimer2", std::int64_t{Start + 100});
  Quests().SetGlobalVariables(globals);
  Quests().SetGameEvents(events);
  EXPECT_EQ(Quests().GetRequestQuestItemCount(10000), 0) << "the quest is still waiting";

  Self().SetGem(10);
  // Pays the 3 gems of RegenCost, leaving 7 of 10, and ends the waiting at once, so the 5 required
  // items count. The callback may be empty.
  Quests().ForceRegenQuest(1, {});
  EXPECT_EQ(Self().Gem(), 7);
  EXPECT_EQ(Quests().GetRequestQuestItemCount(10000), 5);
  EXPECT_EQ(reported<PurchaseQuestRegenRequest>().size(), 1u);
}

TEST_F(QuestStateTest, AchievementsAreCompletedAndClaimed) {
  constexpr std::int32_t Timber100 = 4011, Level5 = 4021, Friend1 = 4091, Guide = 5001, DailyFight = 1005;
  std::int32_t serial = 0;
  // The last id is not in the achievement table and must be dropped. The daily one is not
  // permanent, which leaves three permanent achievements.
  for (const std::int32_t id : {Friend1, Timber100, Level5, DailyFight, 123456}) addAchievement(++serial, id);
  // Unlike the others, this achievement names a successor and has a start time.
  add(EventTypes::Achievement, ++serial, Guide,
      {{"AchievementId", std::int64_t{Guide}},
       {"IsRewardReceived", false},
       {"NextAchievementId", std::int64_t{5002}},
       {"StartTime", std::int64_t{Start}}});
  Self().SetLevel(7);
  Self().CreateTime = Start - 1;
  Quests().SetGameEvents(events);

  const auto permanent = [&] { return Achievements().GetAchievements(AchievementType::Permanently); };
  ASSERT_EQ(permanent().size(), 3u) << "only achievements from the table";
  EXPECT_EQ(permanent().front()->AchievementId(), Level5) << "what can be claimed comes first";
  // The player is at level 7, but the amount stops at the required 5.
  EXPECT_EQ(permanent().front()->CurrentAmount(), 5);
  // The group of the claimable achievement leads. The other two follow in ascending order, not in
  // the order in which the events were added.
  EXPECT_EQ(CurrentPlayer().GetGroups(AchievementType::Permanently), (std::vector<std::int32_t>{202, 201, 209}));
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 2) << "including the one for the lumber mill";

  // The handler holds a share of the counter, so the counter lives as long as the handler, even
  // after the test body has ended.
  const auto changes = std::make_shared<int>(0);
  Achievements().OnChangeAchievement.Add([changes](std::int32_t, std::int32_t, bool) { ++*changes; });
  // One friend completes the third achievement. Checking twice shows that the second evaluation
  // does not signal the same completion again.
  History().IncreaseActionCount(ActionTypes::FriendCount_All, -1, 1);
  check();
  check();
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 3);
  EXPECT_EQ(*changes, 1) << "reported only once";

  EXPECT_TRUE(Achievements().HasNewAchievements(AchievementType::Beginer));
  EXPECT_FALSE(Achievements().HasNewAchievements(AchievementType::Permanently));
  // Sending the events again rebuilds the list, and the seen time must survive that, or the mark
  // would come back.
  Achievements().SetLastSeenTime(AchievementType::Beginer);
  Quests().SetGameEvents(events);
  EXPECT_FALSE(Achievements().HasNewAchievements()) << "the player has seen the new achievement";

  const auto guide = Achievements().GetAchievements(AchievementType::Beginer).front();
  // A claimed achievement no longer counts as completed, so the number falls from 3 to 2. The
  // second call returns false and neither pays nor sends anything.
  EXPECT_TRUE(guide->ReceiveReward({}));
  EXPECT_FALSE(guide->ReceiveReward({})) << "once";
  EXPECT_EQ(Self().Gold(), 100);
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 2);
  // The event was added with IsRewardReceived set to false. Refreshing must still keep the claim,
  // or the reward could be taken twice.
  guide->Refresh();
  EXPECT_TRUE(guide->isReceived());
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 2);
  const auto requests = reported<ExecuteProtectedScriptRequest>();
  ASSERT_EQ(requests.size(), 1u);
  // The request carries the achievement's id in its Time field.
  EXPECT_EQ(requests[0].Time, Guide);
  EXPECT_EQ(requests[0].ScriptName, "RewardGuideAchievementAndNext");
}

TEST_F(QuestStateTest, AMissionOfTheDayCountsFromItsStart) {
  constexpr std::int32_t DailyFight = 1005, Fights10 = 4031;
  // These 5 fights happen before the events arrive, so they show which achievements look at the
  // total and which start from a later count.
  History().IncreaseActionCount(ActionTypes::MonsterGroupKillCount_All, -1, 5);
  addAchievement(1, Fights10);
  addAchievement(2, DailyFight);
  // Same achievement as above, but with a stored starting count of 4, so 5 fights give an amount
  // of 1.
  add(EventTypes::Achievement, 3, DailyFight,
      {{"AchievementId", std::int64_t{DailyFight}}, {"init_78", std::int64_t{4}}});  // counted since an earlier session
  const auto amounts = [&] {
    std::vector<std::int32_t> inEventOrder;
    for (const auto& each : Achievements().GetAchievements()) inEventOrder.push_back(each->CurrentAmount());
    return inEventOrder;
  };
  Quests().SetGameEvents(events);
  // The permanent achievement shows the total of 5. The daily one without a stored start begins at
  // the current total and shows 0.
  EXPECT_EQ(amounts(), (std::vector{5, 0, 1}));

  History().IncreaseActionCount(ActionTypes::MonsterGroupKillCount_All, -1, 2);
  Quests().SetGameEvents(events);
  // Two more fights give 7 in total. The second entry shows 7 - 5 = 2, and would be 0 if the
  // rebuild had taken a new start. The third shows 7 - 4 = 3.
  EXPECT_EQ(amounts(), (std::vector{7, 2, 3})) << "the starting count survives a rebuild of the list";
  EXPECT_EQ(Achievements().GetCompletedAchievementsCount(), 1);
}

TEST_F(QuestStateTest, SignalsWhenAMissionIsNoLongerComplete) {
  constexpr std::int32_t Level5 = 4021;
  addAchievement(1, Level5);
  Self().SetLevel(5);
  Quests().SetGameEvents(events);
  // After this line the badge is changed by the handler alone. A value of 0 at the end therefore
  // proves that the signal was sent and that the count was already up to date at that moment.
  std::int32_t badge = Achievements().GetCompletedAchievementsCount();
  ASSERT_EQ(badge, 1);
  const Connection connection = Achievements().OnChangeAchievement.connect(
      [&](std::int32_t, std::int32_t, bool) { badge = Achievements().GetCompletedAchievementsCount(); });
  Self().SetLevel(4);
  check();
  EXPECT_EQ(badge, 0);
}

TEST_F(QuestStateTest, NewbieQuestsCountThePlayersActions) {
  constexpr std::int32_t Timber10 = 1, Mill = 2, Fight = 4;
  Self().CreateTime = Start;
  // Collected before the quest list arrives, so it must not be added to the 95 in the record, or
  // the reward would be claimable straight away.
  History().IncreaseActionCount(ActionTypes::COLLECT, 10000, 100);
  int changes = 0;
  NewbieQuests().OnChangeNewbieQuest.Add([&] { ++changes; });
  const auto record = [](std::int16_t day, std::int32_t id, std::int64_t count, std::int8_t received) {
    Proto_NewbieQuest quest;
    quest.QuestDay = day;
    quest.QuestId = id;
    quest.CurrentCount = count;
    quest.Received = received;
    return quest;
  };
  NewbieQuests().SetNewbieQuestData({record(1, Timber10, 95, 0), record(1, Mill, 0, 1), record(2, Fight, 0, 0)});
  // No time has passed since CreateTime, so the current day comes from the latest day in the
  // records and not from the clock.
  EXPECT_EQ(NewbieQuests().GetNewbieQuestCurrentDay(), 2);
  EXPECT_EQ(NewbieQuests().GetNewbieQuestReceivableCount(), 0);
  EXPECT_EQ(NewbieQuests().GetLastNewbieQuestUpdateTime(), Timer::GetLocalDateTime());

  // Frames run before the signals are counted, so that a change noticed in a frame update is
  // included.
  frames(11);
  EXPECT_EQ(changes, 1) << "only the new list was reported";
  // Raises the recorded count from 95 to 100, which makes the reward claimable and gives its day
  // the state New.
  History().IncreaseActionCount(ActionTypes::COLLECT, 10000, 5);
  frames(11);
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(NewbieQuests().GetNewbieQuestReceivableCount(), 1);
  EXPECT_EQ(NewbieQuests().GetNewbieQuestStateOfDay(1), NewbieQuestState::NewbieQuestStateOfDay::New);

  const auto timber = NewbieQuests().GetNewbieQuestWithDayAndQuestId(1, Timber10);
  EXPECT_TRUE(timber->ReceiveReward({}));
  EXPECT_FALSE(timber->ReceiveReward({})) << "once";
  EXPECT_EQ(Self().Gold(), 150);
  // Refreshing after the claim must not make the reward available again.
  timber->Refresh();
  EXPECT_FALSE(timber->ReceiveReward({}));
  frames(11);
  // One reward was already received in the records and one was just claimed. Both belong to day 1,
  // so that day is clear.
  EXPECT_EQ(NewbieQuests().GetNewbieQuestReceivedCount(), 2);
  EXPECT_EQ(NewbieQuests().GetNewbieQuestStateOfDay(1), NewbieQuestState::NewbieQuestStateOfDay::Clear);
  EXPECT_EQ(reported<GetNewbieRewardRequest>().size(), 1u);

  changes = 0;
  // Sets the clock forward without running a frame, so the first check depends on the time alone.
  // The frames that follow must report the end once, not repeatedly.
  clock->time += std::chrono::seconds(PlayerRows().PlayerSettings()->NewbieQuestTime);
  EXPECT_TRUE(NewbieQuests().IsNewbieQuestFinished());
  frames(31);
  EXPECT_EQ(changes, 1) << "reported once when the time is over";
}

}  // namespace
}  // namespace talvora
