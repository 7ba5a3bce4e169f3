/*
 * Parses the description of the tables line by line into enumerations, tables and column meanings,
 * and answers lookups in them. The order of the lines matters: a column belongs to the last table
 * above it, and an enumeration must be defined before a column uses it. Invalid lines are
 * reported, and reading continues with the next one. The lookups return pointers into the schema,
 * so it must outlive their users.
 */
#include "pipeline/world/WorldSchema.hpp"

#include <algorithm>
#include <stdexcept>

#include "pipeline/world/SourceText.hpp"

namespace talvora {
namespace {

// A missing bound is no limit, so "0.." has a lowest value of 0 and no highest one. Text that
// isn't a number throws std::invalid_argument, which WorldSchema::read reports.
std::optional<double> readBound(const std::string& text) {
  return text.empty() ? std::nullopt : std::optional(std::stod(text));
}

}  // namespace

const ColumnMeaning* TableSchema::column(std::string_view name) const {
  const auto found = Columns.find(name);
  return found == Columns.end() ? nullptr : &found->second;
}

WorldSchema WorldSchema::read(const std::filesystem::path& file, Mistakes& mistakes) {
  WorldSchema schema;
  for (const SourceLine& line : readSourceLines(file)) {
    const SourceLocation place{file.filename().string(), line.Number};
    std::vector<std::string> words;
    for (const Cell& cell : splitCells(line.Text)) words.push_back(cell.Text);
    try {
      if (words[0] == "enum" && words.size() > 2) {
        schema.readEnum(words, place);
      } else if (words[0] == "table" && words.size() == 4) {
        // A star at the end marks a shared key, and must be removed before the key is split.
        // "Id+Level*" becomes a shared key of the columns Id and Level. A key of "-" leaves the
        // list empty.
        TableSchema table{words[1], words[2], {}, words[3].ends_with('*'), {}, place};
        if (table.KeyShared) words[3].pop_back();
        if (words[3] != "-") table.Key = split(words[3], '+');
        schema.tables_.push_back(std::move(table));
      } else if (line.Text.starts_with("  ") && words.size() > 1 && !schema.tables_.empty()) {
        schema.readColumns(words, place, mistakes);
      } else {
        mistakes.add(place, "expected an enum, a table or a column");
      }
    } catch (const std::logic_error&) {  // a number or a word is missing
      mistakes.add(place, "a word is missing, or a number is invalid");
    }
  }
  return schema;
}

void WorldSchema::readEnum(const std::vector<std::string>& words, const SourceLocation& place) {
  std::vector<EnumMember>& members = enums_[words[1]];
  for (std::size_t index = 2; index < words.size(); ++index) {
    // "Item=1:item" gives the name Item, the number 1 and the table item. Without an equals sign,
    // `equals + 1` wraps around to 0, so the whole word is read as the number, and a plain name
    // throws.
    const std::size_t equals = words[index].find('=');
    const std::vector<std::string> value = split(words[index].substr(equals + 1), ':');
    members.push_back({words[index].substr(0, equals), std::stoll(value[0]), value.size() > 1 ? value[1] : "", place});
  }
}

void WorldSchema::readColumns(const std::vector<std::string>& words, const SourceLocation& place, Mistakes& mistakes) {
  const ColumnMeaning meaning = readColumnMeaning(words, place, mistakes);
  const std::vector<std::string> columns = expandBraces(words[0]);
  // In the line "RewardId{1,2} by RewardType{1,2}", RewardId1 refers to RewardType1, and RewardId2 to RewardType2.
  const std::vector<std::string> others = expandBraces(meaning.Name);
  // All columns of the line get the same meaning. The names are only paired if there are equally
  // many on both sides. Otherwise each column keeps the name as it was written.
  for (std::size_t index = 0; index < columns.size(); ++index) {
    ColumnMeaning& column = tables_.back().Columns[columns[index]] = meaning;
    if (others.size() == columns.size()) column.Name = others[index];
  }
}

// Reads the words after the column: an optional "list", then the meaning with an optional
// exclamation mark for required values, then words that depend on the meaning.
ColumnMeaning WorldSchema::readColumnMeaning(const std::vector<std::string>& words, const SourceLocation& place,
                                             Mistakes& mistakes) const {
  using Kind = enum ColumnMeaning::Kind;
  ColumnMeaning meaning;
  std::size_t at = 1;
  if (words[at] == "list") {
    meaning.List = true;
    ++at;
  }
  // Throws if "list" is the last word, so the line is reported.
  std::string word = words.at(at);
  const std::string next = at + 1 < words.size() ? words[at + 1] : "";
  if (word.ends_with('!')) {
    meaning.Required = true;
    word.pop_back();
  }
  meaning.Name = word;
  // "1..10" sets both bounds. The kind stays Number, which has no name.
  if (const std::size_t dots = word.find(".."); dots != std::string::npos) {
    meaning.Lowest = readBound(word.substr(0, dots));
    meaning.Highest = readBound(word.substr(dots + 2));
    meaning.Name.clear();
  } else if (word == "by") {
    meaning.Kind = Kind::RowOfColumn;
    meaning.Name = next;
  } else if (word == "date") {
    meaning.Kind = Kind::Date;
    meaning.Name = next;
  } else if (word == "text") {
    meaning.Kind = Kind::Text;
  } else if (word == "sprite" || word == "model" || word == "effect" || word == "sound") {
    meaning.Kind = Kind::Asset;
    // A word such as "+sprite_big" adds the suffix "_big", because "+sprite" has 7 characters. Any
    // other word is the folder.
    for (++at; at < words.size(); ++at) {
      if (words[at].starts_with("+sprite")) {
        meaning.ExtraSprites.push_back(words[at].substr(7));
      } else {
        meaning.Folder = words[at];
      }
    }
  } else if (enums_.contains(word)) {
    meaning.Kind = Kind::Enum;
  } else {
    // Every other word is taken as the name of a table, without checking here that the table
    // exists. In "item or -1", the exception is -1.
    meaning.Kind = Kind::Row;
    if (next == "or") meaning.Exception = words.at(at + 2);
    if (!std::isalpha(static_cast<unsigned char>(word[0]))) mistakes.add(place, "unknown meaning " + word);
  }
  return meaning;
}

const TableSchema* WorldSchema::table(std::string_view name) const {
  const auto found =
      std::find_if(tables_.begin(), tables_.end(), [&](const auto& table) { return table.Name == name; });
  return found == tables_.end() ? nullptr : &*found;
}

const std::vector<EnumMember>* WorldSchema::enumMembers(std::string_view enumName) const {
  const auto found = enums_.find(enumName);
  return found == enums_.end() ? nullptr : &found->second;
}

// For a column "RewardId by RewardType", this finds the column RewardType, then the enumeration
// that it is named after, and there the member with the number. If that member was defined as
// "Item=1:item", the number 1 gives "item". If one of these steps finds nothing, the result is
// empty.
std::string WorldSchema::tableFor(const TableSchema& table, const ColumnMeaning& meaning, std::int64_t number) const {
  const ColumnMeaning* other = table.column(meaning.Name);
  const std::vector<EnumMember>* all = other ? enumMembers(other->Name) : nullptr;
  if (!all) return "";
  const auto found =
      std::find_if(all->begin(), all->end(), [&](const auto& member) { return member.Number == number; });
  return found == all->end() ? "" : found->Table;
}

}  // namespace talvora
