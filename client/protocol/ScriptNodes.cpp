/*
 * Holds the tables of behaviour and value nodes, and builds nodes that refer to them. The
 * functions in the namespace operands describe single operands, and ListBehaviors and ListValues
 * combine them into kinds. BehaviorKinds and ValueKinds build each table once, at the first call,
 * and hand out views of it. Nodes keep a pointer into these tables, so a table must not change or
 * move once it exists. MakeConstant and MakeValue create value nodes, and MakeNode turns a
 * finished node into a shared, immutable one.
 */
#include "client/protocol/ScriptNodes.hpp"

#include <utility>

namespace talvora::GameEventSystem {
namespace operands {

using enum ValueType;

// The form alone decides the encoding, a 32-bit integer; LONG has no effect on it.
Operand Number(std::string_view name, std::string_view meaning = {}) {
  return {OperandForm::Number, name, LONG, meaning};
}
Operand Flag(std::string_view name) { return {OperandForm::Flag, name, BOOLEAN, {}}; }
Operand Constant(ValueType type) { return {OperandForm::Constant, "Value", type, {}}; }
Operand Value(std::string_view name, ValueType type, std::string_view meaning = {}) {
  return {OperandForm::Value, name, type, meaning};
}
// Null as the type accepts values of any type. The plural form covers all of the node's Values, so
// a kind can't combine it with operands made by Value.
Operand Params(std::string_view meaning = {}) { return {OperandForm::Values, "Params", Null, meaning}; }

// The number of each entry must equal its position, because ScriptNode and LoadNode use the class
// type as an index. LOAD is 21, for example, and must find LoadScript at position 21, so a new
// kind goes at the end. The order of the operands is their order on the wire, and swapping two of
// them changes the encoding.
std::vector<NodeKind> ListBehaviors() {
  const Operand child{OperandForm::Child, "child", Null, {}}, children{OperandForm::Children, "children", Null, {}};
  const Operand event = Value("EventID", LONG, "gameevents"), events = Value("EventID", LONG_ARRAY, "gameevents");
  const Operand items = Value("ItemIDs", LONG_ARRAY, "item"), amounts = Value("Amounts", LONG_ARRAY);
  const Operand isReward = Value("IsReward", BOOLEAN), set = Value("Set", BOOLEAN);
  const Operand id = Value("ID", STRING), status = Value("Status", LONG, "TargetStatus");
  const Operand key = Value("Key", STRING), script = Value("BehaviorNode", STRING);
  return {
      {0, "Selector", "any", {children}},
      {1, "Sequence", "all", {children}},
      {2,
       "CheckCondition",
       "compare",
       {Number("Comparator"), Flag("ClientSideOnly"), Value("Param1", Null), Value("Param2", Null)}},
      {3, "RemoveItems", "take items", {items, amounts}},
      {4, "GiveExp", "give exp", {Value("Exp", LONG), isReward}},
      {5, "GiveGold", "give goods", {Value("MoneyType", LONG, "Currency"), Value("Amount", LONG), isReward}},
      {6, "AddEvent", "add", {event}},
      {7, "RemoveEvent", "remove", {event}},
      {8, "ReplaceEvent", "replace", {event}},
      {9, "AddEvents", "add all", {events}},
      {10, "RemoveEvents", "remove all", {events}},
      {11, "ReplaceEvents", "replace all", {events}},
      {12, "SetGlobal", "set global", {key, Value("Value", Null)}},
      {13, "SetLocal", "set local", {key, Value("Value", Null)}},
      {14, "GiveItems", "give items", {items, amounts, isReward}},
      {15, "Idle", "idle", {}},
      {16,
       "GameAction",
       "act",
       {Number("SubType", "EventAction"), Flag("Block"), Value("LongParams", LONG_ARRAY),
        Value("DoubleParams", DOUBLE_ARRAY), Value("StringParams", STRING_ARRAY)}},
      {17, "Delay", "delay", {Value("Duration", LONG)}},
      {18, "Wait", "wait", {child}},
      {19, "CheckUI", "check ui", {id, status, set}},
      {20, "CheckObject", "check object", {id, status, set}},
      {21, "LoadScript", "load", {event, script}},
      {22, "ExecutePublic", "call", {event, script}},
      {23, "ExecuteProtected", "call protected", {event, script}},
      {24, "Repeat", "repeat", {child, Value("Count", LONG)}},
      {25, "Once", "once", {child}},
      {26, "CheckUIManager", "check screen", {id, set}},
      {27, "CheckUIManagerDim", "check dim", {id, set}},
      {28, "CheckUICommonPopup", "check popup", {set}},
      {29,
       "GiveReward",
       "give reward",
       {Value("RewardType", LONG, "RewardType"), Value("RewardId", LONG), Value("RewardAmount", LONG)}},
      {30, "CheckAchievementComplete", "check achievement", {Params("achievement")}},
      {31, "IncreaseActionCount", "count", {Number("Action", "Deed"), Number("Param"), Number("Value")}},
      {32, "SetEventStart", "end tutorial", {}},
  };
}

// Here too, the position is the class type. The first nine entries must also follow the order of
// ValueType, because MakeConstant picks one by the index of the value, and IsLiteral takes the
// types up to 8 as constants.
std::vector<NodeKind> ListValues() {
  const Operand key = Value("Key", STRING);
  return {
      {0, "Null", "", {Constant(Null)}},
      {1, "BooleanConstant", "", {Constant(BOOLEAN)}},
      {2, "LongConstant", "", {Constant(LONG)}},
      {3, "DoubleConstant", "", {Constant(DOUBLE)}},
      {4, "StringConstant", "", {Constant(STRING)}},
      {5, "BooleanConstants", "", {Constant(BOOLEAN_ARRAY)}},
      {6, "LongConstants", "", {Constant(LONG_ARRAY)}},
      {7, "DoubleConstants", "", {Constant(DOUBLE_ARRAY)}},
      {8, "StringConstants", "", {Constant(STRING_ARRAY)}},
      {9, "LocalVariableFetcher", "local", {key}},
      {10, "GlobalVariableFetcher", "global", {key}},
      {11, "GameDataFetcher", "quantity", {Number("Type"), Params()}},
      {12, "MasterDataFetcher", "table", {Number("Type"), Params()}},
      {13, "Function", "function", {Number("Type"), Params()}},
      {14, "TempVariableFetcher", "temp", {key}},
      {15, "MasterDataAchievement", "mission", {Number("SubType", "MissionField"), Params("achievement")}},
      {16, "MasterDataAchievements", "missions", {Number("AchievementType", "AchievementType")}},
  };
}

}  // namespace operands

std::span<const NodeKind> BehaviorKinds() {
  // The initialization of a local static is thread-safe, and happens before the first node can
  // take a pointer to a kind.
  static const std::vector<NodeKind> kinds = operands::ListBehaviors();
  return kinds;
}

std::span<const NodeKind> ValueKinds() {
  static const std::vector<NodeKind> kinds = operands::ListValues();
  return kinds;
}

NodePointer MakeNode(ScriptNode node) { return std::make_shared<const ScriptNode>(std::move(node)); }

NodePointer MakeConstant(ScriptValue value) {
  // The index of the variant's alternative serves as the class type: an index of 4 selects
  // StringConstant.
  ScriptNode node(ValueKinds()[value.index()]);
  node.Constant = MaskedValue(std::move(value));
  return MakeNode(std::move(node));
}

NodePointer MakeValue(EvaluableType type, std::vector<std::int32_t> numbers, std::vector<NodePointer> values) {
  // The operands aren't compared with the table here. LOCAL_VARIABLE, for example, needs no
  // numbers and one value, the key; if that is left out, SaveNode throws when it reaches the
  // operand.
  ScriptNode node(type);
  node.Numbers = std::move(numbers);
  node.Values = std::move(values);
  return MakeNode(std::move(node));
}

}  // namespace talvora::GameEventSystem
