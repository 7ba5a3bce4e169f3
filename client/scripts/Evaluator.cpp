#include "client/scripts/Evaluator.hpp"

#include <algorithm>

#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/values/Functions.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"

namespace talvora::GameEventSystem {

void ThrowNotSupported(std::string_view what) { throw ScriptError("not supported: " + std::string(what)); }

const ScriptNode& Arguments::operator[](std::size_t index) const {
  if (index >= Count()) throw ScriptError(std::string(node_.Kind->Name) + " lacks a parameter");
  return *node_.Values[index];
}

Evaluator::Step::Step(Evaluator& evaluator) : evaluator_(evaluator) {
  if (++evaluator.steps_ > MaxSteps) throw ScriptError("the script takes too many steps");
  if (evaluator.depth_ >= MaxNodeDepth) throw ScriptError("the script is nested too deep, or includes itself");
  ++evaluator.depth_;
}

VariableMap& Evaluator::Locals() const {
  if (!event_) throw ScriptError("a script without an event has no local variables");
  return event_->LocalVariables.values;
}

// Returns a shared pointer, because evaluating the value may replace the variable.
NodePointer Evaluator::FindVariable(const ScriptNode& fetcher) {
  const auto key = Get<std::string>(*fetcher.Values[0]);
  const bool isLocal = fetcher.GetEvaluableType() == EvaluableType::LOCAL_VARIABLE;
  const Variable* variable = (isLocal ? Locals() : host_.Events().Globals.values).Find(key);
  return variable ? variable->Value : nullptr;
}

ScriptValue Evaluator::GetLocalVariable(const std::string& key) {
  const Variable* variable = Locals().Find(key);
  const NodePointer value = variable ? variable->Value : nullptr;
  return value ? Evaluate(*value) : ScriptValue{};
}

ValueType Evaluator::GetValueType(const ScriptNode& node) {
  const Step step(*this);
  switch (node.GetEvaluableType()) {
    case EvaluableType::LOCAL_VARIABLE:
    case EvaluableType::GLOBAL_VARIABLE:
    case EvaluableType::TEMP_VARIABLE: {
      const NodePointer variable = FindVariable(node);
      return variable ? GetValueType(*variable) : ValueType::Null;
    }
    case EvaluableType::GAME_DATA:
      return SignatureOf(GameDataType{node.Numbers[0]}).Result;
    case EvaluableType::MASTER_DATA:
      return SignatureOf(MasterDataType{node.Numbers[0]}).Result;
    case EvaluableType::FUNCTION:
      return ResultTypeOf(FunctionType{node.Numbers[0]}, {*this, node});
    case EvaluableType::MASTER_DATA_ACHIEVEMENT:
      return ResultTypeOf(AchievementDataType{node.Numbers[0]});
    case EvaluableType::MASTER_DATA_ACHIEVEMENTS:
      return ResultTypeOfSelection(node.Numbers[0]);
    default:
      return node.Constant.Type();
  }
}

ScriptValue Evaluator::Evaluate(const ScriptNode& node) {
  const ValueType type = GetValueType(node);
  return type == ValueType::Null ? ScriptValue{} : Evaluate(node, type);
}

ScriptValue Evaluator::Evaluate(const ScriptNode& node, ValueType wanted) {
  const Step step(*this);
  ScriptValue value = Compute(node, wanted);
  if (TypeOf(value) != wanted) ThrowNotSupported(std::string(node.Kind->Name) + " as a value of another type");
  return value;
}

ScriptValue Evaluator::Compute(const ScriptNode& node, ValueType wanted) {
  const Arguments arguments(*this, node);
  switch (node.GetEvaluableType()) {
    case EvaluableType::LOCAL_VARIABLE:
    case EvaluableType::GLOBAL_VARIABLE: {
      const NodePointer variable = FindVariable(node);
      if (!variable) throw ScriptError("there is no variable " + arguments.Text(0));
      return Evaluate(*variable, wanted);
    }
    case EvaluableType::TEMP_VARIABLE:
      ThrowNotSupported("the value of a temporary variable");
    case EvaluableType::GAME_DATA:
      return ReadQuantity(GameDataType{node.Numbers[0]}, arguments);
    case EvaluableType::MASTER_DATA:
      return ReadTable(MasterDataType{node.Numbers[0]}, arguments);
    case EvaluableType::FUNCTION:
      return CallFunction(FunctionType{node.Numbers[0]}, arguments, wanted);
    case EvaluableType::MASTER_DATA_ACHIEVEMENT:
      return ReadAchievement(AchievementDataType{node.Numbers[0]}, arguments.Id(0), wanted);
    case EvaluableType::MASTER_DATA_ACHIEVEMENTS:
      return SelectAchievements(node.Numbers[0], host_.GetRandom());
    default:
      return node.Constant.Get();
  }
}

bool Evaluator::IsConstant(const ScriptNode& node) {
  const Step step(*this);
  switch (node.GetEvaluableType()) {
    case EvaluableType::LOCAL_VARIABLE:
    case EvaluableType::GLOBAL_VARIABLE:
    case EvaluableType::TEMP_VARIABLE:
    case EvaluableType::GAME_DATA:
      return false;
    case EvaluableType::FUNCTION:
      if (!IsPure(FunctionType{node.Numbers[0]})) return false;
      [[fallthrough]];
    default:
      return std::ranges::all_of(node.Values, [this](const NodePointer& each) { return IsConstant(*each); });
  }
}

NodePointer Evaluator::Fixate(const NodePointer& value) {
  return IsConstant(*value) ? MakeConstant(Evaluate(*value)) : value;
}

// Calls InstantiateScript or InstantiateValue for each operand. Returns a copy of the node with the results, or the
// node itself if nothing has changed.
NodePointer Evaluator::InstantiateOperands(const NodePointer& node) {
  ScriptNode copy = *node;
  for (NodePointer& child : copy.Children) child = InstantiateScript(child);
  for (NodePointer& value : copy.Values) value = InstantiateValue(value);
  return copy.Children == node->Children && copy.Values == node->Values ? node : MakeNode(std::move(copy));
}

NodePointer Evaluator::InstantiateValue(const NodePointer& value) {
  const Step step(*this);
  if (value->IsLiteral()) return value;
  NodePointer instance = InstantiateOperands(value);
  if (instance->GetEvaluableType() == EvaluableType::FUNCTION) return Fixate(instance);
  if (instance->GetEvaluableType() == EvaluableType::GAME_DATA)
    StoreStartCount(GameDataType{instance->Numbers[0]}, {*this, *instance});
  return instance;
}

NodePointer Evaluator::InstantiateScript(const NodePointer& script) {
  const Step step(*this);
  switch (script->GetBehaviorType()) {
    case BehaviorNodeType::LOAD: {
      const NodePointer call = InstantiateOperands(script);
      const Arguments arguments(*this, *call);
      const std::int32_t eventId = arguments.Id(0);
      return InstantiateScript(GetDesignScript(eventId, arguments.Text(1), ScriptSet::Any));
    }
    case BehaviorNodeType::EXECUTE_PUBLIC:
    case BehaviorNodeType::EXECUTE_PROTECTED:
      return script;  // the called script is looked up on its first tick
    default:
      return InstantiateOperands(script);
  }
}

void Evaluator::StoreStartCounts() {
  for (const auto& [key, variable] : VariableMap(Locals())) StoreStartCountsOfValue(*variable.Value);
  for (const ScriptTrees* scripts : {&event_->PublicScripts, &event_->ProtectedScripts, &event_->PrivateScripts})
    for (const auto& [name, script] : *scripts) StoreStartCountsOfScript(*script.Root);
}

void Evaluator::StoreStartCountsOfScript(const ScriptNode& script) {
  const Step step(*this);
  if (script.GetBehaviorType() == BehaviorNodeType::LOAD) ThrowNotSupported("LoadScript in a live event");
  for (const NodePointer& child : script.Children) StoreStartCountsOfScript(*child);
  for (const NodePointer& value : script.Values) StoreStartCountsOfValue(*value);
}

void Evaluator::StoreStartCountsOfValue(const ScriptNode& value) {
  const Step step(*this);
  for (const NodePointer& parameter : value.Values) StoreStartCountsOfValue(*parameter);
  if (value.GetEvaluableType() == EvaluableType::GAME_DATA)
    StoreStartCount(GameDataType{value.Numbers[0]}, {*this, value});
}

}  // namespace talvora::GameEventSystem
