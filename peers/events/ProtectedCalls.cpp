/*
 * Searches the call graph of an event's private scripts. Each public or protected call that the
 * walk meets is recorded, and the script it names is loaded and searched in turn. Conditions
 * aren't tested, so a call in a branch that wouldn't be taken counts too.
 */
#include "peers/events/ProtectedCalls.hpp"

#include <set>
#include <tuple>

#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/Evaluator.hpp"

namespace talvora {

bool CallsProtectedScript(GameEventSystem::ScriptHost& host, const GameEventSystem::GameEvent& caller,
                          std::int32_t eventId, const std::string& name) {
  using GameEventSystem::BehaviorNodeType, GameEventSystem::ScriptSet;
  GameEventSystem::LiveEvent scratch(caller);  // a copy, so that the event's variables don't change
  GameEventSystem::Evaluator evaluator(host, &scratch);
  std::vector<GameEventSystem::NodePointer> open;
  for (const auto& [key, script] : caller.PrivateScripts) open.push_back(script.Root);

  // Each script is expanded once per set, event id and name. Without this, two scripts that call
  // each other would keep the loop running forever.
  std::set<std::tuple<ScriptSet, std::int32_t, std::string>> called;
  while (!open.empty()) {
    const GameEventSystem::NodePointer node = std::move(open.back());
    open.pop_back();
    open.insert(open.end(), node->Children.begin(), node->Children.end());
    const bool isProtected = node->GetBehaviorType() == BehaviorNodeType::EXECUTE_PROTECTED;
    if (!isProtected && node->GetBehaviorType() != BehaviorNodeType::EXECUTE_PUBLIC) continue;
    try {
      // The called script's name may be a formula, so the arguments are evaluated with the
      // caller's variables, even for calls in nested scripts.
      const GameEventSystem::Arguments call(evaluator, *node);
      const ScriptSet set = isProtected ? ScriptSet::Protected : ScriptSet::Public;
      const std::int32_t id = call.Id(0);
      const std::string script = call.Text(1);
      if (called.emplace(set, id, script).second)
        open.push_back(evaluator.InstantiateScript(GetDesignScript(id, script, set)));
    } catch (const GameEventSystem::ScriptError&) {
      // Skip invalid calls. They would also fail when the event runs.
    }
  }
  return called.contains({ScriptSet::Protected, eventId, name});
}

}  // namespace talvora
