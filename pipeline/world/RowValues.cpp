/*
 * Calculates a cell's value when it is asked for, following references to other cells of the same
 * row. value() is the entrance and watches for circles, and computeValue() chooses between plain
 * text, formula, number and name. Formulas, and names whose table depends on another column, call
 * value() again, so open_ holds the chain of columns in progress. Invalid cells end in an
 * exception instead of a substitute value.
 */
#include "pipeline/world/RowValues.hpp"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <stdexcept>
#include <type_traits>

#include "engine/base/ParseNumber.hpp"
#include "pipeline/world/Formula.hpp"

namespace talvora {
namespace {

std::string toUpperCase(std::string text) {
  std::transform(text.begin(), text.end(), text.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return text;
}

bool isNumber(const std::string& text) { return parseNumber<double>(text).has_value(); }

std::string padToTwoDigits(std::int64_t number) {
  const std::string digits = std::to_string(number);
  return digits.size() < 2 ? "0" + digits : digits;
}

}  // namespace

// A column without a cell gives an empty text whatever its kind; formulas count that as 0.
std::string RowValues::value(std::string_view column) {
  const auto cell = row_.Cells.find(column);
  if (cell == row_.Cells.end()) return "";
  // If A is "=B" and B is "=A", value("A") enters A, then B, and the second attempt to enter A
  // fails, which ends the recursion.
  const auto [entry, entered] = open_.emplace(column);
  if (!entered) throw std::runtime_error(std::string(column) + " depends on itself");
  std::string result = computeValue(column, cell->second);
  open_.erase(entry);
  return result;
}

std::string RowValues::computeValue(std::string_view column, const Cell& cell) {
  // Quotes switch off all special meanings: braces, a dash and a leading "=" stay as written.
  if (cell.Quoted) return cell.Text;
  const ColumnKind kind = kinds_.find(column)->second;
  // Placeholders are filled before the text is examined, so they can be part of a formula: in step
  // 3, "={n}*2" becomes "=3*2".
  std::string text = fillPlaceholders(cell.Text);
  const ColumnMeaning* meaning = table_.column(column);
  if (kind == ColumnKind::Text) {
    if (text == "-") return "";
    return meaning && meaning->List ? numbersOfList(*meaning, text) : text;
  }
  // A dash stands for nothing, which is 0 in a number column and an empty text in a text column.
  if (text.empty() || text == "-") return "0";
  if (text[0] == '=') {
    return kind == ColumnKind::Whole ? computeFormula<std::int64_t>(text.substr(1))
                                     : computeFormula<double>(text.substr(1));
  }
  if (isNumber(text)) return text;
  if (!meaning) throw std::runtime_error(std::string(column) + ": " + text + " isn't a number");
  return numberOfName(*meaning, text);
}

// Whole columns are calculated in integers and decimal ones in doubles, and the columns that a
// formula mentions are converted to the same type.
template <class Number>
std::string RowValues::computeFormula(const std::string& text) {
  const auto variable = [this](std::string_view name) -> Number {
    // "n" is tested first, so it means the row's step even if a column has that name.
    if (name == "n") return static_cast<Number>(row_.Step);
    if (!kinds_.contains(name)) throw std::runtime_error("there is no column " + std::string(name));
    const std::string number = value(name);
    if constexpr (std::is_integral_v<Number>) return number.empty() ? 0 : std::stoll(number);
    return number.empty() ? 0 : static_cast<Number>(std::stod(number));
  };
  const Number result = evaluateFormula<Number>(text, variable);
  if constexpr (std::is_integral_v<Number>) return std::to_string(result);
  char digits[32];
  // Keeps at most seven significant digits and drops trailing zeros: a third becomes 0.3333333,
  // and 2.50 becomes 2.5.
  std::snprintf(digits, sizeof digits, "%.7g", static_cast<double>(result));
  return digits;
}

// Copies the text between placeholders and replaces each one. For "a{n}b" in step 3, open is 1 and
// close is 3, so "a" and "3" are added, and the search goes on at 4 with "b". Inserted text isn't
// searched again.
std::string RowValues::fillPlaceholders(std::string_view text) {
  std::string filled;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t open = text.find('{', at);
    const std::size_t close = text.find('}', open);
    // A brace that is never closed isn't a mistake; the rest is kept as it is.
    if (open == std::string_view::npos || close == std::string_view::npos) return filled.append(text.substr(at));
    filled.append(text.substr(at, open - at));
    filled.append(resolvePlaceholder(std::string(text.substr(open + 1, close - open - 1))));
    at = close + 1;
  }
  return filled;
}

// Returns the value for a placeholder such as {name}. If the placeholder is in capitals, so is the value.
std::string RowValues::resolvePlaceholder(const std::string& name) {
  if (name == "name") return row_.Name;
  if (name == "NAME") return toUpperCase(row_.Name);
  if (name == "n") return std::to_string(row_.Step);
  if (name == "nn") return padToTwoDigits(row_.Step);
  if (kinds_.contains(name)) return textOf(name);
  // Reached only if no column has exactly this name, so a column that is itself written in
  // capitals keeps the case of its text.
  for (const auto& [column, kind] : kinds_) {
    if (toUpperCase(column) == name) return toUpperCase(textOf(column));
  }
  throw std::runtime_error("there is no column for {" + name + "}");
}

// Placeholders show what the cell says, so a name stays a name here instead of becoming an id.
// Only formulas are calculated.
std::string RowValues::textOf(std::string_view column) {
  const auto cell = row_.Cells.find(column);
  if (cell == row_.Cells.end()) return "";
  return cell->second.Text.starts_with('=') ? value(column) : fillPlaceholders(cell->second.Text);
}

// Converts each part on its own, so names and numbers can be mixed: if Wood has the id 12,
// "Wood;5" becomes "12;5".
std::string RowValues::numbersOfList(const ColumnMeaning& meaning, const std::string& text) {
  std::string numbers;
  for (const std::string& part : split(text, ';')) {
    numbers += (numbers.empty() ? "" : ";") + (isNumber(part) ? part : numberOfName(meaning, part));
  }
  return numbers;
}

std::string RowValues::numberOfName(const ColumnMeaning& meaning, const std::string& name) {
  std::string table = meaning.Name;
  if (meaning.Kind == ColumnMeaning::Kind::Enum) {
    for (const EnumMember& member : *schema_.enumMembers(meaning.Name)) {
      if (member.Name == name) return std::to_string(member.Number);
    }
  } else if (meaning.Kind == ColumnMeaning::Kind::RowOfColumn) {
    // The table to search depends on another column of this row. Its value comes from value(), so
    // a circle is noticed here too.
    const std::string number = value(meaning.Name);
    table = schema_.tableFor(table_, meaning, number.empty() ? 0 : std::stoll(number));
  }
  if (const auto names = names_.find(table); names != names_.end()) {
    if (const auto found = names->second.find(name); found != names->second.end()) return std::to_string(found->second);
  }
  throw std::runtime_error("there is no " + name + " in " + (table.empty() ? "any table" : table));
}

}  // namespace talvora
