// Event scripts as data: trees of behaviour nodes, whose operands are trees of value nodes. The operands of each kind
// of node are defined in a table, which is used for encoding, running, parsing and printing scripts.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "client/protocol/ScriptValues.hpp"

namespace talvora::GameEventSystem {

enum class BehaviorNodeType : std::int32_t {
  SELECTOR = 0,
  SEQUENCE = 1,
  CHECK = 2,
  REMOVE_ITEMS = 3,
  GIVE_EXP = 4,
  GIVE_GOLD = 5,
  ADD_EVENT = 6,
  REMOVE_EVENT = 7,
  REPLACE_EVENT = 8,
  ADD_EVENTS = 9,
  REMOVE_EVENTS = 10,
  REPLACE_EVENTS = 11,
  SET_GLOBAL = 12,
  SET_LOCAL = 13,
  GIVE_ITEMS = 14,
  IDLE = 15,
  GAME_ACTION = 16,
  DELAY = 17,
  WAIT_TILL = 18,
  CHECK_UI = 19,
  CHECK_OBJECT = 20,
  LOAD = 21,
  EXECUTE_PUBLIC = 22,
  EXECUTE_PROTECTED = 23,
  REPEAT = 24,
  ONCE = 25,
  CHECK_UI_MANAGER = 26,
  CHECK_UI_MANAGER_DIM = 27,
  CHECK_UI_COMMON_POPUP = 28,
  GIVE_REWARD = 29,
  CHECK_ACHIEVEMENT_COMPLETE = 30,
  INCREASE_ACTIONCOUNT = 31,
  SET_EVENTSTART = 32,
};

// The kinds of expressions in scripts. Those up to STRING_ARRAY are constants, and have the same numbers as in
// ValueType.
enum class EvaluableType : std::int32_t {
  Null = 0,
  BOOLEAN = 1,
  LONG = 2,
  DOUBLE = 3,
  STRING = 4,
  BOOLEAN_ARRAY = 5,
  LONG_ARRAY = 6,
  DOUBLE_ARRAY = 7,
  STRING_ARRAY = 8,
  LOCAL_VARIABLE = 9,
  GLOBAL_VARIABLE = 10,
  GAME_DATA = 11,
  MASTER_DATA = 12,
  FUNCTION = 13,
  TEMP_VARIABLE = 14,
  MASTER_DATA_ACHIEVEMENT = 15,
  MASTER_DATA_ACHIEVEMENTS = 16,
};

enum class ConditionType : std::int32_t {
  EQUAL = 0,
  NOT_EQUAL = 1,
  LESS_THAN = 2,
  GREATER_THAN = 3,
  LESS_THAN_OR_EQUAL = 4,
  GREATER_THAN_OR_EQUAL = 5,
};

// How an operand is encoded. The plural forms start with a count, and contain all values or all children of their node.
enum class OperandForm : std::uint8_t { Number, Flag, Constant, Value, Values, Child, Children };

struct Operand {
  OperandForm Form;
  std::string_view Name;
  ValueType Type = ValueType::Null;  // the required type of a value; Null for any type
  std::string_view Meaning;          // the table or enumeration whose names scripts may use here
};

struct NodeKind {
  std::int32_t ClassType;
  std::string_view Name;
  std::string_view Keyword;       // in the text of a script; empty for constants
  std::vector<Operand> Operands;  // in wire order
};

// Returns the kinds of nodes, indexed by class type.
std::span<const NodeKind> BehaviorKinds();
std::span<const NodeKind> ValueKinds();

// A node and its operands. The operands are grouped by type, in the order of NodeKind::Operands.
struct ScriptNode {
  explicit ScriptNode(const NodeKind& kind) : Kind(&kind) {}
  explicit ScriptNode(BehaviorNodeType type) : Kind(&BehaviorKinds()[static_cast<std::size_t>(type)]) {}
  explicit ScriptNode(EvaluableType type) : Kind(&ValueKinds()[static_cast<std::size_t>(type)]) {}

  const NodeKind* Kind;
  std::vector<std::int32_t> Numbers;
  bool Flag = false;
  MaskedValue Constant;
  std::vector<NodePointer> Values;
  std::vector<NodePointer> Children;

  // The node's type: the first function is for behaviour nodes, the second for value nodes.
  BehaviorNodeType GetBehaviorType() const { return BehaviorNodeType{Kind->ClassType}; }
  EvaluableType GetEvaluableType() const { return EvaluableType{Kind->ClassType}; }
  // True for a constant. Call it for value nodes only.
  bool IsLiteral() const { return GetEvaluableType() <= EvaluableType::STRING_ARRAY; }
};

NodePointer MakeNode(ScriptNode node);
NodePointer MakeConstant(ScriptValue value);
NodePointer MakeValue(EvaluableType type, std::vector<std::int32_t> numbers, std::vector<NodePointer> values);

}  // namespace talvora::GameEventSystem
