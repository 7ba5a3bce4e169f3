#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "client/fx/animevents/AnimationEventHandler.hpp"

// What the event editor offers: the functions that an animation event may call, their parameters, and the names of
// effects and sounds. The game never asks it; where it differs from AnimationEventHandler, the handler counts.
namespace talvora::EventList {

namespace Type {

// A text that stands for one of a list of names.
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
// An option, a comma and a level: "Equals,1".
struct IfLevel : Custom {
  using Custom::Custom;
};

}  // namespace Type

// Each kind has the place of its type in Datum.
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
using Datum = std::variant<float, std::int32_t, bool, std::string, Vec3, AnimationEventHandler::IfOptions,
                           Type::FxCommon, Type::FxBuilding, Type::FxCart, Type::FxMonster, Type::Sound, Type::IfLevel>;

struct Parameter {
  // Without a key it is written under its name. A default of another kind is dropped.
  Parameter(std::string name, std::string key, ValueKind valueType, std::optional<Datum> defaultValue = {});
  Parameter(const Parameter& other, std::optional<Datum> defaultValue)
      : Parameter(other.Name, other.Key, other.ValueType, std::move(defaultValue)) {}

  std::string Name;  // the label in the editor
  std::string Key;   // in the event's text
  ValueKind ValueType;
  std::optional<Datum> DefaultValue;
};

using ParameterSet = std::vector<Parameter>;

struct Function {
  std::string Name;
  ParameterSet Parameters;
};

class Events {
 public:
  // A declared parameter by its name, perhaps with another default.
  struct ParameterPair {
    ParameterPair(const char* parameterType, std::optional<Datum> data = {})
        : ParameterType(parameterType), Data(std::move(data)) {}

    std::string ParameterType;
    std::optional<Datum> Data;
  };
  static ParameterPair ToPair(const char* parameterType, Datum data) { return {parameterType, std::move(data)}; }

  static const Events& Instance();

  std::vector<std::string> FunctionNames() const;  // in the order in which they were added
  const Function* TryGetFunction(std::string_view name) const;

  void AddParameter(Parameter parameter) { parameters_.push_back(std::move(parameter)); }
  void AddFunction(Function function) { functions_.push_back(std::move(function)); }
  // What names no declared parameter is left out.
  void AddFunction(std::string name, std::initializer_list<ParameterPair> parameters);

 private:
  std::vector<Parameter> parameters_;
  std::vector<Function> functions_;
};

}  // namespace talvora::EventList
