/*
 * Checks how the server deals events to players and answers requests about them. Ben's requests
 * are built by hand and judged by their result codes, mostly after his stored record was changed
 * to set the scene. Ann's tests run the real client and then compare it with the server. SetUp
 * loads ben's events into a snapshot, from which the helpers look up serials and types, so a test
 * has to call Load again to see what the server has changed since.
 */
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/state/GameState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "pipeline/events/EventSources.hpp"
#include "tests/peers/events/EventsTest.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

class EventRequestsTest : public EventsTest {
 protected:
  using Code = NetworkResultCode;
  // A value-initialized enum is 0, so Granted is the result code zero.
  static constexpr Code Granted{};
  static constexpr std::int32_t Welcome = 10010, Lumberjack = 4011, DailyTimber = 1001, DailyReset = 1100001;

  void SetUp() override { Load(); }

  void Load() { dealt = ben.Do(GameEventSystem::EventsDataRequest()).Events.GameEventData; }
  // The id must be among the dealt events, because the result of the search is used unchecked. An
  // event that was completed after the last Load is still found here, which lets tests send its
  // old serial again.
  std::int32_t SerialOf(std::int32_t id) const { return std::ranges::find(dealt, id, &GameEvent::ID)->Serial; }
  // Keeps the order in which the server dealt the events, so front() is the first one of its type.
  std::vector<GameEvent> OfType(EventTypes type) const {
    std::vector<GameEvent> events;
    std::ranges::copy_if(dealt, std::back_inserter(events), [&](const GameEvent& each) { return each.Type == type; });
    return events;
  }

  Code CodeOf(const XDR::IMessage& request) { return Code{ResultCodeOf(*ben.Post(request))}; }
  // The request carries the event's id in Time. The server compares it with the event that has
  // this serial and answers INVALID_PARAMETER if they differ.
  Code Complete(std::int32_t serial, std::int32_t id) {
    GameEventSystem::EventCompleteRequest request;
    request.EventSerial = serial;
    request.Time = id;
    return CodeOf(request);
  }
  // The script name and the serial choose what is run. An eventId other than 0 is refused in the
  // steps below.
  Code Run(const std::string& script, std::int32_t serial, std::int32_t eventId = 0) {
    GameEventSystem::ExecuteProtectedScriptRequest request;
    request.ScriptName = script;
    request.EventSerial = serial;
    request.EventID = eventId;
    return CodeOf(request);
  }

  // The events as of the last Load, not a live view of the server's record.
  std::vector<GameEvent> dealt;
};

TEST_F(EventRequestsTest, MissingEventsAreAddedOnce) {
  EXPECT_EQ(OfType(EventTypes::Tutorial).size(), 1u);
  EXPECT_EQ(OfType(EventTypes::RandomQuest).size(), 4u);
  EXPECT_EQ(OfType(EventTypes::WorldQuest).size(), 7u);
  EXPECT_EQ(OfType(EventTypes::Triggers).size(), 2u);
  EXPECT_EQ(OfType(EventTypes::Achievement).size(), 3u + 2 + 10 + 1) << "daily, weekly, permanent, beginner";
  // The second Load must return an equal list, so asking again neither deals another set nor
  // changes the first one.
  const std::vector<GameEvent> first = dealt;
  Load();
  EXPECT_TRUE(dealt == first);
}

// Every player joins the story once, and doesn't see the chapters for earlier levels.
TEST_F(EventRequestsTest, ExistingPlayersJoinTheStoryAtTheNextChapter) {
  constexpr int MissingPie = 10032, MissingLantern = 10038, OldTower = 10044;
  for (const auto& [level, chapter] : {std::pair(1, MissingPie), {4, MissingLantern}, {7, OldTower}, {8, 0}}) {
    // Turns ben into an existing player without any story chapter, so the server has to choose one
    // by level: 10032 at level 1, 10038 at 4, 10044 at 7 and none at 8.
    ben.Change([&](PlayerRecord& record) {
      record.User.EventStart = 1;
      record.User.Level = level;
      record.Events.GlobalVariables = {};
      std::erase_if(record.Events.Events.GameEventData, [](const GameEvent& event) { return event.ID >= MissingPie; });
    });
    // The second round makes sure that the chapter isn't added again.
    for (int start = 0; start < 2; ++start) {
      Load();
      std::vector<int> chapters;
      for (const GameEvent& event : OfType(EventTypes::Triggers))
        if (event.ID >= MissingPie && event.ID <= OldTower) chapters.push_back(static_cast<int>(event.ID));
      // A chapter of 0 stands for an empty list. Other trigger events were left out above by their
      // ids.
      EXPECT_EQ(chapters, chapter ? std::vector{chapter} : std::vector<int>()) << "at level " << level;
    }
  }
}

TEST_F(EventRequestsTest, BeginnerMissionsContinueWhenNewOnesAreAdded) {
  constexpr std::int32_t Last = 5001, Added = 5002;
  // Makes mission 5001 the rewarded end of its chain, with no next mission. On the next Load it
  // must give way to 5002 instead of staying as a finished entry.
  ben.Change([&](PlayerRecord& record) {
    auto& events = record.Events.Events.GameEventData;
    auto& goal = std::ranges::find(events, Last, &GameEvent::ID)->LocalVariables.values;
    WriteVariable(goal, "NextAchievementId", std::int64_t{0});
    WriteVariable(goal, "IsRewardReceived", true);
  });
  Load();
  EXPECT_EQ(std::ranges::count(dealt, Last, &GameEvent::ID), 0);
  EXPECT_EQ(std::ranges::count(dealt, Added, &GameEvent::ID), 1);
}

TEST_F(EventRequestsTest, QuestsCanBeCompletedAtEveryLevel) {
  for (std::int32_t level = 1; level <= 20; ++level) {
    // Without stored events the server deals a fresh set that suits this level.
    ben.Change([&](PlayerRecord& record) {
      record.User.Level = level;
      record.Events.Events = {};
    });
    Load();
    int quests = 0;
    for (const GameEvent& event : dealt) {
      // Relies on the order of the enum: the types up to WorldQuest are the quests. The total of
      // 11 below is the 4 random quests plus the 7 world quests.
      if (event.Type > EventTypes::WorldQuest) continue;
      ++quests;
      // A missing variable gives an empty list, which fails the next check instead of passing
      // unnoticed.
      const auto wanted = ReadVariable(event.LocalVariables.values, "RequiredItems", GameEventSystem::LongList());
      EXPECT_TRUE(!wanted.empty() && wanted.size() <= 4) << level;
      for (const std::int64_t id : wanted) EXPECT_LE(id, 10005) << "the player has no workshop";
      EXPECT_GT(ReadVariable(event.LocalVariables.values, "RewardExp", std::int64_t{}), 0);
    }
    EXPECT_EQ(quests, 11) << level;
  }
}

TEST_F(EventRequestsTest, ReportedCompletionsAreChecked) {
  const GameEvent order = OfType(EventTypes::RandomQuest).front(), request = OfType(EventTypes::WorldQuest).front();
  // With no materials neither quest can be paid for, whatever items it asks for.
  ben.Change([](PlayerRecord& record) { record.Inventory.MaterialList.clear(); });
  EXPECT_EQ(Complete(order.Serial, order.ID), Code::NOT_COMPLETE_YET) << "the player doesn't have the items";
  EXPECT_EQ(Complete(request.Serial, request.ID), Code::NOT_COMPLETE_YET);
  // No dealt event has the serial 777. The next two lines use real serials, first with the id of
  // another event and then for a mission, which can't be completed by this request.
  EXPECT_EQ(Complete(777, order.ID), Code::MISSING_OBJECT);
  EXPECT_EQ(Complete(SerialOf(Welcome), order.ID), Code::INVALID_PARAMETER);
  EXPECT_EQ(Complete(SerialOf(DailyTimber), DailyTimber), Code::INVALID_OBJECT_TYPE);
  EXPECT_EQ(Complete(SerialOf(Welcome), Welcome), Granted);
  // The first completion removed the event on the server. SerialOf still finds its serial because
  // dealt wasn't reloaded.
  EXPECT_EQ(Complete(SerialOf(Welcome), Welcome), Code::MISSING_OBJECT);

  const std::int32_t daily = SerialOf(DailyTimber);
  // The client may report the daily reset, but it doesn't move the day: the mission keeps its
  // serial after the reload.
  EXPECT_EQ(Complete(SerialOf(DailyReset), DailyReset), Granted);
  Load();
  EXPECT_EQ(SerialOf(DailyTimber), daily) << "the day is not over by the server's clock";
}

TEST_F(EventRequestsTest, AQuestCannotBeDeclinedUntilItsWaitEnds) {
  GameEventSystem::EventCancelRequest request;
  request.EventSerial = OfType(EventTypes::RandomQuest).front().Serial;
  // The refused case comes first, because a granted one removes the quest. With 2 left the request
  // already succeeds, so the server allows for a small difference between the clocks.
  for (const auto& [left, result] : {std::pair(600, Code::NOT_COMPLETE_YET), std::pair(2, Granted)}) {
    const std::int64_t end = peers.Game().Now() + left;
    ben.Change([&](PlayerRecord& record) { WriteVariable(record.Events.GlobalVariables.values, "QuestTimer1", end); });
    EXPECT_EQ(CodeOf(request), result) << left;
  }
}

TEST_F(EventRequestsTest, OnlyScriptsOfThePlayersEventsAreRun) {
  const std::int32_t lasting = SerialOf(Lumberjack), daily = SerialOf(DailyTimber);
  // The right script for the right event is still refused until the goal has been counted.
  EXPECT_EQ(Run("RewardPermanentAchievement", lasting), Code::NOT_COMPLETE_YET);
  Count(ben, ActionTypes::COLLECT, 10000, 100);
  const struct {
    const char* Script;
    std::int32_t Serial, EventId;
    Code Result;
  } steps[] = {{"Patch", 0, 0, Code::FORBIDDEN},
               {"ResetAchievementStartDate", daily, 0, Code::FORBIDDEN},
               {"RewardPermanentAchievement", daily, 0, Code::FORBIDDEN},
               {"RewardDailyAchievement", daily, 101, Code::FORBIDDEN},
               {"RewardDailyAchievement", SerialOf(Welcome), 0, Code::FORBIDDEN},
               {"RewardDailyAchievement", 777, 0, Code::MISSING_OBJECT},
               {"SetAchievementExposed", lasting, 0, Granted},
               {"RewardDailyAchievement", daily, 0, Granted},
               {"RewardDailyAchievement", daily, 0, Code::DUPLICATE_REQUEST},
               {"RewardPermanentAchievement", lasting, 0, Granted},
               {"RewardPermanentAchievement", lasting, 0, Code::NOT_COMPLETE_YET}};
  for (const auto& [script, serial, eventId, result] : steps)
    EXPECT_EQ(Run(script, serial, eventId), result) << script << " " << serial;
  // 800 at the start plus 100 and 300 for the two granted rewards makes 1200. The refused steps
  // must add nothing.
  ben.Change([](PlayerRecord& record) { EXPECT_EQ(record.User.Gold, 800 + 100 + 300); });
}

TEST_F(EventRequestsTest, AWorldQuestIsAcceptedOnceIntoAFreeSlot) {
  const std::int32_t first = OfType(EventTypes::WorldQuest).front().Serial;
  const struct {
    std::int32_t Serial, Slot;
    Code Result;
  } steps[] = {{first, 5, Granted},
               {first, 6, Code::INVALID_OBJECT_STATE},
               {first + 1, 5, Code::MAX_REACHED},
               {first + 1, 7, Code::PARAMETER_OUT_OF_RANGE},
               {SerialOf(Welcome), 6, Code::MISSING_OBJECT},
               {777, 6, Code::MISSING_OBJECT}};
  for (const auto& [serial, slot, result] : steps) {
    GameEventSystem::AcceptQuestRequest request;
    request.EventSerial = serial;
    request.Slot = slot;
    EXPECT_EQ(CodeOf(request), result) << serial << " into " << slot;
  }
}

TEST_F(EventRequestsTest, AProtectedScriptRunsOnceOnClientAndServer) {
  ScriptVocabulary vocabulary = sampleWorld().scriptVocabulary();
  // The event calls the protected script, idles if that is refused, and then waits for a condition
  // that never holds. It therefore still exists at the second start.
  const auto design = GameEventSystem::readEvents({{"test", R"(
event Gift 900 Triggers
  private Main
    unless call protected 0, RewardGuideAchievement
      idle
    wait client false
)"}},
                                                  vocabulary)
                          .Table.Data.at(0);
  // The event is written straight into the stored record, since it isn't among those that the
  // server deals. Its id also serves as its serial.
  ann.Change([&](PlayerRecord& record) {
    GameEvent& event = record.Events.Events.GameEventData.emplace_back();
    event.ID = event.Serial = design.ID;
    event.Type = design.Type;
    event.PrivateScripts = design.PrivateScripts;
    WriteVariable(event.LocalVariables.values, "AchievementId", std::int64_t{5004});  // rewards a bolt for a fight
    WriteVariable(event.LocalVariables.values, "IsRewardReceived", false);
  });
  Count(ann, ActionTypes::MonsterGroupKillCount_All, -1, 1);
  // The second start loads the stored event again. The item count must stay at 2, as another
  // reward would raise it.
  for (int start = 0; start < 2; ++start) {
    Play();
    EXPECT_EQ(Items().GetItemCount(11000), 2);
    ExpectBothEndsAgree();
  }
}

TEST_F(EventRequestsTest, ClientAndServerReadTheSameQuantities) {
  using namespace GameEventSystem;
  Play();
  PlayerScriptHost client;
  // A quantity that can't be read becomes an empty value, so the two ends also agree if both
  // refuse it.
  const auto read = [](ScriptHost& host, const NodePointer& quantity) {
    try {
      return Evaluator(host, nullptr).Evaluate(*quantity);
    } catch (const ScriptError&) {
      return ScriptValue();
    }
  };
  // Runs inside a server session for ann, so the server's host reads the stored record while the
  // client's host reads the state loaded by Play.
  peers.Game().RunAs(ann.Id, [&](Session& session) {
    Random dice;
    ActingPlayer player(session, session.State<PlayerRecord>(), dice);
    RecordScriptHost server(player);
    for (std::int32_t type = 0; type < 168; ++type) {
      // The clock may move between the two readings, so the current time can't be compared.
      if (GameDataType{type} == GameDataType::CURRENT_TIME ||
          GameDataType{type} == GameDataType::CURRENT_TIME_IN_MILLISECOND)
        continue;
      for (const std::int64_t first : {0, 1, 2, 3, 4, 5, 6, 100, 1000}) {
        std::vector<NodePointer> parameters;
        // An L parameter gets a fixed list. Of the others only a leading one varies: with first =
        // 100, two plain parameters become 100 and 1.
        for (const char letter : SignatureOf(GameDataType{type}).Parameters)
          parameters.push_back(letter == 'L' ? MakeConstant(LongList{1, 2, 10000})
                                             : MakeConstant(parameters.empty() ? first : 1));
        const NodePointer quantity = MakeValue(EvaluableType::GAME_DATA, {type}, parameters);
        // Comparing the printed text works for any kind of value and shows both in a failure.
        EXPECT_EQ(testing::PrintToString(read(client, quantity)), testing::PrintToString(read(server, quantity)))
            << type << " of " << first;
      }
    }
  });
}

TEST_F(EventRequestsTest, TheTutorialEndsOnClientAndServer) {
  // These counts and the mill below are what the tutorial's steps wait for, so the script can run
  // to its end without anyone playing it. They have to be stored before Play loads the record.
  for (const ActionTypes deed :
       {ActionTypes::PiggyCount_FromCamp_All, ActionTypes::BirdCount_All, ActionTypes::MonsterGroupKillCount_All})
    Count(ann, deed, -1, 1);
  Count(ann, ActionTypes::ItemCount_GroupId, 2000, 1);
  Count(ann, ActionTypes::BuildingActivation_BuildingId,
        sampleWorld().scriptVocabulary().Names.at("building").at("Market"), 1);
  ann.Change([](PlayerRecord& record) {
    auto& mill = record.Village.BuildingList.emplace_back();
    mill.UID = 99;
    mill.BuildingId = 1000;
    mill.Level = 1;
  });
  Play();
  GameEventRunner::Instance().Activate(EventTypes::Tutorial);
  // Advances the game in steps of 0.1 until the script itself has set the flag.
  game->StepUntil([] { return Game().IsTutorialEnd; }, 0.1f);
  ExpectBothEndsAgree();
  EXPECT_FALSE(Quests().HasEvent(10017)) << "the tutorial's event on the map ends with the tutorial";
  EXPECT_EQ(game->Ask(MarketCreateRequest()).MarketId, 9) << "the tutorial's market";
}

}  // namespace
}  // namespace talvora
