/*
 * Turns the lines of a table source into rows that map column names to cells. Each line is either
 * a default, a heading or a row, and is read in file order, because headings and defaults apply
 * only to the lines after them. A heading fixes which columns each later cell fills, a range or
 * choice multiplies a row, and defaults fill the columns that the row leaves out. Mistakes are
 * collected, and reading goes on with the next line.
 */
#include "pipeline/world/TableSource.hpp"

#include <algorithm>
#include <optional>

namespace talvora {
namespace {

using Columns = std::vector<std::string>;  // names of the columns that a single cell fills

// Keeps references to the columns and the mistakes and a view of the record's name, so all three
// must outlive the reader.
class Reader {
 public:
  Reader(std::string_view record, const std::set<std::string, std::less<>>& columns, Mistakes& mistakes)
      : record_(record), columns_(columns), mistakes_(mistakes) {}

  // Needs at least one cell, which lines from readSourceLines have. The order of the tests
  // matters: a lone "row" adds a row made of defaults alone, before its cell count could be
  // compared with the heading.
  void readLine(const SourceLocation& place, const std::vector<Cell>& cells) {
    place_ = place;
    if (cells[0].Text == "default" && cells.size() == 3) return readDefault(cells);
    if (cells[0].Text == "row" && cells.size() == 1) return addRow({}, 0);
    if (isHeading(cells)) return readHeading(cells);
    if (cells.size() != heading_.size()) {
      return mistakes_.add(place_, "the row has " + std::to_string(cells.size()) + " cells, but the heading has " +
                                       std::to_string(heading_.size()));
    }
    readRow(cells);
  }

  std::vector<SourceRow> takeRows() { return std::move(rows_); }

 private:
  bool isColumn(const std::string& name) const { return name == "name" || columns_.contains(name); }

  // True if the line starts with the name of a column.
  bool isHeading(const std::vector<Cell>& cells) const {
    // The first line that isn't a default or a lone "row" is taken as a heading, even if its
    // columns are unknown. parseColumns then reports them.
    return heading_.empty() || std::ranges::any_of(expandBraces(split(cells[0].Text, ':')[0]),
                                                   [this](const std::string& name) { return isColumn(name); });
  }

  Columns parseColumns(const std::string& head) {
    Columns columns;
    for (const std::string& part : split(head, ':')) {
      for (std::string& column : expandBraces(part)) {
        if (!isColumn(column)) mistakes_.add(place_, std::string(record_) + " has no field " + column);
        // An unknown column is kept after it is reported. Otherwise the columns behind it would
        // shift and receive the wrong values.
        columns.push_back(std::move(column));
      }
    }
    return columns;
  }

  void readDefault(const std::vector<Cell>& cells) {
    SourceRow row;
    fill(row, parseColumns(cells[1].Text), cells[2]);
    // A later default for the same column replaces the earlier one. Rows that were already added
    // keep the old value.
    for (auto& [column, cell] : row.Cells) defaults_[column] = cell;
  }

  void readHeading(const std::vector<Cell>& cells) {
    // Only the columns are replaced. The defaults stay in force under the new heading.
    heading_.clear();
    for (const Cell& cell : cells) heading_.push_back(parseColumns(cell.Text));
  }

  // Adds a row. If a cell contains a range or a choice, such as 1..9 or Gem|Gold, adds a row for each value.
  void readRow(const std::vector<Cell>& cells) {
    // Only the first unquoted cell with a usable range or choice is expanded, since the loop
    // returns after it. A text with dots but without two numbers gives no values and stays as it
    // is.
    for (std::size_t index = 0; index < cells.size(); ++index) {
      if (cells[index].Quoted) continue;
      const std::string& text = cells[index].Text;
      std::vector<std::string> values;
      if (const std::size_t dots = text.find(".."); dots != std::string::npos) {
        const auto first = readNumber(std::string_view(text).substr(0, dots));
        const auto last = readNumber(std::string_view(text).substr(dots + 2));
        for (std::int64_t number = first.value_or(1); first && last && number <= *last; ++number) {
          values.push_back(std::to_string(number));
        }
      } else if (text.find('|') != std::string::npos) {
        values = split(text, '|');
      }
      if (values.empty()) continue;
      std::vector<Cell> spelledOut = cells;
      for (std::size_t step = 0; step < values.size(); ++step) {
        spelledOut[index].Text = values[step];
        // Numbers serve as the step themselves, so 4..6 gives the steps 4, 5 and 6. Other values
        // are counted from 1: Gem|Gold gives 1 and 2.
        addRow(spelledOut, readNumber(values[step]).value_or(static_cast<std::int64_t>(step) + 1));
      }
      return;
    }
    addRow(cells, 0);
  }

  void addRow(const std::vector<Cell>& cells, std::int64_t step) {
    SourceRow row{place_, "", step, {}};
    for (std::size_t index = 0; index < cells.size(); ++index) fill(row, heading_[index], cells[index]);
    if (const auto name = row.Cells.find("name"); name != row.Cells.end()) {
      row.Name = name->second.Text;
      row.Cells.erase(name);
    }
    // Inserting into a map keeps existing entries, so the row's own cells win over the defaults.
    row.Cells.insert(defaults_.begin(), defaults_.end());
    rows_.push_back(std::move(row));
  }

  // Fills several columns from one cell. a:b:c contains a value for each column. With 1@1:2@5, columns 1 to 4 contain
  // 1, and all later columns contain 2.
  void fill(SourceRow& row, const Columns& columns, const Cell& cell) {
    if (columns.size() == 1 || cell.Quoted) {
      row.Cells[columns[0]] = cell;
      return;
    }
    // Columns without a part keep this dash, so 5:6 in four columns gives 5, 6, - and -. As they
    // are set, defaults don't fill them.
    for (const std::string& column : columns) row.Cells[column] = Cell{"-"};
    const std::vector<std::string> parts = split(cell.Text, ':');
    for (std::size_t index = 0; index < parts.size(); ++index) {
      const std::size_t at = parts[index].rfind('@');
      const std::optional<std::int64_t> from =
          at == std::string::npos ? std::nullopt : readNumber(std::string_view(parts[index]).substr(at + 1));
      // Columns are counted from 1 in the source. @0 wraps around to a huge index and is therefore
      // reported as well. Each part with @ fills up to the last column, and the next part
      // overwrites the end of that stretch.
      const std::size_t first = from ? static_cast<std::size_t>(*from - 1) : index;
      if (first >= columns.size()) return mistakes_.add(place_, cell.Text + " has more parts than there are columns");
      const std::size_t last = from ? columns.size() - 1 : first;
      for (std::size_t column = first; column <= last; ++column) {
        row.Cells[columns[column]] = Cell{parts[index].substr(0, from ? at : std::string::npos)};
      }
    }
  }

  std::string_view record_;
  const std::set<std::string, std::less<>>& columns_;
  Mistakes& mistakes_;
  SourceLocation place_;
  std::vector<Columns> heading_;
  std::map<std::string, Cell, std::less<>> defaults_;
  std::vector<SourceRow> rows_;
};

}  // namespace

std::vector<SourceRow> readTableSource(const std::filesystem::path& file, std::string_view record,
                                       const std::set<std::string, std::less<>>& columns, Mistakes& mistakes) {
  Reader reader(record, columns, mistakes);
  // Gives a short name such as tables/item.txt, which mistakes show instead of the full path.
  const std::string name = file.parent_path().filename().string() + "/" + file.filename().string();
  for (const SourceLine& line : readSourceLines(file)) reader.readLine({name, line.Number}, splitCells(line.Text));
  return reader.takeRows();
}

}  // namespace talvora
