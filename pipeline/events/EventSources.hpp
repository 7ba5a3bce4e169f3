// Events and their scripts as text; content/world/events/README.md describes the form.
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
  std::vector<SourcePlace> Places;                                 // of each event
  std::unordered_map<const ScriptNode*, SourcePlace> PlaceOfNode;  // of behaviour nodes
  talvora::Mistakes Mistakes;
};

// All files together: each may use the macros and events of any other. The events' names go into the vocabulary.
ReadEvents readEvents(const std::vector<EventSource>& sources, ScriptVocabulary& vocabulary);

// Adds the mistakes that no single line shows: names of nothing, circles, and what would set the two ends apart.
void checkEvents(ReadEvents& events, const ScriptVocabulary& vocabulary);

// A source that reads to the same bytes. Macros and rows are spelled out.
std::string printEvents(const Master_GameEvents& table, ScriptVocabulary vocabulary);

}  // namespace talvora::GameEventSystem
