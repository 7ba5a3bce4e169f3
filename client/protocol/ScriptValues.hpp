#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "client/protocol/ScriptFields.hpp"

namespace talvora::GameEventSystem {

/// What a node of a script evaluates to. The place of a type in this list is also the class type of its constant.
using ScriptValue = std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<bool>,
                                 std::vector<std::int64_t>, std::vector<double>, std::vector<std::string>>;

/// A node that has a value.
class IEvaluable : public ISerializable {
 public:
  virtual ScriptValue Evaluate() const = 0;
};

/// A value that stands for itself.
class Constant final : public IEvaluable {
 public:
  explicit Constant(ScriptValue value) : value_(std::move(value)) {}

  std::int32_t GetClassType() const override { return static_cast<std::int32_t>(value_.index()); }
  ScriptValue Evaluate() const override { return value_; }
  void Save(XDR::Writer& writer) const override;
  void Load(XDR::Reader& reader) override;

 private:
  ScriptValue value_;
};

/// An empty constant, or none for the class types of other nodes. Evaluables are made by it until the script module
/// sets a factory that knows them all.
NodePointer MakeConstant(std::int32_t classType);

/// The value of a variable; nothing where it is missing.
ScriptValue ReadVariable(const VariableMap& variables, const std::string& key);
/// The same for one type; `otherwise` also for a value of another type.
template <class T>
T ReadVariable(const VariableMap& variables, const std::string& key, T otherwise) {
  ScriptValue value = ReadVariable(variables, key);
  T* wanted = std::get_if<T>(&value);
  return wanted ? std::move(*wanted) : std::move(otherwise);
}
void WriteVariable(VariableMap& variables, const std::string& key, ScriptValue value);

}  // namespace talvora::GameEventSystem
