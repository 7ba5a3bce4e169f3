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
    Number,       // between Lowest and Highest
    Enum,         // of the enumeration Name
    Row,          // a row of the table Name
    RowOfColumn,  // a row; the column Name determines the table
    Text,         // a text key
    Asset,        // an asset of the kind Name
    Date,         // a date in the form Name
  };
  Kind Kind = Kind::Number;
  std::string Name;
  std::string Folder;                     // folder of an asset; can contain {Column}
  std::vector<std::string> ExtraSprites;  // suffixes of further sprites with the asset's name
  std::string Exception;                  // an allowed number that isn't a row
  bool List = false;
  bool Required = false;
  std::optional<double> Lowest;
  std::optional<double> Highest;
};

struct EnumMember {
  std::string Name;
  std::int64_t Number = 0;
  std::string Table;  // table whose rows this member refers to, if any
  SourceLocation Location;
};

struct TableSchema {
  std::string Name;
  std::string RecordClass;
  std::vector<std::string> Key;
  bool KeyShared = false;
  std::map<std::string, ColumnMeaning, std::less<>> Columns;

  const ColumnMeaning* column(std::string_view name) const;
};

// The meanings of all columns, as defined in schema.txt.
class WorldSchema {
 public:
  static WorldSchema read(const std::filesystem::path& file, Mistakes& mistakes);

  const std::vector<TableSchema>& tables() const { return tables_; }
  const TableSchema* table(std::string_view name) const;
  const auto& enums() const { return enums_; }
  const std::vector<EnumMember>* members(std::string_view enumName) const;

  // Returns the table of a RowOfColumn, given the number in its other column; empty if there is none.
  std::string tableFor(const TableSchema& table, const ColumnMeaning& meaning, std::int64_t number) const;

 private:
  void readEnum(const std::vector<std::string>& words, const SourceLocation& place);
  void readColumns(const std::vector<std::string>& words, const SourceLocation& place, Mistakes& mistakes);
  ColumnMeaning readMeaning(const std::vector<std::string>& words, const SourceLocation& place,
                            Mistakes& mistakes) const;

  std::vector<TableSchema> tables_;
  std::map<std::string, std::vector<EnumMember>, std::less<>> enums_;
};

}  // namespace talvora
