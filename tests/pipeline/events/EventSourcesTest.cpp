/*
 * Checks the text form of game events in both directions: readEvents turns source into a table
 * plus a list of mistakes, printEvents turns a table back into source, and checkEvents searches a
 * table that was read for faults in its logic. The tests pass their sources through one helper
 * that runs the first and, on request, the last of these steps. Names such as tables, items and
 * texts are resolved with the vocabulary of the sample world, so changes to that world can change
 * the expected results.
 */
#include <gtest/gtest.h>

#include "client/protocol/ScriptNodes.hpp"
#include "pipeline/events/EventSources.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora::GameEventSystem {
namespace {

// The source is registered under the name "test", which is why expected reports start with
// "test:". The checks run only on a table that was read without mistakes, so a report never mixes
// mistakes from both stages.
ReadEvents read(const std::string& source, bool checks) {
  ScriptVocabulary vocabulary = sampleWorld().scriptVocabulary();
  ReadEvents events = readEvents({{"test", source}}, vocabulary);
  if (checks && events.Mistakes.none()) checkEvents(events, vocabulary);
  return events;
}

// Prints a copy that went through bytes, reads the printed text and compares the result with the
// table passed in. A loss in any of the three steps therefore shows up as a difference. The source
// is printed on failure, because the comparison itself doesn't say what differs.
void expectRoundTrip(const Master_GameEvents& table) {
  const auto loaded = table.Clone();  // writes the table to bytes and reads it again
  const std::string source = printEvents(*XDR::As<Master_GameEvents>(*loaded), sampleWorld().scriptVocabulary());
  const ReadEvents again = read(source, false);
  // An ASSERT in a helper leaves only the helper, not the test that called it. Here it skips the
  // comparison with a table that wasn't read completely.
  ASSERT_EQ(again.Mistakes.report(), "") << source;
  EXPECT_TRUE(again.Table == table) << source;
}

TEST(EventSourcesTest, TheSampleEventsAreTheSameAfterARoundTrip) {
  expectRoundTrip(*XDR::As<Master_GameEvents>(*sampleWorld().table("gameevents")));
}

// The script has to be readable, not sensible, so the checks stay off. With them, lines such as
// "add all [All, 8]" would be refused because there is no event 8.
TEST(EventSourcesTest, EveryKindCanBeWritten) {
  const ReadEvents all = read(R"(
event All 7 Library server
  local "an odd key" = "a \"quoted\" line\n and a blank\s"
  private Main
    any
      compare 9, true, null, flags[]
      check client [true] != [false]
      all
        idle
    take items [Timber], [1]
    give exp mission(Priority, Settler_1), false
    give goods Gem, -3, temp("X")
    add All
    remove 5
    replace local($Key)
    add all [All, 8]
    remove all missions(Weekly)
    replace all EventsOfKind(Tutorial)
    set @G = [1.5, -2.0, 1e300]
    set local "a key", @G[2] / (1 - Level) * 2.5
    give items QuestItems, longs[], true
    act CameraZoomIn, true, [], [3], [A, "b"]
    delay function(77, table(99), quantity(12, 1))
    wait
      once
        repeat 3
          check ui Button, Clicked, true
          check object TerrainGrid, 1, IsVisiting
    load All, Main
    call All, "Some Script"
    call protected 0, LineText(1)
    check screen UIShop, true
    check dim "", false
    unless check popup true
      give reward Item, Timber, RandomBetween(1, 2)
    check achievement Settler_1, 5
    count TALK, -1, 2
    end tutorial
)",
                              false);
  ASSERT_EQ(all.Mistakes.report(), "");
  std::set<const NodeKind*> kinds;
  // The lambda gets itself as a parameter, since a lambda stored with auto can't name itself in
  // its own body. It visits nested statements as well as the values inside them.
  const auto collect = [&](const auto& self, const NodePointer& node) -> void {
    kinds.insert(node->Kind);
    for (const auto* parts : {&node->Children, &node->Values})
      for (const NodePointer& part : *parts) self(self, part);
  };
  collect(collect, all.Table.Data[0].PrivateScripts.begin()->second.Root);
  // The set holds each kind once, however often the script uses it. A kind that is added to either
  // list makes this fail until the script above contains it.
  EXPECT_EQ(kinds.size(), BehaviorKinds().size() + ValueKinds().size());
  expectRoundTrip(all.Table);
}

// The first event shown comes from the row with Id 4012 and the second from row 4013, because the
// number is row.Id + 1. The macro's argument is inserted as a whole: a TargetValue of 1000 gives
// (1000 + 1) * 2 and not 1000 + 1 * 2. Row 4013 has no next row here, so its local is left out.
TEST(EventSourcesTest, RowsAndMacrosAreExpanded) {
  const ReadEvents events = read(R"(
macro double Amount
  give exp Amount * 2, false
for achievement where MissionGroup == 201
  event Step row.Id + 1 Triggers
    local Slot = next.Id
    private Main
      double row.TargetValue + 1
)",
                                 true);
  ASSERT_EQ(events.Mistakes.report(), "");
  const std::string source = printEvents(events.Table, sampleWorld().scriptVocabulary());
  // Only the end is compared, so events printed before these two don't matter.
  EXPECT_TRUE(source.ends_with(R"(
event Mission_Lumberjack_3 4013 Triggers
  local Slot = 4013
  private Main
    give exp ((1000 + 1) * 2), false

event Event_4014 4014 Triggers
  private Main
    give exp ((10000 + 1) * 2), false

)")) << source;
}

// The cases with an empty message are the permitted neighbours of refused ones. A reward before a
// read of Level is refused if both can run in turn, for example, but accepted if they are on
// separate branches of "any".
TEST(EventSourcesTest, MistakesAreReportedWithTheirLine) {
  // The script begins in line 3. Its lines are separated by |.
  const std::pair<std::string, std::string> cases[] = {
      {"fly away", "3: unknown statement fly"},
      {"idle|add Nobody", "4: there is no Nobody in gameevents"},
      {"add all [Test, 8]", "3: there is no event 8"},
      {"call Test, Main", "3: the event has no such script: Main"},
      {"load Test, Main", "3: the script includes itself"},
      {"act UIDialogue, true, [1, 2, 3], [], [NO_SUCH_KEY]", "3: there is no text NO_SUCH_KEY"},
      {"set $Text = LineText(99)", "3: the tutorial has no line 99"},
      {"act UIObjectClickMe, false, [], [], [Nowhere]", "3: there is no target Nowhere"},
      {"act UIDialogue, true, [1], [], [$Timer]", "3: UIDialogue has too few parameters"},
      {"act CameraZoomIn, true, [], [2.5], []", "3: an action's numbers must be whole"},
      {"give exp $Rewrad, false", "3: nothing sets the local Rewrad"},
      {"idle\n  local Weight = 4\n  local Weight = 5", "5: there are two locals Weight"},
      {"idle\n  local Wieght = 4", "1: nothing reads the local Wieght"},
      {"give exp 5", "3: too few parameters: IsReward is missing"},
      {"delay 1.5", "3: expected a whole number instead of a fraction"},
      {"check Level == true", "3: expected a whole number instead of a truth value"},
      {"check Held(Materials) > 0", "3: Held has too few parameters"},
      {"check Size(Level) > 0", "3: Size can't take a whole number"},
      {"check Exp > 0", "3: Exp has several meanings: write RewardType.Exp"},
      {"idle|  idle", "3: this line can't have indented lines below it"},
      {"check MoreGoods(Gold) > 0|check MoreGoods(Gem) > 0",
       "4: the event already has another starting value for this kind of quantity"},
      {"give exp 5, false|wait Level > 1", "3: goods or events change before the last wait of Main"},
      {"unless client Level > 1|  add Test", "4: goods or events change on a branch that the server can't follow"},
      {"give exp 5, false|check Held(Materials, Timber) > 1",
       "3: goods or events change before a condition that may fail"},
      {"give exp 5, false|any|  check Level * 2 > 9|  idle",
       "5: experience, level or goods are read after a reward, which is only credited after the script"},
      {"any|  give exp 5, false|  set $Timer = Level", ""},
      {"add Test|any|  all|    check Level > 1|    add Test|  all|    check Level > 2|    add Test|  idle", ""},
      {"idle\n  private Cancel|give exp 5, false|delay 1", "5: goods or events change before the last wait of Cancel"},
      {"idle\n  private Initialize|call protected Test, Gift\n  protected Gift|idle",
       "5: Initialize can't call a protected script: the server doesn't have the event yet"},
      {"wait MoreLevel > 0|check client MoreLevel > 0|unless Level > 1|  add Test", ""},
  };
  for (const auto& [script, mistake] : cases) {
    std::string source = "event Test 900 Triggers\n  private Main\n    ";
    for (const char letter : script) source += letter == '|' ? "\n    " : std::string(1, letter);
    // The whole report is compared, so a second, unexpected mistake fails the case too.
    EXPECT_EQ(read(source, true).Mistakes.report(), mistake.empty() ? "" : "test:" + mistake + "\n") << script;
  }
  EXPECT_EQ(read("event Order 900 RandomQuest", true).Mistakes.report(), "test:1: a quest needs a script Cancel\n");
  EXPECT_EQ(read("macro loop\n  loop\nevent Test 900 Triggers\n  private Main\n    loop", true).Mistakes.report(),
            "test:5: a macro includes itself\n");
}

}  // namespace
}  // namespace talvora::GameEventSystem
