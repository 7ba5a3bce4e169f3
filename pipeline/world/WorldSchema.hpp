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
    Number,       // within Lowest and Highest
    Enum,         // Name is the enum
    Row,          // Name is the table
    RowOfColumn,  // Name is the column whose enum member says which table
    Text,         // the key of a text
    Asset,        // Name is the kind of asset
    Date,         // Name is the form
  };
  Kind Kind = Kind::Number;
  std::string Name;
  std::string Folder;                     // of an asset; may hold {Column}
  std::vector<std::string> ExtraSprites;  // endings of sprites that share the asset's name
  std::string Exception;                  // a number that is allowed though it names no row
  bool List = false;
  bool Required = false;
  std::optional<double> Lowest;
  std::optional<double> Highest;
};

struct EnumMember {
  std::string Name;
  std::int64_t Number = 0;
  std::string Table;  // of the rows that this member speaks of; empty for none
  SourcePlace Location;
};

struct TableSchema {
  std::string Name;
  std::string RecordClass;
  std::vector<std::string> Key;
  bool KeyShared = false;
  std::map<std::string, ColumnMeaning, std::less<>> Columns;

  const ColumnMeaning* column(std::string_view name) const;
};

// What schema.txt says.
class WorldSchema {
 public:
  static WorldSchema read(const std::filesystem::path& file, Mistakes& mistakes);

  const std::vector<TableSchema>& tables() const { return tables_; }
  const TableSchema* table(std::string_view name) const;
  const auto& enums() const { return enums_; }
  const std::vector<EnumMember>* members(std::string_view enumName) const;

  // The table that a RowOfColumn speaks of when its other column holds this number; empty for none.
  std::string tableBehind(const TableSchema& table, const ColumnMeaning& meaning, std::int64_t number) const;

 private:
  void readEnum(const std::vector<std::string>& words, const SourcePlace& place);
  void readColumns(const std::vector<std::string>& words, const SourcePlace& place, Mistakes& mistakes);
  ColumnMeaning readMeaning(const std::vector<std::string>& words, const SourcePlace& place, Mistakes& mistakes) const;

  std::vector<TableSchema> tables_;
  std::map<std::string, std::vector<EnumMember>, std::less<>> enums_;
};

}  // namespace talvora
