#pragma once

#include <string>

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// Runs the scripts of one event, in the game and on the server alike. Make one for each tick:
//
//   if (Interpreter(host, event).Execute("Main") == BehaviorStatus::BH_SUCCESS) ...
//
// After a ScriptError a run stands at the node that failed: what came before it is not done again.
class Interpreter : public Evaluator {
 public:
  using Evaluator::Evaluator;

  // One tick of a private script of the event; a failure where it has none of that name.
  BehaviorStatus Execute(const std::string& name);
  // One tick of an instantiated tree.
  BehaviorStatus Tick(const ScriptNode& node, RunState& state);
  // For the server: all ticks of a fresh run. Running if it has come to wait for something that isn't so.
  BehaviorStatus RunToEnd(const ScriptNode& script);

  // Makes a live event of a design event. Null for one that only the server knows, which takes a serial all the same.
  LiveEventPtr AddEvent(std::int32_t eventId);

 private:
  void Begin(const ScriptNode& node, RunState& state);
  BehaviorStatus Continue(const ScriptNode& node, RunState& state);
  BehaviorStatus TickChild(const ScriptNode& node, RunState& state, std::size_t index = 0);
  BehaviorStatus TickChildrenWhile(BehaviorStatus goOn, const ScriptNode& node, RunState& state);
  BehaviorStatus TickCalled(const ScriptNode& node, RunState& state);
  void BeginAction(const ScriptNode& node, RunState& state);
  void ChangeEvents(const ScriptNode& node);
  void Change(const ScriptNode& node);

  bool isStuck_ = false;  // a wait has found that it must go on
};

// Of nodes whose outcome only the client can know.
bool IsClientSideOnly(const ScriptNode& behavior);

}  // namespace talvora::GameEventSystem
