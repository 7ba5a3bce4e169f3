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

// A row as written in the source, but with defaults filled in and ranges expanded.
struct SourceRow {
  SourceLocation Location;
  std::string Name;       // from the column "name"; other tables refer to the row by it
  std::int64_t Step = 0;  // n in formulas: the current number of a range such as 1..9
  std::map<std::string, Cell, std::less<>> Cells;
};

// Reads a table. content/world/README.md describes the format. The columns are the fields of `record`.
std::vector<SourceRow> readTableSource(const std::filesystem::path& file, std::string_view record,
                                       const std::set<std::string, std::less<>>& columns, Mistakes& mistakes);

}  // namespace talvora
