// Reads and writes events and their scripts as text. content/world/events/README.md describes the format.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "client/protocol/messages/events/DesignEvents.hpp"
#include "pipeline/events/Mistakes.hpp"
#include "pipeline/events/ScriptVocabulary.hpp"

namespace talvora::GameEventSystem {

struct EventSource {
  std::string File;
  std::string Text;
};

struct ReadEvents {
  Master_GameEvents Table;
  std::vector<SourceLocation> Locations;                                 // of each event
  std::unordered_map<const ScriptNode*, SourceLocation> LocationOfNode;  // of behaviour nodes
  talvora::Mistakes Mistakes;
};

// Reads all files together, because they can use each other's macros and events. Adds the events' names to the
// vocabulary.
ReadEvents readEvents(const std::vector<EventSource>& sources, ScriptVocabulary& vocabulary);

// Finds mistakes that a single line doesn't show: unknown names, scripts that include themselves, and actions after
// which client and server would differ.
void checkEvents(ReadEvents& events, const ScriptVocabulary& vocabulary);

// Returns a source for these events. Reading it results in the same bytes, but macros and rows are expanded.
std::string printEvents(const Master_GameEvents& table, ScriptVocabulary vocabulary);

}  // namespace talvora::GameEventSystem
