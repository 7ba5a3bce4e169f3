#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

// `Any` searches the public, then the protected, then the private scripts.
enum class ScriptSet { Public, Protected, Any };

// Returns the script of a design event, or null if not found.
NodePointer GetBehavior(const Master_GameEvent& design, const std::string& name, ScriptSet set);
// Both read the design tables, and throw ScriptError if not found.
std::shared_ptr<const Master_GameEvent> GetDesignEvent(std::int32_t eventId);
NodePointer GetDesignScript(std::int32_t eventId, const std::string& name, ScriptSet set);

// Returns the name of the library script that claims the achievement's reward. It is a protected script.
std::string RewardScriptOf(const GameEvent& achievement);

bool IsQuest(EventTypes type);
bool IsAcceptedQuest(const GameEvent& event);  // a world quest that is active
// Returns the name of the global variable that holds the time from which the quest is valid.
std::string QuestTimerOf(const GameEvent& quest);

}  // namespace talvora::GameEventSystem
