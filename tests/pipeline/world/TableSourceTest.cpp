/*
 * Checks the table reader and the formula evaluator by their results. The table goes through a
 * real file in a temporary folder, and the rows that come back are printed as one line each, so a
 * single comparison covers names, steps, cells and order. Formulas are compared as numbers, and
 * broken ones have to throw.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "pipeline/world/Formula.hpp"
#include "pipeline/world/TableSource.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

// Cells appear in the iteration order of row.Cells, so the expected text depends on that order
// too.
std::string spelledOut(const SourceRow& row) {
  std::string text = row.Name + "/" + std::to_string(row.Step);
  for (const auto& [column, cell] : row.Cells) text += " " + column + "=" + cell.Text;
  return text;
}

TEST(TableSourceTest, ExpandsAbbreviations) {
  const TestFolder folder;
  const auto file = folder.path / "table.txt";
  // The stream is a temporary object, so the file is flushed and closed at the end of this
  // statement, before it is read.
  std::ofstream(file) << "# a comment\n"
                         "default A 7\n"
                         "name  B       C{1..3}\n"
                         "Oak   1..2    5:6\n"
                         "Elm   3       1@1:2@3\n"
                         "\n"
                         "default A -\n"
                         "B      A:C1\n"
                         "x|y    \"two words\"\n"
                         "row\n";
  Mistakes mistakes;
  std::string rows;
  for (const SourceRow& row : readTableSource(file, "Tree", {"A", "B", "C1", "C2", "C3"}, mistakes)) {
    rows += spelledOut(row) + "\n";
  }

  EXPECT_EQ(mistakes.report(), "");
  // In Elm's row, 1@1:2@3 puts 1 in C1 and 2 in C3, and C2 repeats the 1. Step counts the rows
  // made from one line and is 0 if the line makes only one.
  EXPECT_EQ(rows,
            "Oak/1 A=7 B=1 C1=5 C2=6 C3=-\n"
            "Oak/2 A=7 B=2 C1=5 C2=6 C3=-\n"
            "Elm/0 A=7 B=3 C1=1 C2=1 C3=2\n"
            "/1 A=two words B=x\n"
            "/2 A=two words B=y\n"
            "/0 A=-\n");
}

TEST(FormulaTest, ComputesWholeAndDecimalNumbers) {
  const auto whole = [](std::string_view) -> std::int64_t { return 5; };
  // With n = 5 this is 20*4*5*6/3 = 2400/3 = 800.
  EXPECT_EQ(evaluateFormula<std::int64_t>("20*(n-1)*n*(n+1)/3", whole), 800);
  // Whole division makes n/2 equal 2, so this is min(3, 4) - max(1, -5) = 3 - 1.
  EXPECT_EQ(evaluateFormula<std::int64_t>("min(3,n/2+2)-max(1,-n)", whole), 2);
  EXPECT_DOUBLE_EQ(evaluateFormula<double>("n/4", [](std::string_view) { return 5.0; }), 1.25);
  for (const char* broken : {"n/0", "(n", "n+", "1.5", "root(n,2)", "n n"}) {
    EXPECT_THROW(evaluateFormula<std::int64_t>(broken, whole), std::runtime_error) << broken;
  }
}

}  // namespace
}  // namespace talvora
