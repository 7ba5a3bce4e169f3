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

// One row as its author wrote it, with defaults filled in and ranges spelled out.
struct SourceRow {
  SourcePlace Place;
  std::string Name;       // from the column "name": what other tables call this row
  std::int64_t Step = 0;  // n in formulas: the number in a range such as 1..9
  std::map<std::string, Cell, std::less<>> Cells;
};

// Reads a table as the folder's README describes it. Its columns are the fields of `record`.
std::vector<SourceRow> readTableSource(const std::filesystem::path& file, std::string_view record,
                                       const std::set<std::string, std::less<>>& columns, Mistakes& mistakes);

}  // namespace talvora
