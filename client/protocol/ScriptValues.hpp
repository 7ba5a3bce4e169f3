#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "client/protocol/ScriptFields.hpp"

namespace talvora::GameEventSystem {

using LongList = std::vector<std::int64_t>;

// The result of evaluating a script's node. The index of a type in this list is its ValueType.
using ScriptValue = std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<bool>, LongList,
                                 std::vector<double>, std::vector<std::string>>;

enum class ValueType : std::int32_t {
  Null = 0,
  BOOLEAN = 1,
  LONG = 2,
  DOUBLE = 3,
  STRING = 4,
  BOOLEAN_ARRAY = 5,
  LONG_ARRAY = 6,
  DOUBLE_ARRAY = 7,
  STRING_ARRAY = 8,
};

inline ValueType TypeOf(const ScriptValue& value) { return ValueType{static_cast<std::int32_t>(value.index())}; }
// Returns false, zero, or an empty string or list.
ScriptValue EmptyValue(ValueType type);
// The next two functions return Null if there is no such type.
ValueType ListTypeOf(ValueType element);
ValueType ElementTypeOf(ValueType list);

// A ScriptValue whose integers are scrambled in memory, to protect them from cheating tools.
class MaskedValue {
 public:
  MaskedValue() = default;
  explicit MaskedValue(ScriptValue value);

  ScriptValue Get() const;
  ValueType Type() const { return TypeOf(masked_); }

 private:
  ScriptValue masked_;
  // The mask with which `masked_` was scrambled. Masks::current may have changed since then.
  std::int64_t mask_ = 0;
};

// Returns an empty ScriptValue if the variable is missing or isn't a constant.
ScriptValue ReadVariable(const VariableMap& variables, const std::string& key);
// Returns `otherwise` if the variable doesn't contain a constant of type T.
template <class T>
T ReadVariable(const VariableMap& variables, const std::string& key, T otherwise) {
  ScriptValue value = ReadVariable(variables, key);
  T* wanted = std::get_if<T>(&value);
  return wanted ? std::move(*wanted) : std::move(otherwise);
}
void WriteVariable(VariableMap& variables, const std::string& key, ScriptValue value);

}  // namespace talvora::GameEventSystem
