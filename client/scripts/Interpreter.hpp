#pragma once

#include <string>

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// Runs the scripts of one event, on both client and server. Create a new Interpreter for each tick:
//
//   if (Interpreter(host, event).Execute("Main") == BehaviorStatus::BH_SUCCESS) ...
//
// After a ScriptError, the next tick continues at the node that failed.
class Interpreter : public Evaluator {
 public:
  using Evaluator::Evaluator;

  // Runs one tick of a script from the event's PrivateScripts. Fails if there is none with this name.
  BehaviorStatus Execute(const std::string& name);
  // Runs one tick of a script that was copied with InstantiateScript.
  BehaviorStatus Tick(const ScriptNode& node, RunState& state);
  // Runs a script from start to end on the server. Returns BH_RUNNING if it waits for a condition that isn't met.
  BehaviorStatus RunToEnd(const ScriptNode& script);

  // Creates a live event from an event in the master tables. Returns null if only the server can create it.
  LiveEventPtr AddEvent(std::int32_t eventId);

 private:
  void Begin(const ScriptNode& node, RunState& state);
  BehaviorStatus Continue(const ScriptNode& node, RunState& state);
  BehaviorStatus TickChild(const ScriptNode& node, RunState& state, std::size_t index = 0);
  BehaviorStatus TickChildrenWhile(BehaviorStatus goOn, const ScriptNode& node, RunState& state);
  BehaviorStatus TickCalledScript(const ScriptNode& node, RunState& state);
  void BeginAction(const ScriptNode& node, RunState& state);
  void ChangeEvents(const ScriptNode& node);
  void Change(const ScriptNode& node);

  bool isStuck_ = false;  // a WaitTill node has failed: RunToEnd must stop
};

// True for nodes whose result only the client can know.
bool IsClientSideOnly(const ScriptNode& behavior);

}  // namespace talvora::GameEventSystem
