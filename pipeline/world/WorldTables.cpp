/*
 * Turns the source files of the tables into protocol records, as the schema describes them.
 * Reading takes three steps: load the source rows, collect the names of all rows with their keys,
 * and fill the records, where cells can use these names. Each table keeps the source locations of
 * its rows for later messages, and a pointer to its part of the schema, which must therefore
 * outlive it. A bad row is reported at its location and doesn't stop the others.
 */
#include "pipeline/world/WorldTables.hpp"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"

namespace talvora {
namespace {

using Kinds = std::map<std::string, ColumnKind, std::less<>>;

XDR::Field rowListOf(XDR::IMessage& list) { return XDR::FindField(list, "Data").value(); }

// Creates an empty record just to see which fields it has. Fields that get no kind here aren't
// among the columns passed to readTableSource.
Kinds columnKindsOf(const XDR::MessageType& rowType) {
  Kinds kinds;
  const std::unique_ptr<XDR::IMessage> row = rowType.Create();
  for (const XDR::Field& field : XDR::GetFields(*row)) {
    switch (field.Type().Kind) {
      case XDR::FieldKind::String:
        kinds[std::string(field.Name())] = ColumnKind::Text;
        break;
      case XDR::FieldKind::Int32:
      case XDR::FieldKind::Int64:
      case XDR::FieldKind::Bool:
        kinds[std::string(field.Name())] = ColumnKind::Whole;
        break;
      case XDR::FieldKind::Float:
        kinds[std::string(field.Name())] = ColumnKind::Decimal;
        break;
      default:
        break;  // cells can't contain scripts or lists
    }
  }
  return kinds;
}

std::set<std::string, std::less<>> columnsOf(const Kinds& kinds) {
  std::set<std::string, std::less<>> columns;
  for (const auto& [column, kind] : kinds) columns.insert(column);
  return columns;
}

// An empty value leaves the field at its default. An exception from here is reported by
// WorldTables::read at the row's location.
void fillRecord(XDR::IMessage& record, RowValues& values) {
  for (XDR::Field& field : XDR::GetFields(record)) {
    std::string value = values.value(field.Name());
    if (value.empty()) continue;
    // Cells hold numbers for Bool fields, but SetText gets a word: "0" becomes false, and any
    // other value true.
    if (field.Type().Kind == XDR::FieldKind::Bool) value = value == "0" ? "false" : "true";
    if (!field.SetText(value)) throw std::runtime_error(std::string(field.Name()) + " cannot hold " + value);
  }
}

// The rows of one table between the steps of WorldTables::read. The source at an index belongs to
// the table at the same index, because both lists grow together.
struct Source {
  Kinds ColumnKinds;
  std::vector<SourceRow> Rows;
};

}  // namespace

WorldTables WorldTables::read(const std::filesystem::path& folder, const WorldSchema& schema, Mistakes& mistakes) {
  WorldTables world;
  std::vector<Source> sources;
  for (const TableSchema& table : schema.tables()) {
    // A table with the class "-" has no records, so it gets neither a table nor a source here.
    if (table.RecordClass == "-") continue;
    // The reference is only valid until the next table is added, because the vector can move its
    // elements.
    WorldTable& made =
        world.tables_.emplace_back(WorldTable{&table, XDR::FindMessageType(table.RecordClass)->Create(), {}});
    Source& source = sources.emplace_back();
    const XDR::MessageType& record = *rowListOf(*made.List).Type().Element->Record;
    source.ColumnKinds = columnKindsOf(record);
    const std::filesystem::path file = folder / "tables" / (table.Name + ".txt");
    // A table without a file stays empty, which isn't a mistake.
    if (std::filesystem::exists(file)) {
      source.Rows = readTableSource(file, record.ClassName, columnsOf(source.ColumnKinds), mistakes);
    }
  }

  // Collect the names of all rows first, because tables can refer to each other.
  for (std::size_t index = 0; index < sources.size(); ++index) {
    const TableSchema& table = *world.tables_[index].Schema;
    for (const SourceRow& row : sources[index].Rows) {
      // Without a name or a key, other rows can't refer to this row by name.
      if (row.Name.empty() || table.Key.empty()) continue;
      try {
        RowValues values(row, table, schema, world.names_, sources[index].ColumnKinds);
        const std::int64_t key = std::stoll(values.value(table.Key[0]));
        const auto [entry, added] = world.names_[table.Name].emplace(row.Name, key);
        // The first row keeps the name. Several rows can share a name if they have the same key,
        // but not if their keys differ.
        if (!added && entry->second != key) mistakes.add(row.Location, "two rows are called " + row.Name);
      } catch (const std::exception& error) {
        mistakes.add(row.Location, error.what());
      }
    }
  }

  // All names are known now, so a row can refer to one that comes later or is in another table.
  for (std::size_t index = 0; index < sources.size(); ++index) {
    WorldTable& table = world.tables_[index];
    const XDR::Field list = rowListOf(*table.List);
    for (const SourceRow& row : sources[index].Rows) {
      table.Locations.push_back(row.Location);
      try {
        RowValues values(row, *table.Schema, schema, world.names_, sources[index].ColumnKinds);
        fillRecord(list.Append().Record(), values);
      } catch (const std::exception& error) {
        mistakes.add(row.Location, error.what());
      }
    }
  }
  return world;
}

// Returns 0 if the table or the row name is unknown, so callers can't tell this apart from a row
// with the id 0.
int WorldTables::findRowId(std::string_view table, std::string_view rowName) const {
  const auto names = names_.find(table);
  if (names == names_.end()) return 0;
  const auto found = names->second.find(rowName);
  return found == names->second.end() ? 0 : static_cast<int>(found->second);
}

// Replaces the whole list and its locations, so `places` must have one entry per row in the same
// order. The table must exist.
void WorldTables::setRows(std::string_view name, std::unique_ptr<XDR::IMessage> list,
                          std::vector<SourceLocation> places) {
  // find() returns a pointer to a const table. Its distance from the start gives the index of the
  // same table for changing it.
  WorldTable& table = tables_.at(static_cast<std::size_t>(find(name) - tables_.data()));
  table.List = std::move(list);
  table.Locations = std::move(places);
}

const WorldTable* WorldTables::find(std::string_view name) const {
  const auto found =
      std::find_if(tables_.begin(), tables_.end(), [&](const auto& table) { return table.Schema->Name == name; });
  return found == tables_.end() ? nullptr : &*found;
}

// Types are compared by address. If two tables had the same record class, the first would be
// returned.
const WorldTable& WorldTables::findTableOf(const XDR::MessageType& type) const {
  for (const WorldTable& table : tables_) {
    if (&table.List->GetMessageType() == &type) return table;
  }
  throw std::logic_error("schema.txt has no table of " + std::string(type.ClassName));
}

}  // namespace talvora
