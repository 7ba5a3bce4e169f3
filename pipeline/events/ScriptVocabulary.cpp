/*
 * Translates between the names in scripts and their numbers. The built-in names extend the tables
 * that are already present, and lookups then go from name to number through the maps, or from
 * number to name by a search.
 */
#include "pipeline/events/ScriptVocabulary.hpp"

#include "client/scripts/EventActions.hpp"
#include "client/scripts/values/Quantities.hpp"

namespace talvora {

void ScriptVocabulary::addBuiltInNames() {
  for (const auto& kind : GameEventSystem::EventActionKinds())
    Names["EventAction"].emplace(kind.Name, static_cast<std::int32_t>(kind.Action));

  // Maps a plain type to its variant that counts from the start, the reverse of BaseQuantityOf.
  std::map<GameDataType, std::int32_t> sinceStart;
  for (std::int32_t type = 0; type <= static_cast<std::int32_t>(GameDataType::PIGGYCAPTURECOUNT_SINCE_QUEST_START);
       ++type)
    if (const auto plain = GameEventSystem::BaseQuantityOf(GameDataType{type})) sinceStart[*plain] = type;
  // Loop over a copy, so that added names aren't visited themselves. Quantities must be filled
  // before, because later ones get no "More" twin.
  for (const auto& [name, quantity] : std::map(Quantities))
    if (const auto twin = sinceStart.find(GameDataType{quantity.Type}); twin != sinceStart.end())
      Quantities.emplace("More" + name, Quantity{twin->second, quantity.Meanings});
}

const std::int64_t* ScriptVocabulary::find(std::string_view meaning, std::string_view name) const {
  const auto names = Names.find(meaning);
  if (names == Names.end()) return nullptr;
  const auto found = names->second.find(name);
  return found == names->second.end() ? nullptr : &found->second;
}

// If several names share the number, the alphabetically first one is returned.
std::string ScriptVocabulary::nameOf(std::string_view meaning, std::int64_t number) const {
  if (const auto names = Names.find(meaning); names != Names.end())
    for (const auto& [name, each] : names->second)
      if (each == number) return name;
  return std::to_string(number);
}

}  // namespace talvora
