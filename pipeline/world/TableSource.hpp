#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "pipeline/events/Mistakes.hpp"
#include "pipeline/world/SourceText.hpp"

namespace talvora {

// A row of a source file, with all defaults filled in and ranges expanded.
struct SourceRow {
  SourceLocation Location;
  std::string Name;       // value of the column "name", which other tables use to refer to the row
  std::int64_t Step = 0;  // value of n in formulas: the current number of a range such as 1..9
  std::map<std::string, Cell, std::less<>> Cells;
};

// Reads a table in the format that content/world/README.md describes. `record` is the name of the row's class, and
// `columns` contains its fields.
std::vector<SourceRow> readTableSource(const std::filesystem::path& file, std::string_view record,
                                       const std::set<std::string, std::less<>>& columns, Mistakes& mistakes);

}  // namespace talvora
