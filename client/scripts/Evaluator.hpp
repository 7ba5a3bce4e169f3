#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

#include "client/protocol/ScriptNodes.hpp"
#include "client/scripts/ScriptHost.hpp"

namespace talvora::GameEventSystem {

// Thrown for an error in a script, such as a value of the wrong type, a missing parameter or an unknown event.
class ScriptError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Evaluates the value nodes of an event's scripts. Create a new Evaluator for each tick or query: each one can only
// take MaxSteps steps, so that a faulty script can't hang the game. All functions may throw ScriptError.
class Evaluator {
 public:
  static constexpr int MaxSteps = 100'000;

  // `event` is null for scripts that run without an event.
  Evaluator(ScriptHost& host, LiveEvent* event) : host_(host), event_(event) {}

  ScriptHost& Host() const { return host_; }
  // Throws if there is no event.
  VariableMap& Locals() const;
  bool HasEvent() const { return event_ != nullptr; }

  // Doesn't evaluate the node, because functions such as PRE_INCREMENT would change their variable.
  ValueType GetValueType(const ScriptNode& node);
  // Throws if the value's type isn't `wanted`. Doesn't convert anything.
  ScriptValue Evaluate(const ScriptNode& node, ValueType wanted);
  ScriptValue Evaluate(const ScriptNode& node);
  template <class T>
  T Get(const ScriptNode& node) {
    return std::get<T>(Evaluate(node, TypeOf(ScriptValue(std::in_place_type<T>))));
  }
  // Returns an empty value if there is no such variable.
  ScriptValue GetLocalVariable(const std::string& key);

  // Copy a script or value from the master tables for a live event. Insert included scripts, evaluate constant
  // expressions, and store the initial values of quantities that count from the event's start.
  NodePointer InstantiateScript(const NodePointer& script);
  NodePointer InstantiateValue(const NodePointer& value);
  // Call for a new event from the server. Some scripts count what the player does from the start of the event, so this
  // stores the current counts.
  void StoreStartCounts();

 protected:
  // Create a Step for each node that is processed. The constructor throws a ScriptError if the script takes too many
  // steps or is nested too deeply.
  class Step {
   public:
    explicit Step(Evaluator& evaluator);
    ~Step() { --evaluator_.depth_; }
    Step(const Step&) = delete;

   private:
    Evaluator& evaluator_;
  };

  ScriptHost& host_;
  LiveEvent* event_;

 private:
  NodePointer FindVariable(const ScriptNode& fetcher);
  ScriptValue Compute(const ScriptNode& node, ValueType wanted);
  bool IsConstant(const ScriptNode& node);
  NodePointer Fixate(const NodePointer& value);
  NodePointer InstantiateOperands(const NodePointer& node);
  void StoreStartCountsOfScript(const ScriptNode& script);
  void StoreStartCountsOfValue(const ScriptNode& value);

  int steps_ = 0, depth_ = 0;
};

// The arguments of a node, evaluated on access.
class Arguments {
 public:
  Arguments(Evaluator& evaluator, const ScriptNode& node) : Context(evaluator), node_(node) {}

  Evaluator& Context;

  std::size_t Count() const { return node_.Values.size(); }
  const ScriptNode& operator[](std::size_t index) const;
  ValueType Type(std::size_t index) const { return Context.GetValueType((*this)[index]); }
  ScriptValue Value(std::size_t index) const { return Context.Evaluate((*this)[index]); }
  bool Flag(std::size_t index) const { return Context.Get<bool>((*this)[index]); }
  std::int64_t Long(std::size_t index) const { return Context.Get<std::int64_t>((*this)[index]); }
  std::int32_t Id(std::size_t index) const { return static_cast<std::int32_t>(Long(index)); }  // the low 32 bits
  std::string Text(std::size_t index) const { return Context.Get<std::string>((*this)[index]); }
  LongList Longs(std::size_t index) const { return Context.Get<LongList>((*this)[index]); }

 private:
  const ScriptNode& node_;
};

// The parameters and result type of something that scripts can call: a function, a read of a master table, or a
// quantity such as GOLD.
struct Signature {
  std::string_view Name;  // as written in scripts; empty for quantities
  // One letter for each parameter: l integer, n any number, s string, v any single value, L list of integers, A any
  // list, ? anything.
  std::string_view Parameters;
  ValueType Result = ValueType::Null;  // Null if it depends on the arguments
};

// Integer arithmetic that wraps around on overflow.
inline std::int64_t WrappedSum(std::int64_t left, std::int64_t right) {
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(left) + static_cast<std::uint64_t>(right));
}
inline std::int64_t WrappedDifference(std::int64_t left, std::int64_t right) {
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(left) - static_cast<std::uint64_t>(right));
}

[[noreturn]] void ThrowNotSupported(std::string_view what);

}  // namespace talvora::GameEventSystem
