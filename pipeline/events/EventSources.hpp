// Events and their scripts as text; content/world/events/README.md describes the form.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "client/protocol/messages/events/DesignEvents.hpp"
#include "pipeline/events/ScriptVocabulary.hpp"

namespace talvora::GameEventSystem {

struct EventSource {
  std::string File;
  std::string Text;
};

struct ScriptPlace {
  std::string File;
  int Line = 0;
};

struct ScriptMistake {
  ScriptPlace Place;
  std::string Text;
};

struct ReadEvents {
  Master_GameEvents Table;
  std::vector<ScriptPlace> Places;                                 // of each event
  std::unordered_map<const ScriptNode*, ScriptPlace> PlaceOfNode;  // of behaviour nodes
  std::vector<ScriptMistake> Mistakes;
};

// All files together: each may use the macros and events of any other. The events' names go into the vocabulary.
ReadEvents readEvents(const std::vector<EventSource>& sources, ScriptVocabulary& vocabulary);

// Adds the mistakes that no single line shows: names of nothing, circles, and what would set the two ends apart.
void checkEvents(ReadEvents& events, const ScriptVocabulary& vocabulary);

// A source that reads to the same bytes. Macros and rows are spelled out.
std::string printEvents(const Master_GameEvents& table, ScriptVocabulary vocabulary);

}  // namespace talvora::GameEventSystem
