/*
 * Runs short scripts tick by tick on the client's script interpreter and checks the result of each
 * tick, along with what it leaves in variables, goods, action counts and the event list. The
 * fixture designs helper events 901 to 903. start() then turns a one-line script into the Main
 * block of event 900 and adds that event, and ticks() executes the block, so start() has to come
 * first. Actions for the interface end in RecordingUi, which keeps their report so that a test can
 * answer them later.
 */
#include "client/scripts/ScriptUi.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/client/events/ScriptTest.hpp"

namespace talvora {
namespace {

struct RecordingUi : GameEventSystem::ScriptUi {
  std::vector<GameEventSystem::ActionCall> calls;
  // Only the report of the latest action is kept, so a test has to answer an action before the
  // next one is performed.
  ActionReport pending;
  std::map<std::string, std::shared_ptr<std::int32_t>> targets;
  int searches = 0;

  void Perform(const GameEventSystem::ActionCall& call, ActionReport report) override {
    calls.push_back(call);
    pending = std::move(report);
  }
  GameEventSystem::TargetProbe FindEventActionTarget(const std::string& name, bool) override {
    ++searches;
    // The name is looked up with contains() first, because operator[] would insert an empty entry.
    // An unknown name yields an empty probe.
    if (!targets.contains(name)) return {};
    // The probe holds a weak pointer, so it doesn't keep the value alive. Once a test replaces the
    // entry in targets, the probe answers nullopt, which tells the caller that the widget is gone.
    return [target = std::weak_ptr(targets[name])] {
      return target.expired() ? std::nullopt : std::optional(*target.lock());
    };
  }
  bool IsUiActive(const std::string& screen) override { return screen == "UIShop"; }
};

class BehaviorsTest : public ScriptTest {
 protected:
  BehaviorsTest() {
    Game().Connect(ui);
    // Other has two blocks named Twice with different results, so a case can tell which one was
    // reached: only the public one changes N. Again, Circle and Initialize each lead back to
    // themselves, which has to end in an error instead of an endless recursion.
    design(R"(
event Other 901 Library
  public Twice
    repeat 2
      set $N = $N + 1
  private Twice
    idle
  public Again
    call Other, Again
event Snake 903 Library
  private Circle
    load Snake, Circle
event Breeder 902 Triggers
  private Initialize
    add Breeder
)");
  }

  // `|` separates the lines of the script.
  LiveEventPtr start(const std::string& script) {
    std::string source = "event Test 900 Triggers\n  local N = 0\n  private Main\n    ";
    // Each `|` becomes a line break with the indentation of Main's body. Two spaces after it nest
    // the line one level deeper, as in "repeat 3|  check ...".
    for (const char letter : script) source += letter == '|' ? "\n    " : std::string(1, letter);
    design(source);
    return event = add(900);
  }
  // Returns the initial of each tick's result (running, success or failure), or ! for an error.
  std::string ticks(std::size_t count) {
    std::string answers;
    while (answers.size() < count) {
      try {
        PlayerScriptHost host;
        // The status is the index into the text: 1 is r, 2 is s and 3 is f. Host and interpreter
        // are new for each tick, so the progress of a script can't be kept in them.
        answers += "?rsf"[static_cast<int>(GameEventSystem::Interpreter(host, event.get()).Execute("Main"))];
      } catch (const GameEventSystem::ScriptError&) {
        answers += '!';
      }
    }
    return answers;
  }

  const std::shared_ptr<RecordingUi> ui = std::make_shared<RecordingUi>();
  LiveEventPtr event;
};

TEST_F(BehaviorsTest, ScriptsReturnAStatusEachTick) {
  // In the third case N becomes 10, then the wait raises it to 11 and 12 (two times r) and to 13,
  // after which the same tick doubles it to 26. The count 4294967297 is 2^32 + 1 and is cut to 32
  // bits, so that loop runs once. The call of Twice changes the N of event 900: two runs of two
  // steps make 4.
  const struct {
    const char *Script, *Answers;
    std::int64_t N;
  } cases[] = {
      {"all", "s", 0},
      {"any", "f", 0},
      {"set $N = $N + 10|wait PreIncrement(N) == 13|set $N = $N * 2", "rrs", 26},
      {"any|  check PreIncrement(N) < 0|  idle|  set $N = 9", "ss", 2},
      {"repeat 3|  check PreIncrement(N) < 0", "rrsr", 4},
      {"repeat 0|  set $N = 1", "s", 0},
      {"repeat 4294967297|  set $N = $N + 1", "s", 1},
      {"once|  check PreIncrement(N) > 1", "fff", 1},
      {"call 901, Twice", "rsrs", 4},
      {"load 901, Twice", "rs", 2},
      {"call 901, Missing", "!", 0},
      {"call 901, Again", "!!", 0},
      {"add 902", "!", 0},
      {"set $N = $N + 1|add all [901, 777]", "!!", 1},
      {"compare 0, false, 5, 5.0", "f", 0},
      {"compare 6, false, 5, 5", "f", 0},
      {"check $Missing == $Missing", "f", 0},
      {"check [1, 2] == [1, 2, 3]", "s", 0},
      {"check [1, 2] != [3, 2]", "f", 0},
      {"check longs[] > [1]", "s", 0},
      {"check \"Main\" == \"MAIN\"", "s", 0},
      {"check \"a\" < \"b\"", "f", 0},
      {"check client false", "f", 0},
      {"check ui Nobody, Enabled, false", "s", 0},
      {"check object Nobody, Clicked, false", "f", 0},
      {"check object TerrainGrid, Enabled, false", "s", 0},
      {"check object TerrainGrid, Clicked, false", "f", 0},
      {"check screen UIShop, true|check dim UIShop, false|check popup false", "s", 0},
      {"check achievement 4021", "f", 0},
      {"check achievement 5001", "s", 0},
      {"check achievement 77", "f", 0},
  };
  // The length of the expected text decides how many ticks run, and N is read after the last of
  // them.
  for (const auto& [script, answers, n] : cases) {
    start(script);
    EXPECT_EQ(ticks(std::strlen(answers)), answers) << script;
    EXPECT_EQ(local(event, "N"), n) << script;
  }
  EXPECT_FALSE(events().HasEvent(901)) << "if one event is unknown, none on the list is added";
  // A block that loads itself already fails in start(), before any tick, while the block that
  // calls itself above fails only when it is executed.
  EXPECT_THROW(start("load 903, Circle"), GameEventSystem::ScriptError);
}

TEST_F(BehaviorsTest, ADelayEndsByTheClock) {
  start("delay 1500");
  EXPECT_EQ(ticks(1), "r");
  clock->time += std::chrono::milliseconds(1499);
  EXPECT_EQ(ticks(1), "r");
  clock->time += std::chrono::milliseconds(1);
  // The first of these ticks ends the delay at exactly 1500 ms, and the second starts a new one.
  EXPECT_EQ(ticks(2), "sr");
}

TEST_F(BehaviorsTest, GoodsAreChangedCompletelyOrNotAtAll) {
  start(
      "give items [Timber, Trout], [5, 2], false|take items [Timber], [9]|give goods Gem, 3, false|give goods Gold, 9, "
      "true"
      "|give exp 7, false|give reward Gold, 0, 25|count TALK, 4, -1|set @Seen = Goods(Gem)");
  EXPECT_EQ(ticks(1), "s");
  // Five were given and nine taken: the count ends at 0, not at -4.
  EXPECT_EQ(Items().GetItemCount(10000), 0);
  EXPECT_EQ(Self().Gold(), 25) << "on the client, scripts don't grant a quest's reward";
  EXPECT_EQ(Self().Exp(), 7);
  EXPECT_EQ(History().GetActionCount(GameEventSystem::ActionTypes::TALK, 4), -1);
  EXPECT_EQ(ReadVariable(events().Globals.values, "Seen", std::int64_t{}), 3);

  // In both scripts the entry for Trout comes first and the mistake after it: a missing amount,
  // then a negative one. Trout must stay at 2, which shows that the lists are checked before
  // anything is changed.
  for (const char* script : {"give items [Trout, Timber], [1], false", "take items [Trout, Timber], [1, -1]"}) {
    start(script);
    EXPECT_EQ(ticks(1), "!");
    EXPECT_EQ(Items().GetItemCount(10002), 2);
  }
}

TEST_F(BehaviorsTest, ABlockingActionWaitsForItsReport) {
  start("act UIDialogue, true, [4294967297], [1.9, -1.9], [Hello]");
  EXPECT_EQ(ticks(2), "rr");
  // Two ticks, but one call: a waiting action isn't performed again. Its numbers are converted on
  // the way, 4294967297 to 1 in 32 bits, and 1.9 and -1.9 towards zero.
  ASSERT_EQ(ui->calls.size(), 1u);
  EXPECT_EQ(ui->calls[0].Longs, std::vector{1});
  EXPECT_EQ(ui->calls[0].Floats, (std::vector{1.0f, -1.0f}));
  ui->pending(3);
  // The report 3 makes the action fail. The next tick performs it anew, so the report 1 below
  // answers the second call.
  EXPECT_EQ(ticks(2), "fr");
  ui->pending(1);
  EXPECT_EQ(ticks(1), "s");

  start("act ClickLock, false, [], [], []");
  EXPECT_EQ(ticks(1), "s");
  ui->pending(0);
  EXPECT_EQ(ticks(1), "s") << "a late report changes nothing";
}

TEST_F(BehaviorsTest, AWidgetIsSearchedAgainOnlyWhenItIsGone) {
  ui->targets["Button"] = std::make_shared<std::int32_t>(1);
  start("wait check ui Button, Clicked, true");
  EXPECT_EQ(ticks(3), "rrr");
  EXPECT_EQ(ui->searches, 1);
  // The assignment destroys the old value, so the cached probe expires and the next tick has to
  // search again. It finds 3, which counts as clicked, whereas 1 didn't.
  ui->targets["Button"] = std::make_shared<std::int32_t>(3);
  EXPECT_EQ(ticks(1), "s");
}

TEST_F(BehaviorsTest, TheListKeepsItsEventsAndItsOutdatedIndexes) {
  using GameEventSystem::EventTypes, GameEventSystem::LongList;
  // Counter holds the next serial, so the event that start() adds gets 41.
  WriteVariable(events().Globals.values, "Counter", std::int64_t{41});
  start("replace all [900, 901]");
  EXPECT_EQ(event->Serial, 41);
  // The index by type is still empty, although an event of this type has just been added.
  EXPECT_EQ(events().GetEventIDsByType(EventTypes::Triggers), LongList{});
  EXPECT_EQ(ticks(2), "ss");
  events().RemoveMarked();
  EXPECT_EQ(events().GetEventSerialsByID(900), std::set{41}) << "an event on the list doesn't replace itself";
  // The first tick adds 901 with serial 42. The second replaces it with 43, and RemoveMarked()
  // drops the old one.
  EXPECT_EQ(events().GetEventSerialsByID(901), std::set{43});

  WriteVariable(events().Globals.values, "Counter", std::int64_t{41});
  // The serial 42 is free again, but the gap isn't filled: the answer lies past 43, the highest
  // serial on the list.
  EXPECT_EQ(events().GenerateSerial(), 44) << "41 is taken";

  // The record is taken while 901 is still on the list, which is why 901 is back after
  // SetGameEvents() below.
  auto record = events().ToRecord();
  events().RemoveBySerial(43);
  // RemoveBySerial() leaves the ID in the index, and only RemoveByID() takes it out.
  EXPECT_EQ(events().GetEventIDs(), (LongList{900, 901}));
  events().RemoveByID(901);
  EXPECT_EQ(events().GetEventIDs(), LongList{900});
  Quests().SetGameEvents(record);
  // This compares pointers: an event that is still on the list stays the same object when a record
  // is read.
  EXPECT_EQ(events().Get(41), event);
  EXPECT_EQ(events().GetEventIDsByType(EventTypes::Library), LongList{901});
}

}  // namespace
}  // namespace talvora
