/*
 * Connects the event scripts with the world's tables. A vocabulary is built from the row names of
 * the tables and the enumerations of the schema, then gets the texts and targets, and only then
 * are the event sources read with it. The resulting events are compared with the achievements and
 * finally moved into the tables as rows of their own. Mistakes are collected instead of stopping
 * the work, so one run can report several.
 */
#include "pipeline/world/WorldEvents.hpp"

#include <fstream>
#include <set>
#include <sstream>

#include "client/protocol/Fields.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "pipeline/events/EventSources.hpp"

namespace talvora {
namespace {

// Copies the Int32 columns of a table's rows into maps from column name to number. Columns of
// other kinds are left out. The result is empty if the table doesn't exist or has no key, because
// a row's name is found through its key.
std::vector<ScriptVocabulary::Row> rowsForScripts(const WorldTables& tables, const ScriptVocabulary& names,
                                                  std::string_view name) {
  std::vector<ScriptVocabulary::Row> rows;
  const WorldTable* table = tables.find(name);
  if (!table || table->Schema->Key.empty()) return rows;
  const XDR::Field list = XDR::FindField(*table->List, "Data").value();
  for (std::size_t index = 0; index < list.Size(); ++index) {
    ScriptVocabulary::Row& row = rows.emplace_back();
    for (const XDR::Field& field : XDR::GetFields(list.Element(index).Record()))
      if (field.Type().Kind == XDR::FieldKind::Int32) row.Columns.emplace(field.Name(), *readNumber(field.Text()));
    // WorldTables::read registers row names under the first key column, so the lookup uses that
    // column even if the key has several.
    row.Name = names.nameOf(name, row.Columns[table->Schema->Key[0]]);
  }
  return rows;
}

ScriptVocabulary createVocabulary(const WorldTables& tables, const WorldSchema& schema) {
  ScriptVocabulary vocabulary;
  vocabulary.Names = tables.names();
  for (const auto& [name, members] : schema.enums()) {
    // For these two enumerations, the part after the colon is a list instead of a table. A member
    // "Name=3:a,b" becomes the quantity Name with the number 3 and the words a and b.
    const bool namesQuantities = name == "Counted" || name == "Quantity";
    for (const EnumMember& member : members) {
      if (namesQuantities)
        vocabulary.Quantities[member.Name] = {static_cast<std::int32_t>(member.Number), split(member.Table, ',')};
      else
        vocabulary.Names[name][member.Name] = member.Number;
    }
  }
  // The lambda keeps a copy of the vocabulary as it is here, with row names and enumerations, but
  // reads the rows through the reference whenever it is called. So it also sees rows that are set
  // later.
  vocabulary.RowsOf = [&tables, names = vocabulary](std::string_view table) {
    return rowsForScripts(tables, names, table);
  };
  vocabulary.addBuiltInNames();
  return vocabulary;
}

std::vector<GameEventSystem::EventSource> readEventSources(const std::filesystem::path& folder) {
  std::vector<GameEventSystem::EventSource> sources;
  // A directory iterator has no defined order. The set sorts the paths, so the events are read in
  // the same order each time.
  for (const std::filesystem::path& file :
       std::set<std::filesystem::path>(std::filesystem::directory_iterator(folder), {})) {
    if (file.extension() != ".txt") continue;
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    sources.push_back({"events/" + file.filename().string(), text.str()});
  }
  return sources;
}

// Checks that each achievement has an event with the same id, because the game uses the event's id to find the
// achievement.
void checkMissionEvents(const WorldTables& tables, const GameEventSystem::Master_GameEvents& events,
                        Mistakes& mistakes) {
  std::set<std::int32_t> ids;
  for (const auto& event : events.Data)
    if (event.Type == GameEventSystem::EventTypes::Achievement) ids.insert(event.ID);
  for (const auto& [row, place] : tables.rowsWithLocations<Master_Achievements>())
    if (!ids.contains(row.Id)) mistakes.add(place, "no event has this row's id");
}

}  // namespace

ScriptVocabulary readWorldEvents(const std::filesystem::path& folder, WorldTables& tables, const WorldSchema& schema,
                                 const TextKeys& texts, Mistakes& mistakes) {
  ScriptVocabulary vocabulary = createVocabulary(tables, schema);
  vocabulary.Texts = texts;
  // The first cell of a line can stand for several targets, because its braces are expanded.
  for (const SourceLine& line : readSourceLines(folder / "targets.txt"))
    for (const std::string& name : expandBraces(splitCells(line.Text).front().Text)) vocabulary.Targets.insert(name);

  GameEventSystem::ReadEvents events = GameEventSystem::readEvents(readEventSources(folder / "events"), vocabulary);
  if (events.Mistakes.none()) checkEvents(events, vocabulary);
  mistakes.add(events.Mistakes);
  checkMissionEvents(tables, events.Table, mistakes);

  // This must stay the last use of `events`, because its table and locations are moved away. The
  // schema must contain a table with this name.
  tables.setRows(ScriptVocabulary::Events,
                 std::make_unique<GameEventSystem::Master_GameEvents>(std::move(events.Table)),
                 std::move(events.Locations));
  return vocabulary;
}

}  // namespace talvora
