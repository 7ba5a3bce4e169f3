#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "pipeline/world/TableSource.hpp"
#include "pipeline/world/WorldSchema.hpp"

namespace talvora {

// Ids of the rows that have a name, by table and name.
using RowNames = std::map<std::string, std::map<std::string, std::int64_t, std::less<>>, std::less<>>;

enum class ColumnKind { Text, Whole, Decimal };

// Calculates the values of a row. Its cells can contain names, formulas, and texts with {placeholders}.
class RowValues {
 public:
  RowValues(const SourceRow& row, const TableSchema& table, const WorldSchema& schema, const RowNames& names,
            const std::map<std::string, ColumnKind, std::less<>>& kinds)
      : row_(row), table_(table), schema_(schema), names_(names), kinds_(kinds) {}

  // Throws a std::runtime_error that describes the mistake if the cell is invalid.
  std::string value(std::string_view column);

 private:
  std::string computeValue(std::string_view column, const Cell& cell);
  std::string textOf(std::string_view column);
  std::string fillPlaceholders(std::string_view text);
  std::string resolvePlaceholder(const std::string& name);
  std::string numbersOfList(const ColumnMeaning& meaning, const std::string& text);
  std::string numberOfName(const ColumnMeaning& meaning, const std::string& name);
  template <class Number>
  std::string computeFormula(const std::string& text);

  const SourceRow& row_;
  const TableSchema& table_;
  const WorldSchema& schema_;
  const RowNames& names_;
  const std::map<std::string, ColumnKind, std::less<>>& kinds_;
  std::set<std::string, std::less<>> open_;  // columns whose values are being calculated, to detect circular references
};

}  // namespace talvora
