// The syntax that all sources of the world have in common.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

struct SourceLine {
  int Number = 0;
  std::string Text;
};

// Returns all lines except for empty ones and comments.
std::vector<SourceLine> readSourceLines(const std::filesystem::path& file);

struct Cell {
  std::string Text;
  bool Quoted = false;  // if true, the text is used literally
};

// Splits a line at blanks. Cells with blanks need double quotes.
std::vector<Cell> splitCells(std::string_view line);

std::vector<std::string> split(std::string_view text, char separator);

std::optional<std::int64_t> readNumber(std::string_view text);

// "A{x,y}" results in Ax and Ay, "L{08..10}" in L08, L09 and L10.
std::vector<std::string> expandBraces(std::string_view text);

}  // namespace talvora
