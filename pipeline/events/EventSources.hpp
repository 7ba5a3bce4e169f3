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
  std::vector<SourceLocation> Locations;                                 // source location of each event
  std::unordered_map<const ScriptNode*, SourceLocation> LocationOfNode;  // source location of each behaviour node
  talvora::Mistakes Mistakes;
};

// Reads all files together, because they can use each other's macros and events. Adds the names of the events to the
// vocabulary.
ReadEvents readEvents(const std::vector<EventSource>& sources, ScriptVocabulary& vocabulary);

// Finds mistakes that involve several lines: unknown names, scripts that include themselves, and actions that would
// have different results on client and server.
void checkEvents(ReadEvents& events, const ScriptVocabulary& vocabulary);

// Writes these events as a source text, with all macros expanded. Reading this text results in the same events.
std::string printEvents(const Master_GameEvents& table, ScriptVocabulary vocabulary);

}  // namespace talvora::GameEventSystem
