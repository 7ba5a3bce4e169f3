#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "client/fx/animevents/AnimationEventHandler.hpp"

// Data for the event editor: the functions that an animation event can call, their parameters, and the names of effects
// and sounds. The game doesn't use it. If it contradicts AnimationEventHandler, the handler is right.
namespace talvora::EventList {

namespace Type {

// Base class for text parameters that have a type of their own, such as the names of effects.
struct Custom {
  explicit Custom(std::string text = {}) : value(std::move(text)) {}
  const std::string& ToString() const { return value; }
  bool operator==(const Custom&) const = default;

  std::string value;
};
struct FxCommon : Custom {
  using Custom::Custom;
  static std::vector<std::string> Names();
};
struct FxBuilding : Custom {
  using Custom::Custom;
  static std::vector<std::string> Names();
};
struct FxCart : Custom {
  using Custom::Custom;
  static std::vector<std::string> Names();
};
struct FxMonster : Custom {
  using Custom::Custom;
  static std::vector<std::string> Names();
};
struct Sound : Custom {
  using Custom::Custom;
  static std::vector<std::string> Names();
};
// A comparison and a level, such as "Equals,1".
struct IfLevel : Custom {
  using Custom::Custom;
};

}  // namespace Type

// Must have the same order as the types in ParameterValue.
enum class ValueKind {
  Number,
  Integer,
  Flag,
  Text,
  Vector,
  IfOption,
  FxCommon,
  FxBuilding,
  FxCart,
  FxMonster,
  Sound,
  IfLevel
};
using ParameterValue =
    std::variant<float, std::int32_t, bool, std::string, Vec3, AnimationEventHandler::IfOptions, Type::FxCommon,
                 Type::FxBuilding, Type::FxCart, Type::FxMonster, Type::Sound, Type::IfLevel>;

struct Parameter {
  // If `key` is empty, uses `name`. Ignores a default value whose type doesn't match `valueType`.
  Parameter(std::string name, std::string key, ValueKind valueType, std::optional<ParameterValue> defaultValue = {});
  Parameter(const Parameter& other, std::optional<ParameterValue> defaultValue)
      : Parameter(other.Name, other.Key, other.ValueType, std::move(defaultValue)) {}

  std::string Name;  // the label in the editor
  std::string Key;   // the key in the event's text
  ValueKind ValueType;
  std::optional<ParameterValue> DefaultValue;
};

using ParameterSet = std::vector<Parameter>;

struct Function {
  std::string Name;
  ParameterSet Parameters;
};

class Events {
 public:
  // The name of a parameter that was added with AddParameter. If set, `Data` replaces the parameter's default value.
  struct ParameterPair {
    ParameterPair(const char* parameterType, std::optional<ParameterValue> data = {})
        : ParameterType(parameterType), Data(std::move(data)) {}

    std::string ParameterType;
    std::optional<ParameterValue> Data;
  };
  static ParameterPair ToPair(const char* parameterType, ParameterValue data) {
    return {parameterType, std::move(data)};
  }

  static const Events& Instance();

  std::vector<std::string> FunctionNames() const;  // in the order in which they were added
  const Function* TryGetFunction(std::string_view name) const;

  void AddParameter(Parameter parameter) { parameters_.push_back(std::move(parameter)); }
  void AddFunction(Function function) { functions_.push_back(std::move(function)); }
  // Ignores parameters that haven't been added with AddParameter.
  void AddFunction(std::string name, std::initializer_list<ParameterPair> parameters);

 private:
  std::vector<Parameter> parameters_;
  std::vector<Function> functions_;
};

}  // namespace talvora::EventList
