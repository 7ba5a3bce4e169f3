#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

#include "client/protocol/ScriptNodes.hpp"
#include "client/scripts/ScriptHost.hpp"

namespace talvora::GameEventSystem {

// A script asks for what can't be done: a value of another type, a missing parameter, an unknown event.
class ScriptError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Works out the value nodes of one event. It lives for one tick or one question, and has only so many steps for it:
// scripts are downloaded, and none may hang the game. All of it throws ScriptError.
class Evaluator {
 public:
  static constexpr int MostSteps = 100'000;

  // `event` is null for scripts that run for none.
  Evaluator(ScriptHost& host, LiveEvent* event) : host_(host), event_(event) {}

  ScriptHost& Host() const { return host_; }
  // Throws without an event.
  VariableMap& Locals() const;
  bool HasEvent() const { return event_ != nullptr; }

  // Without evaluating the node itself, so that counters stand still.
  ValueType GetValueType(const ScriptNode& node);
  // A node answers only for its own type: nothing is converted.
  ScriptValue Evaluate(const ScriptNode& node, ValueType wanted);
  ScriptValue Evaluate(const ScriptNode& node);
  template <class T>
  T Get(const ScriptNode& node) {
    return std::get<T>(Evaluate(node, TypeOf(ScriptValue(std::in_place_type<T>))));
  }
  // Nothing for a variable that isn't there.
  ScriptValue GetLocalVariable(const std::string& key);

  // A design tree as it stands in a live event: the scripts that it loads are put in, what is constant is worked out,
  // and what it counts from the event's start begins now.
  NodePointer InstantiateScript(const NodePointer& script);
  NodePointer InstantiateValue(const NodePointer& value);
  // Only the last of these, for an event that comes from the server.
  void Bind();

 protected:
  // Counts one step, and one level of depth while it lives.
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
  void BindScript(const ScriptNode& script);
  void BindValue(const ScriptNode& value);

  int steps_ = 0, depth_ = 0;
};

// The values of one node, evaluated as they are asked for.
class Arguments {
 public:
  Arguments(Evaluator& evaluator, const ScriptNode& node) : In(evaluator), node_(node) {}

  Evaluator& In;

  std::size_t Count() const { return node_.Values.size(); }
  const ScriptNode& operator[](std::size_t index) const;
  ValueType Type(std::size_t index) const { return In.GetValueType((*this)[index]); }
  ScriptValue Any(std::size_t index) const { return In.Evaluate((*this)[index]); }
  bool Flag(std::size_t index) const { return In.Get<bool>((*this)[index]); }
  std::int64_t Long(std::size_t index) const { return In.Get<std::int64_t>((*this)[index]); }
  std::int32_t Id(std::size_t index) const { return static_cast<std::int32_t>(Long(index)); }  // the low 32 bits
  std::string Text(std::size_t index) const { return In.Get<std::string>((*this)[index]); }
  LongList Longs(std::size_t index) const { return In.Get<LongList>((*this)[index]); }

 private:
  const ScriptNode& node_;
};

// What a function, a table read or a quantity takes and gives.
struct Signature {
  std::string_view Name;  // in sources; quantities have theirs from the world's schema
  // A letter for each: l a whole number, n any number, s a text, v any single value, L a list of whole numbers, A any
  // list, ? anything.
  std::string_view Parameters;
  ValueType Result = ValueType::Null;  // Null where the parameters decide
};

// Sums wrap around.
inline std::int64_t WrappedSum(std::int64_t left, std::int64_t right) {
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(left) + static_cast<std::uint64_t>(right));
}
inline std::int64_t WrappedDifference(std::int64_t left, std::int64_t right) {
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(left) - static_cast<std::uint64_t>(right));
}

[[noreturn]] void NotSupported(std::string_view what);

}  // namespace talvora::GameEventSystem
