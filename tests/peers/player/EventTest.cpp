/*
 * Checks how the server accepts quests, ends a quest's waiting time for gems and refuses scripts
 * that a player may not ask for. SetUp writes the events directly into Ann's record. The first
 * test plays through the client and starts the game twice, so that the second start shows what the
 * server kept. The others post single requests and compare the result codes.
 */
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "tests/peers/player/Neighbourhood.hpp"

namespace talvora {
namespace {

using namespace GameEventSystem;
using enum NetworkResultCode;

// Ann has a quest that waits on the board, three on the world map, and an achievement.
class EventTest : public Neighbourhood {
 protected:
  // These serials follow from the order of the types in SetUp: 1 is the random quest, 2 to 4 are
  // the world quests and 5 is the achievement. Reordering that list breaks them.
  static constexpr std::int32_t BoardQuest = 1, FirstWorldQuest = 2, Achievement = 5;

  void SetUp() override {
    ann.Change([](PlayerRecord& record) {
      using enum EventTypes;
      auto& events = record.Events.Events.GameEventData;
      for (const EventTypes type : {RandomQuest, WorldQuest, WorldQuest, WorldQuest, EventTypes::Achievement}) {
        GameEvent& event = events.emplace_back();
        // The size already includes the new event, so serials start at 1. The achievement gets
        // serial 5 and ID 105.
        event.Serial = static_cast<std::int32_t>(events.size());
        event.ID = 100 + event.Serial;
        event.Type = type;
      }
      WriteVariable(events.front().LocalVariables.values, "Slot", std::int64_t{2});
      WriteVariable(events.front().LocalVariables.values, "RegenCost", std::int64_t{7});
      // The 2 in the name matches the Slot of the board quest. This timer is what keeps that quest
      // waiting.
      WriteVariable(record.Events.GlobalVariables.values, "QuestTimer2", std::int64_t{2'000'000'000});
    });
  }
  NetworkResultCode CodeOf(const XDR::IMessage& request) { return NetworkResultCode{ResultCodeOf(*ann.Post(request))}; }
};

TEST_F(EventTest, QuestsThatWereAcceptedOrPaidForAreSoAfterARestart) {
  GameData& before = StartGame();
  ASSERT_FALSE(before.GetQuest(BoardQuest)->IsValid());
  const std::int64_t gems = before.PlayerData().Gem();
  before.ForceRegenQuest(BoardQuest, {});
  // The later serial is accepted first, so the checks below can tell the order of acceptance from
  // the order of serials.
  before.AcceptQuest(FirstWorldQuest + 1, {});
  before.AcceptQuest(FirstWorldQuest, {});

  GameData& after = StartGame();
  EXPECT_TRUE(after.GetQuest(BoardQuest)->IsValid());
  // The 7 is the RegenCost from SetUp.
  EXPECT_EQ(after.PlayerData().Gem(), gems - 7);
  EXPECT_EQ(after.GetActiveQuests().at(4)->Serial(), FirstWorldQuest + 1);
  EXPECT_EQ(after.GetActiveQuests().at(5)->Serial(), FirstWorldQuest);
}

// The steps build on each other: the first one fills slot 5, which makes the second a duplicate
// even in free slot 6, and the third fails because its slot is taken.
TEST_F(EventTest, OnlyTwoWorldQuestsAreAcceptedEachOnce) {
  const struct {
    std::int32_t Serial, Slot;
    NetworkResultCode Code;
  } steps[] = {{FirstWorldQuest, 5, {}},
               {FirstWorldQuest, 6, DUPLICATE_REQUEST},
               {FirstWorldQuest + 1, 5, MAX_REACHED},
               {FirstWorldQuest + 1, 7, PARAMETER_OUT_OF_RANGE},
               {BoardQuest, 6, INVALID_OBJECT_TYPE},
               {77, 6, MISSING_OBJECT}};
  for (const auto& [serial, slot, code] : steps) {
    AcceptQuestRequest request;
    request.EventSerial = serial;
    request.Slot = slot;
    EXPECT_EQ(CodeOf(request), code) << serial << " into " << slot;
  }
}

// Script names are case-sensitive, and an EventID other than 0 is refused even with a permitted
// name. The last case gets past the FORBIDDEN check but names a script that isn't defined.
TEST_F(EventTest, OnlyTheScriptsOfOwnAchievementsMayBeAskedFor) {
  const struct {
    const char* Script;
    std::int32_t EventId, Serial;
    NetworkResultCode Code;
  } cases[] = {{"Patch", 0, Achievement, FORBIDDEN},
               {"rewardachievement", 0, Achievement, FORBIDDEN},
               {"RewardAchievement", 101, Achievement, FORBIDDEN},
               {"RewardDailyAchievement", 0, 77, MISSING_OBJECT},
               {"RewardDailyAchievement", 0, BoardQuest, INVALID_OBJECT_TYPE},
               {"SetAchievementExposed", 0, Achievement, NOT_DEFINED}};
  for (const auto& [script, eventId, serial, code] : cases) {
    ExecuteProtectedScriptRequest request;
    request.ScriptName = script;
    request.EventID = eventId;
    request.EventSerial = serial;
    EXPECT_EQ(CodeOf(request), code) << script << " for " << serial;
  }
}

}  // namespace
}  // namespace talvora
