#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

// Any is the first of public, protected and private that has the name.
enum class ScriptSet { Public, Protected, Any };

// The design tree itself; null for none.
NodePointer GetBehavior(const Master_GameEvent& design, const std::string& name, ScriptSet set);
// Both out of the tables; they throw ScriptError for none.
std::shared_ptr<const Master_GameEvent> DesignEvent(std::int32_t eventId);
NodePointer DesignScript(std::int32_t eventId, const std::string& name, ScriptSet set);

// The protected script of the library by which an achievement is claimed.
std::string RewardScriptOf(const GameEvent& achievement);

bool IsQuest(EventTypes type);
bool IsAcceptedQuest(const GameEvent& event);  // of a character
// The global variable that tells from when the quest is valid.
std::string QuestTimerOf(const GameEvent& quest);

}  // namespace talvora::GameEventSystem
