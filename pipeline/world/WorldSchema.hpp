#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "pipeline/events/Mistakes.hpp"

namespace talvora {

struct ColumnMeaning {
  enum class Kind {
    Number,       // a number from Lowest to Highest
    Enum,         // a value of the enumeration Name
    Row,          // a key of a row in the table Name
    RowOfColumn,  // a key of a row in the table that the column Name determines
    Text,         // the key of a text
    Asset,        // the name of a sprite, model, effect or sound
    Date,         // a date in the format Name
  };
  Kind Kind = Kind::Number;
  std::string Name;
  std::string Folder;                     // folder of an asset; can contain the value of a column, as in {Column}
  std::vector<std::string> ExtraSprites;  // suffixes of other sprites that must exist, too
  std::string Exception;                  // a number that is allowed although there is no such row
  bool List = false;
  bool Required = false;
  std::optional<double> Lowest;
  std::optional<double> Highest;
};

struct EnumMember {
  std::string Name;
  std::int64_t Number = 0;
  // Table to which ids of this kind refer, such as "item" for RewardType Item. Can be empty.
  std::string Table;
  SourceLocation Location;
};

struct TableSchema {
  std::string Name;
  std::string RecordClass;
  std::vector<std::string> Key;
  bool KeyShared = false;
  std::map<std::string, ColumnMeaning, std::less<>> Columns;
  SourceLocation Location;

  const ColumnMeaning* column(std::string_view name) const;
};

// Describes the columns of all tables, as defined in schema.txt.
class WorldSchema {
 public:
  static WorldSchema read(const std::filesystem::path& file, Mistakes& mistakes);

  const std::vector<TableSchema>& tables() const { return tables_; }
  const TableSchema* table(std::string_view name) const;
  const auto& enums() const { return enums_; }
  const std::vector<EnumMember>* enumMembers(std::string_view enumName) const;

  // A RowOfColumn contains ids of different tables, depending on the value of another column. Returns the table for the
  // value `number`. Empty if there is none.
  std::string tableFor(const TableSchema& table, const ColumnMeaning& meaning, std::int64_t number) const;

 private:
  void readEnum(const std::vector<std::string>& words, const SourceLocation& place);
  void readColumns(const std::vector<std::string>& words, const SourceLocation& place, Mistakes& mistakes);
  ColumnMeaning readColumnMeaning(const std::vector<std::string>& words, const SourceLocation& place,
                                  Mistakes& mistakes) const;

  std::vector<TableSchema> tables_;
  std::map<std::string, std::vector<EnumMember>, std::less<>> enums_;
};

}  // namespace talvora
