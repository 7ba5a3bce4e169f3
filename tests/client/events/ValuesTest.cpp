/*
 * Evaluates expressions of the script language and compares the results with expected values.
 * expect() writes each expression into a new event 900 as the local variable X, adds the event and
 * reads X through an Evaluator. The groups cover arithmetic and list functions, reads from the
 * master data tables and quantities taken from the player's state. The last test follows a value
 * that is measured from the moment its event was added.
 */
#include "client/scripts/values/Quantities.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/client/events/ScriptTest.hpp"

namespace talvora {
namespace {

class ValuesTest : public ScriptTest {
 protected:
  using Longs = GameEventSystem::LongList;
  using Texts = std::vector<std::string>;
  using Case = std::pair<std::string, std::optional<GameEventSystem::ScriptValue>>;  // empty if it fails

  // Gives a literal the type std::int64_t, which whole numbers have in a ScriptValue.
  static std::int64_t whole(std::int64_t number) { return number; }

  void expect(const std::vector<Case>& cases) {
    for (const auto& [expression, expected] : cases) {
      // Self refers to itself and fails when it is read. The other cases still succeed, so a local
      // like this isn't evaluated when the event is added. Each case gets a new event, so a
      // changed Five doesn't reach the next case.
      design("event Test 900 Triggers\n  local Five = 5\n  local Word = \"b\"\n  local Self = $Self\n  local X = " +
             expression);
      std::optional<GameEventSystem::ScriptValue> value;
      // An error while adding the event or while reading X leaves value empty, which is what a
      // case with {} expects.
      try {
        PlayerScriptHost host;
        value = GameEventSystem::Evaluator(host, add(900).get()).GetLocalVariable("X");
      } catch (const GameEventSystem::ScriptError&) {
      }
      EXPECT_TRUE(value == expected) << expression << " is " << testing::PrintToString(value);
    }
  }
};

TEST_F(ValuesTest, Functions) {
  // An expected {} means that the expression fails, while ScriptValue() means that it succeeds
  // without a value. Whole numbers wrap around on overflow, and 0.5 * 5 is cut to 2 only after the
  // multiplication. Distinct keeps the length of its list and fills up with 0 or empty texts. In
  // the case of increments, the items are evaluated from left to right: Five goes from 5 to 6, 5,
  // 4 and 5 again.
  expect({
      {"9223372036854775807 + 1", INT64_MIN},
      {"-9223372036854775808 - 1", INT64_MAX},
      {"1 + 2 * 3 - 4", whole(3)},
      {"-7 / 2", whole(-3)},
      {"7.5 / 2", whole(3)},
      {"0.5 * $Five", whole(2)},
      {"1 / 0", {}},
      {"Power(2, 10)", whole(1024)},
      {"Power(2, 63)", {}},
      {"Sqrt(17)", whole(4)},
      {"Sqrt(-1)", {}},
      {"Sum([1, 2, $Five])", whole(8)},
      {"SumOfProducts([2, 3], [10, 100, 7])", whole(320)},
      {"SumOfProducts([2, 3], [10])", {}},
      {"[10, 20, 30][4294967297]", whole(20)},
      {"[10, 20, 30][3]", {}},
      {"[10, 20, 30][-1]", {}},
      {"[true, false][1]", false},
      {"Size(texts[])", whole(0)},
      {"Size($Five)", {}},
      {"Distinct([3, 1, 3, 2, 1])", Longs{3, 1, 2, 0, 0}},
      {"Distinct([$Word, \"a\", \"b\"])", Texts{"b", "a", ""}},
      {"Intersection([1, 2, 2, 3], [2, 3, 4])", Longs{2, 3}},
      {"Difference([1, 2, 2, 3], [2, 3, 4])", Longs{1}},
      {"Union([1, 2, 2, 3], [2, 3, 4])", Longs{1, 2, 3, 4}},
      {"ToList(4, $Word)", {}},
      {"ToList()", GameEventSystem::ScriptValue()},
      {"ToText(true)", std::string("True")},
      {"ToText(0.1)", std::string("0.1")},
      {"ToText(1e21)", std::string("1E+21")},
      {"ToLong(\" +42\\s\")", whole(42)},
      {"ToLong(\"4x\")", {}},
      {"ToLong(-2.9)", whole(-2)},
      {"Max(1, $Five) * Min(2, $Five)", whole(10)},
      {"Contains([1, 2], 2)", true},
      {"[PostIncrement(Five), $Five, PreDecrement(Five), PostDecrement(Five), PreIncrement(Five)]",
       Longs{5, 6, 5, 5, 5}},
      {"PreIncrement(Missing)", {}},
      {"RandomBetween(1, 2)", {}},
      {"function(30)", {}},
      {"function(0, 1)", {}},
      {"$Word + 1", {}},
      {"$Self", {}},
      {"$Missing", GameEventSystem::ScriptValue()},
  });
}

TEST_F(ValuesTest, TableReads) {
  expect({
      {"ItemPrices([Timber, Trout])", Longs{4, 5}},
      {"ItemExps([77])", {}},
      {"ItemsInGroup(itemgroup.Wood)", Longs{10000}},
      {"ItemsInGroup(77)", {}},
      {"ItemsInLevelRange(5, 3)", Longs{}},
      {"ValidIds([-1, 7, -1, -2])", Longs{7, -2}},
      {"RequestLines(npc.Hazel)[0]", std::string("MASTERDATA_NPC_HAZEL_ASK_1")},
      {"ThanksLines(5)", {}},
      {"[LineSpeaker(4), LineFace(4), LineSide(4), LineSpeaker(99)]", Longs{1002, 1, 1, 0}},
      {"LineText(99)", std::string()},
      {"RewardBoxAmount", {}},
      {"mission(TargetValue, Lumberjack_2)", whole(1000)},
      {"mission(Title, Lumberjack_2)", std::string("MASTERDATA_MISSION_LUMBERJACK_2")},
      {"ToLong(mission(Group, 77))", whole(0)},
      {"Size(missions(Daily))", whole(3)},
      {"missions(Monthly)", {}},
  });
}

TEST_F(ValuesTest, Quantities) {
  Self().SetLevel(3);
  Items().AddItem(10000, 7, 0, false);
  // The history gets another number than the inventory, 3 instead of 7, so the cases can tell held
  // goods from acquired ones. AcquiredSince subtracts the given start value: 3 - 1 = 2.
  History().IncreaseActionCount(GameEventSystem::ActionTypes::ITEM_ACQUIRED, 10000, 3);
  // ThisWeek lies 172,800 seconds before Today. That is two days, so the week begins on Monday at
  // the same local hour.
  expect({
      {"Now", whole(Start)},
      {"Today", whole(1'699'974'000)},  // Wednesday began, nine hours before it did in UTC
      {"ThisWeek", whole(1'699'801'200)},
      {"Held(Products, Timber)", whole(7)},
      {"Held(AllItems, Timber)", {}},
      {"HeldOfEach(AllItems, [Timber, Trout])", Longs{7, 0}},
      {"HeldIds(AllItems)", Longs{10000}},
      {"HeldIds(GrowPiggies)", Longs{0}},
      {"Capacity(Items)", {}},
      {"Acquired(Materials, Timber)", whole(3)},
      {"Acquired(Piggies, Timber)", {}},
      {"AcquiredOfEach(Materials, null, [Timber])", Longs{3}},
      {"quantity(35, 0, [Timber])", {}},
      {"AcquiredSince(Materials, [Timber], [1])", Longs{2}},
      {"Loaded(Birds, 77, 1)", whole(0)},
      {"BirdLevel(999)", whole(1)},
      {"BuildingCount(Lumbermill)", whole(1)},
      {"Craftable", Longs{20001, 20002, 20201, 20202, 20301}},
      {"Gatherable", Longs{10000, 10002, 10003}},
      {"IsCartInSight", true},
      {"DriverCooldown", 0.0},
      {"quantity(10)", {}},
  });
}

TEST_F(ValuesTest, AllButFiveQuantitiesCanBeRead) {
  using namespace GameEventSystem;
  PlayerScriptHost host;
  std::vector<std::int32_t> failing;
  // The types run from 0 to 167. If quantities are added after these, the limit has to grow, or
  // they are not covered.
  for (std::int32_t type = 0; type < 168; ++type) {
    std::vector<NodePointer> parameters;
    // Each parameter gets a constant of the kind its signature asks for, a list for L and a number
    // otherwise, so that a failure comes from the quantity itself and not from a wrong argument.
    for (const char letter : SignatureOf(GameDataType{type}).Parameters)
      parameters.push_back(letter == 'L' ? MakeConstant(Longs{1}) : MakeConstant(whole(0)));
    try {
      Evaluator(host, nullptr).Evaluate(*MakeValue(EvaluableType::GAME_DATA, {type}, parameters));
    } catch (const ScriptError&) {
      failing.push_back(type);
    }
  }
  EXPECT_EQ(failing, (std::vector{10, 11, 12, 14, 15}));
}

TEST_F(ValuesTest, GrowthCountsFromTheStartOfTheEvent) {
  // This is more than 32 bits can hold, so a start value that is cut anywhere on its way would
  // show.
  constexpr std::int64_t Rich = 5'000'000'000;
  design("event Test 900 Triggers\n  local Growth = MoreGoods(Gold)\n  local Sum = 2 + 3");
  Self().SetGold(Rich);
  const LiveEventPtr event = add(900);
  // The amount of gold at the start is stored among the event's local variables, under a generated
  // name.
  EXPECT_EQ(local(event, "init_4"), Rich);
  EXPECT_EQ(local(event, "Sum"), 5) << "constant expressions are evaluated only once";

  Self().SetGold(Rich - 50);
  // The list goes through its record before Growth is read, so the start value has to survive
  // that: 4,999,999,950 - 5,000,000,000 = -50.
  Quests().SetGameEvents(events().ToRecord());
  PlayerScriptHost host;
  EXPECT_TRUE(GameEventSystem::Evaluator(host, event.get()).GetLocalVariable("Growth") ==
              GameEventSystem::ScriptValue(whole(-50)));
}

}  // namespace
}  // namespace talvora
