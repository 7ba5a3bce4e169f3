#include "client/protocol/ScriptValues.hpp"

#include <utility>

#include "client/protocol/ScriptNodes.hpp"
#include "engine/base/Masked.hpp"

namespace talvora::GameEventSystem {
namespace {

constexpr std::int32_t ScalarTypes = 4;  // number of scalar types; their list types follow in the same order

template <std::size_t Index = 0>
ScriptValue EmptyValueAt(std::size_t index) {
  if constexpr (Index < std::variant_size_v<ScriptValue>)
    return index == Index ? ScriptValue(std::in_place_index<Index>) : EmptyValueAt<Index + 1>(index);
  else
    return {};
}

ScriptValue ApplyMask(ScriptValue value, std::int64_t mask) {
  if (auto* number = std::get_if<std::int64_t>(&value)) *number ^= mask;
  if (auto* numbers = std::get_if<LongList>(&value))
    for (std::int64_t& number : *numbers) number ^= mask;
  return value;
}

}  // namespace

ScriptValue EmptyValue(ValueType type) { return EmptyValueAt(static_cast<std::size_t>(type)); }

ValueType ListTypeOf(ValueType element) {
  const bool isScalar = element >= ValueType::BOOLEAN && element <= ValueType::STRING;
  return isScalar ? ValueType{static_cast<std::int32_t>(element) + ScalarTypes} : ValueType::Null;
}

ValueType ElementTypeOf(ValueType list) {
  return list >= ValueType::BOOLEAN_ARRAY ? ValueType{static_cast<std::int32_t>(list) - ScalarTypes} : ValueType::Null;
}

MaskedValue::MaskedValue(ScriptValue value) : mask_(Masks::current.int64) {
  masked_ = ApplyMask(std::move(value), mask_);
}

ScriptValue MaskedValue::Get() const { return ApplyMask(masked_, mask_); }

ScriptValue ReadVariable(const VariableMap& variables, const std::string& key) {
  const Variable* variable = variables.Find(key);
  return variable && variable->Value ? variable->Value->Constant.Get() : ScriptValue{};
}

void WriteVariable(VariableMap& variables, const std::string& key, ScriptValue value) {
  variables[key] = {key, MakeConstant(std::move(value))};
}

}  // namespace talvora::GameEventSystem
