#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

// `Any` searches the public, then the protected, then the private scripts.
enum class ScriptSet { Public, Protected, Any };

// Returns a script of an event in the master tables, or null if not found.
NodePointer GetBehavior(const Master_GameEvent& design, const std::string& name, ScriptSet set);
// Read the master tables. Throw ScriptError if the event or script doesn't exist.
std::shared_ptr<const Master_GameEvent> GetDesignEvent(std::int32_t eventId);
NodePointer GetDesignScript(std::int32_t eventId, const std::string& name, ScriptSet set);

// Returns the name of the script in AchievementScripts that claims the achievement's reward.
std::string RewardScriptOf(const GameEvent& achievement);

bool IsQuest(EventTypes type);
bool IsAcceptedQuest(const GameEvent& event);  // true for a world quest that the player has accepted
// Returns the name of the global variable that contains the time when the quest becomes available.
std::string QuestTimerKeyOf(const GameEvent& quest);

}  // namespace talvora::GameEventSystem
